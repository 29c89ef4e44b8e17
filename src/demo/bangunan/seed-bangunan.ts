/*
 * Writes the building yard into a shop: goods with their units and opening stock, customers, then
 * the sales from oldest to newest. Each sale is numbered, priced and inserted together with its
 * stock movements, and is followed by an instalment and a delivery note where the data has them.
 * The ids of goods, units and customers travel in maps that go by the demo keys.
 */
import { updateColumns } from '../../core/database/columns'
import type { ShopDatabase, Statements } from '../../core/database/database'
import { DAY, HOUR } from '../../core/format/day'
import { dueDateFor } from '../../customers/kasbon/credit-rules'
import { nextDeliveryNoteNumber } from '../../editions/trade/surat-jalan/surat-jalan-store'
import { nextOrderNumber } from '../../sales/checkout/document-numbers'
import { insertCategories, insertKeyed, insertRow, madeAt, productColumns } from '../demo-rows-store'
import { bookOpeningStock, bookStock, insertPaidSale } from '../demo-sale-store'
import { type DemoSeedOptions, needOf, seedInFrame } from '../seed-frame'
import {
  BANGUNAN_DEMO_CATEGORIES,
  BANGUNAN_DEMO_CUSTOMERS,
  BANGUNAN_DEMO_ITEMS,
  BANGUNAN_DEMO_SALES,
  type BangunanDemoSale,
} from './bangunan-data'
import { priceDemoSale } from './bangunan-prices'

const need = needOf('Bangunan demo')

/** A yard that sells by the sack and by the kilo, to two contractors on credit, and delivers. */
export function seedBangunanDemoData(db: ShopDatabase, userId: string | null, options: DemoSeedOptions = {}) {
  return seedInFrame(db, options, async (tx, now) => {
    // Older than the oldest sale, at 40 days, so that no sale precedes its stock.
    const openedAt = now - 60 * DAY
    const goodsIds = await insertGoods(tx, userId, openedAt)
    const customerIds = await insertKeyed(
      tx,
      'customers',
      BANGUNAN_DEMO_CUSTOMERS,
      ({ name, phone, address, creditLimit }) => ({
        name,
        phone,
        address,
        credit_limit: creditLimit,
        ...madeAt(openedAt),
      }),
    )
    // Order and delivery numbers are drawn as the sales go in, so the oldest goes first: rumah,
    // ruko, eceran, renovasi.
    for (const sale of BANGUNAN_DEMO_SALES.toSorted((a, b) => b.daysAgo - a.daysAgo))
      await sell({ tx, userId, now, goodsIds, customerIds }, sale)
    return {
      products: BANGUNAN_DEMO_ITEMS.length,
      customers: BANGUNAN_DEMO_CUSTOMERS.length,
      deliveries: BANGUNAN_DEMO_SALES.filter(({ delivery }) => delivery).length,
    }
  })
}

interface Yard {
  tx: Statements
  userId: string | null
  now: number
  /** Of the products by their key, and of their units by "semen:sak". */
  goodsIds: ReadonlyMap<string, string>
  customerIds: ReadonlyMap<string, string>
}

/**
 * Adds an entry per unit to the map of product ids, so that one lookup serves both. The products
 * go in first, because a unit row needs the product's id.
 */
async function insertGoods(tx: Statements, userId: string | null, at: number) {
  const categoryIds = await insertCategories(tx, BANGUNAN_DEMO_CATEGORIES, at)
  const ids = await insertKeyed(tx, 'products', BANGUNAN_DEMO_ITEMS, (item) =>
    productColumns(item, need(categoryIds, item.categoryKey), at),
  )
  for (const { key, stock, units } of BANGUNAN_DEMO_ITEMS) {
    const productId = need(ids, key)
    await bookOpeningStock(tx, { productId, qtyDelta: stock, userId, at })
    for (const [sort, { name, factor, price, barcode = null, allowDecimal, isDefault }] of units.entries()) {
      const flags = { allow_decimal: allowDecimal ? 1 : 0, is_default: isDefault ? 1 : 0 }
      const row = { product_id: productId, name, factor, price, barcode, ...flags, sort, ...madeAt(at) }
      ids.set(`${key}:${name}`, await insertRow(tx, 'product_units', row))
    }
  }
  return ids
}

/**
 * The order comes first, since the stock entries, the instalment and the delivery note all refer
 * to its id.
 */
async function sell(yard: Yard, sale: BangunanDemoSale) {
  const { tx, userId, now, goodsIds, customerIds } = yard
  const { method, instalment, tempoDays = 30 } = sale
  // The two hours put even a sale of today in the past.
  const at = now - sale.daysAgo * DAY - 2 * HOUR
  const number = await nextOrderNumber(tx, new Date(at))
  const customerId = sale.customerKey ? need(customerIds, sale.customerKey) : null
  // The && lets null through: the fee line keeps a null product, and a line in the base unit a
  // null unit_id.
  const lines = priceDemoSale(sale).lines.map((line) => ({
    ...line,
    productId: line.productKey && need(goodsIds, line.productKey),
    unitPrice: line.price,
    costPrice: line.cost,
    columns: {
      unit_id: line.unitName && need(goodsIds, `${line.productKey}:${line.unitName}`),
      unit_factor: line.factor,
    },
  }))
  // A due date is set for KASBON alone, with a term of 30 days where the sale names none.
  const columns = {
    note: sale.project ?? null,
    due_at: method === 'KASBON' ? dueDateFor(at, tempoDays) : null,
    delivery_courier: sale.delivery?.driver ?? null,
  }
  const orderId = await insertPaidSale(
    tx,
    { number, at, userId, customerId, method, lines, columns },
    async ({ productId, baseQty }, { orderId: refId }) => {
      // Stock moves in base units: 5 ons of paku take 0.5 kg. The delivery fee has no product to
      // move.
      if (productId)
        await bookStock(tx, { productId, type: 'SALE', qtyDelta: -baseQty, refId, note: number, userId, at })
    },
  )
  // A KASBON sale starts with its whole total outstanding. The same amount leaves the balance and
  // joins what is paid, so their sum stays as it was, and a payment row records it under its own
  // date.
  if (instalment) {
    const { amount, daysAgo } = instalment
    await tx.run(
      'UPDATE orders SET balance_due = balance_due - ?1, paid_amount = paid_amount + ?1 WHERE id = ?2',
      [amount, orderId],
    )
    await insertRow(tx, 'payments', {
      type: 'KASBON_PAYMENT',
      method: 'TRANSFER',
      amount,
      order_id: orderId,
      customer_id: customerId,
      user_id: userId,
      created_at: now - daysAgo * DAY,
    })
  }
  await deliver(yard, sale, orderId, at)
}

/**
 * Completes the order with its address and delivery state, then issues the note. While the
 * delivery is pending, the note has no print time.
 */
async function deliver(
  { tx, userId }: Yard,
  { delivery, customerKey }: BangunanDemoSale,
  orderId: string,
  at: number,
) {
  if (!delivery) return
  // A sale without a customer gets an empty address.
  const address = BANGUNAN_DEMO_CUSTOMERS.find(({ key }) => key === customerKey)?.address ?? ''
  // Delivery is dated three hours after a sale that lies two hours back, so a sale marked as
  // delivered needs a daysAgo of at least 1; with 0 it would arrive an hour from now.
  await updateColumns(tx, 'orders', orderId, {
    delivery_address: address,
    delivery_status: delivery.isDelivered ? 'DELIVERED' : 'PENDING',
    ...(delivery.isDelivered && { delivered_at: at + 3 * HOUR, delivered_by: userId }),
  })
  await insertRow(tx, 'delivery_notes', {
    number: await nextDeliveryNoteNumber(tx, new Date(at)),
    order_id: orderId,
    driver: delivery.driver,
    vehicle_plate: delivery.plate,
    note: delivery.note ?? null,
    issued_at: at,
    printed_at: delivery.isDelivered ? at : null,
    user_id: userId,
    ...madeAt(at),
  })
}
