/*
 * Stores appointments and moves their deposits along with them. Creating and updating check for a
 * clash, write the row and settle the deposit in one transaction, so a refusal at any step undoes
 * them all. An update works only on an appointment that is still booked, and canceling and
 * no-shows go through `closeBooking` with the same reading of an open one. Paying goes another
 * way: `appointmentCart` builds a cart linked to the appointment.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import { MAX_SERVICE_MIN } from '../../../catalog/product-form/service-duration'
import { type Columns, insertColumns, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { toTimeText } from '../../../core/format/clock'
import { dayBounds } from '../../../core/format/dates'
import { MINUTE } from '../../../core/format/day'
import type { DepositMethod } from '../../../core/shop/payment-methods'
import { Refusal } from '../../../core/support/refusal'
import { refusalTexts } from '../../../i18n/refusal-texts'
import { type CloseOptions, type HeldDeposit, keptOnEnding } from '../deposits/deposit-rules'
import { closeBooking, settleDepositWithin } from '../deposits/deposit-store'
import { serviceCart } from '../services/service-cart'
import type { BookedService, ServiceOption } from '../services/service-options'
import { bookedColumns, bookedServiceLine } from '../services/service-store'
import {
  appointmentEnd,
  type Booked,
  type ClashCheck,
  type ClashMode,
  type ClashSlot,
  checkClash,
  dayList,
  isBooked,
  keepsSlot,
} from './appointment-rules'

/**
 * `clash` means that the guard blocks the slot; `bad-status` that the appointment is gone or no
 * longer booked.
 */
export class AppointmentError extends Refusal<'clash' | 'bad-status'> {
  override name = 'AppointmentError'
}

export const APPOINTMENT_REFUSALS = refusalTexts(AppointmentError, {
  clash: 'appt.clashBlocked',
  'bad-status': 'appt.changed',
})

export interface Appointment extends Booked, BookedService, HeldDeposit {
  customerId: string | null
  customerName: string | null
  customerPhone: string | null
  depositRefunded: number
  note: string | null
  /** The sale that settled it; the sale of a kept deposit is not named here. */
  orderId: string | null
}

export type DayAppointment = Appointment & { carriedOver: boolean }

/**
 * Only the mode BLOCK stops a write. With WARN, or without a guard, the store saves despite a
 * clash, and a caller who wants to warn asks `checkBookingClash`.
 */
export interface ClashGuard {
  capacity: number
  mode: ClashMode
}

export interface AppointmentInput {
  customerId: string | null
  service: ServiceOption
  startAt: number
  staffName: string | null
  /**
   * The whole deposit the appointment should hold afterwards, not the amount to add: going from
   * 50,000 to 80,000 is passed as 80,000.
   */
  deposit: number
  depositMethod: DepositMethod
  note: string | null
  userId: string | null
  guard?: ClashGuard
}

export type AppointmentEnding = 'NO_SHOW' | 'CANCEL'

export function getAppointment(db: Statements, id: string): Promise<Appointment | null> {
  return db.getFirst<Appointment>(`${SELECT_APPOINTMENTS} WHERE a.id = ? AND a.deleted_at IS NULL`, [id])
}

/** Those of every status that meet the day of the given time. */
export async function listDay(db: Statements, day: number): Promise<DayAppointment[]> {
  const { from, to } = dayBounds(day)
  return dayList(
    await db.getAll<Appointment>(`${SELECT_APPOINTMENTS} WHERE ${DAY_LIST_WHERE}`, [to, from]),
    day,
  )
}

/** Those that are running or still to come today. */
export async function countBookedToday(db: Statements, now = Date.now()): Promise<number> {
  // Asks for what meets the span from now to midnight: at 14:00, one from 13:30 to 14:30 counts
  // and one that ended at 13:00 does not.
  return (await listBooked(db, now, dayBounds(now).to)).length
}

export async function checkBookingClash(
  db: Statements,
  slot: ClashSlot,
  guard: ClashGuard,
): Promise<ClashCheck> {
  // The query narrows the list to what meets the slot; `checkClash` then leaves out the
  // appointment being edited and compares the staff.
  return checkClash(await listBooked(db, slot.startAt, slot.endAt), slot, guard.capacity, guard.mode)
}

export function createAppointment(
  db: ShopDatabase,
  input: AppointmentInput,
  at = Date.now(),
): Promise<string> {
  const id = newId()
  const { userId } = input
  return inTransaction(db, async (tx) => {
    // Must run inside the transaction that inserts. Checked beforehand, two bookings could both
    // find the last chair free.
    await refuseClash(tx, input, null)
    const made = { id, status: 'BOOKED', user_id: userId, created_at: at }
    await insertColumns(tx, 'appointments', { ...made, ...editableColumns(input, at) })
    // Null says that no deposit was held before, so the whole amount is new.
    await settleDepositWithin(tx, null, input, { source: 'APPOINTMENT', userId, at })
    return id
  })
}

export function updateAppointment(
  db: ShopDatabase,
  id: string,
  input: AppointmentInput,
  at = Date.now(),
): Promise<void> {
  return inTransaction(db, async (tx) => {
    const before = await getBooked(tx, id)
    if (!before) throw new AppointmentError('bad-status')
    // Product and variant come from the service, start and staff from the input, which is spread
    // last and wins where both have a field.
    const isKept = keepsSlot(before, { ...input.service, ...input })
    if (!isKept) await refuseClash(tx, input, id)
    // Keeps the agreed end when the service has changed its length since: booked from 10:00 to
    // 11:00 and now 75 minutes long, it still ends at 11:00, not 11:15. It is spread after the
    // editable columns to override their end; when the slot has changed, it is false and adds
    // nothing.
    const end = isKept && { end_at: before.endAt }
    await updateColumns(tx, 'appointments', id, { ...editableColumns(input, at), ...end })
    // `before` was read in this transaction, so the difference is taken from the deposit actually
    // held.
    await settleDepositWithin(tx, before, input, { source: 'APPOINTMENT', userId: input.userId, at })
  })
}

export const cancelAppointment = (db: ShopDatabase, id: string, options: CloseOptions = {}) =>
  close(db, id, 'CANCEL', options)

export const markNoShow = (db: ShopDatabase, id: string, options: CloseOptions = {}) =>
  close(db, id, 'NO_SHOW', options)

/** The appointment is done when this cart is paid. */
export async function appointmentCart(db: Statements, appointment: Appointment): Promise<Cart> {
  const { id, customerId, customerName, staffName, note, deposit, depositMethod } = appointment
  const lines = [await bookedServiceLine(db, appointment)]
  const label = toTimeText(appointment.startAt)
  // Carries the deposit as it was when the appointment was read. If it changes afterwards, the
  // sale refuses this cart and a new one has to be built.
  const link = { kind: 'APPOINTMENT', id, label, queueNo: null, deposit, depositMethod } as const
  return serviceCart({ lines, customerId, customerName, staffName, note, link }, newId)
}

const SELECT_APPOINTMENTS = `
  SELECT a.id, a.customer_id AS customerId, c.name AS customerName, c.phone AS customerPhone,
    a.product_id AS productId, a.variant_id AS variantId, a.service_name AS serviceName, a.price,
    a.start_at AS startAt, a.end_at AS endAt, a.status, a.staff_name AS staffName, a.deposit,
    a.deposit_method AS depositMethod, a.deposit_refunded AS depositRefunded, a.note, a.order_id AS orderId
  FROM appointments a LEFT JOIN customers c ON c.id = a.customer_id`

/** Takes the end of a span, then its start. No service is longer than a day: the index passes over the past. */
const DAY_LIST_WHERE = `
  a.start_at < ?1 AND a.end_at > ?2 AND a.start_at >= ?2 - ${MAX_SERVICE_MIN * MINUTE} AND a.deleted_at IS NULL`

/**
 * Takes start and end in the usual order but binds the end first, as the condition expects.
 */
function listBooked(db: Statements, from: number, to: number): Promise<Booked[]> {
  return db.getAll<Booked>(
    `SELECT id, status, start_at AS startAt, end_at AS endAt, staff_name AS staffName
     FROM appointments a WHERE ${DAY_LIST_WHERE} AND status = 'BOOKED'`,
    [to, from],
  )
}

/**
 * Null covers a missing, a deleted and a closed appointment alike; callers treat them all as
 * `bad-status`.
 */
async function getBooked(db: Statements, id: string): Promise<Appointment | null> {
  const appointment = await getAppointment(db, id)
  return appointment && isBooked(appointment.status) ? appointment : null
}

async function refuseClash(tx: Statements, input: AppointmentInput, excludeId: string | null): Promise<void> {
  const { guard, startAt, service, staffName } = input
  if (guard?.mode !== 'BLOCK') return
  // Uses the same end as `editableColumns`, so the span that is checked is the span that is
  // stored.
  const slot = { startAt, endAt: appointmentEnd(startAt, service.durationMin), excludeId, staffName }
  if ((await checkBookingClash(tx, slot, guard)).blocked) throw new AppointmentError('clash')
}

/**
 * The columns that creating and updating share. Without a deposit the method is stored as null
 * whatever the form had chosen, and a note of only spaces becomes null too.
 */
function editableColumns(input: AppointmentInput, at: number): Columns {
  const { customerId, service, startAt, staffName, deposit, depositMethod, note } = input
  return {
    customer_id: customerId,
    ...bookedColumns(service),
    start_at: startAt,
    end_at: appointmentEnd(startAt, service.durationMin),
    staff_name: staffName,
    deposit,
    deposit_method: deposit > 0 ? depositMethod : null,
    note: note?.trim() || null,
    updated_at: at,
  }
}

function close(db: ShopDatabase, id: string, kind: AppointmentEnding, options: CloseOptions) {
  // The time is read once, so the moment recorded and the moment measured against the cutoff are
  // the same.
  const { userId = null, now = Date.now() } = options
  return closeBooking(db, {
    kind,
    source: 'APPOINTMENT',
    userId,
    at: now,
    readOpen: (from) => getBooked(from, id),
    // `now` is spread last, so the time fixed above also holds when the options carry none.
    keptOf: (appointment) => keptOnEnding(appointment, kind, { ...options, now }),
    table: 'appointments',
    endsAs: kind === 'NO_SHOW' ? 'NO_SHOW' : 'CANCELED',
    refusal: () => new AppointmentError('bad-status'),
  })
}
