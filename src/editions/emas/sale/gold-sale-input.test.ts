/*
 * Runs gold sales end to end against a shop database and checks what they leave in payments,
 * buybacks, drawer movements and receipts. Most tests build a cart from fixtures, sell it through
 * one helper, then read the tables or try to undo the sale. Two concerns run through them: gold is
 * sold only at the rate of the day, and a single piece can't be sold, bought back or returned
 * twice. Several refusals are also checked to leave the database content unchanged.
 */
import { beforeEach, expect, test } from 'vitest'
import { type Cart, EMPTY_CART } from '../../../cashier/cart/cart-types'
import { currentCart } from '../../../cashier/cart/current-cart'
import { NO_TAX } from '../../../cashier/pricing/pricing'
import { cartLine, cartWith } from '../../../cashier/testing/cart-fixtures'
import { archiveProduct, getProduct } from '../../../catalog/products/product-store'
import { setSetting } from '../../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { runAs } from '../../../core/testing/test-edition'
import { holdOrder, listHeldOrders } from '../../../sales/held/held-order-store'
import { loadHeldOrder } from '../../../sales/held/load-held-order'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { cancelObstacle } from '../../../sales/orders/order-cancel-rules'
import { getOrderDetail } from '../../../sales/orders/order-detail'
import {
  addGoldPiece,
  goldCartLine,
  oldGold,
  openGoldShop,
  outdateGoldRates,
  setGoldRate,
} from '../../../sales/testing/gold-fixtures'
import { fileContent, refund, sell, startShift } from '../../../sales/testing/sale-fixtures'
import { todayKey } from './gold-rate-store'
import { goldReceiptExtras } from './gold-receipt-store'
import { goldSaleInput } from './gold-sale-input'

let db: ShopDatabase

// Each test opens its own shop, so piece codes start again at EM00001 and no earlier sale is in
// the tables.
beforeEach(async () => {
  runAs('emas')
  db = await openGoldShop()
  await startShift(db)
})

/**
 * The gold input is derived from the same cart that is sold, so the two agree. Without lines in
 * the fields, the cart holds one plain item.
 */
function sellGold(fields: Partial<Cart>) {
  const cart = cartWith([{}], fields)
  return sell(db, { cart, ...goldSaleInput(cart, null) })
}

const goldBlockOf = async (sale: { id: string }) => goldReceiptExtras(db, sale.id)

test('old gold pays a sale, the rest leaves the drawer, and the receipt tells of both pieces', async () => {
  await setSetting(db, 'goldTerms', 'Bawa nota')
  const ring = await goldCartLine(db, await addGoldPiece(db))
  const sale = await sellGold({
    lines: [cartLine({ price: 50_000 }), { ...ring, lineDiscount: { type: 'AMOUNT', value: 500_000 } }],
    customerName: 'Tini',
    goldTrade: oldGold(),
  })
  // The ring costs 2,000,000 for its metal and 100,000 for making. The discount of 500,000 is
  // capped at the making fee, which leaves 2,000,000, and the plain item brings the sale to
  // 2,050,000. Only that much of the old gold is booked as payment.
  expect(await db.getAll('SELECT method, amount, note FROM payments')).toEqual([
    { method: 'OTHER', amount: 2_050_000, note: 'Tukar tambah' },
  ])
  expect(await db.getAll('SELECT price FROM gold_sale_lines')).toEqual([{ price: 2_000_000 }])
  expect(await db.getAll('SELECT method, total, customer_name FROM gold_buybacks')).toEqual([
    { method: 'TRADE', total: 2_700_000, customer_name: 'Tini' },
  ])
  // The old gold is worth 2,700,000, so 2,700,000 less 2,050,000 goes back to the customer in
  // cash.
  expect(await db.getAll('SELECT type, amount, reason FROM shift_movements')).toEqual([
    { type: 'PAY_OUT', amount: 650_000, reason: 'sys:gold.tradeChange' },
  ])
  expect(await goldBlockOf(sale)).toEqual({
    items: [
      null,
      {
        code: 'EM00001',
        kadarName: '22K',
        purity: 916,
        weightMg: 2000,
        rate: 1_000_000,
        making: 100_000,
        makingDiscount: 100_000,
        stone: 0,
        isBoughtBack: false,
      },
    ],
    trade: { description: 'Gelang', kadarName: '22K', weightMg: 3000, amount: 2_050_000, cashOut: 650_000 },
    terms: 'Bawa nota',
  })
})

test('gold that waits in a cart is sold at the rate of the day, or not at all', async () => {
  const day = todayKey()
  // Bargained: the list says 920.000.
  const goldTrade = oldGold({ priced: { day, listed: 920_000 } })
  const cart = cartWith([], { lines: [await goldCartLine(db, await addGoldPiece(db))], goldTrade })
  // The bargained rate stands as long as the listed rate it was agreed against is still today's,
  // so the very same cart object comes back.
  expect(await currentCart(db, cart)).toBe(cart)

  await setGoldRate(db, 2_000_000)
  await expect(sellGold(cart)).rejects.toThrow('cart-changed')
  // The list has moved, so the bargain lapses. The ring is 2 g at 2,000,000 plus 100,000 for
  // making; the old gold is 3 g at 92 percent of the sell rate, 1,840,000.
  const renewed = await currentCart(db, cart)
  expect(renewed).toMatchObject({
    lines: [{ pricing: { price: 4_100_000 } }],
    goldTrade: { rate: 1_840_000, value: 5_520_000 },
  })

  await outdateGoldRates(db)
  await expect(sellGold(renewed)).rejects.toThrow('gold-rate-missing')
  // Each part removes one kind of gold from the cart, so the ring and the old gold must each raise
  // the flag alone.
  for (const part of [{ goldTrade: null }, { lines: [cartLine()] }])
    expect(await currentCart(db, { ...renewed, ...part })).toMatchObject({ needsGoldRate: true })
})

test('old gold that pays only a part takes nothing from the drawer; a sale without gold has no block', async () => {
  const sale = await sellGold({ lines: [cartLine({ price: 3_000_000 })], goldTrade: oldGold() })
  // The customer still owes 300,000 here, so there is no change to pay out.
  expect(await goldBlockOf(sale)).toMatchObject({ items: [null], trade: { amount: 2_700_000, cashOut: 0 } })
  expect(await db.getAll('SELECT * FROM shift_movements')).toEqual([])
  expect(await goldBlockOf(await sellGold({}))).toBeNull()
})

test('a piece that waited in a cart while it was sold is not sold again, even where the shop sells without stock', async () => {
  const lines = [await goldCartLine(db, await addGoldPiece(db))]
  const { id: orderId } = await sellGold({ lines })
  // The refused sale below also carries old gold, so a buyback written before the refusal would
  // show up as a difference.
  const before = await fileContent(db)
  await expect(sellGold({ lines, goldTrade: oldGold() })).rejects.toMatchObject({
    pieceName: 'Cincin (EM00001)',
  })
  expect(await fileContent(db)).toBe(before)

  // Canceling the first sale frees the piece, and the same cart lines can be sold once more.
  await cancelOrder(db, { orderId, userId: null })
  await sellGold({ lines })
  // The setting lifts the stock check only; a piece that is recorded as sold stays refused.
  await setSetting(db, 'allowSoldOutSale', '1')
  await expect(sellGold({ lines })).rejects.toThrow('piece-sold')
})

test('a piece that was only miscounted is sold where the shop sells without stock', async () => {
  const lines = [await goldCartLine(db, await addGoldPiece(db))]
  // The count drops to 0 with no sale behind it, which is what separates this case from a piece
  // that was really sold.
  await db.run('UPDATE products SET stock = 0')
  await expect(sellGold({ lines })).rejects.toThrow('piece-sold')
  await setSetting(db, 'allowSoldOutSale', '1')
  await sellGold({ lines })
  expect(await db.getAll('SELECT stock FROM products')).toEqual([{ stock: -1 }])
})

test('a held piece that was deleted comes back as gold, and is not sold', async () => {
  const line = await goldCartLine(db, await addGoldPiece(db))
  await holdOrder(db, { cart: { ...EMPTY_CART, lines: [line] }, tax: NO_TAX, userId: null })
  await archiveProduct(db, line.productId ?? '')
  const [held] = await listHeldOrders(db)
  const lines = (await loadHeldOrder(db, held?.id ?? ''))?.lines ?? []
  await expect(sellGold({ lines })).rejects.toMatchObject({ pieceName: 'Cincin (EM00001)' })
})

test.each([
  { way: 'refunded', takeBack: (orderId: string) => refund(db, orderId) },
  { way: 'canceled', takeBack: (orderId: string) => cancelOrder(db, { orderId, userId: null }) },
])(
  'a $way piece is on sale again though its entry was deleted, without a code that was taken since',
  async ({ takeBack }) => {
    const ring = await addGoldPiece(db)
    // This update touches every product, so it has to run before the second piece is added.
    await db.run("UPDATE products SET sku = 'CIN-1'")
    const sale = await sellGold({ lines: [await goldCartLine(db, ring)] })
    await archiveProduct(db, ring.id)
    // The second piece takes the barcode of the deleted ring. On its return the ring must give up
    // that code, while its sku, which nobody took, stays.
    await addGoldPiece(db, ring.barcode ?? '')
    await takeBack(sale.id)
    expect(await getProduct(db, ring.id)).toMatchObject({ stock: 1, sku: 'CIN-1', barcode: null })
  },
)

test('a sale paid with old gold is not canceled, nor offered to be', async () => {
  const { id: orderId } = await sellGold({ goldTrade: oldGold() })
  await expect(cancelOrder(db, { orderId, userId: null })).rejects.toThrow('gold-traded')
  const order = await getOrderDetail(db, orderId)
  expect(order && cancelObstacle(order)).toBe('emas.cancelBlocked')
})

test('a piece that was bought back does not come back a second time, by any road', async () => {
  const { id: orderId } = await sellGold({
    lines: [await goldCartLine(db, await addGoldPiece(db)), cartLine()],
  })
  const items = await db.getAll<{ id: string }>('SELECT id FROM order_items ORDER BY rowid')
  const ring = items[0]?.id ?? ''
  // This trade points at the sold ring itself, which ties the buyback to its order item.
  const goldTrade = oldGold({ source: 'OWN', orderId, orderItemId: ring })
  await sellGold({ goldTrade })

  const before = await fileContent(db)
  await expect(sellGold({ goldTrade })).rejects.toThrow('already-bought')
  await expect(cancelOrder(db, { orderId, userId: null })).rejects.toThrow('gold-traded')
  // The quantities follow the order of the items: this asks for the ring, while the last refund
  // below skips it and takes only the plain item, which is still allowed.
  await expect(refund(db, orderId, [1])).rejects.toThrow('gold-bought-back')
  expect((await goldBlockOf({ id: orderId }))?.items).toMatchObject([{ isBoughtBack: true }, null])
  expect(await fileContent(db)).toBe(before)
  expect((await refund(db, orderId, [0, 1])).amount).toBeGreaterThan(0)
})
