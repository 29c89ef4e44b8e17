/*
 * Turns the check-in form, held mostly as typed text, into a preview of its bills and into the
 * input for the store. The helpers for room, tenant and start date return partial drafts, to be
 * merged into the current one when that choice changes. Preview and final input both go through
 * readTerms, so they read the same text alike, with null for what does not parse.
 */
import { parseIsoDate, toIsoDate } from '../../../core/format/dates'
import { parseRupiah } from '../../../core/format/money'
import { parseCount } from '../../../core/format/numbers'
import type { CustomerRef } from '../../../customers/customer-store'
import { autoHorizon, dueDateOf } from '../billing/calendar'
import { periodRent, periodsUntil } from '../billing/periods'
import type { BillMethod } from '../bills/bill-types'
import type { KosRoom } from '../rooms/room-store'
import type { CheckInInput } from './tenancy-store'

type TenantDetails = Record<'idNumber' | 'emergencyContact', string>

const NO_DETAILS: TenantDetails = { idNumber: '', emergencyContact: '' }

/** The check-in form as it is typed. */
export interface CheckInDraft {
  roomId: string
  tenant: CustomerRef | null
  idNumber: string
  emergencyContact: string
  /** What an earlier stay of the tenant filled in: it goes when another one is chosen. */
  remembered: TenantDetails
  start: string
  monthly: string
  billingDay: string
  dueDays: string
  prorateFirst: boolean
  deposit: string
  depositMethod: BillMethod
  note: string
}

/**
 * The remembered details start out equal to the empty fields, so the first tenant chosen can fill
 * both.
 */
export function newCheckInDraft(room: KosRoom, today: Date): CheckInDraft {
  return {
    ...roomFields(room),
    tenant: null,
    ...NO_DETAILS,
    remembered: NO_DETAILS,
    start: toIsoDate(today),
    billingDay: String(today.getDate()),
    dueDays: '5',
    prorateFirst: false,
    deposit: '',
    depositMethod: 'CASH',
    note: '',
  }
}

export const roomFields = ({ id, monthlyPrice }: KosRoom) => ({ roomId: id, monthly: String(monthlyPrice) })

/** What was typed stays. */
export function detailFields(
  draft: CheckInDraft,
  last: { [Name in keyof TenantDetails]: string | null } | null,
): Partial<CheckInDraft> {
  const remembered = { idNumber: last?.idNumber ?? '', emergencyContact: last?.emergencyContact ?? '' }
  // A field that still equals what was remembered takes the new tenant's value, even an empty one.
  // A changed field stays, unless it was cleared: with 3201 remembered and the field emptied, a
  // tenant with 3305 fills in 3305.
  const next = (name: keyof TenantDetails) =>
    draft[name] === draft.remembered[name] ? remembered[name] : draft[name] || remembered[name]
  // The remembered values must move along with the fields, because the next choice compares
  // against them.
  return { idNumber: next('idNumber'), emergencyContact: next('emergencyContact'), remembered }
}

/** The billing day follows the day of moving in. */
export function startFields(start: string): Partial<CheckInDraft> {
  // A date that does not parse is kept as text and leaves the billing day alone; 2026-01-26 sets
  // it to 26.
  const date = parseIsoDate(start)
  return date ? { start, billingDay: String(date.getDate()) } : { start }
}

export const parseBillingDay = (text: string) => parseCount(text, 1, 31)
/**
 * A blank field means 0 days.
 */
export const parseDueDays = (text: string) => parseCount(text.trim() || '0', 0, 60)

/** As much of the first bill as the fields tell so far. */
export function firstBillOf(draft: CheckInDraft) {
  const { startDate, billingDay, monthly, dueDays } = readTerms(draft)
  if (startDate === null || billingDay === null) return null
  // The start date is also the limit, since just the first period is wanted here.
  const [period] = periodsUntil({ startDate, billingDay }, startDate)
  if (!period) return null
  return {
    period,
    rent: monthly === null ? null : periodRent(monthly, period, billingDay, draft.prorateFirst),
    dueAt: dueDays === null ? null : dueDateOf(period.start, dueDays),
  }
}

/** The bills that the check-in makes at once: one for each month since the tenant moved in. */
export function billsMadeBy(draft: CheckInDraft, today: number): { count: number; total: number } {
  const { startDate, billingDay, monthly } = readTerms(draft)
  if (startDate === null || billingDay === null || monthly === null) return { count: 0, total: 0 }
  const rents = periodsUntil({ startDate, billingDay }, autoHorizon(today)).map((period) =>
    periodRent(monthly, period, billingDay, draft.prorateFirst),
  )
  return { count: rents.length, total: rents.reduce((sum, rent) => sum + rent, 0) }
}

/** Null while a field does not read. */
export function checkInInputOf(draft: CheckInDraft, userId: string | null): CheckInInput | null {
  const { startDate, billingDay, monthly, dueDays } = readTerms(draft)
  if (!draft.tenant || startDate === null || billingDay === null || monthly === null || dueDays === null)
    return null
  const deposit = parseRupiah(draft.deposit) ?? 0
  // The spread has to come first, so that the parsed numbers replace the texts of the same name,
  // such as monthly and billingDay.
  return { ...draft, customerId: draft.tenant.id, startDate, billingDay, monthly, dueDays, deposit, userId }
}

/**
 * Each field is read on its own, so one bad field does not hide the others. Callers compare with
 * null and not for truthiness, because 0 due days is a valid answer.
 */
function readTerms(draft: CheckInDraft) {
  return {
    startDate: parseIsoDate(draft.start)?.getTime() ?? null,
    billingDay: parseBillingDay(draft.billingDay),
    monthly: parseRupiah(draft.monthly),
    dueDays: parseDueDays(draft.dueDays),
  }
}
