import type { ShopDatabase } from '../core/database/database'
import { autoBackupDue } from './backup-schedule'

let underWay = 0

/** Writes the day's backup when one is due; true only when it was written. Never fails: the next unlock tries again. */
export async function runAutoBackupIfDue(
  db: ShopDatabase,
  lastAutoBackupAt: number,
  force = false,
): Promise<boolean> {
  if (!force && (underWay > 0 || !autoBackupDue(lastAutoBackupAt, Date.now()))) return false
  underWay++
  try {
    // The lock screen calls this, and should not have to wait for all of that program.
    const { writeAutoBackup } = await import('./backup-service')
    await writeAutoBackup(db)
    return true
  } catch {
    return false
  } finally {
    underWay--
  }
}
