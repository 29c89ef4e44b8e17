/*
 * Checks the date and money rules of billing on fixed days: how a contract is cut into periods,
 * what each costs, which rate applies, where a bill stands and how its period reads. Each table
 * hands plain values to the functions and compares the results, without a database. A period's end
 * is the first day after it, and the expected dates rely on that.
 */
import { expect, test } from 'vitest'
import { billWith, day } from '../testing/kos-fixtures'
import { billState } from './bill-state'
import { monthHorizon, periodKey } from './calendar'
import { periodLabel } from './period-texts'
import { periodRent, periodsUntil, rateFor } from './periods'

// A prorated first rent is a share of the whole period with the same end: 15 January to 1 February
// is 17 of 31 days, and 1,500,000 × 17 / 31 rounds to 822,581. Billing days 30 and 31 fall on 28
// February in 2026, so a start on that day is a whole period.
test.each([
  { start: '2026-01-15', billingDay: 1, ends: ['2026-02-01', '2026-03-01', '2026-04-01'], first: 822_581 },
  { start: '2026-01-10', billingDay: 15, ends: ['2026-01-15', '2026-02-15', '2026-03-15'], first: 241_935 },
  { start: '2026-01-31', billingDay: 31, ends: ['2026-02-28', '2026-03-31'], first: 1_500_000 },
  { start: '2026-02-10', billingDay: 31, ends: ['2026-02-28', '2026-03-31'], first: 964_286 },
  { start: '2026-02-28', billingDay: 30, ends: ['2026-03-30'], first: 1_500_000 },
  { start: '2025-12-20', billingDay: 15, ends: ['2026-01-15', '2026-02-15', '2026-03-15'], first: 1_258_065 },
])('from $start, billed on day $billingDay', ({ start, billingDay, ends, first }) => {
  const periods = periodsUntil({ startDate: day(start), billingDay }, day('2026-03-01'))
  const rents = (prorate: boolean) =>
    periods.map((period) => periodRent(1_500_000, period, billingDay, prorate))
  expect(periods.map(({ end }) => periodKey(end))).toEqual(ends)
  expect(rents(true)).toEqual(ends.map((_, index) => (index === 0 ? first : 1_500_000)))
  expect(rents(false)).toEqual(ends.map(() => 1_500_000))
})

test('periods end with the horizon, the contract and the limit', () => {
  const terms = { startDate: day('2026-03-01'), billingDay: 1 }
  expect(periodsUntil(terms, day('2026-02-28'))).toEqual([])
  // The contract's end is exclusive: March and April are billed, May is not.
  expect(periodsUntil({ ...terms, endedAt: day('2026-05-01') }, day('2027-01-01'))).toHaveLength(2)
  // A century would be 1,200 months; the default limit stops at 240.
  expect(periodsUntil(terms, day('2126-01-01'))).toHaveLength(240)
  expect(monthHorizon(day('2028-02-03'))).toBe(day('2028-02-29'))
})

test('the rate is the latest in force, else the first', () => {
  const rates = [
    { effectiveFrom: 20, amount: 2 },
    { effectiveFrom: 10, amount: 1 },
  ]
  // The list is out of order on purpose of the sorting: 5 comes before both rates and takes the
  // one from 10, which still holds at 19.
  expect([5, 19, 20].map((time) => rateFor(rates, time))).toEqual([1, 1, 2])
  expect(rateFor([], 5)).toBe(0)
})

// The fixture's bill is 1,000,000 and due on 6 March, so one millisecond before the 7th it is
// still not late.
test.each([
  { bill: {}, now: day('2026-03-07') - 1, state: { status: 'UNPAID', late: false } },
  { bill: { paid: 1 }, now: day('2026-03-06'), state: { status: 'PARTIAL', remaining: 999_999 } },
  { bill: { paid: 1 }, now: day('2026-03-07'), state: { status: 'OVERDUE', daysLate: 1 } },
  { bill: { total: 0 }, now: day('2026-04-01'), state: { status: 'PAID', late: false } },
  { bill: { status: 'VOID' as const }, now: day('2026-04-01'), state: { status: 'VOID', remaining: 0 } },
])('a bill is $state.status', ({ bill, now, state }) => {
  expect(billState(billWith(bill), now)).toMatchObject(state)
})

test.each([
  ['2026-03-01', '2026-04-01', 'id', 'Maret 2026'],
  ['2026-03-01', '2026-04-01', 'en', 'March 2026'],
  ['2026-03-01', '2026-03-15', 'id', '1 Mar – 14 Mar 2026'],
  ['2026-12-20', '2027-01-15', 'id', '20 Des 2026 – 14 Jan 2027'],
] as const)('%s to %s reads in %s "%s"', (start, end, locale, label) => {
  expect(periodLabel(day(start), day(end), locale)).toBe(label)
})
