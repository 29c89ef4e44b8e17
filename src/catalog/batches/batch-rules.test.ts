/*
 * Checks the plans for sales, take-outs, shrinking and refunds without a database. Small batches
 * are built with dates relative to a fixed day, and each plan is written as a short text, so that
 * the order of the takes is compared as well as their quantities.
 */
import { describe, expect, test } from 'vitest'
import { netConsumed, type PlannedLot, planOut, planReturn, planSale, planShrink } from './batch-rules'
import type { BatchTake } from './batch-types'

/**
 * The afternoon of 1 March, as months count from 0. A batch with 0 days left is dated to the
 * midnight before it, and must still count as usable.
 */
const NOW = new Date(2026, 2, 1, 15).getTime()

/**
 * Days outside the month roll over: -1 gives 28 February. Batches share the arrival time 0 unless
 * a case sets another.
 */
function lot(id: string, qty: number, daysLeft: number | null, receivedAt = 0): PlannedLot {
  const expiryAt = daysLeft === null ? null : new Date(2026, 2, 1 + daysLeft).getTime()
  return { id, qty, expiryAt, receivedAt }
}

/** "- 1, A 3": one without a batch, three from batch A. */
function written(takes: readonly BatchTake[]): string {
  return takes.map(({ batchId, qty }) => `${batchId ?? '-'} ${qty}`).join(', ')
}

describe('a sale', () => {
  const old = lot('old', 3, -1)
  // In the case with expired batches, 7 in stock less 5 in batches leaves 2 without a batch; A
  // adds 2, and the last 1 must come from the expired batch.
  test.each([
    {
      why: 'stock without a batch goes first',
      qty: 5,
      stock: 8,
      lots: [lot('B', 4, null), lot('A', 3, 10)],
      takes: '- 1, A 3, B 1',
    },
    {
      why: 'expired batches go last',
      qty: 5,
      stock: 7,
      lots: [old, lot('A', 2, 0)],
      takes: '- 2, A 2, old 1',
      expiredQty: 1,
    },
    {
      why: 'usable batches that suffice spare the expired',
      qty: 2,
      stock: 5,
      lots: [old, lot('A', 2, 0)],
      takes: 'A 2',
    },
    { why: 'the rest comes from no batch', qty: 5, stock: 2, lots: [lot('A', 2, 9)], takes: 'A 2, - 3' },
    { why: 'the rest joins what had no batch', qty: 5, stock: 3, lots: [lot('A', 2, 9)], takes: '- 3, A 2' },
    {
      why: 'an empty expired batch blocks nothing',
      qty: 1,
      stock: 0,
      lots: [lot('old', 0, -9)],
      takes: '- 1',
    },
    {
      why: 'equal dates go by arrival, then by id',
      qty: 3,
      stock: 3,
      lots: [lot('C', 1, 5, 2), lot('B', 1, 5, 1), lot('A', 1, 5, 2)],
      takes: 'B 1, A 1, C 1',
    },
    {
      why: 'tenths add up exactly',
      qty: 0.3,
      stock: 0.3,
      lots: [lot('A', 0.1, 5), lot('B', 0.2, 6)],
      takes: 'A 0.1, B 0.2',
    },
  ])('$why', ({ takes, expiredQty = 0, ...sale }) => {
    const warned = planSale({ ...sale, now: NOW, mode: 'WARN' })
    expect(written(warned.takes)).toBe(takes)
    expect(warned).toMatchObject({ expiredQty, blocked: false })
    // Blocking changes the flag alone: the takes and the expired quantity are still planned in
    // full.
    expect(planSale({ ...sale, now: NOW, mode: 'BLOCK' })).toEqual({ ...warned, blocked: expiredQty > 0 })
  })
})

describe('a stock-out', () => {
  const lots = [lot('A', 2, 9), lot('old', 1, -3)]
  // Unlike a sale, a take-out does not put expired batches last, so "old" goes before A. A chosen
  // batch is emptied first and the rest has no batch, though "old" still holds 1. An id that is
  // not found counts as no choice.
  test.each([
    { qty: 3, stock: 4, batchId: undefined, takes: '- 1, old 1, A 1' },
    { qty: 3, stock: 3, batchId: 'A', takes: 'A 2, - 1' },
    { qty: 1, stock: 3, batchId: 'gone', takes: 'old 1' },
  ])('of $qty from $batchId takes $takes', ({ takes, ...out }) => {
    expect(written(planOut({ ...out, lots }))).toBe(takes)
  })
})

// From 8 down to 5 takes 3 from A, which expires first. A target above 8 takes nothing, and one
// below 0 counts as 0.
test.each([
  { target: 5, takes: 'A 3' },
  { target: 10, takes: '' },
  { target: -1, takes: 'A 4, B 4' },
])('batches of 8 shrink to $target by "$takes"', ({ target, takes }) => {
  expect(written(planShrink(target, [lot('B', 4, 20), lot('A', 4, 10)]))).toBe(takes)
})

test('refunds go back to where the goods came from, last batch first', () => {
  const moves = [
    { batchId: 'A', qtyDelta: -3 },
    { batchId: 'B', qtyDelta: -2 },
  ]
  const first = planReturn(netConsumed(moves), 4)
  expect(written(first)).toBe('B 2, A 2')

  // The refund is added as positive moves, which leaves A with 1 and B with 0, so B drops out. Of
  // a later refund of 3, only 1 fits A and 2 go to no batch.
  const later = netConsumed([...moves, ...first.map(({ batchId, qty }) => ({ batchId, qtyDelta: qty }))])
  expect(written(planReturn(later, 1))).toBe('A 1')
  expect(written(planReturn(later, 3))).toBe('A 1, - 2')
})
