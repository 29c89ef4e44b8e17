/*
 * Cancels and refunds sales in a test shop and reads back what that left in the database. The
 * database tests open a shop of their own, sell through the fixtures, undo the sale wholly or in
 * part, and check stock, batches, points, debt or the cash of a shift. A test that needs an
 * edition calls runWith before it opens the shop, and one that looks at shift figures starts the
 * shift before it sells. The refusal tests compare the whole file content before and after
 * instead, and one test calls refundShares without a database.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { cartLine, cartWith } from '../../cashier/testing/cart-fixtures'
import { listBatchesOf } from '../../catalog/batches/batch-action-store'
import type { VariantDraft } from '../../catalog/options/option-types'
import { listUnits } from '../../catalog/options/unit-store'
import {
  addProduct,
  productInput,
  readProduct,
  receiveStock,
  saveProductWithOptions,
  stockFaults,
  variantDraft,
  variantsOf,
} from '../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../core/database/database'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { receiveKasbonPayment } from '../../customers/kasbon/kasbon-store'
import { adjustPoints, pointsBalance } from '../../customers/membership/point-ledger-store'
import { addCustomer, addPoints } from '../../customers/testing/customer-fixtures'
import { agenSaleInput } from '../../editions/trade/sale/trade-sale-input'
import { closeShift, shiftFigures } from '../shifts/shift-store'
import { fileContent, hold, lineOf, refund, saleInput, sell, startShift } from '../testing/sale-fixtures'
import { cancelOrder } from './cancel-order'
import { OrderActionError } from './order-action-error'
import { cancelObstacle, canRefund } from './order-cancel-rules'
import { getOrderDetail } from './order-detail'
import { refundShares } from './refund-order'

// Puts the edition back before every test, so that a runWith('expiry') or runWith('containers')
// inside one does not leak into the next.
beforeEach(() => runWith())

/**
 * One point is earned per 10.000 paid, and a spent point takes 100 off: the 30 points redeemed
 * below are worth 3000.
 */
const MEMBERSHIP = { enabled: true, earnPer: 10_000, pointValue: 100 }

/**
 * Turns the null that getOrderDetail gives for an unknown or held order into an error, so a wrong
 * id fails here and not in a later comparison.
 */
async function detailOf(db: ShopDatabase, orderId: string) {
  const order = await getOrderDetail(db, orderId)
  if (!order) throw new Error(`No order ${orderId}`)
  return order
}

test('a cancel undoes stock, batches, debt and points', async () => {
  runWith('expiry')
  const db = await openTestShop()
  const { id: customerId } = await addCustomer(db)
  await addPoints(db, { id: customerId }, 30)
  const milk = await addProduct(db, { stock: 2 })
  const expiryAt = Date.now() + 9 * 86_400_000
  // The first 2 pieces have no batch and these 5 have one, so the product holds 7 while its batch
  // holds 5. The cancel has to restore both numbers.
  await receiveStock(db, milk, { qty: 5, expiryAt })
  const rented = await addProduct(db, { name: 'Tenda', stock: 3 })
  // The line overrules the product: with trackStock off the sale takes nothing from the 3 in
  // stock.
  const rent = { ...lineOf(rented), trackStock: false }
  const cart = cartWith([], { lines: [lineOf(milk, 4), rent], customerId, redeemPoints: 30, pointValue: 100 })
  const sale = await sell(db, { cart, membership: MEMBERSHIP })
  // Takes 3 of the points just earned, so the balance is 1 when the cancel wants 4 back. Without
  // this step the test would not show what happens when earned points are already gone.
  await adjustPoints(db, { customerId, points: -3, note: null, userId: null })

  await cancelOrder(db, { orderId: sale.id, reason: ' salah ', userId: null })

  const order = await detailOf(db, sale.id)
  expect(order).toMatchObject({ status: 'CANCELED', cancelReason: 'salah', balanceDue: 0 })
  // Both rules look at the status, so a canceled sale can be neither canceled again nor refunded.
  expect([cancelObstacle(order), canRefund(order)]).toEqual(['detail.cancelBlocked', false])
  expect((await readProduct(db, milk.id)).stock).toBe(7)
  expect((await listBatchesOf(db, milk.id, null)).lots).toMatchObject([{ qty: 5 }])
  // A rented item never left the goods for sale, so it must not come back to them.
  expect((await readProduct(db, rented.id)).stock).toBe(3)
  expect(await stockFaults(db)).toEqual([])
  // 30 held, 30 spent, 4 earned, 3 taken: the 4 go back as far as the 30 returned allow.
  expect(await pointsBalance(db, customerId)).toBe(27)
})

test('goods follow the stock of a product that got variants, or lost them, after their sale', async () => {
  runWith('expiry')
  const db = await openTestShop()
  const product = await addProduct(db, { stock: 0 })
  await receiveStock(db, product, { qty: 9, expiryAt: Date.now() + 9 * 86_400_000 })
  const saveVariants = (...variants: VariantDraft[]) =>
    saveProductWithOptions(db, product.id, productInput({ stock: 0 }), { variants }, null, null)
  // Gives the product's stock, then the stock of the variant (or of the product itself for null),
  // then the quantity of each batch. Three equal numbers mean that the goods sit in one place with
  // one batch, and that all three records agree.
  const stockAndBatches = async (variantId: string | null) => {
    const { stock, lots } = await listBatchesOf(db, product.id, variantId)
    return [(await readProduct(db, product.id)).stock, stock, ...lots.map((lot) => lot.qty)]
  }
  // This line names no variant and is sold again after the product got some, like a cart filled
  // before the change.
  const plain = lineOf(product, 2)
  const before = await sell(db, { lines: [plain] })

  await saveVariants(variantDraft({ name: 'Strip' }), variantDraft({ name: 'Box' }))
  const [strip] = await variantsOf(db, product)
  await sell(db, { lines: [plain] })
  // 9 received less 2 sold left 7, which moved to the first variant. The second sale of the plain
  // line took its 2 from there, which leaves 5.
  expect(await stockAndBatches(strip?.id ?? null)).toEqual([5, 5, 5])
  await cancelOrder(db, { orderId: before.id, userId: null })
  // The canceled sale was made before the variant existed, yet its 2 pieces go to the variant that
  // now holds the stock.
  expect(await stockAndBatches(strip?.id ?? null)).toEqual([7, 7, 7])

  const ofStrip = lineOf(product, 1, { variant: strip })
  const during = await sell(db, { lines: [ofStrip] })
  // Saving without variants brings the stock back to the product itself. The line for Strip is
  // then sold once more, so 7 less 1 less 1 leaves 5.
  await saveVariants()
  await sell(db, { lines: [ofStrip] })
  expect(await stockAndBatches(null)).toEqual([5, 5, 5])
  await cancelOrder(db, { orderId: during.id, userId: null })
  // The piece sold as Strip returns to the product and its batch, as there is no such variant any
  // more: 5 and 1 make 6.
  expect(await stockAndBatches(null)).toEqual([6, 6, 6])
  expect(await stockFaults(db)).toEqual([])
})

test('cash of an earlier shift is paid out of the open one', async () => {
  const db = await openTestShop()
  const first = await startShift(db)
  const split = [
    { method: 'CASH', amount: 4000 },
    { method: 'TRANSFER', amount: 6000 },
  ]
  const old = await sell(db, { split })
  // The counted cash is the 100.000 the drawer opened with and the 4000 paid in cash. The 6000 by
  // transfer never reach the drawer.
  await closeShift(db, { countedCash: 104_000, userId: null })
  const second = await startShift(db, 50_000)
  const today = await sell(db)
  await cancelOrder(db, { orderId: old.id, userId: null })
  await cancelOrder(db, { orderId: today.id, userId: null })
  // The sale of this shift cancels out within its cash sales. The old one cannot, so its cash part
  // leaves as a pay-out: 50.000 less 4000 is 46.000.
  expect(await shiftFigures(db, second)).toMatchObject({ cashSales: 0, payOut: 4000, expectedCash: 46_000 })
  expect(await db.getAll('SELECT reason FROM shift_movements')).toEqual([{ reason: 'sys:refund.SALE' }])
  // The closed shift keeps the figure it was counted against; a cancel must not rewrite it.
  expect(await db.getFirst('SELECT expected_cash FROM shifts WHERE id = ?', [first])).toEqual({
    expected_cash: 104_000,
  })
})

test('a sale that a deposit helped to pay is returned, which pays all of it back, and never canceled', async () => {
  const db = await openTestShop()
  const shiftId = await startShift(db, 100_000)
  const sale = await sell(db, { fromDeposit: { amount: 3000, method: 'CASH', note: 'DP' } })
  expect(cancelObstacle(await detailOf(db, sale.id))).toBe('detail.cancelBlockedDeposit')
  await expect(cancelOrder(db, { orderId: sale.id, userId: null })).rejects.toThrow('not-cancelable')
  // The 3000 of the deposit and the 7000 paid at the sale come back together.
  expect((await refund(db, sale.id)).paidOut).toBe(10_000)
  // Its deposit came into the drawer before the sale: 7000 of it were taken in this shift.
  expect(await shiftFigures(db, shiftId)).toMatchObject({ cashSales: -3000, expectedCash: 97_000 })
})

// The 7 percent discount and the rounding to 100 do not divide evenly over the lines, so
// separately rounded refunds could miss the total by a little. The parts have to add up exactly.
test('refunds of a sale add up to its total, its goods and its points', async () => {
  const db = await openTestShop()
  const shiftId = await startShift(db, 0)
  const { id: customerId } = await addCustomer(db)
  const rice = await addProduct(db, { stock: 10, price: 33_333 })
  const cart = cartWith([], {
    lines: [lineOf(rice, 3), cartLine({ price: 10_000 }), cartLine({ price: 0, name: 'Bonus' })],
    discount: { type: 'PERCENT', value: 7 },
    customerId,
  })
  const sale = await sell(db, { cart, membership: MEMBERSHIP, roundingStep: 100 })
  const amounts = []
  // The rice comes back as 1.25 and 1.75, which makes the 3 sold. The free line comes back with
  // the second refund and the one of 10.000 with the third.
  for (const quantities of [[1.25], [1.75, 0, 1], [0, 1]]) {
    amounts.push((await refund(db, sale.id, quantities)).amount)
    // The number of a refund holds its second; the next one comes in another.
    await db.run("UPDATE refunds SET number = number || '-' || id")
  }

  expect(amounts.reduce((sum, amount) => sum + amount, 0)).toBe(sale.grandTotal)
  expect(await detailOf(db, sale.id)).toMatchObject({ refundStatus: 'FULL', refundedAmount: sale.grandTotal })
  expect((await readProduct(db, rice.id)).stock).toBe(10)
  expect(await pointsBalance(db, customerId)).toBe(0)
  expect((await shiftFigures(db, shiftId)).expectedCash).toBe(0)
  const shares = await db.getFirst('SELECT SUM(amount) AS total, COUNT(*) AS count FROM refund_items')
  // The four rows are one of the first refund, two of the second and one of the third: the
  // quantity 0 in the second leaves no row.
  expect(shares).toEqual({ total: sale.grandTotal, count: 4 })
})

test('many small returns of a large unit come to what was sold', async () => {
  const db = await openTestShop()
  const units = [{ name: 'ons', factor: 0.1, price: 100_000, allowDecimal: true }]
  const nails = await addProduct(db, { unit: 'kg', stock: 5, units })
  const unit = (await listUnits(db, nails.id))[0]
  // 0.01 of a unit with factor 0.1 is 0.001 kg, so each return below is 0.0005 kg. Rounded one by
  // one to three decimals, the two would put back 0.002 kg or nothing, and the stock would drift
  // from 5.
  const sale = await sell(db, { lines: [lineOf(nails, 0.01, { unit })] })
  for (let count = 0; count < 2; count++) {
    await refund(db, sale.id, [0.005])
    await db.run('UPDATE refunds SET number = id')
  }
  expect((await readProduct(db, nails.id)).stock).toBe(5)
})

test('goods come back into a variant that has left the catalogue, not into the others', async () => {
  const db = await openTestShop()
  const shirt = await addProduct(db, { trackStock: true, variants: [{ stock: 5 }, { stock: 3 }] })
  const [first, second] = await variantsOf(db, shirt)
  const sale = await sell(db, { lines: [lineOf(shirt, 1, { variant: first })] })
  // Marks the variant as deleted directly in its row, after a sale of it that can still be
  // canceled.
  await db.run('UPDATE product_variants SET deleted_at = 1 WHERE id = ?', [first?.id ?? null])
  await sell(db, { lines: [lineOf(shirt, 1, { variant: first }), lineOf(shirt, 1, { variant: second })] })
  await cancelOrder(db, { orderId: sale.id, userId: null })
  // The second variant had 3 and sold 1. A result of 3 would mean that the canceled piece of the
  // deleted variant had landed in it, and the deleted one's own pieces do not count in the
  // product's stock.
  expect((await readProduct(db, shirt.id)).stock).toBe(2)
  expect(await stockFaults(db)).toEqual([])
})

test.each([
  { amount: 20_000, paidOut: 0, debt: 10_000 },
  { amount: 50_000, paidOut: 20_000, debt: 0 },
])('a refund of $amount lowers a debt of 30.000 first', async ({ amount, paidOut, debt }) => {
  const db = await openTestShop()
  const { id: customerId } = await addCustomer(db)
  const lines = [cartLine({ price: amount }), cartLine({ price: 80_000 - amount })]
  const fromDeposit = { amount: 50_000, method: 'CASH' }
  const sale = await sell(db, { lines, customerId, method: 'KASBON', fromDeposit })
  // Without quantities the fixture returns the first line, which is why the amount equals that
  // line's price.
  expect(await refund(db, sale.id)).toMatchObject({ amount, paidOut })
  expect(await detailOf(db, sale.id)).toMatchObject({ balanceDue: debt })
  const payments = await db.getAll("SELECT amount FROM payments WHERE type = 'REFUND'")
  // A refund that only lowers the debt moves no money, so it must not leave a payment row.
  expect(payments).toEqual(paidOut > 0 ? [{ amount: paidOut }] : [])
})

test('goods without a value still share a remainder that adds up', () => {
  const free = { total: 0, qty: 1, selected: 1 }
  // With both totals at 0 there is no value to divide by. The last line takes the whole 3, so the
  // sum still holds.
  expect(refundShares([free, free], 3, 0)).toEqual([0, 3])
})

describe('what is refused writes nothing', () => {
  test('cancel', async () => {
    runWith('containers')
    const db = await openTestShop()
    const { id: customerId } = await addCustomer(db)
    const canceled = await sell(db)
    await cancelOrder(db, { orderId: canceled.id, userId: null })
    const owed = await sell(db, { customerId, method: 'KASBON' })
    // A payment of 1 is enough: cancelObstacle refuses as soon as anything was paid off the debt.
    await receiveKasbonPayment(db, { customerId, amount: 1, method: 'CASH', userId: null })
    const gallon = await addProduct(db, { container: { deposit: 20_000, emptyStock: 0 } })
    const cart = cartWith([], {
      lines: [lineOf(gallon, 1, { container: { mode: 'NEW', deposit: 20_000 } })],
      customerId,
    })
    const lent = await sell(db, {
      cart,
      ...agenSaleInput({ cart, method: 'CASH', delivery: null, userId: null }),
    })
    await db.run('UPDATE container_loans SET lost_qty = 1')
    const held = await hold(db)
    const before = await fileContent(db)
    // Three different obstacles give the same reason: already canceled, debt partly paid, and a
    // lent container that was lost.
    for (const orderId of [canceled.id, owed.id, lent.id]) {
      const refusal = cancelOrder(db, { orderId, userId: null })
      await expect(refusal).rejects.toThrow(new OrderActionError('not-cancelable'))
    }
    // A held order counts as not found, just like an id that does not exist.
    for (const orderId of [held, 'x'])
      await expect(cancelOrder(db, { orderId, userId: null })).rejects.toThrow('not-found')
    expect(await fileContent(db)).toBe(before)
  })

  test('refund', async () => {
    const db = await openTestShop()
    const sale = await sell(db, saleInput({ lines: [cartLine({ qty: 2 }), cartLine({ price: 0 })] }))
    const canceled = await sell(db)
    await cancelOrder(db, { orderId: canceled.id, userId: null })
    const before = await fileContent(db)
    // In turn: nothing chosen, more than the 2 sold, a negative quantity, and the free line alone,
    // which would make a refund of 0.
    for (const quantities of [[], [2.001], [-1], [0, 1]]) {
      const refusal = refund(db, sale.id, quantities)
      await expect(refusal).rejects.toThrow(new OrderActionError('invalid-refund'))
    }
    const late = refund(db, canceled.id)
    await expect(late).rejects.toThrow(new OrderActionError('not-refundable'))
    expect(await fileContent(db)).toBe(before)
  })
})

test('a canceled sale of lent containers gives deposits and empties back', async () => {
  runWith('containers')
  const db = await openTestShop()
  const shiftId = await startShift(db, 0)
  const { id: customerId } = await addCustomer(db)
  const gallon = await addProduct(db, {
    stock: 9,
    price: 20_000,
    container: { deposit: 35_000, emptyStock: 1 },
  })
  const terms = { deposit: 35_000 }
  const lines = [
    lineOf(gallon, 2, { container: { mode: 'NEW', ...terms } }),
    lineOf(gallon, 3, { container: { mode: 'SWAP', ...terms } }),
  ]
  const cart = cartWith([], { lines, customerId })
  const extras = agenSaleInput({ cart, method: 'CASH', delivery: null, userId: null })
  const sale = await sell(db, { cart, ...extras, cashReceived: 200_000 })
  // Five gallons at 20.000 are 100.000 and two deposits are 70.000, so 200.000 in cash leaves
  // 30.000.
  expect(sale.changeAmount).toBe(30_000)
  // The three swapped gallons bring in three empties on top of the one in the shop; the two new
  // ones bring none.
  expect((await readProduct(db, gallon.id)).container?.emptyStock).toBe(4)
  // Deposits are money held for the buyer, so they count as paid in and not as sales.
  expect(await shiftFigures(db, shiftId)).toMatchObject({ cashSales: 100_000, payIn: 70_000 })

  await cancelOrder(db, { orderId: sale.id, userId: null })
  expect(await readProduct(db, gallon.id)).toMatchObject({ stock: 9, container: { emptyStock: 1 } })
  expect((await shiftFigures(db, shiftId)).expectedCash).toBe(0)
  // The record of the loan keeps its deposit, and the cancel does not count as the buyer's return
  // of containers.
  expect(await detailOf(db, sale.id)).toMatchObject({ containers: { deposit: 70_000, returned: 0 } })
})
