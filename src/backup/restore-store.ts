/*
 * Puts the rows of a backup in place of the shop's own. The rows are read one by one, gathered
 * into batches by a generator, and each batch becomes a single INSERT. The order counts: this
 * device's printer is read first, then the tables are emptied and filled, then settings that must
 * not come from the old device are put right, and the references are counted last. All of it runs
 * on one `tx`, so an error at any step ends the whole replacement.
 */
import type { ShopDatabase, Statements } from '../core/database/database'
import { countBrokenReferences, withoutReferenceChecks } from '../core/database/reference-checks'
import { type ShopSettings, saveSettings } from '../core/shop/settings-store'
import { isDesktop } from '../core/support/desktop-host'
import { Refusal } from '../core/support/refusal'
import type { SqlValue } from '../platform/sqlite/statement'
import { parsePrinterTarget } from '../print/printer/printer-target'
import { BACKUP_TABLES, IS_SHOP_SETTING, isDeviceRow, listColumns } from './backup-tables'
import type { RowPair } from './format/row-stream'
import { noteReplacedShop } from './replaced-shop'

export class RestoreError extends Refusal<'invalid-data'> {
  override name = 'RestoreError'
  constructor(message: string) {
    super('invalid-data')
    // The base class is given only the kind, so the detailed message has to be set after it.
    this.message = message
  }
}

type Rows = AsyncIterable<RowPair> | Iterable<RowPair>

interface RestoreOptions {
  now?: number
  /** Hears how many rows are in so far. */
  onProgress?: (rows: number) => void
}

/** Replaces the whole shop with the rows, or changes nothing. Gives how many were put in. */
export async function restoreRows(
  db: ShopDatabase,
  rows: Rows,
  { now = Date.now(), onProgress }: RestoreOptions = {},
): Promise<number> {
  let count = 0
  await withoutReferenceChecks(db, async (tx) => {
    // Read before the tables are emptied, as afterwards the settings may hold the printer from the
    // backup.
    const ownPrinter = await getPrinter(tx)
    await emptyTablesWithin(tx)
    for await (const batch of batchesOf(rows, await readColumns(tx))) {
      await tx.run(insertSql(batch), batch.values)
      count += batch.rowCount
      onProgress?.(count)
    }
    // Failed attempts and a lock that came along in the rows must not shut the user out here.
    await saveSettings(tx, { failedPinAttempts: 0, pinLockedUntil: 0 })
    await noteReplacedShop(tx)
    // This second read sees what the backup brought. An address that differs and cannot work here
    // gives way to the pair read at the start, the name included.
    const { printerAddress } = await getPrinter(tx)
    if (printerAddress !== ownPrinter.printerAddress && !worksOnThisDevice(printerAddress))
      await saveSettings(tx, ownPrinter)
    // The old device's clock may have run ahead.
    await tx.run(
      "UPDATE shop_settings SET value = ? WHERE key = 'setupCompletedAt' AND CAST(value AS REAL) > ?",
      [String(now), now],
    )
    // Counted only when all rows are in, since a row may arrive before the one it points to.
    const broken = await countBrokenReferences(tx)
    if (broken > 0) throw new RestoreError(`Backup has ${broken} broken references`)
  })
  // The log is as large as the shop now. If it cannot be emptied, the shop is safe in it all the same.
  await db.getFirst('PRAGMA wal_checkpoint(TRUNCATE)').catch(() => undefined)
  return count
}

async function getPrinter(tx: Statements): Promise<Pick<ShopSettings, 'printerAddress' | 'printerName'>> {
  const read = async (key: string) =>
    (await tx.getFirst<{ value: string }>('SELECT value FROM shop_settings WHERE key = ?', [key]))?.value ??
    ''
  return { printerAddress: await read('printerAddress'), printerName: await read('printerName') }
}

/** Every other printer is a port or a driver of the old device, on which each print would fail here. */
function worksOnThisDevice(printerAddress: string): boolean {
  // An address that cannot be parsed has no kind and so does not work here.
  const kind = parsePrinterTarget(printerAddress)?.kind
  return isDesktop && (kind === 'lan' || kind === 'dialog')
}

async function emptyTablesWithin(tx: Statements): Promise<void> {
  for (const table of BACKUP_TABLES.toReversed()) {
    // Settings of the device itself stay: from shop_settings only the shop's own rows go.
    await tx.run(`DELETE FROM ${table} ${table === 'shop_settings' ? `WHERE ${IS_SHOP_SETTING}` : ''}`)
  }
}

async function readColumns(tx: Statements): Promise<Map<string, string[]>> {
  const columns = new Map<string, string[]>()
  for (const table of BACKUP_TABLES) columns.set(table, await listColumns(tx, table))
  return columns
}

interface Batch {
  table: string
  columns: string[]
  rowCount: number
  values: SqlValue[]
}

/**
 * SQLite limits the bound values of one statement. With 7 columns a batch closes at 128 rows, or
 * 896 values, as one more row would make 903.
 */
const MOST_VALUES = 900

/** The names in a row only choose among the schema's own: nothing from a file becomes SQL. */
async function* batchesOf(rows: Rows, schema: Map<string, string[]>): AsyncGenerator<Batch> {
  let batch: Batch | undefined
  for await (const { table, row } of rows) {
    // Columns keep the order of the schema, so rows whose keys are ordered differently still share
    // a batch. A column missing from the row is left out of the INSERT and gets its default.
    const columns = schema.get(table)?.filter((column) => Object.hasOwn(row, column))
    if (!columns || isDeviceRow(table, row)) continue
    if (columns.length === 0) throw new RestoreError(`Row in ${table} has no known columns`)
    if (batch && !takesRow(batch, table, columns)) {
      yield batch
      batch = undefined
    }
    batch ??= { table, columns, rowCount: 0, values: [] }
    for (const column of columns) batch.values.push(valueIn(table, row[column]))
    batch.rowCount++
  }
  if (batch) yield batch
}

/**
 * One INSERT has one list of columns, so a row that lacks even one of them starts a new batch.
 */
function takesRow(batch: Batch, table: string, columns: string[]): boolean {
  return (
    batch.table === table &&
    batch.values.length + columns.length <= MOST_VALUES &&
    batch.columns.length === columns.length &&
    batch.columns.every((column, index) => column === columns[index])
  )
}

function valueIn(table: string, value: unknown): SqlValue {
  if (value === null || typeof value === 'string' || typeof value === 'number') return value
  // Booleans, objects and arrays end the restore here instead of being turned into text.
  throw new RestoreError(`Row in ${table} has a value that no column holds`)
}

function insertSql({ table, columns, rowCount }: Batch): string {
  // Two columns and three rows give `(?, ?), (?, ?), (?, ?)`, which the values must fill row by
  // row.
  const marks = `(${columns.map(() => '?').join(', ')})`
  return `INSERT INTO ${table} (${columns.join(', ')}) VALUES ${Array(rowCount).fill(marks).join(', ')}`
}
