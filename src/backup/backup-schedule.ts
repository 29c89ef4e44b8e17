import { toIsoDate } from '../core/format/dates'
import { DAY } from '../core/format/day'

const KEEP_AUTO_BACKUPS = 7

const AUTO_NAME = /^tokova-pocko-auto-backup-(\d{8}(?:_\d+)?)\.zip$/

export function backupFileName(date: Date, kind: 'manual' | 'auto' = 'manual'): string {
  return `tokova-pocko-${kind === 'auto' ? 'auto-' : ''}backup-${toIsoDate(date).replaceAll('-', '')}.zip`
}

/**
 * The name under which an automatic backup joins the files of the folder. It takes the place of an earlier one of
 * the same day, but not of a shop that has been replaced since: that file may be all that is left of it.
 */
export function autoBackupName(date: Date, names: readonly string[], isReplaced: boolean): string {
  const first = backupFileName(date, 'auto')
  const day = first.replace('.zip', '')
  const last = names
    .filter((name) => AUTO_NAME.test(name) && name.startsWith(day))
    .sort(byAge)
    .at(-1)
  if (!last || !isReplaced) return last ?? first
  const count = Number(/_(\d+)\.zip$/.exec(last)?.[1] ?? 1)
  return `${day}_${count + 1}.zip`
}

/** Sorts names, the oldest backup first: a day's tenth file comes after its ninth. */
export function byAge(a: string, b: string): number {
  return BY_NUMBERS.compare(a.replace('.zip', ''), b.replace('.zip', ''))
}

const BY_NUMBERS = new Intl.Collator('en', { numeric: true })

/** The date digits of an automatic backup; of any other file its name. */
export function backupLabel(name: string): string {
  return AUTO_NAME.exec(name)?.[1] ?? name.replace(/\.zip$/, '')
}

/** The automatic backups beyond the newest ones. A file of any other name is never among them. */
export function backupsToDelete(names: readonly string[], keep = KEEP_AUTO_BACKUPS): string[] {
  return names
    .filter((name) => AUTO_NAME.test(name))
    .sort(byAge)
    .reverse()
    .slice(keep)
}

export function autoBackupDue(lastAt: number | null, now: number, interval = DAY): boolean {
  const last = pastTime(lastAt, now)
  return last === null || now - last >= interval
}

export function shareBackupDue(lastSharedAt: number, now: number, days = 7): boolean {
  return autoBackupDue(lastSharedAt, now, days * DAY)
}

interface ReminderFacts {
  lastSharedAt: number
  lastAutoAt: number
  /** When the shop was set up. */
  startedAt: number | null
  now: number
  hasData: boolean
  afterDays?: number
}

type Reminder = { kind: 'stale'; days: number } | { kind: 'never' | 'auto-only' }

export function backupReminder({ now, hasData, afterDays = 7, ...times }: ReminderFacts): Reminder | null {
  const sharedAt = pastTime(times.lastSharedAt, now)
  const days = Math.floor((now - (sharedAt ?? pastTime(times.startedAt, now) ?? now)) / DAY)
  if (!hasData || days < afterDays) return null
  if (sharedAt !== null) return { kind: 'stale', days }
  return { kind: pastTime(times.lastAutoAt, now) === null ? 'never' : 'auto-only' }
}

/** Null for never. So is a time to come: a clock that once ran ahead must not put an end to backups. */
function pastTime(time: number | null, now: number): number | null {
  return time && time <= now ? time : null
}
