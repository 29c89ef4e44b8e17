/*
 * Saves the gold settings and reprices the pieces in one transaction, so neither stands without
 * the other. Repricing gets nothing but the transaction, so the settings must be written before
 * it.
 */
import { inTransaction, type ShopDatabase } from '../../../core/database/database'
import { repriceGoldItems } from '../items/piece-store'
import type { GoldSettings } from '../sale/gold-settings'
import { saveGoldSettings } from '../sale/gold-settings-store'

/** A new rounding holds for all prices at once. */
export function applyGoldSettings(db: ShopDatabase, settings: GoldSettings): Promise<void> {
  return inTransaction(db, async (tx) => {
    await saveGoldSettings(tx, settings)
    await repriceGoldItems(tx)
  })
}
