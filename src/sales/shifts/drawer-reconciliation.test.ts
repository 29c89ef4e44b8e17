/*
 * Checks the drawer arithmetic with plain numbers and no database: counter work in either
 * direction, a count that is exact, one off or absent, and the turn of the day.
 */
import { expect, test } from 'vitest'
import { isShiftStale, reconcileDrawer } from './drawer-reconciliation'

/**
 * Comes to 335,000 before counter work: 100,000 + 250,000 + 10,000 - 5,000 - 20,000.
 */
const shift = {
  openingBalance: 100_000,
  cashSales: 250_000,
  movements: [
    { type: 'PAY_IN', amount: 10_000 },
    { type: 'PAY_OUT', amount: 5000 },
  ],
  cashExpenses: 20_000,
}
test.each([
  {
    konterCash: 15_000,
    countedCash: 350_000,
    expected: { expectedCash: 350_000, payIn: 10_000, varianceState: 'BALANCED' },
  },
  { konterCash: 15_000, countedCash: 350_001, expected: { variance: 1, varianceState: 'OVER' } },
  {
    konterCash: -30_000,
    countedCash: 304_999,
    expected: { expectedCash: 305_000, payOut: 5000, variance: -1 },
  },
  {
    konterCash: 0,
    countedCash: null,
    expected: { variance: null, varianceState: 'PENDING', payIn: 10_000 },
  },
])('with $konterCash from the counter, counted $countedCash', ({ expected, ...amounts }) => {
  expect(reconcileDrawer({ ...shift, ...amounts })).toMatchObject(expected)
})

// Opened at 23:59:00 local time: 59 seconds later is still the same day, 60 seconds later is
// midnight.
test('is stale from the first minute of the next day', () => {
  const opened = new Date(2026, 2, 5, 23, 59).getTime()
  expect([isShiftStale(opened, opened + 59_000), isShiftStale(opened, opened + 60_000)]).toEqual([
    false,
    true,
  ])
})
