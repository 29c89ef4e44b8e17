/*
 * Grows a big and a small shop, then measures a sale, the general reports, the look-ups, the
 * overview and an update. The sale is compared with its own recorded statements, while each
 * look-up is compared with itself in the small shop. Recorded statements are also searched for
 * scans of whole tables, gathered in one list. The order matters: the update opens the big shop by
 * name and changes its tables, so it runs last, after both shops are closed.
 */
import { addProduct } from '../src/cashier/cart/cart'
import { EMPTY_CART } from '../src/cashier/cart/cart-types'
import { NO_TAX } from '../src/cashier/pricing/pricing'
import { readCatalogue } from '../src/catalog/products/catalogue'
import { searchProducts } from '../src/catalog/products/product-search'
import { listProducts } from '../src/catalog/products/product-store'
import type { ShopDatabase, Statements } from '../src/core/database/database'
import { newId } from '../src/core/database/ids'
import { customerBalance } from '../src/customers/kasbon/kasbon-store'
import { createSale } from '../src/sales/checkout/create-sale'
import type { SaleInput } from '../src/sales/checkout/sale-input'
import { todaySummary } from '../src/sales/orders/order-store'
import { type BenchDatabase, openBenchDatabase } from './bench-database'
import { type Comparison, compare } from './compare'
import { withFreshIds } from './fresh-ids'
import { growShop, type ShopSize } from './grow-shop'
import { measureGeneralReports } from './measure-general-reports'
import { measureOverview, type OverviewMeasures } from './measure-overview'
import { measureUpdate } from './measure-update'
import { findScans } from './scans'

export const BIG: ShopSize = { products: 10_000, customers: 2000, sales: 100_000, photos: 500 }
/**
 * Each count is a hundredth of the one in `BIG`, so a look-up whose time follows the size of a
 * table shows up as a large ratio.
 */
const SMALL: ShopSize = { products: 100, customers: 20, sales: 1000, photos: 5 }
const ROUNDS = 60

export interface ShopMeasures {
  sale: Comparison
  overview: OverviewMeasures
  lookUps: { name: string; comparison: Comparison }[]
  reports: { name: string; comparison: Comparison }[]
  update: Comparison
  /** Statements that read a whole big table, by what sends them. */
  scans: string[]
}

/** Works in a shop with years of data: against its bare statements, and against a small shop. */
export async function measureShop(): Promise<ShopMeasures> {
  const big = await openGrownShop('big', BIG)
  const small = await openGrownShop('small', SMALL)
  const input = await saleOf20Lines(big.db)
  const sell = (db: ShopDatabase) => createSale(db, input)

  // Read before the recorded sale, so that no time this sale takes from the clock lies before it.
  const since = Date.now()
  // One real sale serves twice: its statements are checked for scans and become the pattern for
  // the replays.
  const statements = await big.record(() => sell(big.db))
  const scans = await findScans(big.db, 'A sale', statements)
  // Made beforehand: only their way through the engine counts.
  const replays = Array.from({ length: ROUNDS + 5 }, () => withFreshIds(statements, since))
  // Each replay is popped and so used once, because its ids can't be inserted again. The 65
  // batches cover 60 rounds with five to spare; beyond that an empty list would be timed.
  const sale = await compare(
    () => sell(big.db),
    () => big.bare(replays.pop() ?? []),
    { rounds: ROUNDS },
  )
  const reports = await measureGeneralReports(big)

  const lookUps = []
  for (const [name, lookUp] of await lookUpsOf([big.db, small.db])) {
    const comparison = await compare(
      () => lookUp(big.db),
      () => lookUp(small.db),
      { times: 10 },
    )
    lookUps.push({ name, comparison })
    // Runs the look-up once more outside the timing, and only in the big shop, where a scan costs
    // most.
    scans.push(...(await findScans(big.db, name, await big.record(() => lookUp(big.db)))))
  }
  const overview = await measureOverview(big, () => sell(big.db))
  await Promise.all([big.close(), small.close()])
  // Evaluated only after the closing above. It adds a column to `orders` in each round, which
  // would alter the shop for any measure that came later.
  return { sale, overview, lookUps, reports, update: await measureUpdate('big'), scans }
}

export async function openGrownShop(name: string, size: ShopSize): Promise<BenchDatabase> {
  const growing = await openBenchDatabase(name)
  // Only while it grows: nothing is lost with it, and much is written.
  await growing.db.exec(
    'PRAGMA synchronous = OFF; PRAGMA cache_size = -100000; PRAGMA wal_autocheckpoint = 20000',
  )
  await growShop(growing.db, size)
  await growing.close()
  return openBenchDatabase(name)
}

export async function saleOf20Lines(db: ShopDatabase): Promise<SaleInput> {
  const customer = await db.getFirst<{ id: string }>('SELECT id FROM customers LIMIT 1')
  const products = (await listProducts(db)).slice(0, 20)
  // Each product goes into an empty cart of its own and the resulting lines are joined, so no
  // product is added to a cart that already holds another. A shop with fewer than 20 products
  // gives a shorter sale.
  const lines = products.flatMap((product) => addProduct(EMPTY_CART, product, newId(), 2).lines)
  return {
    cart: { ...EMPTY_CART, lines, customerId: customer?.id ?? null },
    tax: NO_TAX,
    method: 'CASH',
    userId: null,
    membership: { enabled: true, earnPer: 10_000, pointValue: 100 },
  }
}

type LookUp = (db: Statements) => Promise<unknown>

/**
 * Finds a customer with an open balance in each shop beforehand, so that this search is not part
 * of the timed look-up. The map is keyed by the database object, so look-ups must be given the
 * same objects as were passed here.
 */
async function lookUpsOf(shops: ShopDatabase[]): Promise<[string, LookUp][]> {
  const customers = new Map<Statements, string>()
  for (const db of shops) {
    const row = await db.getFirst<{ id: string }>(
      'SELECT customer_id AS id FROM orders WHERE balance_due > 0',
    )
    if (row) customers.set(db, row.id)
  }
  return [
    [
      'Search for a product while typing',
      async (db) => searchProducts(await readCatalogue(db), 'gajah 9', null),
    ],
    ["Today's summary", (db) => todaySummary(db)],
    ["A customer's balance", (db) => customerBalance(db, customers.get(db) ?? '')],
  ]
}
