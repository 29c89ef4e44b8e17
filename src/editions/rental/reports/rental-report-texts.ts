/*
 * Words a length of time and a chart bucket for the rental reports.
 */
import type { DateRange } from '../../../core/format/dates'
import { DAY, dayIndex, MINUTE } from '../../../core/format/day'
import type { Locale } from '../../../i18n/locale'
import type { Translator } from '../../../i18n/translate'
import { dayDetail, dayLabel } from '../../../reports/maths/date-texts'
import { UNIT_MS } from '../sale/rental-periods'

/** How many bars a ranking draws; its table has the rest. */
export const MAX_BARS = 10

/** In its largest whole unit: 36 hours are a day. */
export function spanText(t: Translator, ms: number): string {
  if (ms >= DAY) return t('rr.span.day', { count: Math.floor(ms / DAY) })
  if (ms >= UNIT_MS.HOUR) return t('rr.span.hour', { count: Math.floor(ms / UNIT_MS.HOUR) })
  // Days and hours are floored, so 47 hours are 1 day, but minutes are rounded and never below
  // one: 20 seconds are 1 minute.
  return t('rr.span.minute', { count: Math.max(1, Math.round(ms / MINUTE)) })
}

export function bucketLabels({ from, to }: DateRange, offsetMs: number, locale: Locale) {
  // `to` is the first moment after the bucket, so the last day is taken one millisecond earlier. A
  // bucket that ends at midnight would otherwise name the next day too.
  const [first, last] = [dayIndex(from, offsetMs), dayIndex(to - 1, offsetMs)]
  const label = dayLabel(first, locale)
  return { label, detail: first === last ? dayDetail(first, locale) : `${label} – ${dayLabel(last, locale)}` }
}
