import { formatClock, formatReceiptDate, toTimeText } from '../../../core/format/clock'
import { dayBounds } from '../../../core/format/dates'
import { MINUTE } from '../../../core/format/day'
import { formatRupiah } from '../../../core/format/money'
import { greeting } from '../../../customers/whatsapp'
import { DEFAULT_SERVICE_MIN } from '../booking-limits'
import { staffKey } from '../sale/staff-names'

const APPOINTMENT_STATUSES = ['BOOKED', 'DONE', 'CANCELED', 'NO_SHOW'] as const
export type AppointmentStatus = (typeof APPOINTMENT_STATUSES)[number]

/** The one status in which an appointment takes a chair and can still change. */
export const isBooked = (status: AppointmentStatus): boolean => status === 'BOOKED'

export const CLASH_MODES = ['WARN', 'BLOCK'] as const
export type ClashMode = (typeof CLASH_MODES)[number]

export const resolveClashMode = (stored: unknown): ClashMode => (stored === 'BLOCK' ? 'BLOCK' : 'WARN')

/** Half-open: one that ends at 10:00 does not meet one that starts then. */
export interface Span {
  startAt: number
  endAt: number
}

export interface Booked extends Span {
  id: string
  status: AppointmentStatus
  staffName: string | null
}

export interface ClashSlot extends Span {
  /** The appointment being edited, which does not clash with itself. */
  excludeId: string | null
  staffName: string | null
}

export interface ClashCheck {
  count: number
  overbooked: boolean
  staffBusy: boolean
  blocked: boolean
}

export function serviceMinutes(durationMin: number | null): number {
  return durationMin !== null && durationMin > 0 ? Math.round(durationMin) : DEFAULT_SERVICE_MIN
}

export function appointmentEnd(startAt: number, durationMin: number | null): number {
  return startAt + serviceMinutes(durationMin) * MINUTE
}

const overlaps = (a: Span, b: Span): boolean => a.startAt < b.endAt && b.startAt < a.endAt

export function clashes<Entry extends Booked>(list: readonly Entry[], slot: ClashSlot): Entry[] {
  return list.filter(
    (entry) => entry.id !== slot.excludeId && isBooked(entry.status) && overlaps(entry, slot),
  )
}

function staffClashes(list: readonly Booked[], slot: ClashSlot): Booked[] {
  const key = staffKey(slot.staffName)
  return key ? clashes(list, slot).filter(({ staffName }) => staffKey(staffName) === key) : []
}

/** Whether the others already fill every chair. */
export const isOverbooked = (others: number, capacity: number): boolean => others >= Math.max(capacity, 1)

/** Counts all that touch any part of the slot, not the most that meet at one instant. */
export function checkClash(
  list: readonly Booked[],
  slot: ClashSlot,
  capacity: number,
  mode: ClashMode,
): ClashCheck {
  const count = clashes(list, slot).length
  const overbooked = isOverbooked(count, capacity)
  const staffBusy = staffClashes(list, slot).length > 0
  return { count, overbooked, staffBusy, blocked: mode === 'BLOCK' && (overbooked || staffBusy) }
}

interface AgreedSlot {
  startAt: number
  productId: string | null
  variantId: string | null
  staffName: string | null
}

/** Whether a change leaves time, service and staff alone: then it ends when it did, and clashes with nothing new. */
export function keepsSlot(before: AgreedSlot, after: AgreedSlot): boolean {
  return (
    before.startAt === after.startAt &&
    before.productId === after.productId &&
    before.variantId === after.variantId &&
    staffKey(before.staffName) === staffKey(after.staffName)
  )
}

/** What meets the day of `time`, in order; `carriedOver` began on an earlier day. */
export function dayList<Entry extends Span>(
  list: readonly Entry[],
  time: number,
): (Entry & { carriedOver: boolean })[] {
  const { from } = dayBounds(time)
  return sortDay(list.filter((entry) => onDay(entry, time))).map((entry) => ({
    ...entry,
    carriedOver: entry.startAt < from,
  }))
}

function onDay(span: Span, time: number): boolean {
  const { from, to } = dayBounds(time)
  return overlaps(span, { startAt: from, endAt: to })
}

function sortDay<Entry extends Span>(list: readonly Entry[]): Entry[] {
  return list.toSorted((a, b) => a.startAt - b.startAt || a.endAt - b.endAt)
}

export const timeRange = (startAt: number, endAt: number): string =>
  `${toTimeText(startAt)}–${toTimeText(endAt)}`

/** The time that a new booking proposes: the next full hour today, the morning on another day. */
export function proposedTime(day: number, now: number): string {
  if (dayBounds(day).from !== dayBounds(now).from) return '09:00'
  return formatClock(Math.min(new Date(now).getHours() + 1, 23) * 60)
}

interface ReminderFacts {
  customerName: string | null
  shopName: string
  serviceName: string
  startAt: number
  deposit: number
}

/** For the customer, and so in Indonesian whatever the language of the app. */
export function appointmentReminder({
  customerName,
  shopName,
  serviceName,
  startAt,
  deposit,
}: ReminderFacts): string {
  const shop = shopName.trim()
  return [
    greeting(customerName),
    shop ? `ini pengingat dari ${shop}.` : 'ini pengingat janji Anda.',
    `Janji ${serviceName} Anda: ${formatReceiptDate(startAt)}.`,
    ...(deposit > 0 ? [`DP ${formatRupiah(deposit)} sudah kami terima.`] : []),
    'Sampai jumpa ya. Terima kasih 🙏',
  ].join(' ')
}
