/*
 * Writes encrypted backups for tests and takes them apart again. Lines become gzipped JSON, which
 * is encrypted with AES-256-GCM under a key derived from the secret and zipped beside its
 * manifest; reading goes the same way back and throws where the layout differs. The manifest is
 * authenticated together with the data, so both directions must use its exact bytes and not JSON
 * written anew.
 */
import { createCipheriv, createDecipheriv, randomBytes, scryptSync } from 'node:crypto'
import { crc32, deflateRawSync, gunzipSync, gzipSync } from 'node:zlib'
import { argon2id } from '@noble/hashes/argon2.js'

/** Backups as another program would write and read them: with none of the app's own backup code. */

export const CODE = '7K2M9QXW4TBH01ZC'

export interface Line {
  t: string
  r: Record<string, unknown>
}

export interface ForeignFile {
  lines?: Line[]
  /** In place of the lines, gzipped already. */
  stream?: Buffer
  secret?: string
  /** The older format, locked with a PIN. */
  isOld?: boolean
  /** Replaces members of the manifest, or of its `kdf`; the key is made without them. */
  manifest?: Record<string, unknown>
  kdf?: Record<string, unknown>
}

export function foreignBackup(file: ForeignFile = {}): Buffer<ArrayBuffer> {
  return zip(foreignEntries(file))
}

export function foreignEntries({ lines = [], secret = CODE, isOld = false, ...file }: ForeignFile = {}) {
  const [salt, nonce] = [randomBytes(16), randomBytes(12)]
  const cost = isOld ? { name: 'scrypt', N: 16, r: 8, p: 1 } : { name: 'argon2id', t: 1, m: 8, p: 1 }
  // Overrides are spread last, so they win. A `kdf` within `manifest` replaces the merged one as a
  // whole, while `file.kdf` changes single members of it.
  const contents = {
    format: 'tokova-pocko-backup',
    formatVersion: isOld ? 1 : 2,
    appVersion: '0.9.0',
    schemaVersion: 2,
    edition: 'retail',
    createdAt: Date.parse('2025-03-05T14:05:00+07:00'),
    shopName: 'Toko Lama',
    counts: { products: 1, orders: 2, customers: 3, expenses: 4 },
    kdf: { ...cost, salt: salt.toString('base64url'), ...file.kdf },
    cipher: 'aes-256-gcm',
    nonce: nonce.toString('base64url'),
    ...file.manifest,
  }
  const manifest = Buffer.from(JSON.stringify(contents, null, 2))
  const key = isOld
    ? scryptSync(secret, salt, 32, { N: 16, r: 8, p: 1 })
    : argon2id(secret, salt, { t: 1, m: 8, p: 1, dkLen: 32 })
  const cipher = createCipheriv('aes-256-gcm', key, nonce).setAAD(manifest)
  const stream = file.stream ?? gzipSync(lines.map((line) => `${JSON.stringify(line)}\n`).join(''))
  // The 16 bytes of the tag go last, where readForeign cuts them off again.
  const data = Buffer.concat([cipher.update(stream), cipher.final(), cipher.getAuthTag()])
  return { 'manifest.json': manifest, 'data.enc': data }
}

/** Takes only what the app is meant to write: two stored entries, in their order. */
export function readForeign(bytes: Uint8Array, code: string) {
  const file = Buffer.from(bytes)
  let at = 0
  function entry(name: string) {
    // A local header has 30 fixed bytes, with the length of the name at 26 and of the extra field
    // at 28. For `manifest.json`, 13 bytes long and without extra field, the contents start at 43.
    const start = at + 30 + file.readUInt16LE(at + 26) + file.readUInt16LE(at + 28)
    const contents = file.subarray(start, start + file.readUInt32LE(at + 18))
    const isNamed = file.toString('utf8', at + 30, at + 30 + file.readUInt16LE(at + 26)) === name
    const isStored = file.readUInt16LE(at + 8) === 0 && file.readUInt32LE(at + 14) === crc32(contents)
    if (!isNamed || !isStored) throw new Error(`${name} is not where and how it should be`)
    // The next entry must follow at once, so a gap between the two makes its name check fail.
    at = start + contents.length
    return contents
  }
  const manifest = entry('manifest.json')
  const data = entry('data.enc')
  const { kdf, nonce } = JSON.parse(manifest.toString())
  const key = argon2id(code, Buffer.from(kdf.salt, 'base64url'), { t: kdf.t, m: kdf.m, p: kdf.p, dkLen: 32 })
  const decipher = createDecipheriv('aes-256-gcm', key, Buffer.from(nonce, 'base64url'))
  decipher.setAAD(manifest).setAuthTag(data.subarray(-16))
  const text = gunzipSync(
    Buffer.concat([decipher.update(data.subarray(0, -16)), decipher.final()]),
  ).toString()
  // Every line ends in a newline, which leaves an empty piece after the last one for slice to
  // drop.
  const lines: Line[] = text
    .split('\n')
    .slice(0, -1)
    .map((line) => JSON.parse(line))
  return { manifest: manifest.toString(), text, lines }
}

export function zip(entries: Record<string, Buffer>, isDeflated = false): Buffer<ArrayBuffer> {
  let files = Buffer.alloc(0)
  const directory: Buffer[] = []
  for (const [text, contents] of Object.entries(entries)) {
    const name = Buffer.from(text)
    const packed = isDeflated ? deflateRawSync(contents) : contents
    // The local header and the directory record share this run of fields, so it is built once for
    // both.
    const about = Buffer.concat([
      shorts(20, 0, isDeflated ? 8 : 0, 0, 33),
      longs(crc32(contents), packed.length, contents.length),
      shorts(name.length, 0),
    ])
    // The last long is the offset of the local header, so this has to run before the entry is
    // added to `files`.
    directory.push(longs(0x02014b50), shorts(20), about, shorts(0, 0, 0), longs(0, files.length), name)
    files = Buffer.concat([files, longs(0x04034b50), about, name, packed])
  }
  const list = Buffer.concat(directory)
  const count = Object.keys(entries).length
  const end = [longs(0x06054b50), shorts(0, 0, count, count), longs(list.length, files.length), shorts(0)]
  return Buffer.concat([files, list, ...end])
}

/**
 * Typed arrays use the byte order of the machine, which must be little-endian as in the zip
 * format.
 */
const shorts = (...values: number[]) => Buffer.from(new Uint16Array(values).buffer)
const longs = (...values: number[]) => Buffer.from(new Uint32Array(values).buffer)
