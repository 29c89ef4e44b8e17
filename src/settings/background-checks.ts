import type { ShopDatabase } from '../core/database/database'
import { checkUpdateQuietly } from './updates/update-check'

/** Runs beside the first pages. Nobody asked for it, so nobody hears of its failure. */
export async function runBackgroundChecks(db: ShopDatabase): Promise<void> {
  await checkUpdateQuietly(db).catch(() => {})
}
