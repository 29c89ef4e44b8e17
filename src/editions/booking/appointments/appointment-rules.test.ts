/*
 * Checks the rules for length, clashes, proposed times and reminder texts without a database, on
 * small made-up spans and fixed days in March 2026.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { addDays, dayBounds } from '../../../core/format/dates'
import { march } from '../testing/booking-fixtures'
import { newDraft } from './appointment-draft'
import { appointmentEnd, appointmentReminder, type Booked, checkClash } from './appointment-rules'

afterEach(() => void vi.unstubAllEnvs())

test('a service without a length takes half an hour', () => {
  // 44.5 is rounded to 45; null, 0 and -5 all fall back to 30.
  expect([45, 44.5, null, 0, -5].map((minutes) => appointmentEnd(0, minutes) / 60_000)).toEqual([
    45, 45, 30, 30, 30,
  ])
})

const booked: Booked[] = [
  { id: 'a', status: 'BOOKED', startAt: 0, endAt: 30, staffName: ' ANI ' },
  { id: 'b', status: 'BOOKED', startAt: 30, endAt: 60, staffName: null },
  { id: 'c', status: 'CANCELED', startAt: 0, endAt: 90, staffName: 'Budi' },
]

// Each row changes a slot from 0 to 90. From 60 on it misses b, which ends there; from 59 it meets
// b, and 0 chairs count as one, so it is full. The canceled c takes no chair and leaves Budi free.
test.each([
  { what: 'right after the last', slot: { startAt: 60 }, chairs: 1, count: 0, full: false, busy: false },
  { what: 'touching the last', slot: { startAt: 59 }, chairs: 0, count: 1, full: true, busy: false },
  { what: 'over two in a row', slot: {}, chairs: 2, count: 2, full: true, busy: false },
  {
    what: 'over itself',
    slot: { excludeId: 'a', staffName: 'Ani' },
    chairs: 2,
    count: 1,
    full: false,
    busy: false,
  },
  { what: 'of a busy hand', slot: { staffName: 'ani' }, chairs: 3, count: 2, full: false, busy: true },
  { what: 'of a hand set free', slot: { staffName: 'Budi' }, chairs: 3, count: 2, full: false, busy: false },
])('a slot $what', ({ slot, chairs, count, full, busy }) => {
  const asked = { startAt: 0, endAt: 90, excludeId: null, staffName: null, ...slot }
  const found = { count, overbooked: full, staffBusy: busy }
  expect(checkClash(booked, asked, chairs, 'WARN')).toEqual({ ...found, blocked: false })
  expect(checkClash(booked, asked, chairs, 'BLOCK')).toEqual({ ...found, blocked: full || busy })
})

test('days follow the calendar, over the end of a month and a change of the clocks', () => {
  vi.stubEnv('TZ', 'Europe/Berlin')
  const { from, to } = dayBounds(march(29, 12))
  // The clocks go forward that night in Berlin, so the day has 23 hours. Adding days by 24 hours
  // each would miss midnight.
  expect((to - from) / 3_600_000).toBe(23)
  expect(addDays(march(28, 23, 30), 4)).toBe(new Date(2026, 3, 1).getTime())
})

// Another day proposes the morning, today the next full hour. At 23:30 that would be 24:00, so it
// stops at 23:00. A day that is no valid date falls back to today.
test.each([
  { day: String(march(6)), now: march(5, 14, 20), start: '2026-03-06 09:00' },
  { day: String(march(5)), now: march(5, 14, 20), start: '2026-03-05 15:00' },
  { day: undefined, now: march(5, 23, 30), start: '2026-03-05 23:00' },
  { day: '9e99', now: march(5, 8), start: '2026-03-05 09:00' },
])('a new appointment proposes $start', ({ day, now, start }) => {
  const { dateText, timeText } = newDraft([], day, now)
  expect(`${dateText} ${timeText}`).toBe(start)
})

test('the reminder leaves out what is not known', () => {
  const facts = { serviceName: 'Potong', startAt: march(5, 14, 30) }
  expect(appointmentReminder({ ...facts, customerName: ' Sri ', shopName: 'Ayu', deposit: 50_000 })).toBe(
    'Halo Sri, ini pengingat dari Ayu. Janji Potong Anda: 05/03/2026 14:30. DP Rp 50.000 sudah kami terima. Sampai jumpa ya. Terima kasih 🙏',
  )
  expect(appointmentReminder({ ...facts, customerName: ' ', shopName: '', deposit: 0 })).toBe(
    'Halo, ini pengingat janji Anda. Janji Potong Anda: 05/03/2026 14:30. Sampai jumpa ya. Terima kasih 🙏',
  )
})
