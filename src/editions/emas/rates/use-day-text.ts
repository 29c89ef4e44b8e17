import { parseIsoDate } from '../../../core/format/dates'
import { useDates } from '../../../i18n/use-dates'

/** Writes the day of a rate, "2026-03-05", as "Kam, 5 Mar". */
export function useDayText(): (day: string) => string {
  const dates = useDates()
  return (day) => {
    const date = parseIsoDate(day)
    return date ? dates.shortWeekdayDayMonth(date) : day
  }
}
