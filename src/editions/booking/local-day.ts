import { type DateRange, dayAfter } from '../../core/format/dates'
import { startOfDay } from '../../core/format/day'

/** Days go by the local calendar, never by steps of 24 hours. */

export const dayOf = (time: number): number => startOfDay(time)

/** The start of the day that lies so many days after the day of the time. */
export const shiftDay = (time: number, days: number): number => dayAfter(new Date(time), days)

export const dayBounds = (time: number): DateRange => ({ from: dayOf(time), to: shiftDay(time, 1) })
