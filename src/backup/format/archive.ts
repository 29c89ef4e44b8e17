import { type UnzipFileInfo, unzipSync, zipSync } from 'fflate'
import { BackupError } from './backup-error'

const MANIFEST = 'manifest.json'
const DATA = 'data.enc'

export interface Archive {
  manifest: Uint8Array<ArrayBuffer>
  data: Uint8Array<ArrayBuffer>
}

export function packArchive({ manifest, data }: Archive): Uint8Array<ArrayBuffer> {
  // A ZIP file knows no time before 1980, to which a phone's clock may fall back. The manifest has the time.
  return zipSync({ [MANIFEST]: manifest, [DATA]: data }, { level: 0, mtime: new Date(2000, 0, 1) })
}

export function unpackArchive(bytes: Uint8Array): Archive {
  const { [MANIFEST]: manifest, [DATA]: data } = unzip(bytes)
  if (!manifest || !data) throw new BackupError('format')
  return { manifest, data }
}

const MOST_ENTRIES = 1000
const LARGEST_MANIFEST = 1 << 20

function unzip(bytes: Uint8Array) {
  // Encrypted data does not pack, so an entry that claims to be larger than its archive is none of ours.
  const wanted = new Map([
    [MANIFEST, LARGEST_MANIFEST],
    [DATA, bytes.length],
  ])
  let entries = 0
  function filter({ name, size, originalSize }: UnzipFileInfo) {
    if (++entries > MOST_ENTRIES) throw new Error('Too many entries')
    const largest = wanted.get(name)
    wanted.delete(name)
    return largest !== undefined && Math.max(size, originalSize) <= largest
  }
  try {
    return unzipSync(bytes, { filter })
  } catch {
    throw new BackupError('format')
  }
}
