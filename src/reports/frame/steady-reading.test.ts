/*
 * Runs the reading helpers on a test database whose `events` table is filled with chosen times, so
 * the expected bounds follow from them. The slice tests return each range itself as the result.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { readSlices, readSteadily, SLICE_SIZE } from './steady-reading'

const TIMES = 'SELECT at FROM events'

async function shopWithEvents(times: readonly number[]) {
  const db = await openTestShop()
  await db.run('CREATE TABLE events AS SELECT value AS at FROM json_each(?)', [JSON.stringify(times)])
  return db
}

// With endless writes the count never settles, so the third reading is the last.
test.each([
  { writes: 0, readings: 1 },
  { writes: 1, readings: 2 },
  { writes: Infinity, readings: 3 },
])('with a write during $writes readings, reading $readings counts', async ({ writes, readings }) => {
  const db = await shopWithEvents([])
  let reading = 0
  const read = async () => {
    if (++reading <= writes) await db.run('INSERT INTO events VALUES (1)')
    return reading
  }
  expect(await readSteadily(db, read)).toBe(readings)
})

test('slices are short where records are many, and cover the period', async () => {
  const db = await shopWithEvents(Array.from({ length: SLICE_SIZE * 2.5 }, (_, index) => index + 1))
  // A slice ends at the time 1000 places after the first one past `from`: 1001, then 2002. Only
  // 498 times remain, so the period's end closes the last slice.
  expect(await readSlices(db, { from: 0, to: 1e12 }, async (slice) => slice, TIMES)).toEqual([
    { from: 0, to: SLICE_SIZE + 1 },
    { from: SLICE_SIZE + 1, to: SLICE_SIZE * 2 + 2 },
    { from: SLICE_SIZE * 2 + 2, to: 1e12 },
  ])
})

test('more records of one moment than a slice holds stay together', async () => {
  const db = await shopWithEvents(Array.from({ length: SLICE_SIZE * 2 }, () => 5))
  // All 2000 records fall into the second slice, as `to` is exclusive.
  expect(await readSlices(db, { from: 0, to: 9 }, async (slice) => slice, TIMES)).toEqual([
    { from: 0, to: 5 },
    { from: 5, to: 9 },
  ])
})
