/*
 * Tests the pure arithmetic of customer credit, with times in milliseconds and amounts in whole
 * rupiah. No database is involved: debts are plain objects, and the current time is passed in,
 * which lets the cases sit exactly on a boundary.
 */
import { expect, test } from 'vitest'
import { DAY } from '../../core/format/day'
import {
  agingBucket,
  agingTotals,
  allocatePayment,
  creditCheck,
  daysOverdue,
  dueDateFor,
  overdueDebt,
  overpayment,
  resolveCreditMode,
} from './credit-rules'

// Days are rounded down, so one millisecond early is already -1, and a bucket lasts until the last
// millisecond of its final day.
test.each([
  { late: -1, days: -1, bucket: 'CURRENT' },
  { late: 0, days: 0, bucket: 'D0_7' },
  { late: 8 * DAY - 1, days: 7, bucket: 'D0_7' },
  { late: 8 * DAY, days: 8, bucket: 'D8_30' },
  { late: 31 * DAY - 1, days: 30, bucket: 'D8_30' },
  { late: 31 * DAY, days: 31, bucket: 'D31' },
])('$late ms after the due time is $days days and $bucket', ({ late, days, bucket }) => {
  expect(daysOverdue(5000, 5000 + late)).toBe(days)
  expect(agingBucket(5000, 5000 + late)).toBe(bucket)
})

test('debts are summed by age', () => {
  const debts = [
    { dueAt: 0, balanceDue: 100 },
    { dueAt: 0, balanceDue: 50 },
    { dueAt: 2, balanceDue: 7 },
  ]
  const none = { amount: 0, count: 0 }
  expect(agingTotals(debts, 1)).toEqual({
    CURRENT: { amount: 7, count: 1 },
    D0_7: { amount: 150, count: 2 },
    D8_30: none,
    D31: none,
  })
})

test('only what is past its date is late', () => {
  const debts = [
    { dueAt: 5 * DAY, balanceDue: 40_000 },
    { dueAt: 2 * DAY, balanceDue: 100 },
    { dueAt: 0, balanceDue: 50 },
  ]
  // The 40,000 falls due a millisecond later and is left out. The others are 2 and 4 full days
  // late, and the larger number is reported.
  expect(overdueDebt(debts, 5 * DAY - 1)).toEqual({ amount: 150, days: 4 })
  // A debt due at this very moment is late, with 0 days.
  expect(overdueDebt(debts.slice(0, 2), 2 * DAY)).toEqual({ amount: 100, days: 0 })
  expect(overdueDebt(debts, -1)).toBeNull()
})

test('a term counts whole days and never goes back', () => {
  expect([dueDateFor(7, -3), dueDateFor(7, 2.5)]).toEqual([7, 7 + 3 * DAY])
})

test('a payment loses no rupiah and clears the oldest debt first', () => {
  const debts = [50_000, 30_000, 1].map((balanceDue, index) => ({ id: String(index), balanceDue }))
  // The debts total 80,001. Half a rupiah is rounded up, while negative amounts and NaN count as
  // 0.
  for (const amount of [-5, 0, 1, 49_999.5, 50_000, 60_000, 80_001, 100_000, Number.NaN]) {
    const { allocations, applied, unapplied } = allocatePayment(debts, amount)
    expect(allocations.reduce((sum, part) => sum + part.amount, 0)).toBe(applied)
    expect(applied + unapplied).toBe(Math.max(Math.round(amount) || 0, 0))
    for (const [index, part] of allocations.entries()) {
      expect(part.id).toBe(debts[index]?.id)
      // Only the last debt reached may be paid in part: 60,000 gives 50,000 to the first and
      // 10,000 to the second.
      if (index < allocations.length - 1) expect(part.amount).toBe(debts[index]?.balanceDue)
    }
  }
  expect([overpayment(50_000, 60_000), overpayment(-5, 10), overpayment(100, 40)]).toEqual([10_000, 10, 0])
})

test.each([
  { mode: 'BLOCK', limit: 1_000_000, amount: 100_000, check: { state: 'ok', over: 0 } },
  { mode: 'BLOCK', limit: 1_000_000, amount: 100_001, check: { state: 'block', over: 1 } },
  { mode: 'WARN', limit: 1_000_000, amount: 100_001, check: { state: 'warn', over: 1 } },
  { mode: 'OFF', limit: 1_000_000, amount: 900_000, check: { state: 'ok', over: 0 } },
  { mode: 'BLOCK', limit: 0, amount: 900_000, check: { state: 'ok', over: 0 } },
  { mode: 'BLOCK', limit: null, amount: 900_000, check: { state: 'ok', over: 0 } },
] as const)('$mode at $limit with 900000 owed and $amount more', ({ mode, limit, amount, check }) => {
  expect(creditCheck(mode, limit, 900_000, amount)).toEqual(check)
})

test('an unknown mode tests nothing', () => {
  // The comparison is exact, so a lower-case "warn" turns the check off.
  expect(['WARN', 'BLOCK', 'warn', null].map(resolveCreditMode)).toEqual(['WARN', 'BLOCK', 'OFF', 'OFF'])
})
