const formats = new Map<string, Intl.DateTimeFormat>()

/** The date formatter of a language tag. Making one is slow, and lists need one per row, so all are kept. */
export function dateFormat(tag: string, options: Intl.DateTimeFormatOptions = {}): Intl.DateTimeFormat {
  const key = `${tag}|${JSON.stringify(options)}`
  let format = formats.get(key)
  if (!format) {
    format = new Intl.DateTimeFormat(tag, options)
    formats.set(key, format)
  }
  return format
}

export type DateTexts = ReturnType<typeof dateTexts>

/** The ways in which screens write a time in a language; a component takes them from `useDates`. */
export function dateTexts(tag: string) {
  const writer = (options: Intl.DateTimeFormatOptions) => {
    let format: Intl.DateTimeFormat | undefined
    return (time: number | Date) => {
      format ??= dateFormat(tag, options)
      return format.format(time)
    }
  }
  return {
    /** "5 Mar" */
    dayMonth: writer(DAY_MONTH),
    /** "5 Mar 2026" */
    date: writer(DATE),
    /** "5 Maret 2026" */
    longDate: writer(LONG_DATE),
    /** "Maret 2026" */
    monthYear: writer({ month: 'long', year: 'numeric' }),
    /** "Kam, 5 Mar" */
    shortWeekdayDayMonth: writer({ weekday: 'short', ...DAY_MONTH }),
    /** "Kamis, 5 Mar" */
    weekdayDayMonth: writer({ weekday: 'long', ...DAY_MONTH }),
    /** "Kamis, 5 Mar 2026" */
    weekdayDate: writer({ weekday: 'long', ...DATE }),
    /** "Kam, 5 Maret 2026" */
    shortWeekdayLongDate: writer({ weekday: 'short', ...LONG_DATE }),
    /** "14.05" in Indonesian; `toTimeText` has the colon in every language. */
    time: writer(TIME),
    /** "5 Mar, 14.05" */
    dayMonthTime: writer({ ...DAY_MONTH, ...TIME }),
    /** "5 Mar 2026, 14.05" */
    dateTime: writer({ ...DATE, ...TIME }),
    /** "5 Maret 2026 pukul 14.05" */
    longDateTime: writer({ ...LONG_DATE, ...TIME }),
  }
}

const DAY_MONTH = { day: 'numeric', month: 'short' } as const
const DATE = { ...DAY_MONTH, year: 'numeric' } as const
const LONG_DATE = { ...DATE, month: 'long' } as const
const TIME = { hour: '2-digit', minute: '2-digit' } as const
