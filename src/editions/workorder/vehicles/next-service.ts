import { parseDateInput } from '../../../catalog/stock/stock-rules'
import { addDays, type DateRange, toIsoDate } from '../../../core/format/dates'
import { daysBetween, storedDay } from '../../../core/format/day'
import { joinPresent } from '../../../core/format/words'
import { greeting } from '../../../customers/whatsapp'
import { dateText } from '../../../reports/maths/date-texts'
import { isMisread, parseKm } from '../typed-numbers'
import { formatKm, type Vehicle, vehicleName } from './vehicle-rules'

/** When a vehicle should come back. Only the date makes it due; the kilometres are told to the owner. */
export interface NextService {
  at: number | null
  km: number | null
}

export type NextServiceTexts = Record<'date' | 'km', string>

const SOON_DAYS = 7
const OVERDUE_REMIND_DAYS = 30

/** An interval of 0 suggests nothing. */
export function suggestNextService(servis: {
  finishedAt: number
  months: number
  odometerKm: number | null
  intervalKm: number
}): NextService {
  const { finishedAt, months, odometerKm, intervalKm } = servis
  return {
    at: months > 0 ? addMonths(finishedAt, months) : null,
    km: intervalKm > 0 && odometerKm !== null ? odometerKm + intervalKm : null,
  }
}

export function nextServiceTexts({ at, km }: NextService): NextServiceTexts {
  return { date: at === null ? '' : toIsoDate(new Date(storedDay(at))), km: String(km ?? '') }
}

/** Either text may be empty; null when one cannot be read. */
export function readNextService(texts: NextServiceTexts): NextService | null {
  const next = { at: parseDateInput(texts.date), km: parseKm(texts.km) }
  return isMisread(texts.date, next.at) || isMisread(texts.km, next.km) ? null : next
}

/** Days of the calendar, below 0 for a past one. */
export const daysUntil = (at: number, now: number) => daysBetween(now, at)

export function serviceDue(nextServiceAt: number | null, now: number): 'none' | 'overdue' | 'soon' | 'later' {
  if (nextServiceAt === null) return 'none'
  const days = daysUntil(nextServiceAt, now)
  if (days < 0) return 'overdue'
  return days <= SOON_DAYS ? 'soon' : 'later'
}

/** From what is a month overdue to what is due tomorrow. */
export function dueReminderWindow(now: number): DateRange {
  return { from: addDays(now, -OVERDUE_REMIND_DAYS), to: addDays(now, 2) }
}

interface DueFacts extends Pick<Vehicle, 'customerName' | 'plate' | 'kind' | 'brand' | 'model'> {
  shopName: string
  dueAt: number
  nextKm: number | null
  now: number
}

/** For WhatsApp, and so Indonesian in every language of the app. */
export function serviceDueMessage(facts: DueFacts): string {
  const vehicle = joinPresent(
    [facts.kind === 'MOBIL' ? 'mobil' : 'motor', vehicleName(facts), facts.plate],
    ' ',
  )
  const km = facts.nextKm === null ? '' : ` atau saat mencapai ${formatKm(facts.nextKm)}`
  const shop = facts.shopName.trim()
  return (
    `${greeting(facts.customerName)} pengingat servis berkala: ${vehicle} ${duePhrase(facts)}${km}. ` +
    `Yuk mampir${shop && ` ke ${shop}`} supaya kendaraan tetap prima. Terima kasih 🙏`
  )
}

function duePhrase({ dueAt, now }: DueFacts): string {
  const [days, date] = [daysUntil(dueAt, now), dateText(dueAt, 'id')]
  if (days < 0) return `sudah lewat ${-days} hari dari jadwal servis (${date})`
  return days === 0
    ? 'jadwal servisnya hari ini'
    : `jadwal servisnya ${days === 1 ? 'besok' : 'tanggal'} ${date}`
}

/** Midnight of the same day of that month, or of its last day where it is shorter. */
function addMonths(time: number, months: number): number {
  const date = new Date(time)
  const [year, month] = [date.getFullYear(), date.getMonth() + months]
  const lastDay = new Date(year, month + 1, 0).getDate()
  return new Date(year, month, Math.min(date.getDate(), lastDay)).getTime()
}
