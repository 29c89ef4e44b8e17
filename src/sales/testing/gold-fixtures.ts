/*
 * Lays out a shop database for tests of gold sales: a kadar with a rate for today, a ring in
 * stock, a cart line priced from both, and old gold handed in. The rate, the ring and the old gold
 * all name the kadar "k", which openGoldShop inserts first. A cart line needs a rate of today, so
 * goldCartLine fails after outdateGoldRates until setGoldRate has run again.
 */
import type { CartLine } from '../../cashier/cart/cart-types'
import type { Product } from '../../catalog/products/product-types'
import { addProduct } from '../../catalog/testing/catalog-fixtures'
import type { ShopDatabase, Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { openTestShop } from '../../core/testing/test-shop'
import { goldLineForProduct } from '../../editions/emas/sale/gold-item-store'
import { todayKey } from '../../editions/emas/sale/gold-rate-store'
import type { GoldTradeIn } from '../../editions/emas/sale/gold-types'
import { lineOf } from './sale-fixtures'

/** A shop with one kadar, "k", which sells at a million a gram today. */
export async function openGoldShop(): Promise<ShopDatabase> {
  const db = await openTestShop()
  await db.run(
    "INSERT INTO gold_kadars (id, name, purity, created_at, updated_at) VALUES ('k', '22K', 916, 1, 1)",
  )
  await setGoldRate(db, 1_000_000)
  return db
}

/**
 * The id is new on each call, so an earlier rate is replaced only where another unique key of the
 * table clashes.
 */
export async function setGoldRate(db: Statements, sellRate: number): Promise<void> {
  await db.run(
    `INSERT OR REPLACE INTO gold_rates (id, kadar_id, day, sell_rate, created_at, updated_at)
     VALUES (?, 'k', ?, ?, 1, 1)`,
    [newId(), todayKey(), sellRate],
  )
}

/** A new day has come, and nobody has entered its rates. */
export async function outdateGoldRates(db: Statements): Promise<void> {
  // There is no WHERE: rates of all days move back together, and a second call moves them one day
  // more.
  await db.run("UPDATE gold_rates SET day = date(day, '-1 day')")
}

/** A ring of two grams with a making fee of 100,000. */
export async function addGoldPiece(db: ShopDatabase, barcode = 'EM00001'): Promise<Product> {
  const product = await addProduct(db, { name: 'Cincin', barcode, stock: 1 })
  await db.run(
    `INSERT INTO gold_items (product_id, kadar_id, weight_mg, making_mode, making_fee, created_at, updated_at)
     VALUES (?, 'k', 2000, 'FLAT', 100000, 1, 1)`,
    [product.id],
  )
  return product
}

/**
 * Throws for a piece without gold data or without a rate, so that a test does not go on with an
 * unpriced line.
 */
export async function goldCartLine(db: Statements, piece: Product): Promise<CartLine> {
  const gold = await goldLineForProduct(db, piece.id)
  if (gold === null || gold === 'no-rate') throw new Error('The piece has no price today')
  return lineOf(piece, 1, { gold })
}

/** Three grams from elsewhere, to be melted. */
export function oldGold(fields: Partial<GoldTradeIn> = {}): GoldTradeIn {
  // 3 grams at 900,000 make the 2,700,000. Nothing is worked out again from the given fields:
  // whoever changes the weight or the rate must pass a fitting gross and value too.
  return {
    source: 'OUTSIDE',
    orderId: null,
    orderItemId: null,
    productId: null,
    description: 'Gelang',
    kadarId: 'k',
    kadarName: '22K',
    purity: 916,
    weightMg: 3000,
    rate: 900_000,
    cutPercent: 0,
    cutAmount: 0,
    gross: 2_700_000,
    deduction: 0,
    disposition: 'MELT',
    resaleMakingFee: 0,
    categoryId: null,
    customerName: null,
    note: null,
    value: 2_700_000,
    ...fields,
  }
}
