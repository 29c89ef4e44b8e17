/*
 * Checks the utilisation maths on plain data: where use is capped, which days of a period count,
 * and how a range is split into bars.
 */
import { expect, test } from 'vitest'
import { DAY } from '../../../core/format/day'
import { countedDays, itemUtilisation, overallUtilisation, utilisationSeries } from './utilisation'

// Two spans of one unit fill both days, so 'twice' has 4 unit-days of use capped at the 2 it owns.
// 'none' keeps its 2 days uncapped but has no share. Overall that is 2 of 4 unit-days; in the
// series the uncapped use of 'twice' fills the room of both owned units.
test('an item is capped by itself, a bar as a whole, and an item without units stands aside', () => {
  const range = { from: 10 * DAY, to: 12 * DAY }
  const items = [
    { id: 'none', name: 'A', stock: 0 },
    { id: 'idle', name: 'B', stock: 1 },
    { id: 'twice', name: 'C', stock: 1 },
  ]
  const spans = ['twice', 'twice', 'none'].map((productId) => ({ productId, qty: 1, from: 0, to: 20 * DAY }))
  const rows = itemUtilisation(items, spans, range)
  expect(rows.map(({ id, pct, usedMs, rentals }) => [id, pct, usedMs / DAY, rentals])).toEqual([
    ['twice', 1, 2, 2],
    ['idle', 0, 0, 0],
    ['none', null, 2, 1],
  ])
  expect(overallUtilisation(rows).pct).toBe(0.5)
  expect(utilisationSeries(items, spans, range).map(({ pct }) => pct)).toEqual([1, 1])
})

// A booking that ends at noon on the 20th counts that day whole, and one that ends at its midnight
// stops at the 19th. The last three rows show the limits: the period's own end, a period not yet
// begun, and one already over.
test.each([
  { today: '2026-03-05', bookedTo: [], days: 5 },
  { today: '2026-03-05', bookedTo: ['2026-03-04T12:00', '2026-03-20T12:00'], days: 20 },
  { today: '2026-03-05', bookedTo: ['2026-03-20T00:00'], days: 19 },
  { today: '2026-03-05', bookedTo: ['2026-05-01T12:00'], days: 31 },
  { today: '2026-02-05', bookedTo: ['2026-03-02T12:00'], days: 31 },
  { today: '2026-04-05', bookedTo: [], days: 31 },
])('on $today, with items out until $bookedTo, $days days of March count', ({ today, bookedTo, days }) => {
  const range = { from: Date.parse('2026-03-01T00:00'), to: Date.parse('2026-04-01T00:00') }
  const spans = bookedTo.map((to) => ({ productId: 'a', qty: 1, from: range.from, to: Date.parse(to) }))
  const { from, to } = countedDays(range, spans, Date.parse(`${today}T10:00`))
  expect([from, (to - from) / DAY]).toEqual([range.from, days])
})

// With at most 31 bars, 90 days need steps of 3 and make 30 bars. 365 days need steps of 12: 30
// full bars cover 360 days and the last has 5.
test.each([
  [31, 31, 1],
  [62, 31, 2],
  [90, 30, 3],
  [365, 31, 5],
])('%i days are %i bars, the last of %i', (days, bars, last) => {
  const series = utilisationSeries([], [], { from: 0, to: days * DAY })
  expect(series).toHaveLength(bars)
  expect(series.at(-1)).toEqual({ from: (days - last) * DAY, to: days * DAY, pct: 0 })
})
