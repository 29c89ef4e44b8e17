/*
 * Tests the check of the books from both sides: it must stay content through a long played shop,
 * and it must speak up once a single value is changed behind its back.
 */
import { expect, test, vi } from 'vitest'
import { addProduct } from '../catalog/testing'
import { openTestShop } from '../core/testing'
import { checkBooks } from './check-books'
import { playShop } from './play-shop'
import { lineOf, sell } from './testing'

/**
 * Mocks are hoisted above the imports, so the set their factory reads has to be hoisted too.
 * Filling it switches features on without mocking anew.
 */
const features = vi.hoisted(() => new Set<string>())
vi.mock('../core/features', () => ({ hasFeature: (name: string) => features.has(name) }))

test.each([
  { seed: 20_260_310, has: ['expiry', 'grosir', 'containers'] },
  { seed: 20_260_311, has: ['multiUnit', 'tables', 'orderType', 'queue'] },
])(
  'the books balance after every move of a busy shop with $has',
  async ({ seed, has }) => {
    // A case that throws skips the clearing at its end, so each one starts by clearing what may be
    // left.
    features.clear()
    for (const name of has) features.add(name)
    const report = await playShop(await openTestShop(), { seed, moves: 750 })
    features.clear()
    // Each kind of move must have succeeded at least once, or the run would prove nothing about
    // it.
    for (const [name, { done }] of Object.entries(report)) expect(done, name).toBeGreaterThan(0)
  },
  60_000,
)

test.each([
  'UPDATE products SET stock = stock + 0.001',
  'UPDATE order_items SET total = total + 1',
  'UPDATE orders SET discount = 1',
  'UPDATE orders SET balance_due = 1',
  'UPDATE orders SET refunded_amount = 1, balance_due = -1',
  'UPDATE payments SET amount = amount - 1',
  'UPDATE sequences SET value = 2',
])('the check finds what is out of place after %s', async (damage) => {
  const db = await openTestShop()
  await sell(db, { lines: [lineOf(await addProduct(db, { stock: 5 }))] })
  // The books are in order first, so a later finding can come from the damage alone.
  expect(await checkBooks(db)).toEqual([])
  await db.run(damage)
  expect(await checkBooks(db)).not.toEqual([])
})
