/*
 * Checks the price of a rental line, the late fee and the limits on amounts, each with a table of
 * inputs and expected results.
 */
import { expect, test } from 'vitest'
import { calculateLateFee, calculateLinePrice, moneyFits } from './rental-prices'

// In the second row 999.5 rounds to 1000, 2.7 periods count as 2 and a quantity of 0 as 1, which
// makes 2000.
test.each([
  [{ rate: 50_000, qty: 2, duration: 3, deposit: 100_000 }, 300_000, 200_000],
  [{ rate: 999.5, qty: 0, duration: 2.7 }, 2000, 0],
  [{ rate: -5, qty: Number.NaN, deposit: 7000 }, 0, 7000],
  [{}, 0, 0],
])('%o costs %i and a deposit of %i', (input, rentAmount, depositAmount) => {
  expect(calculateLinePrice(input)).toMatchObject({
    rentAmount,
    depositAmount,
    total: rentAmount + depositAmount,
  })
})

// The second row is 25 hours late: 2 started days × 5000 × 3 items = 30,000. In the fourth, 61
// minutes exceed the grace and count in full as 2 hours; the 30 minutes are not taken off.
test.each([
  [{ returnedAt: '2026-03-05 10:00' }, 0, 0],
  [{ returnedAt: '2026-03-06 11:00', qty: 3 }, 2, 30_000],
  [{ returnedAt: '2026-03-05 10:30', unit: 'HOUR', graceMinutes: 30 }, 0, 0],
  [{ returnedAt: '2026-03-05 11:01', unit: 'hour', graceMinutes: 30 }, 2, 10_000],
  [{ returnedAt: '2026-03-09', lateFeePerUnit: 0 }, 0, 0],
  [{ returnedAt: null }, 0, 0],
])('due at ten, %o is %i periods late and costs %i', (input, unitsLate, lateFee) => {
  const due = { endDate: '2026-03-05 10:00', lateFeePerUnit: 5000 }
  expect(calculateLateFee({ ...due, ...input })).toEqual({ unitsLate, lateFee })
})

// The third row fails by its sum alone, the last because each amount must be whole, though the sum
// is 1.
test.each([
  { amounts: [], fits: true },
  { amounts: [0, Number.MAX_SAFE_INTEGER], fits: true },
  { amounts: [1, Number.MAX_SAFE_INTEGER], fits: false },
  { amounts: [5, -1], fits: false },
  { amounts: [0.5, 0.5], fits: false },
])('$amounts fit: $fits', ({ amounts, fits }) => {
  expect(moneyFits(...amounts)).toBe(fits)
})
