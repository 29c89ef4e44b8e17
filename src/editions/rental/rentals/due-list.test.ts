/*
 * Checks which rentals the due list takes up, under which heading, and in what order.
 */
import { expect, test } from 'vitest'
import { march } from '../../booking/testing/booking-fixtures'
import { dueList } from './due-list'

test('the late come first, then the no-shows, then what ends before midnight', () => {
  // The last millisecond of 10:00. An end at 10:00 is not late yet, while one at 9:59 is.
  const now = march(31, 10) + 59_999
  // Day 32 of March is 1 April, so one millisecond less is still today. Within a heading the
  // earliest end comes first.
  const rentals = [
    { id: 'tonight', status: 'RESERVED', endAt: march(32) - 1 },
    { id: 'tomorrow', status: 'PICKED_UP', endAt: march(32) },
    { id: 'this minute', status: 'PICKED_UP', endAt: march(31, 10) },
    { id: 'never came', status: 'RESERVED', endAt: march(1) },
    { id: 'just late', status: 'PICKED_UP', endAt: march(31, 9, 59) },
    { id: 'long late', status: 'PICKED_UP', endAt: march(20) },
    { id: 'back', status: 'RETURNED', endAt: march(20) },
  ] as const
  expect(dueList(rentals, now).map(({ id, due }) => `${id}: ${due}`)).toEqual([
    'long late: late',
    'just late: late',
    'never came: noshow',
    'this minute: today',
    'tonight: today',
  ])
})
