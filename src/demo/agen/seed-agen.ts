/*
 * Fills a shop with the demo data of the water and gas seller. The order matters: products need
 * the ids of their categories, and the loans and the delivery need those of products and
 * customers. Each of those first inserts returns a map from demo key to row id, in which need
 * looks up the keys. All writes go through the one tx, and all times are taken from the now that
 * seedInFrame hands over.
 */
import { updateColumns } from '../../core/database/columns'
import type { ShopDatabase, Statements } from '../../core/database/database'
import { DAY, HOUR } from '../../core/format/day'
import { addEmptiesWithin } from '../../editions/trade/sale/container-store'
import { nextOrderNumber } from '../../sales/checkout/document-numbers'
import {
  insertCategories,
  insertCustomers,
  insertKeyed,
  insertRow,
  madeAt,
  productColumns,
} from '../demo-rows-store'
import { bookOpeningStock, bookStock, insertPaidSale } from '../demo-sale-store'
import { type DemoSeedOptions, needOf, seedInFrame } from '../seed-frame'
import {
  AGEN_DEMO_CATEGORIES,
  AGEN_DEMO_CUSTOMERS,
  AGEN_DEMO_DELIVERY,
  AGEN_DEMO_ITEMS,
  AGEN_DEMO_LOANS,
  demoDeliveryOrder,
  priceDemoLoan,
} from './agen-data'

const need = needOf('Agen demo')

/**
 * What the loan and delivery steps share. It can only be put together once products and customers
 * are in, because the maps hold their new ids by demo key.
 */
interface Distributor {
  tx: Statements
  userId: string | null
  productIds: ReadonlyMap<string, string>
  customerIds: ReadonlyMap<string, string>
}

/** Water and gas, three loans that belong to no sale and no drawer, and one sale still to deliver. */
export function seedAgenDemoData(db: ShopDatabase, userId: string | null, options: DemoSeedOptions = {}) {
  return seedInFrame(db, options, async (tx, now) => {
    // The oldest loan is 20 days back, so 30 days make the products and customers older than
    // anything that refers to them.
    const openedAt = now - 30 * DAY
    const categoryIds = await insertCategories(tx, AGEN_DEMO_CATEGORIES, now)
    const productIds = await insertItems(tx, categoryIds, userId, openedAt)
    const customerIds = await insertCustomers(tx, AGEN_DEMO_CUSTOMERS, openedAt)
    const shop = { tx, userId, productIds, customerIds }
    await insertLoans(shop, now)
    // Shortly after midnight, an hour back is the day before; the number, the sale and the stock
    // entry all take this same time, so they agree on the day.
    await insertDelivery(shop, now - HOUR)
    return { products: AGEN_DEMO_ITEMS.length, loans: AGEN_DEMO_LOANS.length, deliveries: 1 }
  })
}

async function insertItems(
  tx: Statements,
  categoryIds: ReadonlyMap<string, string>,
  userId: string | null,
  at: number,
) {
  // The container is taken out of the item first, so productColumns does not receive the nested
  // object; its values go into three columns instead, all 0 for an item without one.
  const productIds = await insertKeyed(tx, 'products', AGEN_DEMO_ITEMS, ({ container, ...item }) => ({
    ...productColumns({ ...item, reorderPoint: 3 }, need(categoryIds, item.categoryKey), at),
    returnable: container ? 1 : 0,
    container_deposit: container?.deposit ?? 0,
    empty_stock: container?.empties ?? 0,
  }))
  // A second pass, since the opening stock is booked against product ids that exist only after the
  // insert.
  for (const { key, stock } of AGEN_DEMO_ITEMS)
    await bookOpeningStock(tx, { productId: need(productIds, key), qtyDelta: stock, userId, at })
  return productIds
}

/**
 * Each loan is one row and books no stock: the gallon still counts 20 after five of them are lent.
 * The name and deposit are copied into the row.
 */
async function insertLoans({ tx, userId, productIds, customerIds }: Distributor, now: number) {
  for (const { customerKey, itemKey, name, qty, deposit, method, daysAgo } of AGEN_DEMO_LOANS.map(
    priceDemoLoan,
  )) {
    await insertRow(tx, 'container_loans', {
      customer_id: need(customerIds, customerKey),
      product_id: need(productIds, itemKey),
      name_snapshot: name,
      qty_out: qty,
      deposit_amount: deposit,
      deposit_method: method,
      user_id: userId,
      ...madeAt(now - daysAgo * DAY),
    })
  }
}

async function insertDelivery({ tx, userId, productIds, customerIds }: Distributor, at: number) {
  const { customerKey } = AGEN_DEMO_DELIVERY
  // Numbered by the time of the sale, not by the clock, so that the day in the number matches the
  // order.
  const number = await nextOrderNumber(tx, new Date(at))
  // The fee line has a null key, which passes through as a null productId without being looked up.
  const lines = demoDeliveryOrder().map((line) => ({
    ...line,
    productId: line.productKey && need(productIds, line.productKey),
    unit: 'pcs',
    columns: { container_mode: line.mode },
  }))
  // The sale needs its id before stock can refer to it, so the bookings are made in the callback,
  // which receives that id along with a line.
  const orderId = await insertPaidSale(
    tx,
    { number, at, userId, customerId: need(customerIds, customerKey), method: 'CASH', lines },
    async ({ productId, qty, mode }, { orderId: refId }) => {
      // The delivery fee has no product, hence neither stock nor empties to book.
      if (!productId) return
      await bookStock(tx, { productId, type: 'SALE', qtyDelta: -qty, refId, note: number, userId, at })
      // A swap brings back as many empties as full ones go out: 2 gallons leave the stock and 2
      // empties come in.
      if (mode === 'SWAP') await addEmptiesWithin(tx, { productId, qty }, at)
    },
  )
  const address = AGEN_DEMO_CUSTOMERS.find(({ key }) => key === customerKey)?.address ?? ''
  // Only now is the order's id known here; the update makes the paid sale one that waits for
  // delivery, with the customer's address copied onto it.
  await updateColumns(tx, 'orders', orderId, { delivery_status: 'PENDING', delivery_address: address })
}
