export interface FileEntry {
  name: string
  /** In bytes. */
  size: number
}

/** A folder of whole files. */
export interface Folder {
  list(): Promise<FileEntry[]>
  read(name: string): Promise<Uint8Array<ArrayBuffer>>
  /** An earlier file of the name stays until the new one is complete. One write at a time. */
  write(name: string, bytes: Uint8Array<ArrayBuffer>): Promise<void>
  remove(name: string): Promise<void>
}

/** A folder that only this app can see; it is made when first needed. */
export function privateFolder(name: string): Folder {
  // Node has no private file system: tests keep their files in memory.
  return 'navigator' in globalThis && navigator.storage ? createBrowserFolder(name) : createMemoryFolder()
}

function createBrowserFolder(folderName: string): Folder {
  const open = async () =>
    (await navigator.storage.getDirectory()).getDirectoryHandle(folderName, { create: true })
  return {
    list: async () => (await listEntries(await open())).filter((entry) => !isLeftover(entry)),
    async read(name) {
      const handle = await (await open()).getFileHandle(name)
      return new Uint8Array(await (await handle.getFile()).arrayBuffer())
    },
    async write(name, bytes) {
      const folder = await open()
      for (const leftover of (await listEntries(folder)).filter(isLeftover)) {
        await folder.removeEntry(leftover.name).catch(() => undefined)
      }
      // The browser writes beside the file, and puts the result in its place on closing.
      const writable = await (await folder.getFileHandle(name, { create: true })).createWritable()
      try {
        for (let at = 0; at < bytes.length; at += SLICE) await writable.write(bytes.subarray(at, at + SLICE))
        await writable.close()
      } catch (error) {
        await writable.abort().catch(() => undefined)
        throw error
      }
    },
    remove: async (name) => (await open()).removeEntry(name),
  }
}

/** What is written is copied first, and the page stands still meanwhile. In bytes. */
const SLICE = 1 << 21

/** What a write leaves behind when the disk runs full or the browser is killed. */
const isLeftover = ({ name, size }: FileEntry) => size === 0 || name.endsWith('.crswap')

async function listEntries(folder: FileSystemDirectoryHandle): Promise<FileEntry[]> {
  const entries: FileEntry[] = []
  for await (const handle of folder.values()) {
    // A file may go between the look at the folder and the look at the file.
    const file = handle instanceof FileSystemFileHandle && (await handle.getFile().catch(() => null))
    if (file) entries.push({ name: file.name, size: file.size })
  }
  return entries
}

function createMemoryFolder(): Folder {
  const files = new Map<string, Uint8Array<ArrayBuffer>>()
  return {
    list: async () => Array.from(files, ([name, bytes]) => ({ name, size: bytes.length })),
    async read(name) {
      const bytes = files.get(name)
      if (!bytes) throw new Error(`There is no file ${name}`)
      return bytes
    },
    write: async (name, bytes) => void files.set(name, bytes),
    remove: async (name) => void files.delete(name),
  }
}
