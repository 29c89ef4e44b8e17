/*
 * Times the app's import of 10,000 products against plain inserts of the same goods in one
 * transaction. Both take turns on one database, which is emptied before each run, and the medians
 * of five rounds are given.
 */
import { importProducts } from '../src/catalog/csv/import-products'
import { parseProductCsv } from '../src/catalog/csv/product-csv-reader'
import { newId } from '../src/core/database/ids'
import { type BenchDatabase, openBenchDatabase } from './bench-database'
import { type Comparison, summarise } from './compare'

const PRODUCTS = 10_000
const ROUNDS = 5

const INSERT = `INSERT INTO products (id, name, sku, barcode, price, track_stock, stock, created_at, updated_at)
  VALUES (?, ?, ?, ?, ?, 1, ?, ?, ?)`

/** A first import of a large catalogue, against its bare products. */
export async function measureImport(): Promise<Comparison> {
  const bench = await openBenchDatabase('import')
  // Parsed once and outside the clock, so the import is timed from rows that are ready.
  const file = parseProductCsv(
    ['nama;harga_jual;stok;barcode;sku', ...goods().map((cells) => cells.join(';'))].join('\n'),
  )
  if (!file.ok) throw new Error(file.reason)
  const context = { userId: null, note: null, rentalUsage: async () => ({ openRentals: 0, unitsBooked: 0 }) }
  const rowsOf = () =>
    goods().map(([name = '', price = 0, stock = 0, barcode = '', sku = '']) => ({
      sql: INSERT,
      params: [newId(), name, sku, barcode, price, stock, Date.now(), Date.now()],
    }))

  const pairs: [number, number][] = []
  for (let round = 0; round < ROUNDS; round++) {
    const ours = await timeInEmptyShop(bench, () => importProducts(bench.db, file.rows, context))
    // Built before the clock starts, so that making ids and rows does not count for the reference.
    const statements = rowsOf()
    const reference = await timeInEmptyShop(bench, () =>
      bench.bare([{ sql: 'BEGIN', params: [] }, ...statements, { sql: 'COMMIT', params: [] }]),
    )
    pairs.push([ours, reference])
  }
  await bench.close()
  return summarise(pairs)
}

const goods = () =>
  Array.from({ length: PRODUCTS }, (_, index) => {
    // Padding makes all numbers equally long: index 42 gives 00042 and the 13-digit barcode
    // 8990000000042.
    const number = String(index).padStart(5, '0')
    return [`Barang ${number}`, 1000 + index, index % 90, `89900000${number}`, `SKU-${number}`]
  })

async function timeInEmptyShop({ db }: BenchDatabase, task: () => Promise<unknown>): Promise<number> {
  // Movements go first, as they refer to products. Without the emptying, later rounds would meet
  // the barcodes and SKUs of earlier ones and no longer be a first import.
  await db.exec('DELETE FROM stock_movements; DELETE FROM products')
  const start = performance.now()
  await task()
  return performance.now() - start
}
