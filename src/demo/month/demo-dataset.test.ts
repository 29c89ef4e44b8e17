/*
 * Checks that the generated month is repeatable and could have happened, by replaying its events
 * in order, and that customers hand over plausible cash.
 */
import { expect, test } from 'vitest'
import { DAY } from '../../core/format/day'
import { createRandom } from '../../core/support/random'
import { RETAIL_CATALOG } from '../retail/retail-catalog'
import { buildDemoDataset, cashHandedOver, DEMO_SEED } from './demo-dataset'

const NOW = new Date('2026-03-10T14:30').getTime()
const monthUntil = (now: number) => buildDemoDataset(now, DEMO_SEED, RETAIL_CATALOG)

test('the same moment gives the same month, the next day another', () => {
  expect(monthUntil(NOW)).toEqual(monthUntil(NOW))
  expect(monthUntil(NOW + DAY).finalStock).not.toEqual(monthUntil(NOW).finalStock)
})

test.each(['2026-03-10T14:30', '2026-03-09T05:05', '2026-08-01T22:00'])(
  'the month until %s could have happened',
  (time) => {
    const now = new Date(time).getTime()
    const { events, expenses } = monthUntil(now)
    const times = events.map(({ at }) => at)
    // toSorted leaves times as it is; sorting in place would make the comparison pass for any
    // order.
    expect(times).toEqual(times.toSorted((a, b) => a - b))
    expect(Math.max(...times, ...expenses.map(({ at }) => at))).toBeLessThanOrEqual(now)

    // Starts empty, so the opening stock must also arrive as restock events, or the first sale
    // would push a product below 0.
    const stock: Record<string, number> = {}
    const sales = []
    for (const event of events) {
      if (event.type === 'restock') stock[event.productKey] = (stock[event.productKey] ?? 0) + event.qty
      if (event.type !== 'sale') continue
      sales.push(event.sale)
      for (const { productKey, qty } of event.sale.lines) stock[productKey] = (stock[productKey] ?? 0) - qty
      // Checked after each sale, since a later restock could hide a shortage from a check at the
      // end.
      expect(Math.min(...Object.values(stock))).toBeGreaterThanOrEqual(0)
    }
    expect(sales.map(({ key }) => key)).toEqual(sales.map((_, index) => `sale-${index + 1}`))
    expect(stock).toMatchObject({ micup: 0, sabun: 0 })
    expect(events.filter(({ type }) => type === 'cancel')).toHaveLength(4)
    expect(events.filter(({ type }) => type === 'refund')).toHaveLength(3)
    expect(events.some(({ type }) => type === 'kasbon')).toBe(true)
    expect(expenses).toHaveLength(12)
  },
)

// The amounts fit rounding up to 1000, 5000, 10,000, 50,000 and 100,000. For 150,000 only the last
// step changes anything, giving 200,000.
test.each([
  [23_500, [23_500, 24_000, 25_000, 30_000, 50_000, 100_000]],
  [150_000, [150_000, 200_000]],
])('a total of %i is paid with one of %j', (total, amounts) => {
  const random = createRandom(1)
  // Comparing sets requires each amount to turn up within 200 draws, and no other.
  expect(new Set(Array.from({ length: 200 }, () => cashHandedOver(random, total)))).toEqual(new Set(amounts))
})
