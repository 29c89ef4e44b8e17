/*
 * Keeps an order form's input as typed text and turns it into what the store takes. newDraft gives
 * the starting values, checkDraft returns a text for each wrong field, and inputOf parses the
 * draft into a WorkOrderInput. Check and conversion use the same parsers for distance, deposit and
 * promised time, so inputOf expects a draft that checkDraft has passed: it takes an unreadable
 * deposit as 0 instead of reporting it.
 */
import { parseStart } from '../../../core/format/clock'
import { addDays, parseIsoDate, toIsoDate } from '../../../core/format/dates'
import type { DepositMethod } from '../../../core/shop/payment-methods'
import type { CustomerRef } from '../../../customers/customer-store'
import { parseDeposit } from '../../../editions/booking/deposits/deposit-fields'
import type { WorkOrderItem } from '../../../editions/workorder/orders/work-lines'
import type { WorkOrderInput } from '../../../editions/workorder/orders/work-order-store'
import { isMisread, parseKm } from '../../../editions/workorder/typed-numbers'
import type { Vehicle } from '../../../editions/workorder/vehicles/vehicle-rules'
import type { Translator } from '../../../i18n/translate'
import type { FormErrors } from '../../../ui/fields/use-form'

export type DraftLine = WorkOrderItem & { key: string }

/** A workshop chooses the vehicle, whose owner is the customer; every other shop the customer. */
export interface WorkOrderDraft {
  customer: CustomerRef | null
  vehicle: Vehicle | null
  complaint: string
  km: string
  lines: readonly DraftLine[]
  date: string
  time: string
  /** Empty for nobody. */
  staffName: string
  deposit: string
  method: DepositMethod
  note: string
}

/** Promised for tomorrow afternoon. */
export function newDraft(vehicle: Vehicle | null, now: number): WorkOrderDraft {
  const promised = { date: toIsoDate(new Date(addDays(now, 1))), time: '17:00' }
  const texts = { complaint: '', km: '', staffName: '', deposit: '', note: '' }
  return { customer: null, vehicle, lines: [], ...promised, ...texts, method: 'CASH' }
}

/** Both fields empty is no promise; one of them alone is wrong. */
export const isBadPromise = ({ date, time }: WorkOrderDraft) => isMisread(date + time, parseStart(date, time))

/** The day is right, so it is the time that needs mending. */
export const isBadTime = (draft: WorkOrderDraft) => isBadPromise(draft) && parseIsoDate(draft.date) !== null

/**
 * An entry is the error text or false. The customer and vehicle rules exclude each other through
 * isWorkshop, so at most one of them can fail. A bad time is reported under date as well, since
 * the two are read together.
 */
export function checkDraft(
  draft: WorkOrderDraft,
  isWorkshop: boolean,
  t: Translator,
): FormErrors<WorkOrderDraft> {
  return {
    customer: !isWorkshop && !draft.customer && t('appt.customerRequired'),
    vehicle: isWorkshop && !draft.vehicle && t('veh.required'),
    km: isMisread(draft.km, parseKm(draft.km)) && t('veh.kmInvalid'),
    lines: draft.lines.length === 0 && t('wo.noLines'),
    date: isBadPromise(draft) && t('wo.badPromised'),
    deposit: parseDeposit(draft.deposit) === null && t('appt.depositInvalid'),
  }
}

/** Whose order it is: a customer's, or in a workshop a vehicle's. */
export type OrderSubject = Pick<WorkOrderDraft, 'customer' | 'vehicle'>

export const subjectIdOf = ({ vehicle, customer }: OrderSubject) => vehicle?.id ?? customer?.id ?? null

export const subjectName = ({ vehicle, customer }: OrderSubject) => vehicle?.plate ?? customer?.name ?? ''

/**
 * The vehicle wins, so in a workshop the order goes to its customerId and no customer has to be
 * chosen. A vehicle without one falls back to the chosen customer, then to null.
 */
export const customerIdOf = ({ vehicle, customer }: WorkOrderDraft) =>
  vehicle?.customerId ?? customer?.id ?? null

/**
 * Without a vehicle, servis is null and the complaint and km are left out, even if the draft holds
 * text for them.
 */
export function inputOf(draft: WorkOrderDraft, userId: string | null): WorkOrderInput {
  const { vehicle, complaint } = draft
  return {
    customerId: customerIdOf(draft),
    items: draft.lines,
    promisedAt: parseStart(draft.date, draft.time),
    deposit: parseDeposit(draft.deposit) ?? 0,
    depositMethod: draft.method,
    staffName: draft.staffName || null,
    note: draft.note,
    userId,
    servis: vehicle && { vehicleId: vehicle.id, complaint, odometerKm: parseKm(draft.km) },
  }
}
