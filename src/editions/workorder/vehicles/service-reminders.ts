/*
 * Supplies service reminders by listing the vehicles due within the reminder window and mapping
 * each to a reminder with its message ready. The same `now` sets the window and the wording.
 */
import type { ReminderSource } from '../../../customers/reminders/reminder-slots'
import { dueReminderWindow, serviceDueMessage } from './next-service'
import { vehicleTitle } from './vehicle-rules'
import { type DueVehicle, listDueVehicles } from './vehicle-store'

export const SERVICE_REMINDERS: ReminderSource = {
  kind: 'service',
  async list(db, { shopName, now }) {
    return (await listDueVehicles(db, dueReminderWindow(now))).map((vehicle) => ({
      id: vehicle.id,
      customerName: vehicle.customerName,
      phone: vehicle.customerPhone,
      at: vehicle.nextServiceAt,
      remindedFor: vehicle.remindedFor,
      title: vehicleTitle(vehicle),
      message: serviceReminderOf(vehicle, shopName, now),
    }))
  },
}

/**
 * The vehicle brings most facts under their own names; only the date and the kilometres are
 * renamed.
 */
export function serviceReminderOf(vehicle: DueVehicle, shopName: string, now: number): string {
  return serviceDueMessage({
    ...vehicle,
    shopName,
    dueAt: vehicle.nextServiceAt,
    nextKm: vehicle.nextServiceKm,
    now,
  })
}
