/*
 * Checks the pure rules for automatic backups: their names, which ones go, and when a backup or a
 * reminder is due. All times count from a fixed `NOW`, so no result depends on the real clock.
 */
import { expect, test } from 'vitest'
import { DAY } from '../core/format/day'
import {
  autoBackupDue,
  autoBackupName,
  backupFileName,
  backupReminder,
  backupsToDelete,
  shareBackupDue,
} from './backup-schedule'

const NOW = 1000 * DAY
/**
 * A negative number of days gives a time to come, as after a clock that ran ahead.
 */
const ago = (days: number) => NOW - days * DAY

test('a file is named after the local day', () => {
  expect(backupFileName(new Date(2026, 2, 5, 23, 59))).toBe('tokova-pocko-backup-20260305.zip')
  expect(backupFileName(new Date(2026, 2, 5), 'auto')).toBe('tokova-pocko-auto-backup-20260305.zip')
})

// Without a replaced shop the day's latest file is reused; after one its number goes up by one.
// Files of 4 March play no part, and 10 counts as later than 9.
test.each([
  { files: [], isReplaced: true, name: '20260305' },
  { files: ['20260305', '20260304_7'], isReplaced: false, name: '20260305' },
  { files: ['20260305', '20260304_7'], isReplaced: true, name: '20260305_2' },
  { files: ['20260305_10', '20260305_9', '20260305'], isReplaced: false, name: '20260305_10' },
  { files: ['20260305_10', '20260305_9', '20260305'], isReplaced: true, name: '20260305_11' },
])('next to $files a backup becomes $name', ({ files, isReplaced, name }) => {
  const fileOf = (label: string) => `tokova-pocko-auto-backup-${label}.zip`
  expect(autoBackupName(new Date(2026, 2, 5), files.map(fileOf), isReplaced)).toBe(fileOf(name))
})

test('only the oldest automatic backups are deleted', () => {
  // Eight automatic backups with seven to keep leave one to delete, the plain file of 1 March,
  // which is older than its ninth and tenth. The names in `others` do not fit the pattern, so they
  // neither count nor go.
  const days = [3, 1, 8, 2, 7, 4, '1_10', '1_9']
  const names = days.map((day) => `tokova-pocko-auto-backup-2026030${day}.zip`)
  const others = ['tokova-pocko-backup-20200101.zip', 'tokova-pocko-auto-backup-20200101 (1).zip', 'a.zip']
  expect(backupsToDelete([...others, ...names])).toEqual(['tokova-pocko-auto-backup-20260301.zip'])
})

// A backup is due from exactly one interval on, not a moment sooner. Both 0 and a time to come
// count as never.
test.each([
  { last: 0, auto: true, share: true },
  { last: ago(1) + 1, auto: false, share: false },
  { last: ago(1), auto: true, share: false },
  { last: ago(7) + 1, auto: true, share: false },
  { last: ago(7), auto: true, share: true },
  { last: ago(-30), auto: true, share: true },
])('after $last an automatic backup is due: $auto, a shared one: $share', ({ last, auto, share }) => {
  expect([autoBackupDue(last, NOW), shareBackupDue(last, NOW)]).toEqual([auto, share])
})

// Days are rounded down, so 6.9 gives 6 and no reminder, while 7.5 gives 7. Without a shared
// backup they count from the setup, here ten days ago.
test.each([
  [{ lastSharedAt: ago(6.9) }, null],
  [{ lastSharedAt: ago(7.5) }, { kind: 'stale', days: 7 }],
  [{}, { kind: 'never' }],
  [{ lastAutoAt: ago(1) }, { kind: 'auto-only' }],
  [{ lastSharedAt: ago(-30) }, { kind: 'never' }],
  [{ startedAt: ago(3) }, null],
  [{ startedAt: null }, null],
  [{ hasData: false }, null],
])('%j reminds of %j', (facts, reminder) => {
  const shop = { lastSharedAt: 0, lastAutoAt: 0, startedAt: ago(10), now: NOW, hasData: true }
  expect(backupReminder({ ...shop, ...facts })).toEqual(reminder)
})
