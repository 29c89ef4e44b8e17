import { addDays, shiftMonth, toIsoDate } from '../../../core/format/dates'
import { startOfDay } from '../../../core/format/day'
import { clamp } from '../../../core/format/numbers'

/** Every date of a boarding house is a local midnight. */

/** A bill is there so many days before its period begins. */
const AUTO_AHEAD_DAYS = 3

/** The billing day in the month so many months after that of `time`; a short month has it on its last day. */
export function anchorOf(time: number, billingDay: number, monthsLater = 0): number {
  const date = new Date(time)
  const [year, month] = [date.getFullYear(), date.getMonth() + monthsLater]
  const day = clamp(Math.round(billingDay), 1, daysInMonth(year, month))
  return new Date(year, month, day).getTime()
}

export function nextAnchorAfter(time: number, billingDay: number): number {
  const anchor = anchorOf(time, billingDay)
  return anchor > time ? anchor : anchorOf(time, billingDay, 1)
}

export const previousAnchor = (time: number, billingDay: number) => anchorOf(time, billingDay, -1)

/** Of a tenant who is written down only now: the deposit was paid when they moved in. */
export const isLongStay = (startDate: number, now: number) =>
  anchorOf(startDate, new Date(startDate).getDate(), 1) < startOfDay(now)

export const periodKey = (time: number) => toIsoDate(new Date(time))

export const dueDateOf = (periodStart: number, dueDays: number) =>
  addDays(periodStart, Math.max(Math.round(dueDays), 0))

/** A bill may be paid during the whole of its due day. */
export const lateFrom = (dueAt: number) => addDays(dueAt, 1)

export const autoHorizon = (now: number) => addDays(now, AUTO_AHEAD_DAYS)

export const monthHorizon = (now: number) => addDays(shiftMonth(now, 1), -1)

const daysInMonth = (year: number, month: number) => new Date(year, month + 1, 0).getDate()
