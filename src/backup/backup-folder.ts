import { type DesktopBackups, desktop } from '../core/support/desktop-host'
import { type FileEntry, type Folder, privateFolder } from '../platform/files/private-folder'
import { autoBackupName, backupsToDelete, byAge } from './backup-schedule'

/** Where the device keeps its automatic backups. */
export const backupFolder: Folder = desktop ? hostFolder(desktop.backups) : privateFolder('backups')

/** The newest first. */
export async function listLocalBackups(): Promise<FileEntry[]> {
  const entries = await backupFolder.list()
  return entries.filter(({ name }) => name.endsWith('.zip')).sort((a, b) => byAge(b.name, a.name))
}

export function readLocalBackup(name: string): Promise<Uint8Array<ArrayBuffer>> {
  return backupFolder.read(name)
}

interface AutoBackup {
  bytes: Uint8Array<ArrayBuffer>
  createdAt: number
  /** Whether the one before holds a shop that has been replaced since. */
  isReplaced: boolean
}

/** The oldest ones go only once the new one is there. */
export async function keepAutoBackup({ bytes, createdAt, isReplaced }: AutoBackup): Promise<void> {
  const name = autoBackupName(new Date(createdAt), await listNames(), isReplaced)
  await backupFolder.write(name, bytes)
  // After a clock that ran ahead, the new file is not the one with the latest date.
  for (const old of backupsToDelete(await listNames())) if (old !== name) await backupFolder.remove(old)
}

export async function deleteAutoBackups(): Promise<void> {
  for (const name of backupsToDelete(await listNames(), 0)) await backupFolder.remove(name)
}

const listNames = async () => (await backupFolder.list()).map(({ name }) => name)

function hostFolder(host: DesktopBackups): Folder {
  return {
    list: async () => host.list(),
    read: async (name) => new Uint8Array(host.read(name)),
    write: async (name, bytes) => void (await host.write(name, bytes)),
    remove: async (name) => void (await host.remove(name)),
  }
}
