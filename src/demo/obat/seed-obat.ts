/*
 * Fills the shop with pharmacy products, their batches, a few paid sales and one write-off, in the
 * single transaction that seedInFrame opens. Categories and products go in first, because the
 * later steps find product ids by key. Then the goods are received, the sales are played in the
 * order of the set, and the write-off comes last, so the quantities left in the batches are the
 * outcome of these steps.
 */
import {
  consumeForSaleWithin,
  lotsOf,
  receiveBatchWithin,
  stockOutWithin,
} from '../../catalog/batches/batch-store'
import type { ShopDatabase, Statements } from '../../core/database/database'
import { DAY, MINUTE } from '../../core/format/day'
import { nextOrderNumber } from '../../sales/checkout/document-numbers'
import { insertCategories, insertKeyed, productColumns } from '../demo-rows-store'
import { bookOpeningStock, bookStock, insertPaidSale } from '../demo-sale-store'
import { type DemoSeedOptions, needOf, seedInFrame, timeDaysAgo } from '../seed-frame'
import {
  OBAT_DEMO_CATEGORIES,
  OBAT_DEMO_ITEMS,
  OBAT_DEMO_SALES,
  OBAT_DEMO_WRITE_OFF,
  type ObatDemoItem,
  type ObatDemoSale,
  obatDemoItem,
} from './obat-data'

const need = needOf('Obat demo')

/** A small pharmacy, with batches from those that have expired to those that last for years. */
export function seedObatDemoData(db: ShopDatabase, userId: string | null, options: DemoSeedOptions = {}) {
  return seedInFrame(db, options, (tx, now) => writeObatDemo(tx, userId, now))
}

interface Pharmacy {
  tx: Statements
  userId: string | null
  now: number
  productIds: ReadonlyMap<string, string>
}

async function writeObatDemo(tx: Statements, userId: string | null, now: number) {
  const openedAt = now - 400 * DAY
  const categoryIds = await insertCategories(tx, OBAT_DEMO_CATEGORIES, openedAt)
  const productIds = await insertKeyed(tx, 'products', OBAT_DEMO_ITEMS, (item) => ({
    ...productColumns({ ...item, reorderPoint: 5 }, need(categoryIds, item.categoryKey), openedAt),
    drug_class: item.drugClass,
    bpom_no: item.bpomNo,
    ingredients: item.ingredients,
    track_expiry: Number(item.trackExpiry),
  }))
  const pharmacy = { tx, userId, now, productIds }
  // Receipts must be in before the first sale, since a sale can only draw on batches that exist by
  // then.
  for (const item of OBAT_DEMO_ITEMS) await receive(pharmacy, item, openedAt)
  for (const sale of OBAT_DEMO_SALES) await sell(pharmacy, sale)
  await writeOff(pharmacy)
  return {
    products: OBAT_DEMO_ITEMS.length,
    batches: OBAT_DEMO_ITEMS.flatMap((item) => item.batches).length,
    sales: OBAT_DEMO_SALES.length,
  }
}

async function receive({ tx, userId, now, productIds }: Pharmacy, item: ObatDemoItem, openedAt: number) {
  const goods = { productId: need(productIds, item.key), variantId: null, userId }
  // Booked without a batch, so these units count in the product's stock but in none of its
  // batches.
  if (item.oldStock > 0) await bookOpeningStock(tx, { ...goods, qtyDelta: item.oldStock, at: openedAt })
  for (const { no, qty, unitCost, supplier, receivedDaysAgo, expiresInDays } of item.batches) {
    // One object feeds both the stock movement and the batch, so their cost, supplier and times
    // agree. The minus sign makes timeDaysAgo count forward: an expiresInDays of 30 gives midnight
    // 30 days after today, and -30 gives midnight 30 days before it.
    const receipt = {
      ...goods,
      unitCost,
      supplier,
      at: timeDaysAgo(now, receivedDaysAgo, 9),
      expiryAt: timeDaysAgo(now, -expiresInDays),
    }
    // The movement comes first because the batch is recorded with its id.
    const movementId = await bookStock(tx, { ...receipt, type: 'IN', qtyDelta: qty, note: 'Barang masuk' })
    await receiveBatchWithin(tx, { ...receipt, batchNo: no, qty, movementId })
  }
}

async function sell({ tx, userId, now, productIds }: Pharmacy, sale: ObatDemoSale) {
  // A sale set for later today would lie in the future, so it is held at one minute before now: at
  // 14:30, a sale planned for 16:00 today is dated 14:29.
  const at = Math.min(timeDaysAgo(now, sale.daysAgo, sale.hour), now - MINUTE)
  // Numbered by the day of the sale and not the day of seeding, so a sale of three days ago
  // carries that day's date.
  const number = await nextOrderNumber(tx, new Date(at))
  const lines = sale.lines.map(({ itemKey, qty }) => {
    const { name, unit, price, costPrice } = obatDemoItem(itemKey)
    return { productId: need(productIds, itemKey), name, unit, unitPrice: price, costPrice, qty }
  })
  // The callback takes the goods out once the order has ids to refer to. It books the negative
  // movement first, then passes that movement's id on to the batches.
  await insertPaidSale(
    tx,
    { number, at, userId, method: sale.method, lines },
    async ({ productId, qty }, ids) => {
      const goods = { productId, variantId: null, at }
      const movementId = await bookStock(tx, {
        ...goods,
        type: 'SALE',
        qtyDelta: -qty,
        refId: ids.orderId,
        note: number,
        userId,
      })
      // Whatever the shop has set for expired goods, these sales are not refused.
      await consumeForSaleWithin(tx, { ...goods, ...ids, qty, movementId, mode: 'WARN' })
    },
  )
}

async function writeOff({ tx, userId, now, productIds }: Pharmacy) {
  const { itemKey, batchNo, qty, daysAgo } = OBAT_DEMO_WRITE_OFF
  const productId = need(productIds, itemKey)
  // A batch number that is not among the product's lots ends the step quietly, whereas an unknown
  // product key throws and undoes the seeding.
  const batch = (await lotsOf(tx, productId, null)).find((lot) => lot.batchNo === batchNo)
  if (!batch) return
  await stockOutWithin(tx, {
    productId,
    variantId: null,
    batchId: batch.id,
    qty,
    reason: 'EXPIRED',
    note: 'Kedaluwarsa: dibuang',
    userId,
    at: timeDaysAgo(now, daysAgo, 18),
  })
}
