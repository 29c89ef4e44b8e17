/*
 * Works the deposit rules through at their edges, without a database. Raw settings pass through
 * ruleOf before keptAmount sees them, while the two cancel rules first decide whether anything is
 * kept at all and then apply that same amount rule.
 */
import { expect, test } from 'vitest'
import { keptAmount, keptOnCancel, keptOnWorkCancel, refundFor, ruleOf } from './deposit-rules'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const KEEP_ALL = { policy: 'KEEP_DP', percent: 0 } as const

test.each([
  { noShowPolicy: 'KEEP_PERCENT', noShowPercent: 50, deposit: 25_001, kept: 12_501 },
  { noShowPolicy: 'KEEP_PERCENT', noShowPercent: 50.5, deposit: 100_000, kept: 51_000 },
  { noShowPolicy: 'KEEP_PERCENT', noShowPercent: 150, deposit: 100_000, kept: 100_000 },
  { noShowPolicy: 'KEEP_PERCENT', noShowPercent: -5, deposit: 100_000, kept: 0 },
  { noShowPolicy: 'KEEP_PERCENT', noShowPercent: Number.NaN, deposit: 100_000, kept: 0 },
  { noShowPolicy: 'KEEP_DP', noShowPercent: 50, deposit: 100_000, kept: 100_000 },
  { noShowPolicy: 'KEEP_DP', noShowPercent: 50, deposit: -1, kept: 0 },
  { noShowPolicy: 'REFUND', noShowPercent: 50, deposit: 100_000, kept: 0 },
  { noShowPolicy: 'keep_dp', noShowPercent: 50, deposit: 100_000, kept: 0 },
])('$noShowPolicy at $noShowPercent keeps $kept of $deposit', ({ deposit, kept, ...settings }) => {
  // The percentage is rounded before it is applied, so 50.5 counts as 51. The amount is rounded
  // after: half of 25,001 is 12,500.5 and gives 12,501. A policy must match exactly, so keep_dp
  // falls back to REFUND.
  expect(keptAmount(deposit, ruleOf(settings))).toBe(kept)
})

// The clock is cut to its minute first. With 59,999 ms less than 24 hours left, it falls back to
// exactly 24 hours before the start, which is not yet late; one millisecond on, the next minute
// has begun and the 9000 is kept.
test.each([
  { ahead: 24 * HOUR, cutoff: 24, kept: 0 },
  { ahead: 24 * HOUR - MINUTE + 1, cutoff: 24, kept: 0 },
  { ahead: 24 * HOUR - MINUTE, cutoff: 24, kept: 9000 },
  { ahead: -HOUR, cutoff: 24, kept: 9000 },
  { ahead: -HOUR, cutoff: 0, kept: 0 },
])('cancelling $ahead ms ahead with a cut-off of $cutoff hours keeps $kept', ({ ahead, cutoff, kept }) => {
  expect(keptOnCancel(9000, KEEP_ALL, 99 * HOUR, 99 * HOUR - ahead, cutoff)).toBe(kept)
})

test.each([
  ['RECEIVED', 0],
  ['IN_PROGRESS', 9000],
  ['READY', 9000],
])('cancelling work that is %s keeps %i', (status, kept) => {
  expect(keptOnWorkCancel(9000, KEEP_ALL, status)).toBe(kept)
})

test.each([
  [4000, 5000],
  [-1, 9000],
  [9001, 0],
])('keeping %i of 9000 gives back %i', (kept, refund) => {
  expect(refundFor(9000, kept)).toBe(refund)
})
