/*
 * Pins down the bucket borders, the row order and the fallbacks of the expiry functions against a
 * fixed clock. The dates are built from day offsets in local time, so that a case reads as a
 * number of days left.
 */
import { expect, test } from 'vitest'
import { bucketLots, edLabel, expiryBucket, resolveExpiryAlertDays } from './expiry-buckets'

const NOW = new Date(2026, 2, 1, 15).getTime()
/**
 * Eight in the morning lies before the 15:00 of NOW, so 0 days covers a date that the clock has
 * passed but that still counts as today. Day overflow runs into the next month: 45 gives 15 April.
 */
const inDays = (days: number) => new Date(2026, 2, 1 + days, 8).getTime()

test.each([
  { days: -1, horizon: 30, bucket: 'expired' },
  { days: 0, horizon: 30, bucket: 'd30' },
  { days: 30, horizon: 30, bucket: 'd30' },
  { days: 45, horizon: 30, bucket: null },
  { days: 45, horizon: 60, bucket: 'd60' },
  { days: 90, horizon: 90, bucket: 'd90' },
  { days: 91, horizon: 365, bucket: null },
])('$days days left within $horizon is $bucket', ({ days, horizon, bucket }) => {
  expect(expiryBucket(inDays(days), NOW, horizon)).toBe(bucket)
})

test('batches fall into buckets with their quantity and value', () => {
  const item = { unitCost: 1000, expiryAt: inDays(5), qty: 1 }
  const { rows, totals } = bucketLots(
    [
      { ...item, key: 'b' },
      { ...item, key: 'a', qty: 0.5, unitCost: 333 },
      { ...item, key: 'old', expiryAt: inDays(-2), unitCost: null },
      { ...item, key: 'empty', qty: 0 },
      { ...item, key: 'undated', expiryAt: null },
    ],
    NOW,
    90,
  )
  // The input has b before a with the same date, so here the key decides. Half of 333 is 166.5,
  // which rounds to 167.
  expect(rows.map((row) => [row.key, row.bucket, row.days, row.value])).toEqual([
    ['old', 'expired', -2, 0],
    ['a', 'd30', 5, 167],
    ['b', 'd30', 5, 1000],
  ])
  expect(totals).toEqual({
    expired: { count: 1, qty: 1, value: 0 },
    d30: { count: 2, qty: 1.5, value: 1167 },
    d60: { count: 0, qty: 0, value: 0 },
    d90: { count: 0, qty: 0, value: 0 },
  })
})

test('labels and settings', () => {
  expect(edLabel(new Date(2026, 2, 31).getTime())).toBe('ED 03/2026')
  expect(['60', 30, 45, null, ''].map(resolveExpiryAlertDays)).toEqual([60, 30, 90, 90, 90])
})
