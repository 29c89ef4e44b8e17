import { untilLock } from '../core/access/until-lock'
import type { Statements } from '../core/database/database'
import { holdSettings } from '../core/shop/app-store'
import { saveSettings } from '../core/shop/settings-store'
import { shareBinaryFile } from '../core/support/file-sharing'
import { readLocalBackup } from './backup-folder'

const ZIP = 'application/zip'

/** True when the file was handed off, and only then does it count as the last backup. */
export async function shareBackup(
  db: Statements,
  bytes: Uint8Array<ArrayBuffer>,
  name: string,
  title: string,
): Promise<boolean> {
  if (!(await shareBinaryFile(name, bytes, ZIP, title))) return false
  const patch = { lastBackupAt: Date.now() }
  await saveSettings(db, patch)
  holdSettings(patch)
  return true
}

/** An automatic backup may be days old, so this never counts as the last backup. */
export async function shareLocalBackup(name: string, title: string): Promise<boolean> {
  return shareBinaryFile(name, await untilLock(readLocalBackup(name)), ZIP, title)
}
