/*
 * Checks how stored sales are read back: the list with its search, time range, filters and
 * sorting, the summary of today, and the data of a receipt. The tests sell, cancel and refund
 * through the fixtures, then set paid_at by hand where the order in time matters, since sales made
 * in one test are too close together to rely on.
 */
import { beforeEach, expect, test } from 'vitest'
import { cartLine, cartWith } from '../../cashier/testing/cart-fixtures'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { addCoupon, addCustomer } from '../../customers/testing/customer-fixtures'
import { agenSaleInput } from '../../editions/trade/sale/trade-sale-input'
import { getReceiptData } from '../receipt/load-receipt-data'
import { hold, refund, sell } from '../testing/sale-fixtures'
import { cancelOrder } from './cancel-order'
import { hasAnySale, listOrders, todaySummary } from './order-store'
import type { OrderView } from './order-view'

beforeEach(() => runWith())

const SHOP = {
  name: 'Toko',
  address: '',
  phone: '',
  footerTitle: '',
  footerMessage: '',
  info: '',
  infoPosition: 'top',
} as const

// The range includes its start and leaves out its end: a sale paid at 1000 is found from 1000 to
// 1001, but not by a range that ends at 1000.
test('sales are listed by time and found by number or customer', async () => {
  const db = await openTestShop()
  expect(await hasAnySale(db)).toBe(false)
  const { id: customerId } = await addCustomer(db, { name: 'Bu Tini', phone: '0813-0000-1002' })
  const first = await sell(db, { lines: [cartLine({ qty: 1.5 }), cartLine()] })
  const second = await sell(db, { customerId })
  const canceled = await sell(db)
  await cancelOrder(db, { orderId: canceled.id, userId: null })
  await hold(db)
  await db.run('UPDATE orders SET paid_at = 1000 WHERE id = ?', [first.id])
  await refund(db, second.id, [0.4])

  const found = async (options: Parameters<typeof listOrders>[1]) =>
    (await listOrders(db, options)).map((order) => order.id)
  expect(await found({ from: 1001 })).toEqual([canceled.id, second.id])
  expect(await found({ from: 1000, to: 1001 })).toEqual([first.id])
  expect(await found({ to: 1000 })).toEqual([])
  // The signs % and _ are dropped from the search and do not act as SQL wildcards. Left in, the _
  // would ask for one more character between "u" and the space, and Bu Tini would not be found.
  expect(await found({ search: ' u%_ tini' })).toEqual([second.id])
  // The phone number is stored with dashes and still found with a space.
  expect(await found({ search: '0813 0000' })).toEqual([second.id])
  expect(await found({ search: first.number.toLowerCase() })).toEqual([first.id])
  // Nothing is left of this search, so it finds all sales, and the limit keeps the newest two.
  expect(await found({ search: ' %_ ', limit: 2 })).toEqual([canceled.id, second.id])
  expect(await listOrders(db, { to: 1001 })).toMatchObject([
    { itemCount: 2.5, status: 'PAID', customerName: null },
  ])
  await refund(db, (await sell(db)).id)
  // Of the four sales only the second counts: the first was moved to another day, one is canceled
  // and one fully refunded. Its 10.000 less the 4000 returned are 6000.
  expect(await todaySummary(db)).toEqual({ orders: 1, revenue: 6000 })
  expect(await hasAnySale(db)).toBe(true)
})

test('filters and orders of the list see all sales, however short it is', async () => {
  const db = await openTestShop()
  const { id: customerId } = await addCustomer(db)
  const priced = (price: number) => ({ lines: [cartLine({ price })] })
  const canceled = await sell(db, priced(9000))
  await cancelOrder(db, { orderId: canceled.id, userId: null })
  const owed = await sell(db, { ...priced(1000), customerId, method: 'KASBON' })
  const returned = await sell(db, priced(5000))
  await refund(db, returned.id)
  const newest = await sell(db, priced(2000))
  // Gives the sales clearly different times, in the order they were made.
  await db.run('UPDATE orders SET paid_at = rowid')

  // With a limit of 1, a filter or sort applied after the limit would see just the newest sale and
  // miss the expected one.
  const first = async (view: Partial<OrderView>) => (await listOrders(db, { ...view, limit: 1 }))[0]?.number
  expect(await first({ filter: 'completed' })).toBe(newest.number)
  expect(await first({ filter: 'debt' })).toBe(owed.number)
  expect(await first({ filter: 'refunded' })).toBe(returned.number)
  expect(await first({ filter: 'canceled' })).toBe(canceled.number)
  expect(await first({ sort: 'oldest' })).toBe(canceled.number)
  expect(await first({ sort: 'totalDesc' })).toBe(canceled.number)
  expect(await first({ sort: 'totalAsc' })).toBe(owed.number)
  // The returned sale ranks by its 5000 as sold, not by what is left after the refund.
  expect(await first({ sort: 'totalDesc', filter: 'completed' })).toBe(returned.number)
})

test('a receipt says what was sold, how it was paid and what the editions add', async () => {
  runWith('containers', 'delivery')
  const db = await openTestShop()
  const { id: customerId } = await addCustomer(db)
  const coupon = await addCoupon(db, { value: 1000 })
  const addons = [{ id: 'x', name: 'Keju', price: 1000, qty: 2 }]
  const swap = { container: { mode: 'SWAP', deposit: 5000 } } as const
  const cart = cartWith(
    [
      { addons, note: 'panas' },
      { qty: 2, ...swap },
    ],
    { coupon, customerId },
  )
  const delivery = { address: 'Jl. Mawar 1' }
  // The lines make 12.000 and 20.000. Less the coupon of 1000 and the deposit of 5000, 26.000
  // remain for the till, which these two parts cover.
  const split = [
    { method: 'CASH', amount: 10_000 },
    { method: 'TRANSFER', amount: 16_000 },
  ]
  const sale = await sell(db, {
    cart,
    split,
    membership: { enabled: true, earnPer: 10_000, pointValue: 100 },
    fromDeposit: { amount: 5000, method: 'TRANSFER', note: 'DP' },
    ...agenSaleInput({ cart, method: 'CASH', delivery, userId: null }),
  })
  // The larger part comes first, whatever order it was paid in, and the deposit is not among them.
  const payments = [
    { method: 'TRANSFER', amount: 16_000 },
    { method: 'CASH', amount: 10_000 },
  ]
  expect(await getReceiptData(db, sale.id, SHOP)).toMatchObject({
    shop: SHOP,
    number: sale.number,
    customerName: 'Sari',
    discount: 1000,
    discountSource: 'COUPON',
    couponCode: 'HEMAT',
    deposit: { amount: 5000 },
    containers: { swap: 2, fresh: 0, deposit: 0 },
    deliveryAddress: 'Jl. Mawar 1',
    gold: null,
    payments,
    pointsEarned: 3,
    pointsBalance: 3,
    items: [
      { name: 'Produk', unitPrice: 12_000, note: 'panas', addons: [{ name: 'Keju', price: 1000, qty: 2 }] },
      { qty: 2, unit: 'pcs', total: 20_000, addons: [] },
    ],
  })

  const plain = await getReceiptData(db, (await sell(db)).id, SHOP)
  // A sale paid in one way lists no payments, and one without a customer has no points balance.
  expect(plain).toMatchObject({ payments: [], discountSource: null, pointsBalance: null })
  expect(await getReceiptData(db, await hold(db), SHOP)).toBeNull()
})
