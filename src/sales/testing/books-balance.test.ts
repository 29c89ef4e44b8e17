/*
 * Tests the bookkeeping check from both sides: it must stay silent through long random play, and
 * must speak up once a row is damaged. The damage tests first build sound books and see them pass,
 * so a later fault can come from nothing but the damage. The last test shows that each hook an
 * edition can add is able to stop the play.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { addProduct } from '../../catalog/testing/catalog-fixtures'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { addCustomer, addPoints } from '../../customers/testing/customer-fixtures'
import { cancelOrder } from '../orders/cancel-order'
import { checkBooks } from './check-books'
import { type EditionPlay, playShop } from './play-shop'
import { lineOf, refund, sell } from './sale-fixtures'

// The play fakes the date; without this, later tests would run on that day in March, also after a
// failure.
afterEach(() => {
  vi.useRealTimers()
})

test.each([
  { seed: 20_260_310, has: ['expiry', 'grosir', 'containers'] },
  { seed: 20_260_311, has: ['multiUnit', 'tables', 'orderType', 'queue', 'goldPricing'] },
] as const)(
  'the books balance after every move of busy days with $has',
  async ({ seed, has }) => {
    runWith(...has)
    // Just Date is faked, so real timers and promises keep running. The clock stands still until
    // the play calls wait.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 10, 9) })
    const wait = (time: number) => vi.advanceTimersByTime(time)
    const report = await playShop(await openTestShop(), { seed, moves: 750, wait })
    // A move that was never carried out would prove nothing, so each kind must have succeeded at
    // least once.
    for (const [name, { done }] of Object.entries(report)) expect(done, name).toBeGreaterThan(0)
  },
  60_000,
)

// Each statement puts one stored figure out of step with the rows it is derived from.
test.each([
  'UPDATE products SET stock = stock + 0.001',
  'UPDATE order_items SET total = total + 1',
  'UPDATE orders SET discount = 1',
  'UPDATE orders SET tax_rate = 0.5',
  'UPDATE orders SET balance_due = balance_due + 1',
  'UPDATE orders SET refunded_amount = 1, balance_due = balance_due - 1',
  'UPDATE orders SET paid_amount = paid_amount + 1',
  'UPDATE payments SET amount = amount - 1',
  'UPDATE customers SET deleted_at = 1',
  'UPDATE sequences SET value = 2',
])('the check finds what is out of place after %s', async (damage) => {
  const db = await openTestShop()
  const { id: customerId } = await addCustomer(db)
  const lines = [lineOf(await addProduct(db, { stock: 5 }))]
  // Sold on credit with part paid in cash, so there is an open debt, a payment and a customer for
  // the statements to damage. It is the one sale, so a sequence value of 2 means a gap.
  await sell(db, { lines, customerId, method: 'KASBON', fromDeposit: { amount: 3000, method: 'CASH' } })
  expect(await checkBooks(db)).toEqual([])
  await db.run(damage)
  expect(await checkBooks(db)).not.toEqual([])
})

/**
 * Takes the movements' effect out of the stock before deleting them, so stock and movements still
 * agree and the fault shows only against the sales. The order matters, as the sum needs the rows.
 * It is a sum over all products, which fits the single product of the test below.
 */
const unmoved = (type: string) => `
  UPDATE products SET stock = stock - (SELECT SUM(qty_delta) FROM stock_movements WHERE type = '${type}');
  DELETE FROM stock_movements WHERE type = '${type}'`

// These faults keep the totals in step: for the debt below 0, the paid amount and the payment both
// rise by 1 while the balance falls to -1.
test.each([
  { fault: 'a sale that took no stock', damage: unmoved('SALE') },
  { fault: 'a cancel that did not restock', damage: unmoved('CANCEL') },
  { fault: 'a refund that did not restock', damage: unmoved('REFUND') },
  { fault: 'spoilt goods that came back into stock', damage: 'UPDATE refunds SET restock = 0' },
  {
    fault: 'a debt below 0',
    damage: `UPDATE orders SET balance_due = -1, paid_amount = paid_amount + 1 WHERE status = 'PAID';
      UPDATE payments SET amount = amount + 1 WHERE method = 'TRANSFER'`,
  },
  { fault: 'points below 0', damage: 'UPDATE point_ledger SET points = -1' },
  { fault: 'wrong change', damage: "UPDATE orders SET change_amount = 1 WHERE payment_method = 'CASH'" },
  {
    fault: 'a payment of another method',
    damage: "UPDATE payments SET method = 'QRIS_STATIC' WHERE method = 'TRANSFER'",
  },
])('the check finds $fault, although all sums hold', async ({ damage }) => {
  const db = await openTestShop()
  await addPoints(db, await addCustomer(db), 5)
  const lines = [lineOf(await addProduct(db, { stock: 9 }), 2)]
  const canceled = await sell(db, { lines, cashReceived: 50_000 })
  // One canceled cash sale and one refunded transfer give the statements above the rows they
  // change.
  await cancelOrder(db, { orderId: canceled.id, userId: null })
  const { id: orderId } = await sell(db, { lines, method: 'TRANSFER' })
  await refund(db, orderId)
  expect(await checkBooks(db)).toEqual([])
  // Some of the damage is several statements, hence exec and not run.
  await db.exec(damage)
  expect(await checkBooks(db)).not.toEqual([])
})

// In the claim case, SELECT 1 returns a row, and each row that a claim selects counts as a fault.
// The case beside it expects 1 more cash than the sales took.
test.each<{ part: string; edition: EditionPlay; fault: string }>([
  {
    part: 'move',
    edition: { moves: [['pawn', 500, () => Promise.reject(new Error('lost'))]] },
    fault: 'lost',
  },
  {
    part: 'cash',
    edition: { moves: [['take', 500, async ({ purse }) => void Object.assign(purse, { drawer: 5000 })]] },
    fault: 'The drawer holds 5000',
  },
  { part: 'claim', edition: { claims: [{ claim: 'Pawned', sql: () => 'SELECT 1' }] }, fault: 'Pawned' },
  { part: 'cash beside a sale', edition: { cashBesideSale: '1' }, fault: 'less the change' },
  { part: 'reckoning', edition: { checkReckoning: async () => ['one ring short'] }, fault: 'one ring short' },
])("an edition's own $part can stop the play", async ({ edition, fault }) => {
  const play = playShop(await openTestShop(), { seed: 1, moves: 30, join: async () => edition })
  await expect(play).rejects.toThrow(fault)
})
