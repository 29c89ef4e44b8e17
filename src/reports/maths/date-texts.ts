import { type DateRange, twoDigits } from '../../core/format/dates'
import { DAY, dayIndex, localOffsetMs } from '../../core/format/day'
import type { Locale } from '../../i18n/locale'

/** Dates in reports and their files read the same on every device, so the names are our own. */

/** "3 Mar" for a day index. */
export function dayLabel(day: number, locale: Locale): string {
  const date = calendarDate(day)
  return `${date.getUTCDate()} ${monthName(date.getUTCMonth(), locale)}`
}

/** "Sen, 2 Mar 2026" for a day index. */
export function dayDetail(day: number, locale: Locale): string {
  return `${weekdayName(calendarDate(day).getUTCDay(), locale)}, ${fullDate(day, locale)}`
}

/** "3 Mar 09.05" */
export function dateTimeText(time: number, locale: Locale): string {
  const date = new Date(time)
  return `${dayLabel(localDay(time), locale)} ${twoDigits(date.getHours())}.${twoDigits(date.getMinutes())}`
}

/** "1 Mar 2026 – 31 Mar 2026", or the one date of a single day. */
export function rangeText({ from, to }: DateRange, locale: Locale): string {
  const first = fullDate(localDay(from), locale)
  const last = fullDate(localDay(to - 1), locale)
  return first === last ? first : `${first} – ${last}`
}

/** "3 Mar 2026" for a time. */
export const dateText = (time: number, locale: Locale) => fullDate(localDay(time), locale)

/** "08.00–09.00" */
export function hourRange(hour: number): string {
  return `${twoDigits(hour)}.00–${twoDigits((hour + 1) % 24)}.00`
}

/** 0 is Sunday. */
export function weekdayName(dow: number, locale: Locale, long = false): string {
  const name = WEEKDAYS[locale][((dow % 7) + 7) % 7] ?? ''
  return long ? name : name.slice(0, 3)
}

/** The short name; 0 is January. */
export function monthName(month: number, locale: Locale): string {
  return MONTHS[locale][month] ?? ''
}

/** The date of a day index, to be read by its UTC fields. */
export const calendarDate = (day: number) => new Date(day * DAY)

const localDay = (time: number) => dayIndex(time, localOffsetMs(new Date(time)))
const fullDate = (day: number, locale: Locale) =>
  `${dayLabel(day, locale)} ${calendarDate(day).getUTCFullYear()}`

const MONTHS = {
  id: ['Jan', 'Feb', 'Mar', 'Apr', 'Mei', 'Jun', 'Jul', 'Agu', 'Sep', 'Okt', 'Nov', 'Des'],
  en: ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'],
}

const WEEKDAYS = {
  id: ['Minggu', 'Senin', 'Selasa', 'Rabu', 'Kamis', 'Jumat', 'Sabtu'],
  en: ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'],
}
