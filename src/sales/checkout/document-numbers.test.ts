import { expect, test } from 'vitest'
import { formatOrderNumber, refundNumber } from './document-numbers'

// Before seven in the morning it is still yesterday in Greenwich.
const date = new Date(2026, 2, 5, 6, 3, 9)

test('documents are numbered by the local day, and a long count is never cut', () => {
  expect(formatOrderNumber(date, 7)).toBe('S-20260305-00007')
  expect(formatOrderNumber(date, 100_000)).toBe('S-20260305-100000')
  expect(refundNumber('S-20260305-00007', date)).toBe('RF-S-20260305-00007-260305060309')
})
