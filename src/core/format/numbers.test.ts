import { expect, test } from 'vitest'
import { parseCount, parsePercent } from './numbers'

test.each([
  { typed: ' 12 ', count: 12, percent: 12 },
  { typed: '007', count: 7, percent: 7 },
  { typed: '100', count: 100, percent: 100 },
  { typed: '101', count: null, percent: null },
  { typed: '0', count: null, percent: 0 },
  { typed: ' ', count: null, percent: 0 },
  { typed: ' 2,5 ', count: null, percent: 2.5 },
  { typed: '1.500', count: null, percent: 1.5 },
  { typed: '1,5,0', count: null, percent: null },
  { typed: '1 2', count: null, percent: null },
  { typed: '-1', count: null, percent: null },
  { typed: '1e2', count: null, percent: null },
  { typed: 'lima', count: null, percent: null },
])('"$typed" counts $count from 1 to 100, and is $percent per cent', ({ typed, count, percent }) => {
  expect([parseCount(typed, 1, 100), parsePercent(typed)]).toEqual([count, percent])
})
