import { expect, test } from 'vitest'
import { DAY } from '../../../core/format/day'
import { itemUtilisation, overallUtilisation, utilisationSeries } from './utilisation'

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
