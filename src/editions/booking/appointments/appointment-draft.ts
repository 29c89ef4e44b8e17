/*
 * Fills the appointment form, either with a proposed slot and no customer or from a stored
 * appointment. Both ways leave the slot fields to the slot draft and add customer and deposit.
 */
import type { DepositMethod } from '../../../core/shop/payment-methods'
import type { CustomerRef } from '../../../customers/customer-store'
import type { ServiceOption } from '../services/service-options'
import { newSlot, type SlotDraft, slotOf } from '../services/slot-draft'
import type { Appointment } from './appointment-store'

/** An appointment as its form holds it. */
export interface AppointmentDraft extends SlotDraft {
  customer: CustomerRef | null
  /**
   * Text as typed; a deposit of 0 is shown as an empty field, not as "0".
   */
  depositText: string
  method: DepositMethod
}

export function newDraft(
  services: readonly ServiceOption[],
  day: string | undefined,
  now: number,
): AppointmentDraft {
  return { ...newSlot(services, day, now), customer: null, depositText: '', method: 'CASH' }
}

export function draftOf(appointment: Appointment): AppointmentDraft {
  const { customerId, customerName, customerPhone, deposit } = appointment
  return {
    ...slotOf(appointment),
    customer: customerId ? { id: customerId, name: customerName ?? '', phone: customerPhone } : null,
    depositText: deposit > 0 ? String(deposit) : '',
    method: appointment.depositMethod ?? 'CASH',
  }
}
