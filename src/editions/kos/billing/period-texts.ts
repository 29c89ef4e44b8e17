/*
 * Turns months and billing periods into short texts in the reader's language. A period that covers
 * one calendar month is named by it; others are written as a range.
 */
import { addDays, shiftMonth } from '../../../core/format/dates'
import type { Locale } from '../../../i18n/locale'
import { DATES } from '../../../i18n/use-dates'
import { dateText, monthName } from '../../../reports/maths/date-texts'

/** "Agu 2026" */
export function monthLabel(time: number, locale: Locale): string {
  const date = new Date(time)
  return `${monthName(date.getMonth(), locale)} ${date.getFullYear()}`
}

/** "Januari 2026" for a month of the calendar, else "20 Jan – 14 Feb 2026". */
export function periodLabel(start: number, end: number, locale: Locale = 'id'): string {
  const first = new Date(start)
  if (first.getDate() === 1 && end === shiftMonth(start, 1)) return DATES[locale].monthYear(start)
  // The end is exclusive, so the range names the day before it. The years are compared on that day
  // too: 15 December to 1 January stays within one year.
  const last = addDays(end, -1)
  const from =
    first.getFullYear() === new Date(last).getFullYear()
      ? `${first.getDate()} ${monthName(first.getMonth(), locale)}`
      : dateText(start, locale)
  return `${from} – ${dateText(last, locale)}`
}
