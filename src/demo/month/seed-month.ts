/*
 * Writes a generated month into the shop's database. The dataset and photos are ready before
 * `seedInFrame` starts; inside it come products and customers, whose ids the replay needs, then
 * events, expenses and purchases, and last the totals of `finish`. Extras run after the frame, so
 * one that fails leaves the month in place.
 */
import { insertColumns } from '../../core/database/columns'
import type { ShopDatabase, Statements } from '../../core/database/database'
import { DAY } from '../../core/format/day'
import { quotePurchase } from '../../editions/trade/purchases/purchase-quote'
import { seedExtras } from '../demo-extras'
import {
  insertCategories,
  insertCustomers,
  insertKeyed,
  insertRow,
  madeAt,
  productColumns,
} from '../demo-rows-store'
import { type DemoSeedOptions, seedInFrame } from '../seed-frame'
import type { DemoCatalog } from './demo-catalog'
import { buildDemoDataset, DEMO_SEED, type DemoDataset } from './demo-dataset'
import { need, Replay } from './replay-store'

/**
 * The part of the progress that wiping takes when old data is replaced.
 */
const WIPE_SHARE = 0.1
const EVENTS_PER_REPORT = 20

/** Fills the shop with a month that is generated from the catalogue. */
export async function seedDemoData(
  db: ShopDatabase,
  userId: string | null,
  { catalog, replace, now = Date.now(), onProgress }: DemoSeedOptions & { catalog: DemoCatalog },
): Promise<Record<'products' | 'customers' | 'orders' | 'expenses', number>> {
  const dataset = buildDemoDataset(now, DEMO_SEED, catalog)
  const { products, customers, events, expenses } = dataset
  const photos = (await catalog.loadPhotos?.()) ?? {}

  const frame = { replace, onProgress, wipeShare: WIPE_SHARE, committedShare: 0.95 }
  const orders = await seedInFrame(db, frame, async (tx) => {
    const productIds = await insertProducts(tx, dataset, photos, now)
    const replay = new Replay(tx, userId, productIds, await insertCustomers(tx, customers, dataset.startAt))
    const base = replace ? WIPE_SHARE : 0.05
    for (const [index, event] of events.entries()) {
      // Moves from `base` to 0.9 over the events. Without `replace`, event 100 of 200 reports 0.05
      // + 0.85 / 2 = 0.475.
      if (index % EVENTS_PER_REPORT === 0) await onProgress?.(base + ((0.9 - base) * index) / events.length)
      // Awaited one by one, since a later event may need the order that an earlier one wrote.
      await replay.play(event)
    }
    await onProgress?.(0.9)
    // `at` is split off because it is stored under other column names.
    for (const { at, ...expense } of expenses) {
      await insertRow(tx, 'expenses', { ...expense, spent_at: at, user_id: userId, ...madeAt(at) })
    }
    await insertPurchases(tx, catalog, productIds, userId, now)
    // Writes the final stock and counters, so it has to stay inside the frame and after the last
    // event.
    return replay.finish()
  })

  await seedExtras(db, ...(catalog.extras ?? []))
  await onProgress?.(1)
  return { products: products.length, customers: customers.length, orders, expenses: expenses.length }
}

async function insertProducts(
  tx: Statements,
  { categories, products, startAt }: DemoDataset,
  photos: Readonly<Record<string, string>>,
  now: number,
) {
  // Categories come first, as the product rows refer to their ids.
  const categoryIds = await insertCategories(tx, categories, startAt)
  const ids = await insertKeyed(tx, 'products', products, (product) => ({
    ...productColumns(product, categoryIds.get(product.categoryKey) ?? null, startAt),
    target_moisture: product.targetMoisture ?? null,
    updated_at: now,
  }))
  // The ids are listed by product key, which is also the key of a photo. A product without one
  // gets no image row.
  for (const [key, id] of ids) {
    const photo = photos[key]
    if (photo) await insertColumns(tx, 'product_images', { product_id: id, data: photo, updated_at: now })
  }
  return ids
}

/** They move no stock: the month's restocks stand for their goods. */
async function insertPurchases(
  tx: Statements,
  { purchases = [], products }: DemoCatalog,
  productIds: ReadonlyMap<string, string>,
  userId: string | null,
  now: number,
) {
  for (const { productKey, supplier, daysAgo, grossKg, deductionPct, pricePerKg, paid } of purchases) {
    const quote = quotePurchase(grossKg, deductionPct, pricePerKg)
    // A purchase that gives no quote is skipped without an error.
    if (!quote) continue
    const at = now - daysAgo * DAY
    // Paying more than the total counts as paying the total, so a purchase is never overpaid.
    const amount = paid === 'ALL' ? quote.total : Math.min(paid, quote.total)
    const id = await insertRow(tx, 'purchases', {
      product_id: need(productIds, productKey),
      supplier,
      name_snapshot: products.find(({ key }) => key === productKey)?.name ?? productKey,
      gross_qty: grossKg,
      deduction_pct: deductionPct,
      net_qty: quote.netKg,
      unit_cost: pricePerKg,
      total: quote.total,
      paid_amount: amount,
      user_id: userId,
      ...madeAt(at),
    })
    // An unpaid purchase stays without a payment row, while its `paid_amount` is 0.
    if (amount > 0) {
      await insertRow(tx, 'purchase_payments', {
        purchase_id: id,
        amount,
        method: 'CASH',
        user_id: userId,
        created_at: at,
      })
    }
  }
}
