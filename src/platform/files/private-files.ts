/** Small text files that only this app can see. */
interface PrivateFiles {
  read(name: string): Promise<string | null>
  /** Replaces the whole file; a reader never meets half of it. */
  write(name: string, text: string): Promise<void>
}

// Node has no private file system: tests keep their files in memory.
export const privateFiles: PrivateFiles =
  'navigator' in globalThis && navigator.storage ? createBrowserFiles() : createMemoryFiles()

function createBrowserFiles(): PrivateFiles {
  return {
    async read(name) {
      const folder = await navigator.storage.getDirectory()
      try {
        const handle = await folder.getFileHandle(name)
        return await (await handle.getFile()).text()
      } catch (error) {
        if (error instanceof DOMException && error.name === 'NotFoundError') return null
        throw error
      }
    },
    async write(name, text) {
      const folder = await navigator.storage.getDirectory()
      const handle = await folder.getFileHandle(name, { create: true })
      const writable = await handle.createWritable()
      await writable.write(text)
      await writable.close()
    },
  }
}

function createMemoryFiles(): PrivateFiles {
  const files = new Map<string, string>()
  return {
    read: async (name) => files.get(name) ?? null,
    write: async (name, text) => void files.set(name, text),
  }
}
