import { afterEach, expect, test, vi } from 'vitest'
import { addProduct } from '../../catalog/testing/catalog-fixtures'
import { openTestShop } from '../../core/testing/test-shop'
import { addCustomer } from '../../customers/testing/customer-fixtures'
import { plugIn } from '../checkout/edition-plugs'
import { checkBooks } from './check-books'
import { playShop } from './play-shop'
import { lineOf, sell } from './sale-fixtures'

const features = vi.hoisted(() => new Set<string>())
vi.mock('../../core/edition/features', () => ({ hasFeature: (name: string) => features.has(name) }))

afterEach(() => {
  vi.useRealTimers()
  features.clear()
})

test.each([
  { seed: 20_260_310, has: ['expiry', 'grosir', 'containers'] },
  { seed: 20_260_311, has: ['multiUnit', 'tables', 'orderType', 'queue', 'goldPricing'] },
])(
  'the books balance after every move of busy days with $has',
  async ({ seed, has }) => {
    for (const name of has) features.add(name)
    plugIn({ withGoldLines: async (_db, cart) => cart })
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 10, 9) })
    const wait = (time: number) => vi.advanceTimersByTime(time)
    const report = await playShop(await openTestShop(), { seed, moves: 750, wait })
    for (const [name, { done }] of Object.entries(report)) expect(done, name).toBeGreaterThan(0)
  },
  60_000,
)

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
  await sell(db, { lines, customerId, method: 'KASBON', fromDeposit: { amount: 3000, method: 'CASH' } })
  expect(await checkBooks(db)).toEqual([])
  await db.run(damage)
  expect(await checkBooks(db)).not.toEqual([])
})
