/*
 * Covers a weekly schedule both ways, from the form's days and typed times to the stored text and
 * back. Building drops unknown days and sorts what is left, while reading rejects the whole text
 * for one bad part.
 */
import { expect, test } from 'vitest'
import { buildSchedule, parseSchedule, scheduleFields } from './weekly-schedule'

// The limit of six counts distinct times: seven typed with 6:00 twice pass.
test.each([
  [[], ' ', { value: null }],
  [[2], '', { error: 'times' }],
  [[9], '08:00', { error: 'days' }],
  [[5, 1, 1, 9], '17:00 8:00', { value: '1,5|08:00,17:00' }],
  [[1, 0], '08:00, 8:00;23:59', { value: '0,1|08:00,23:59' }],
  [[1], '1:00 2:00 3:00 4:00 5:00 6:00 6:00', { ok: true }],
  [[1], '1:00 2:00 3:00 4:00 5:00 6:00 7:00', { error: 'times' }],
  ...['24:00', '9:60', '7.05', '0705', '07:5'].map(
    (time) => [[1], `08:00 ${time}`, { error: 'times' }] as const,
  ),
] as const)('the days %j at "%s" give %j', (days, times, result) => {
  expect(buildSchedule(days, times)).toMatchObject(result)
})

test.each([null, '', '1|', '|08:00', '1|08:00|x', '7|08:00', '1,|08:00', '1|,'])(
  '%j is no schedule',
  (stored) => {
    expect(parseSchedule(stored)).toBeNull()
    expect(scheduleFields(stored)).toEqual({ days: [], timesText: '' })
  },
)

test('a stored schedule is read in order', () => {
  expect(scheduleFields('3,1,3|17:00,08:00')).toEqual({ days: [1, 3], timesText: '08:00, 17:00' })
})
