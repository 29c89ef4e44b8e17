import type { ShopDatabase } from '../core/database/database'

/** Writes the day's backup when one is due; true only when it was written. The app cannot write backups yet. */
export async function runAutoBackupIfDue(
  _db: ShopDatabase,
  _lastAutoBackupAt: number,
  _force = false,
): Promise<boolean> {
  return false
}
