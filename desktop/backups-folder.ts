import { spawn } from 'node:child_process'
import { randomUUID } from 'node:crypto'
import { once } from 'node:events'
import { mkdir, readdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

/** The ZIP files of one folder, and nothing beside or above them. */
export function backupsFolder(folder: string) {
  const makeFolder = () => mkdir(folder, { recursive: true, mode: 0o700 })
  function pathOf(name: string): string {
    if (!isPlainName(name)) throw new Error('That is not the name of a backup')
    return join(folder, name)
  }

  return {
    async list() {
      await makeFolder()
      const files = (await readdir(folder, { withFileTypes: true })).filter(
        (entry) => entry.isFile() && isPlainName(entry.name),
      )
      return Promise.all(files.map(async ({ name }) => ({ name, size: (await stat(pathOf(name))).size })))
    },
    read: async (name: string) => readFile(pathOf(name)),
    /** An older file of that name stays until the new one is whole on the disk. */
    async write(name: string, bytes: Uint8Array) {
      const path = pathOf(name)
      const draft = join(folder, `.${randomUUID()}.part`)
      await makeFolder()
      // Left by a host that was killed while it wrote. The app writes one file at a time.
      for (const leftover of (await readdir(folder)).filter(isDraft))
        await rm(join(folder, leftover), { force: true }).catch(() => undefined)
      try {
        await writeFile(draft, bytes, { flush: true })
        await rename(draft, path)
      } finally {
        await rm(draft, { force: true })
      }
    },
    remove: async (name: string) => rm(pathOf(name), { force: true }),
    async open() {
      await makeFolder()
      const manager = spawn(FILE_MANAGERS[process.platform] ?? 'xdg-open', [folder], {
        stdio: 'ignore',
        detached: true,
      })
      manager.unref()
      await once(manager, 'spawn')
    },
  }
}

const FILE_MANAGERS: Partial<Record<NodeJS.Platform, string>> = { win32: 'explorer.exe', darwin: 'open' }

const isDraft = (name: string) => /^\.[\da-f-]{36}\.part$/.test(name)

/** No separator, drive or stream, and none of the names that Windows takes for a device. */
const isPlainName = (name: string) =>
  /^[\p{L}\p{N}][\p{L}\p{N} ()._-]*\.zip$/u.test(name) && !/^(con|prn|aux|nul|com.|lpt.) *\./i.test(name)
