import { addDays, type DateRange, parseIsoDate, rangeFor, shiftMonth } from '../../core/format/dates'
import { DAY, daysBetween, startOfDay } from '../../core/format/day'

/** In the order of the chips. */
export const PERIOD_KEYS = ['today', 'yesterday', 'days7', 'days30', 'month', 'lastMonth', 'custom'] as const
export type PeriodKey = (typeof PERIOD_KEYS)[number]
export const DEFAULT_PERIOD: PeriodKey = 'days7'

export interface PeriodChoice {
  key: PeriodKey
  /** As typed, also while they are no dates. */
  customFrom: string
  customTo: string
}

export type PeriodProblem = 'date' | 'order'
type ResolvedPeriod = { range: DateRange; problem: null } | { range: null; problem: PeriodProblem }

/** The whole local days that a choice stands for. */
export function resolvePeriod({ key, customFrom, customTo }: PeriodChoice, now: Date): ResolvedPeriod {
  return key === 'custom'
    ? resolveCustomPeriod(customFrom, customTo)
    : { range: namedRange(key, now), problem: null }
}

/** From the first typed day to the end of the last one. */
export function resolveCustomPeriod(fromText: string, toText: string): ResolvedPeriod {
  const first = parseIsoDate(fromText)
  const last = parseIsoDate(toText)
  if (!first || !last) return { range: null, problem: 'date' }
  if (last < first) return { range: null, problem: 'order' }
  return { range: { from: first.getTime(), to: addDays(last, 1) }, problem: null }
}

/** What a period is compared with. The running month meets the same days of the last one. */
export function previousRange(key: PeriodKey, range: DateRange, now: Date): DateRange {
  if (key === 'lastMonth') return { from: shiftMonth(range.from, -1), to: range.from }
  if (key === 'month') {
    const from = shiftMonth(range.from, -1)
    return { from, to: Math.min(range.from, addDays(from, now.getDate())) }
  }
  return { from: addDays(range.from, -rangeDays(range)), to: range.from }
}

/**
 * Of the period before a running one, the part up to the same time: a shop that opened an hour ago has not lost
 * yesterday's afternoon.
 */
export function upToSameTime(previous: DateRange, range: DateRange, now: number): DateRange {
  if (now < range.from || now >= range.to) return previous
  const sameDay = addDays(previous.from, daysBetween(range.from, now))
  return { from: previous.from, to: Math.min(previous.to, sameDay + now - startOfDay(now)) }
}

/** To the end of its last day: an expense is written down whenever there is time for it. */
export const wholeDays = ({ from, to }: DateRange): DateRange => ({ from, to: addDays(to - 1, 1) })

export function rangeDays({ from, to }: DateRange): number {
  return Math.max(1, Math.round((to - from) / DAY))
}

/** The days of the range that have begun by the end of today; at least one. */
export function elapsedDays({ from, to }: DateRange, now: Date | number): number {
  return rangeDays({ from, to: Math.min(to, startOfDay(now) + DAY) })
}

function namedRange(key: Exclude<PeriodKey, 'custom'>, now: Date): DateRange {
  if (key === 'yesterday') return { from: addDays(now, -1), to: startOfDay(now) }
  if (key === 'days30') return { from: addDays(now, -29), to: addDays(now, 1) }
  return rangeFor(key === 'days7' ? 'week' : key, now)
}
