import { insertLast, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { Refusal } from '../../../core/support/refusal'
import { refusalTexts } from '../../../i18n/refusal-texts'
import { repriceGoldItems } from '../items/piece-store'
import { DEFAULT_KADARS } from '../sale/gold-settings'

/** A grade of purity that the shop deals in. */
export interface GoldKadar {
  id: string
  name: string
  /** Per mille. */
  purity: number
  /** In place of the shop's percentage. */
  buybackPercent: number | null
  sort: number
}

export type KadarInput = Omit<GoldKadar, 'id' | 'sort'> & { id?: string | undefined }

class KadarError extends Refusal<'in-use'> {
  override name = 'KadarError'
  constructor(readonly kadarName: string) {
    super('in-use')
  }
}

export const KADAR_REFUSALS = refusalTexts(KadarError, {
  'in-use': ({ kadarName }, t) => t('emas.kadarInUse', { name: kadarName }),
})

export async function listKadars(db: Statements): Promise<GoldKadar[]> {
  await ensureKadars(db)
  await restoreKadars(db)
  return db.getAll<GoldKadar>(
    `SELECT id, name, purity, buyback_percent AS buybackPercent, sort
     FROM gold_kadars WHERE deleted_at IS NULL ORDER BY sort, purity DESC`,
  )
}

export function saveKadar(
  db: ShopDatabase,
  { id, name, purity, buybackPercent }: KadarInput,
): Promise<string> {
  const now = Date.now()
  const columns = { name: name.trim(), purity, buyback_percent: buybackPercent, updated_at: now }
  return inTransaction(db, async (tx) => {
    const savedId = id ?? (await restoredKadar(tx, columns.name))
    if (savedId) {
      await updateColumns(tx, 'gold_kadars', savedId, columns)
      await repriceGoldItems(tx)
      return savedId
    }
    const madeId = newId()
    await insertLast(tx, 'gold_kadars', { id: madeId, ...columns, created_at: now })
    return madeId
  })
}

/** A kadar that is made anew under its name is the old one: its pieces that come back have the rate of today. */
async function restoredKadar(tx: Statements, name: string): Promise<string | undefined> {
  const kadar = await tx.getFirst<{ id: string }>(
    'SELECT id FROM gold_kadars WHERE name = ? AND deleted_at IS NOT NULL ORDER BY deleted_at DESC',
    [name],
  )
  if (kadar) await tx.run('UPDATE gold_kadars SET deleted_at = NULL WHERE id = ?', [kadar.id])
  return kadar?.id
}

/** Its rates stay, and so does its name on the pieces that were sold. */
export function deleteKadar(db: ShopDatabase, { id, name }: Pick<GoldKadar, 'id' | 'name'>): Promise<void> {
  return inTransaction(db, async (tx) => {
    if (await tx.getFirst(`SELECT 1 FROM gold_kadars k WHERE id = ? AND ${IS_IN_USE_SQL}`, [id]))
      throw new KadarError(name)
    await tx.run('UPDATE gold_kadars SET deleted_at = ?1, updated_at = ?1 WHERE id = ?2', [Date.now(), id])
  })
}

/** Whether a piece of kadar `k` is on sale. */
const IS_IN_USE_SQL = `EXISTS (
  SELECT 1 FROM gold_items g JOIN products p ON p.id = g.product_id
  WHERE g.kadar_id = k.id AND p.deleted_at IS NULL AND p.stock > 0)`

/** A piece that came back after its kadar was deleted cannot be sold again without a rate. */
async function restoreKadars(db: Statements): Promise<void> {
  const missing = `k.deleted_at IS NOT NULL AND ${IS_IN_USE_SQL}`
  if (!(await db.getFirst(`SELECT 1 FROM gold_kadars k WHERE ${missing}`))) return
  await db.run(`UPDATE gold_kadars AS k SET deleted_at = NULL, updated_at = ? WHERE ${missing}`, [Date.now()])
}

async function ensureKadars(db: Statements): Promise<void> {
  if (await db.getFirst('SELECT 1 FROM gold_kadars LIMIT 1')) return
  // One statement that asks again: two pages may have found the table empty at once.
  await db.run(
    `INSERT INTO gold_kadars (id, name, purity, sort, created_at, updated_at)
     SELECT value ->> 'id', value ->> 'name', value ->> 'purity', key + 1, ?2, ?2 FROM json_each(?1)
     WHERE NOT EXISTS (SELECT 1 FROM gold_kadars)`,
    [JSON.stringify(DEFAULT_KADARS.map((kadar) => ({ ...kadar, id: newId() }))), Date.now()],
  )
}
