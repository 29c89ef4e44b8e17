import type { SAHPoolUtil, Sqlite3Static } from '@sqlite.org/sqlite-wasm'
import { wait } from '../wait'

/** A window that is being closed, or hangs, still holds the files for a while. In milliseconds. */
const PATIENCE = 15_000
const PAUSE = 200

/** Opens the folder in which the engine keeps its files, and looks after them while the engine loads. */
export async function openPool(
  loading: Promise<Sqlite3Static>,
  directory: string,
  fileName: string,
): Promise<SAHPoolUtil> {
  const start = performance.now()
  for (let attempt = 0; ; attempt++) {
    try {
      await restoreNames(directory, fileName)
      const sqlite = await loading
      const pool = await sqlite.installOpfsSAHPoolVfs({
        // The package answers a second call of the same name with the first one's failure.
        name: `tokova${attempt}`,
        directory,
        // Without it the package deletes the whole folder when one of its files is refused for a moment.
        preserveOnInitFailure: true,
      })
      // A first start that was killed half-way leaves too few files to work with.
      await pool.reserveMinimumCapacity(6)
      return pool
    } catch (error) {
      if (!isInUse(error)) throw error
      if (performance.now() - start > PATIENCE) throw new Error('Another window still holds the shop file')
      await wait(PAUSE)
    }
  }
}

// Whoever holds the files may also take one away between two looks at the folder.
const SIGNS_OF_USE = ['NoModificationAllowedError', 'NotReadableError', 'NotFoundError']

const isInUse = (error: unknown) => error instanceof DOMException && SIGNS_OF_USE.includes(error.name)

/** Where the contents begin; the name stands in front of them. */
const CONTENTS = 4096
const FLAGS_END = 516
const DELETE_ON_CLOSE = 8

/**
 * The engine empties a file whose name it cannot read, and begins a new one. A damaged name must not
 * cost the shop: the file and its log are known by how their contents begin, and get it back.
 */
async function restoreNames(directory: string, fileName: string): Promise<void> {
  const files = await readBeginnings(directory)
  const wanted = [
    { path: `/${fileName}`, beginning: 'SQLite format 3\0' },
    { path: `/${fileName}-wal`, beginning: '7\x7f\x06' },
  ]
  for (const { path, beginning } of wanted) {
    if (files.some((file) => file.path === path)) continue
    const nameless = files.find(({ contents }) => contents.startsWith(beginning))
    if (!nameless) continue
    const access = await nameless.handle.createSyncAccessHandle()
    const name = new Uint8Array(CONTENTS)
    new TextEncoder().encodeInto(path, name)
    access.write(name, { at: 0 })
    access.flush()
    access.close()
  }
}

async function readBeginnings(directory: string) {
  const root = await navigator.storage.getDirectory()
  const folder = await root
    .getDirectoryHandle(directory)
    .then((outer) => outer.getDirectoryHandle('.opaque'))
    .catch(() => null)
  const reads = []
  for await (const handle of folder?.values() ?? []) {
    if (handle instanceof FileSystemFileHandle) reads.push(readBeginning(handle))
  }
  return Promise.all(reads)
}

async function readBeginning(handle: FileSystemFileHandle) {
  const file = await handle.getFile()
  const bytes = new Uint8Array(await file.slice(0, CONTENTS + 16).arrayBuffer())
  const isKept = ((bytes[FLAGS_END - 1] ?? 0) & DELETE_ON_CLOSE) === 0
  const [path = ''] = textOf(bytes.subarray(0, CONTENTS)).split('\0')
  return { handle, path: isKept ? path : '', contents: textOf(bytes.subarray(CONTENTS)) }
}

/** One letter a byte. */
const textOf = (bytes: Uint8Array) => String.fromCharCode(...bytes)
