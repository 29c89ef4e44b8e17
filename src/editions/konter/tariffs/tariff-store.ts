/*
 * Stores the counter's tariffs in two tables, fee tiers and price items. Saving validates first
 * and throws `KonterError` before anything is written. Rows are retired by setting `deleted_at`,
 * and both list functions leave such rows out. Tiers are replaced as a set per type inside one
 * transaction, whereas price items are saved one at a time and keep their id.
 */
import { insertColumns, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import type { KonterType, PpobType } from '../konter-types'
import { KonterError } from '../ledger/konter-error'
import { checkTiers, type KonterFeeTier } from '../ledger/konter-fees'

/** What the counter charges: admin fees by amount, and a price list. */

export interface TypedFeeTier extends KonterFeeTier {
  type: KonterType
}

export interface PriceItemFields {
  type: PpobType
  name: string
  /** The face value; a data package has none. */
  nominal: number
  cost: number
  price: number
}

export interface KonterPriceItem extends PriceItemFields {
  id: string
  sort: number
}

/** What the server takes for it: its face value, unless the shop has entered a cost. */
export const itemCost = ({ cost, nominal }: Pick<PriceItemFields, 'cost' | 'nominal'>) => cost || nominal

/** Of all types. */
export function listFeeTiers(db: Statements): Promise<(TypedFeeTier & { id: string })[]> {
  // `max_amount IS NULL` is 0 for a bounded tier and 1 for the open one, which puts the open tier
  // last within its type: 100, 900, null.
  return db.getAll(
    `SELECT id, type, max_amount AS maxAmount, fee FROM konter_fee_tiers
     WHERE deleted_at IS NULL ORDER BY type, max_amount IS NULL, max_amount`,
  )
}

/** Replaces all tiers of each type. */
export async function saveFeeTiers(
  db: ShopDatabase,
  tiersByType: ReadonlyMap<KonterType, readonly KonterFeeTier[]>,
): Promise<void> {
  // All lists are checked before the transaction starts, so one faulty list keeps the valid ones
  // from being saved too.
  if ([...tiersByType.values()].some(checkTiers)) throw new KonterError('invalid')
  await inTransaction(db, async (tx) => {
    const now = Date.now()
    for (const [type, tiers] of tiersByType) {
      // Must run before the inserts, or it would retire the new tiers as well. A type mapped to an
      // empty list ends up with no tiers; a type absent from the map is not touched.
      await tx.run(
        'UPDATE konter_fee_tiers SET deleted_at = ?, updated_at = ? WHERE type = ? AND deleted_at IS NULL',
        [now, now, type],
      )
      for (const { maxAmount, fee } of tiers) {
        await insertColumns(tx, 'konter_fee_tiers', {
          id: newId(),
          type,
          max_amount: maxAmount,
          fee,
          created_at: now,
          updated_at: now,
        })
      }
    }
  })
}

export function listPriceItems(db: Statements): Promise<KonterPriceItem[]> {
  return db.getAll(
    `SELECT id, type, name, nominal, cost, price, sort FROM konter_price_items
     WHERE deleted_at IS NULL ORDER BY type, sort, price`,
  )
}

export async function savePriceItem(db: Statements, id: string | null, item: PriceItemFields): Promise<void> {
  const name = item.name.trim()
  const amounts = [item.nominal, item.cost, item.price]
  // Nominal and cost may be 0, the price may not. The safe integer test also turns away fractions
  // and NaN.
  if (!name || item.price === 0 || amounts.some((amount) => !Number.isSafeInteger(amount) || amount < 0)) {
    throw new KonterError('invalid')
  }
  const { type, nominal, cost, price } = item
  const columns = { type, name, nominal, cost, price, updated_at: Date.now() }
  // An update leaves out `created_at` and `sort`, so an edited item keeps its place in the list.
  if (id !== null) await updateColumns(db, 'konter_price_items', id, columns)
  else {
    const made = { id: newId(), created_at: columns.updated_at }
    await insertColumns(db, 'konter_price_items', { ...made, ...columns })
  }
}

export async function deletePriceItem(db: Statements, id: string): Promise<void> {
  const now = Date.now()
  // The row itself stays in the table and merely drops out of `listPriceItems`.
  await db.run('UPDATE konter_price_items SET deleted_at = ?, updated_at = ? WHERE id = ?', [now, now, id])
}
