import { formatClock, parseClock } from '../../core/format/clock'
import { addDays } from '../../core/format/dates'

const MAX_SCHEDULE_TIMES = 6

/** Weekdays as the calendar numbers them, Monday first. */
export const WEEK_ORDER = [1, 2, 3, 4, 5, 6, 0] as const

/** When a class runs. A product stores it as "1,3,5|08:00,17:00". */
interface WeeklySchedule {
  /** Ascending, 0 for Sunday. */
  days: number[]
  /** Ascending, as "08:00". */
  times: string[]
}

/** The text to store; null for a product without a schedule. */
export function buildSchedule(
  chosenDays: readonly number[],
  timesText: string,
): { ok: true; value: string | null } | { ok: false; error: 'days' | 'times' } {
  const days = weekdaysAmong(chosenDays)
  if (days.length === 0) return timesText.trim() ? { ok: false, error: 'days' } : { ok: true, value: null }
  const parsed = parseTimes(timesText)
  if (!parsed.ok || parsed.times.length === 0) return { ok: false, error: 'times' }
  return { ok: true, value: `${days.join(',')}|${parsed.times.join(',')}` }
}

/** A stored text that cannot be read counts as no schedule. */
export function parseSchedule(stored: string | null | undefined): WeeklySchedule | null {
  const [daysText, timesText, ...rest] = (stored ?? '').split('|')
  if (!daysText || !timesText || rest.length > 0) return null
  const days = daysText.split(',')
  const parsed = parseTimes(timesText)
  if (!days.every((day) => /^[0-6]$/.test(day.trim())) || !parsed.ok || parsed.times.length === 0) return null
  return { days: weekdaysAmong(days.map(Number)), times: parsed.times }
}

/** A stored schedule as the product form shows it. */
export function scheduleFields(stored: string | null): { days: number[]; timesText: string } {
  const { days = [], times = [] } = parseSchedule(stored) ?? {}
  return { days, timesText: times.join(', ') }
}

/** The starts from `now` on, within so many days of the calendar; today is the first of them. */
export function scheduleStarts({ days, times }: WeeklySchedule, dayCount: number, now: number): number[] {
  const minutes = times.flatMap((time) => parseClock(time) ?? [])
  return Array.from({ length: dayCount }, (_, ahead) => addDays(now, ahead))
    .filter((day) => days.includes(new Date(day).getDay()))
    .flatMap((day) => minutes.map((minute) => new Date(day).setHours(0, minute)))
    .filter((start) => start >= now)
}

function parseTimes(text: string): { ok: true; times: string[] } | { ok: false } {
  const typed = text.split(/[\s,;]+/).filter(Boolean)
  const read = typed.flatMap((piece) => normalizeTime(piece) ?? [])
  const times = [...new Set(read)].sort()
  return read.length === typed.length && times.length <= MAX_SCHEDULE_TIMES
    ? { ok: true, times }
    : { ok: false }
}

function normalizeTime(text: string): string | null {
  const minutes = text.includes(':') ? parseClock(text) : null
  return minutes === null ? null : formatClock(minutes)
}

const weekdaysAmong = (days: readonly number[]) => WEEK_ORDER.filter((day) => days.includes(day)).sort()
