/*
 * Tests a sale against a test database: what it writes, how deposits, splits and credit are paid,
 * what is refused, and how sales at the same moment get along. The tests open a fresh shop, build
 * a cart from fixtures, sell it and read the tables back. A fresh shop matters, since many of them
 * read a single row without a condition or expect the first number. Refusals are proven by
 * comparing the content of the whole database before and after.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { cartLine, cartWith } from '../../cashier/testing/cart-fixtures'
import {
  addProduct,
  readProduct,
  receiveStock,
  setSetting,
  stockFaults,
  variantsOf,
} from '../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../core/database/database'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { deleteCustomer } from '../../customers/customer-store'
import { addCoupon, addCustomer, addPoints, addTier } from '../../customers/testing/customer-fixtures'
import { fileContent, hold, lineOf, saleInput, sell, startShift } from '../testing/sale-fixtures'
import { createSale } from './create-sale'
import { SaleError } from './sale-error'
import type { SaleInput } from './sale-input'

// Some tests switch features on, such as expiry or tables. Starting each one with none keeps these
// from reaching the next.
beforeEach(() => runWith())

/**
 * One point for 10_000 paid, and 100 off for a point redeemed: 420_000 earns 42 points, and 20
 * points take off 2_000.
 */
const MEMBERSHIP = { enabled: true, earnPer: 10_000, pointValue: 100 }

test('a sale writes its order, lines, addons, stock, points and payment', async () => {
  const db = await openTestShop()
  // Started before the sale, so that order and payment have a shift to carry.
  const shiftId = await startShift(db)
  const { id: customerId } = await addCustomer(db)
  await addPoints(db, { id: customerId }, 50)
  const shirt = await addProduct(db, {
    name: 'Kaos',
    price: 50_000,
    trackStock: true,
    variants: [{ name: 'Merah', price: 55_000, stock: 9 }],
  })
  const rice = await addProduct(db, {
    name: 'Beras',
    stock: 100,
    units: [{ name: 'sak', factor: 25, price: 300_000 }],
  })
  const [red] = await variantsOf(db, shirt)
  const sack = { id: null, name: 'sak', factor: 25, price: 300_000, allowDecimal: false }
  // The unit gets its id in the database, and the cart has to name that one. Rice is the only
  // product with a unit here, so the single row is the sack.
  const unitId = (await db.getFirst<{ id: string }>('SELECT id FROM product_units'))?.id ?? ''
  // Two wrappings at 5_000 belong to each shirt: the variant price of 55_000 becomes 65_000 a
  // piece.
  const addons = [{ id: 'gift', name: 'Bungkus kado', price: 5000, qty: 2 }]
  const cart = cartWith([], {
    lines: [
      lineOf(shirt, 2, { variant: red, addons, lineDiscount: { type: 'PERCENT', value: 10 } }),
      lineOf(rice, 1, { unit: { ...sack, id: unitId } }),
      lineOf(rice, 0.5),
    ],
    customerId,
    redeemPoints: 20,
    pointValue: 100,
    note: ' titip ',
  })

  const sale = await sell(db, { cart, cashReceived: 450_000, membership: MEMBERSHIP, roundingStep: 500 })

  // 2 x 65.000 less 10 %, 300.000, half a kilo for 5.000; 20 points pay 2.000.
  expect(sale).toMatchObject({ grandTotal: 420_000, rounding: 0, changeAmount: 30_000, pointsEarned: 42 })
  // Eight digits, then a running number of five that begins at 1 in a fresh shop.
  expect(sale.number).toMatch(/^S-\d{8}-00001$/)
  // The line discount of 13_000 is already out of the subtotal: 117_000 + 300_000 + 5_000 =
  // 422_000. The points show up twice, in a column of their own and within the discount, and must
  // not be added together. The note has lost its blanks.
  expect(await db.getFirst('SELECT * FROM orders')).toMatchObject({
    id: sale.id,
    number: sale.number,
    status: 'PAID',
    subtotal: 422_000,
    discount: 2000,
    points_discount: 2000,
    grand_total: 420_000,
    paid_amount: 420_000,
    balance_due: 0,
    cash_received: 450_000,
    change_amount: 30_000,
    note: 'titip',
    shift_id: shiftId,
  })
  // The stored price includes the addons but not the line discount, which shows in the total
  // alone: 130_000 less 13_000 is 117_000.
  expect(
    await db.getAll('SELECT name_snapshot AS name, price_snapshot AS price, qty, total FROM order_items'),
  ).toEqual([
    { name: 'Kaos · Merah', price: 65_000, qty: 2, total: 117_000 },
    { name: 'Beras', price: 300_000, qty: 1, total: 300_000 },
    { name: 'Beras', price: 10_000, qty: 0.5, total: 5000 },
  ])
  // The addon quantity is stored per piece, so it stays 2 although two shirts were sold.
  expect(await db.getAll('SELECT name_snapshot AS name, qty FROM order_item_addons')).toEqual([
    { name: 'Bungkus kado', qty: 2 },
  ])
  // Both rice lines draw on one stock, counted in the base unit: 100 less a sack of 25 less 0.5
  // leaves 74.5.
  expect((await readProduct(db, rice.id)).stock).toBe(74.5)
  expect((await variantsOf(db, shirt))[0]?.stock).toBe(7)
  expect(await stockFaults(db)).toEqual([])
  // The 50 points given at the start belong to no order, so the condition leaves them out.
  expect(await db.getAll('SELECT type, points FROM point_ledger WHERE order_id IS NOT NULL')).toEqual([
    { type: 'REDEEM', points: -20 },
    { type: 'EARN', points: 42 },
  ])
  // The payment is what was owed, not the 450_000 handed over; the change is kept on the order.
  expect(await db.getAll('SELECT type, method, amount, shift_id FROM payments')).toEqual([
    { type: 'SALE', method: 'CASH', amount: 420_000, shift_id: shiftId },
  ])
})

/**
 * Spread into a sale on credit. The customer is not part of it and has to be added by the test.
 */
const NEEDS_CUSTOMER: Partial<SaleInput> = { method: 'KASBON', kasbon: { dueDays: 7, creditMode: 'OFF' } }

describe('what is paid now, from a deposit and later', () => {
  // The note is compared too, so it defaults to null. A deposit that comes without a note is
  // stored with the note 'Deposit'.
  const paid = (method: string, amount: number, note: string | null = null) => ({ method, amount, note })
  // Each case sells one piece for 12_300. A deposit of 5_000 leaves 7_300, so 10_000 in cash gives
  // 2_700 back. A deposit taken in with the sale is handed over on top: 40_000 less 12_300 less
  // 20_000 gives 7_700 back, and the payment stays at 12_300. In the split, change is reckoned on
  // the cash part alone, 10_000 less 5_000, and the part of zero is not stored.
  test.each<{ name: string; input: Partial<SaleInput>; order: object; payments: object[] }>([
    {
      name: 'cash is rounded',
      input: { roundingStep: 500 },
      order: { grand_total: 12_500, rounding: 200, balance_due: 0, cash_received: 12_500, change_amount: 0 },
      payments: [paid('CASH', 12_500)],
    },
    {
      name: 'a transfer is not',
      input: { roundingStep: 500, method: 'TRANSFER' },
      order: { grand_total: 12_300, rounding: 0, cash_received: null },
      payments: [paid('TRANSFER', 12_300)],
    },
    {
      name: 'a deposit pays first and switches rounding off',
      input: {
        roundingStep: 500,
        fromDeposit: { amount: 5000, method: 'TRANSFER', note: 'DP' },
        cashReceived: 10_000,
      },
      order: { grand_total: 12_300, rounding: 0, cash_received: 10_000, change_amount: 2700 },
      payments: [paid('CASH', 7300), paid('TRANSFER', 5000, 'DP')],
    },
    {
      name: 'a deposit beyond the total pays the total',
      input: { fromDeposit: { amount: 20_000, method: 'CASH' } },
      order: { grand_total: 12_300, paid_amount: 12_300, cash_received: 0 },
      payments: [paid('CASH', 12_300, 'Deposit')],
    },
    {
      name: 'a deposit taken with the sale is no revenue',
      input: { depositIn: 20_000, cashReceived: 40_000 },
      order: { grand_total: 12_300, change_amount: 7700 },
      payments: [paid('CASH', 12_300)],
    },
    {
      name: 'a split stores each part, and change on its cash',
      input: {
        split: [
          { method: 'CASH', amount: 5000 },
          { method: 'QRIS_STATIC', amount: 7300 },
          { method: 'TRANSFER', amount: 0 },
        ],
        cashReceived: 10_000,
      },
      order: { payment_method: 'QRIS_STATIC', is_split: 1, cash_received: 10_000, change_amount: 5000 },
      payments: [paid('CASH', 5000), paid('QRIS_STATIC', 7300)],
    },
    {
      name: 'store credit leaves a debt',
      input: { ...NEEDS_CUSTOMER, fromDeposit: { amount: 2300, method: 'CASH', note: 'DP' } },
      order: { paid_amount: 2300, balance_due: 10_000, cash_received: null },
      payments: [paid('CASH', 2300, 'DP')],
    },
  ])('$name', async ({ input, order, payments }) => {
    const db = await openTestShop()
    const { id: customerId } = await addCustomer(db)
    // The input of the case is spread last, so it can override what stands before it.
    await sell(db, { lines: [cartLine({ price: 12_300 })], customerId, ...input })
    // An order is compared only in the columns the case names, whereas the payments must match in
    // full, with none left over.
    expect(await db.getFirst('SELECT * FROM orders')).toMatchObject(order)
    expect(await db.getAll('SELECT method, amount, note FROM payments')).toEqual(payments)
  })

  test('credit falls due after its days', async () => {
    const db = await openTestShop()
    const { id: customerId } = await addCustomer(db)
    await sell(db, { ...NEEDS_CUSTOMER, customerId })
    // The sale on credit has its paid_at set as well, so the difference between the two is the
    // term itself, in milliseconds.
    const order = await db.getFirst<{ term: number }>('SELECT due_at - paid_at AS term FROM orders')
    expect(order?.term).toBe(7 * 86_400_000)
  })

  test('a sale for nothing has no payment', async () => {
    const db = await openTestShop()
    // A discount of 100 % brings the total to zero. No payment is stored then, not even one of
    // zero.
    await sell(db, { cart: cartWith([{}], { discount: { type: 'PERCENT', value: 100 } }) })
    expect(await db.getAll('SELECT * FROM payments')).toEqual([])
  })
})

describe('a refused sale leaves no trace', () => {
  // Exists in the cart alone. The fresh shop has no such coupon, so the sale has to refuse it.
  const coupon = {
    id: 'x',
    code: 'X',
    name: 'X',
    type: 'AMOUNT',
    value: 500,
    maxDiscount: null,
    minPurchase: 0,
  } as const
  // The default cart comes to 10_000, so 5_000 and 4_999 fall one short, while 5_000 and 5_000 add
  // up.
  const split = (cash: number, qris: number) => [
    { method: 'CASH', amount: cash },
    { method: 'QRIS_STATIC', amount: qris },
  ]
  // A split must add up, have more than one part that pays, and not be mixed with store credit.
  // With a valid split, the cash handed over still has to cover the cash part: 4_000 does not
  // cover 5_000.
  test.each<{ reason: string; input: Partial<SaleInput>; cart?: Parameters<typeof cartWith> }>([
    { reason: 'empty', input: {}, cart: [[]] },
    { reason: 'invalid-amount', input: {}, cart: [[{ qty: 0.0004 }]] },
    { reason: 'invalid-amount', input: {}, cart: [[{ qty: Number.NaN }]] },
    { reason: 'invalid-amount', input: {}, cart: [[{ price: 999_999_999_999, qty: 2 }]] },
    { reason: 'invalid-amount', input: { cashReceived: Number.NaN } },
    { reason: 'split-invalid', input: { split: split(5000, 4999) } },
    { reason: 'split-invalid', input: { split: split(10_000, 0) } },
    { reason: 'split-invalid', input: { split: split(5000, 5000), method: 'KASBON' } },
    { reason: 'cash-short', input: { cashReceived: 9999 } },
    { reason: 'cash-short', input: { split: split(5000, 5000), cashReceived: 4000 } },
    { reason: 'kasbon-needs-customer', input: { method: 'KASBON' } },
    { reason: 'coupon-invalid', input: {}, cart: [[{}], { coupon }] },
    { reason: 'points-short', input: {}, cart: [[{}], { redeemPoints: 1, pointValue: 100 }] },
    { reason: 'held-gone', input: { heldOrderId: 'paid meanwhile' } },
  ])('$reason', async ({ reason, input, cart = [[{}]] }) => {
    const db = await openTestShop()
    // Each case refers to a real held order, so the comparison also shows that a refused sale
    // leaves that order held. The last case replaces the id with one that does not exist.
    const heldOrderId = await hold(db)
    await refuses(db, { heldOrderId, ...saleInput({ cart: cartWith(...cart) }), ...input }, reason)
  })

  test('too few points, too much credit, a customer who is gone, only expired goods', async () => {
    runWith('expiry')
    const db = await openTestShop()
    const { id: customerId } = await addCustomer(db)
    // The default cart of 10_000 is 1_000 above this limit, and the mode BLOCK makes that a
    // refusal.
    await db.run('UPDATE customers SET credit_limit = 9000')
    await addPoints(db, { id: customerId }, 5)
    await setSetting(db, 'expiredSaleMode', 'BLOCK')
    const milk = await addProduct(db, { stock: 1 })
    // Five pieces that ran out three days ago join the one piece from the opening stock, so there
    // are enough pieces in all but too few that may be sold.
    await receiveStock(db, milk, { qty: 5, expiryAt: Date.now() - 3 * 86_400_000 })
    const heldOrderId = await hold(db)

    // Six points are asked for where the customer has five.
    const redeeming = cartWith([{}], { customerId, redeemPoints: 6, pointValue: 100 })
    await refuses(db, saleInput({ cart: redeeming, heldOrderId, membership: MEMBERSHIP }), 'points-short')
    const onCredit = {
      customerId,
      heldOrderId,
      method: 'KASBON',
      kasbon: { dueDays: 7, creditMode: 'BLOCK' },
    } as const
    await refuses(db, saleInput(onCredit), 'credit-limit')
    // Comes after the cases that need the customer. The input still carries the id, but a deleted
    // customer counts as none.
    await deleteCustomer(db, customerId)
    await refuses(db, saleInput({ ...onCredit, kasbon: undefined }), 'kasbon-needs-customer')
    // One piece is fresh: the first line takes it, the second finds only what has expired.
    const lines = [lineOf(milk), lineOf(milk)]
    await refuses(db, saleInput({ lines, heldOrderId }), 'expired-stock')
  })

  test('a failing step of an edition undoes everything, and the next sale gets the number', async () => {
    const db = await openTestShop()
    const product = await addProduct(db, { stock: 5 })
    const failure = new Error('closed elsewhere')
    const before = await fileContent(db)
    // Runs once the sale is written but before it is final, so an error thrown here has to take
    // everything back.
    const afterSave = async () => {
      throw failure
    }
    // Expects the very same error object: the failure must come through as it is and not be
    // wrapped in another.
    await expect(sell(db, { lines: [lineOf(product)], afterSave })).rejects.toBe(failure)
    expect(await fileContent(db)).toBe(before)
    // The number drawn by the failed sale was given back along with the rest, so the numbering has
    // no gap.
    expect((await sell(db)).number).toMatch(/-00001$/)
  })

  // Calls createSale directly and compares the content of the whole database, so a stray row in a
  // table nobody thought of is noticed as well.
  async function refuses(db: ShopDatabase, input: SaleInput, reason: string) {
    const before = await fileContent(db)
    await expect(createSale(db, input)).rejects.toThrow(new SaleError(reason as SaleError['reason']))
    expect(await fileContent(db)).toBe(before)
  }
})

test('less than the stock can count is held and sold all the same, and takes none', async () => {
  const db = await openTestShop()
  const saffron = await addProduct(db, { unit: 'kg', stock: 1 })
  // 0.25 gram is 0.00025 kg, too little to change the stock. The price goes by the gram all the
  // same: 0.25 x 80_000 is 20_000. No movement is written for it either.
  const unit = { id: 'gram', name: 'gram', factor: 0.001, price: 80_000, allowDecimal: true }
  const lines = [lineOf(saffron, 0.25, { unit })]
  const heldOrderId = await hold(db, { lines })
  expect(await sell(db, { lines, heldOrderId })).toMatchObject({ grandTotal: 20_000 })
  expect((await readProduct(db, saffron.id)).stock).toBe(1)
  expect(await db.getAll("SELECT id FROM stock_movements WHERE type = 'SALE'")).toEqual([])
})

test('a cart that stood open takes goods out of a stock counted since, and never costs other than it showed', async () => {
  const db = await openTestShop()
  const customer = await addCustomer(db)
  const rice = await addProduct(db)
  const cart = cartWith([], { lines: [lineOf(rice, 2)], customerId: customer.id })
  // Counting starts after the cart was filled, so the product in the cart knows nothing of it. The
  // sale has to go by the database: 10 less 2 leaves 8.
  await db.run('UPDATE products SET track_stock = 1, stock = 10')
  await sell(db, { cart })
  expect(await readProduct(db, rice.id)).toMatchObject({ stock: 8 })

  // The sale above already gives the customer enough spending for this tier. The cart shows 20_000
  // while 5 % off would make it 19_000, so the sale is refused until the cart carries the tier
  // itself.
  const tier = await addTier(db, { minSpend: 1, discountPercent: 5 })
  const before = await fileContent(db)
  await expect(sell(db, { cart, membership: MEMBERSHIP })).rejects.toMatchObject({ reason: 'cart-changed' })
  expect(await fileContent(db)).toBe(before)
  const shown = { ...cart, memberTier: tier.name, memberPercent: 5 }
  expect(await sell(db, { cart: shown, membership: MEMBERSHIP })).toMatchObject({ grandTotal: 19_000 })
})

test('points are earned on what is paid, after discount and tax', async () => {
  const db = await openTestShop()
  const { id: customerId } = await addCustomer(db)
  const lines = [cartLine({ price: 200_000 })]
  const cart = cartWith([], { lines, customerId, discount: { type: 'PERCENT', value: 50 } })
  // Half of 200_000 is 100_000, and 10 % tax on top makes 110_000, which earns 11 points. The
  // undiscounted price would have earned 20.
  const tax = { taxRate: 10, serviceChargeRate: 0, taxInclusive: false, serviceChargeTaxable: false }
  const sale = await sell(db, { cart, tax, membership: MEMBERSHIP })
  expect(sale).toMatchObject({ grandTotal: 110_000, pointsEarned: 11 })
})

test('only what stays owed counts against the credit limit', async () => {
  const db = await openTestShop()
  const { id: customerId } = await addCustomer(db, { creditLimit: 30_000 })
  const onCredit = (deposit: number) =>
    sell(db, {
      customerId,
      lines: [cartLine({ price: 100_000 })],
      method: 'KASBON',
      kasbon: { dueDays: 14, creditMode: 'BLOCK' },
      fromDeposit: { amount: deposit, method: 'CASH' },
    })
  // 69_999 leaves 30_001 owed, one above the limit. 70_000 leaves exactly 30_000, which is still
  // allowed. The refused sale must not leave a debt behind, or the second would fail too.
  await expect(onCredit(69_999)).rejects.toMatchObject({ reason: 'credit-limit' })
  expect(await onCredit(70_000)).toMatchObject({ balanceDue: 30_000 })
})

test('a coupon counts its uses in the sale itself', async () => {
  const db = await openTestShop()
  const coupon = await addCoupon(db, { type: 'AMOUNT', value: 1000, maxUses: 1 })
  const cart = cartWith([{}], { coupon })
  // Both sales start before either has finished, so both carts hold a coupon that still has its
  // one use. A check made before the sale would let both through.
  const results = await Promise.allSettled([sell(db, { cart }), sell(db, { cart })])
  expect(results.map((result) => result.status)).toEqual(['fulfilled', 'rejected'])
})

test('two tills at once draw two numbers and pay a held order once', async () => {
  const db = await openTestShop()
  const heldOrderId = await hold(db)
  // The ticket hangs on the held order and must belong to the paid order afterwards.
  await db.run("INSERT INTO kitchen_tickets (id, order_id, items, sent_at) VALUES ('t', ?, '[]', 1)", [
    heldOrderId,
  ])
  // Started in this order without waiting in between; the results come back in the same order,
  // whichever finishes first.
  const results = await Promise.allSettled([
    sell(db, { heldOrderId }),
    sell(db, { heldOrderId }),
    hold(db, {}, heldOrderId),
    sell(db),
  ])
  // A refusal gives its reason and a sale the end of its number. A hold resolves to a plain id, so
  // it would show up as false had it wrongly succeeded.
  const numbers = results.map((result) =>
    result.status === 'rejected'
      ? result.reason.reason
      : typeof result.value === 'object' && result.value.number.slice(-5),
  )
  // The refused sale uses up no number, so the last one gets 00002. The late hold is refused as
  // well, as its order has been paid meanwhile.
  expect(numbers).toEqual(['00001', 'held-gone', 'held-gone', '00002'])
  expect(
    await db.getAll(
      "SELECT o.number LIKE '%-00001' AS paid FROM kitchen_tickets t JOIN orders o ON o.id = t.order_id",
    ),
  ).toEqual([{ paid: 1 }])
  // Shows that the refused hold did not put a new held order in place of the paid one.
  expect(await db.getAll("SELECT id FROM orders WHERE status = 'HELD'")).toEqual([])
})

test('a restaurant order without a table draws a queue number, a settled ticket keeps its own', async () => {
  runWith('tables', 'orderType', 'queue')
  const db = await openTestShop()
  await sell(db)
  await sell(db, { cart: cartWith([{}], { tableLabel: '5' }) })
  await sell(db, { queueNo: 17 })
  await sell(db)
  // Sorted by number, the rows stand in the order of the sales. The sale at a table draws no queue
  // number. The one that brings 17 keeps it, gets no pickup status and does not move the count, so
  // the next one draws 2.
  expect(await db.getAll('SELECT queue_no, pickup_status, table_label FROM orders ORDER BY number')).toEqual([
    { queue_no: 1, pickup_status: 'WAITING', table_label: null },
    { queue_no: null, pickup_status: null, table_label: 'Meja 5' },
    { queue_no: 17, pickup_status: null, table_label: null },
    { queue_no: 2, pickup_status: 'WAITING', table_label: null },
  ])
})
