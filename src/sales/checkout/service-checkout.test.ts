/*
 * Checks how a deposit is shared out between the sale and the customer, and when a service record
 * may take the cart.
 */
import { expect, test } from 'vitest'
import { checkoutDecision, depositSplit } from './service-checkout'

// The deposit is rounded before it is split, so 49,999.6 pays 50,000; of 150,000 only the total of
// 120,000 is used.
test.each([
  [50_000, 120_000, { fromDeposit: 50_000, dueNow: 70_000, refund: 0 }],
  [150_000, 120_000, { fromDeposit: 120_000, dueNow: 0, refund: 30_000 }],
  [49_999.6, 120_000, { fromDeposit: 50_000, dueNow: 70_000, refund: 0 }],
  [undefined, 120_000, { fromDeposit: 0, dueNow: 120_000, refund: 0 }],
])('a deposit of %s against %i', (deposit, total, split) => {
  expect(depositSplit(deposit, total)).toEqual(split)
})

test('a service record takes the cart only when no other is in it', () => {
  const record = { kind: 'QUEUE', id: '1' } as const
  expect(checkoutDecision(undefined, record)).toBe('load')
  // The copy shows that records are matched by kind and id, not by reference.
  expect(checkoutDecision(record, { ...record })).toBe('open')
  expect(checkoutDecision({ kind: 'PLAY', id: '1' }, record)).toBe('blocked')
})
