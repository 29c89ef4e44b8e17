/*
 * Runs refunds against a test shop's database and checks what they leave behind in stock, money,
 * points and shares per line. Sales are made through the shared fixtures, then refunded in several
 * steps, because rounding and leftovers show only once a sale comes back piece by piece. Each test
 * opens its own shop, while the clock is shared and has to be put back.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { cartLine, cartWith } from '../../cashier/testing/cart-fixtures'
import { addProduct, readProduct } from '../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../core/database/database'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { pointsBalance } from '../../customers/membership/point-ledger-store'
import { addCustomer, addPoints } from '../../customers/testing/customer-fixtures'
import { goldSaleInput } from '../../editions/emas/sale/gold-sale-input'
import { checkBooks } from '../testing/check-books'
import { addGoldPiece, goldCartLine, openGoldShop } from '../testing/gold-fixtures'
import { lineOf, refund, sell } from '../testing/sale-fixtures'
import { cancelObstacle } from './order-cancel-rules'
import { getOrderDetail } from './order-detail'

// The refund helpers move the system clock, which would otherwise stay moved for the next test.
afterEach(() => vi.useRealTimers())

/** Refunds one of each line, a second later than the last time: the number of a refund holds its second. */
async function refundOneOfEach(db: ShopDatabase, orderId: string, restock = true) {
  vi.setSystemTime(Date.now() + 1000)
  // Three quantities are enough for the sales here, which have one or three lines.
  return refund(db, orderId, [1, 1, 1], { restock })
}

test('goods come back into stock only when the refund says so', async () => {
  const db = await openTestShop()
  const product = await addProduct(db, { stock: 5 })
  const sale = await sell(db, { lines: [lineOf(product, 2)] })
  await refundOneOfEach(db, sale.id, false)
  // Of 5 pieces 2 were sold, which leaves 3, and a refund without restocking changes nothing; the
  // second refund brings the count to 4.
  expect((await readProduct(db, product.id)).stock).toBe(3)
  await refundOneOfEach(db, sale.id, true)
  expect((await readProduct(db, product.id)).stock).toBe(4)
})

test('the refund of the last piece gives back what rounding left over', async () => {
  const db = await openTestShop()
  const lines = [cartLine({ price: 4000, qty: 3 })]
  // Three pieces at 4,000 less 2,000 come to 10,000, so each is worth 3,333.33. Two refunds round
  // down to 3,333, and the last gives the remaining 3,334.
  const sale = await sell(db, { cart: cartWith([], { lines, discount: { type: 'AMOUNT', value: 2000 } }) })
  for (const amount of [3333, 3333, 3334])
    expect(await refundOneOfEach(db, sale.id)).toMatchObject({ amount })
  expect(await getOrderDetail(db, sale.id)).toMatchObject({ refundedAmount: 10_000, refundStatus: 'FULL' })
})

test('gifts that points alone paid for come back one by one, with all of the points in the end', async () => {
  const db = await openTestShop()
  const customer = await addCustomer(db)
  await addPoints(db, customer, 500)
  // The 500 points at 100 each pay the whole subtotal of 50,000, so the grand total is 0 and the
  // refunds are measured by the value of the goods.
  const lines = [19_999, 30_001, 0].map((price) => cartLine({ price }))
  const cart = cartWith([], { lines, customerId: customer.id, redeemPoints: 500, pointValue: 100 })
  const sale = await sell(db, { cart, membership: { enabled: true, earnPer: 1000, pointValue: 100 } })
  const pointsAfter = async (...quantities: number[]) => {
    vi.setSystemTime(Date.now() + 1000)
    await refund(db, sale.id, quantities)
    return pointsBalance(db, customer.id)
  }
  // The third line was free, so returning it alone moves neither money nor points and is refused.
  await expect(pointsAfter(0, 0, 1)).rejects.toThrow('invalid-refund')
  // Half of 19,999 rounds to 10,000, a fifth of 50,000, which gives back 100 points. The next half
  // brings the value to 19,999 and the points to 200, and the rest of the goods brings back the
  // last 300.
  expect(await pointsAfter(0.5)).toBe(100)
  expect(await pointsAfter(0.5)).toBe(200)
  const partly = await getOrderDetail(db, sale.id)
  // No money has been refunded so far, yet the goods already returned block a cancellation.
  expect(partly && cancelObstacle(partly)).toBe('detail.cancelBlocked')
  expect(await pointsAfter(0, 1, 1)).toBe(500)
  expect(await checkBooks(db)).toEqual([])
})

test('shares that are rounded up leave no line with less than nothing', async () => {
  const db = await openTestShop()
  const lines = [10_000, 10_000, 0].map((price) => cartLine({ price }))
  // The sale comes to 18,999, so each paid line's share is 9,499.5 and rounds up to 9,500. The
  // second is capped at the 9,499 that is left; without the cap the free last line would get -1.
  const sale = await sell(db, { cart: cartWith([], { lines, discount: { type: 'AMOUNT', value: 1001 } }) })
  await refundOneOfEach(db, sale.id)
  const shares = await db.getAll<{ amount: number }>('SELECT amount FROM refund_items ORDER BY rowid')
  expect(shares.map(({ amount }) => amount)).toEqual([9500, 9499, 0])
})

test('a piece of gold and a lent container come back whole', async () => {
  runWith('containers', 'goldPricing')
  const db = await openGoldShop()
  const gallon = await addProduct(db, { container: { deposit: 0, emptyStock: 0 } })
  const lines = [
    await goldCartLine(db, await addGoldPiece(db)),
    lineOf(gallon, 1, { container: { mode: 'SWAP', deposit: 0 } }),
  ]
  const cart = cartWith([], { lines })
  const sale = await sell(db, { cart, ...goldSaleInput(cart, null) })
  const items = (await getOrderDetail(db, sale.id))?.items ?? []
  expect(items.map(({ allowDecimal }) => allowDecimal)).toEqual([false, false])
  for (const { id } of items) {
    // The refusal comes before anything is written, so both attempts meet the same untouched sale.
    const half = refund(db, sale.id, [], { selection: { [id]: 0.5 } })
    await expect(half).rejects.toThrow('invalid-refund')
  }
})
