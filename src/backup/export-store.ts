import type { Reader } from '../core/database/database'
import { SCHEMA_VERSION } from '../core/database/migrations'
import { EDITION } from '../core/edition/editions'
import { BACKUP_TABLES, IS_SHOP_SETTING, listColumns } from './backup-tables'
import type { BackupMeta } from './format/manifest'

const PAGE_ROWS = 1000
/** A thousand rows with pictures would be tens of megabytes. */
const PICTURE_PAGE_ROWS = 20
const PICTURE_TABLES = ['categories', 'product_images']

/** Rows of one table that were read together, as the lines of a backup. */
interface RowPage {
  lines: Uint8Array<ArrayBuffer>
  count: number
  lastRowId: number
}

/**
 * Every row of the shop, in the order in which they were written. A sale waits for one page at most.
 * The engine writes the JSON, as bytes that pass from thread to thread without a copy: as objects or
 * texts, a big shop's rows would leave 200 MB of garbage.
 */
export async function* exportRows(db: Reader): AsyncGenerator<RowPage> {
  for (const table of BACKUP_TABLES) {
    const limit = PICTURE_TABLES.includes(table) ? PICTURE_PAGE_ROWS : PAGE_ROWS
    const sql = pageSql(table, await listColumns(db, table))
    for (let after: number | null = 0; after !== null; ) {
      const page: RowPage | null = await db.getFirst(sql, [after, limit])
      if (page?.count) yield page
      after = page?.count === limit ? page.lastRowId : null
    }
  }
}

function pageSql(table: string, columns: readonly string[]): string {
  const row = `json_object(${columns.map((column) => `'${column}', ${column}`).join(', ')})`
  return `
    SELECT CAST(group_concat(line, '') AS BLOB) AS lines, COUNT(*) AS count, MAX(at) AS lastRowId FROM (
      SELECT rowid AS at, '{"t":"${table}","r":' || ${row} || '}' || char(10) AS line FROM ${table}
      WHERE rowid > ? ${table === 'shop_settings' ? `AND ${IS_SHOP_SETTING}` : ''} ORDER BY rowid LIMIT ?
    )`
}

const LIVE = 'deleted_at IS NULL'
/** Held orders are no sales yet. */
const SOLD = `status IN ('PAID', 'CANCELED') AND ${LIVE}`

export async function backupMeta(db: Reader, appVersion: string): Promise<BackupMeta> {
  const name = await db.getFirst<{ value: string }>("SELECT value FROM shop_settings WHERE key = 'shopName'")
  return {
    appVersion,
    schemaVersion: SCHEMA_VERSION,
    edition: EDITION,
    createdAt: Date.now(),
    shopName: name?.value ?? '',
    counts: {
      products: await countRows(db, 'products', LIVE),
      orders: await countRows(db, 'orders', SOLD),
      customers: await countRows(db, 'customers', LIVE),
      expenses: await countRows(db, 'expenses', LIVE),
    },
  }
}

/** Whether there is a product or a sale that could be lost. */
export async function hasShopData(db: Reader): Promise<boolean> {
  const found = await db.getFirst(
    `SELECT 1 WHERE EXISTS (SELECT 1 FROM products WHERE ${LIVE}) OR EXISTS (SELECT 1 FROM orders WHERE ${SOLD})`,
  )
  return found !== null
}

const COUNTED_AT_ONCE = 5000

/** In slices, so that no sale waits while years of them are counted. */
async function countRows(db: Reader, table: string, condition: string): Promise<number> {
  let total = 0
  for (let after: number | null = 0; after !== null; ) {
    const slice: { count: number; last: number | null } | null = await db.getFirst(
      `SELECT TOTAL(counts) AS count, MAX(at) AS last
       FROM (SELECT rowid AS at, ${condition} AS counts FROM ${table} WHERE rowid > ? ORDER BY rowid LIMIT ?)`,
      [after, COUNTED_AT_ONCE],
    )
    total += slice?.count ?? 0
    after = slice?.last ?? null
  }
  return total
}
