import { toTimeText } from '../../../core/format/clock'
import { toIsoDate } from '../../../core/format/dates'
import type { CustomerRef } from '../../../customers/customer-store'
import type { DepositMethod } from '../deposits/deposit-rules'
import { type ServiceOption, serviceKey } from '../services/service-options'
import { proposedTime } from './appointment-rules'
import type { Appointment } from './appointment-store'

/** An appointment as its form holds it. */
export interface AppointmentDraft {
  customer: CustomerRef | null
  serviceKey: string
  dateText: string
  timeText: string
  /** Empty for nobody. */
  staffName: string
  depositText: string
  method: DepositMethod
  note: string
}

/** `day` comes from the address: anything that is not the time of a day means today. */
export function newDraft(
  services: readonly ServiceOption[],
  day: string | undefined,
  now: number,
): AppointmentDraft {
  const time = day && /^\d{1,13}$/.test(day) ? Number(day) : now
  return {
    customer: null,
    serviceKey: services[0]?.key ?? '',
    dateText: toIsoDate(new Date(time)),
    timeText: proposedTime(time, now),
    staffName: '',
    depositText: '',
    method: 'CASH',
    note: '',
  }
}

export function draftOf(appointment: Appointment): AppointmentDraft {
  const { customerId, customerName, customerPhone, productId, variantId, startAt, deposit } = appointment
  return {
    customer: customerId ? { id: customerId, name: customerName ?? '', phone: customerPhone } : null,
    serviceKey: productId ? serviceKey(productId, variantId) : '',
    dateText: toIsoDate(new Date(startAt)),
    timeText: toTimeText(startAt),
    staffName: appointment.staffName ?? '',
    depositText: deposit > 0 ? String(deposit) : '',
    method: appointment.depositMethod ?? 'CASH',
    note: appointment.note ?? '',
  }
}
