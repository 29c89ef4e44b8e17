/*
 * Supplies tomorrow's booked appointments as reminders, each with its message ready to send.
 */
import type { ReminderItem } from '../../../customers/reminders/reminder-rules'
import type { ReminderSource } from '../../../customers/reminders/reminder-slots'
import { appointmentReminder } from './appointment-rules'

/** The open appointments that start tomorrow. */
export const APPOINTMENT_REMINDERS: ReminderSource = {
  kind: 'appointment',
  async list(db, { shopName, tomorrow }) {
    // The span is half-open: midnight at its start counts, midnight at its end belongs to the next
    // day. The left join keeps appointments without a customer, whose name and phone are then
    // null.
    const rows = await db.getAll<Omit<ReminderItem, 'key' | 'kind' | 'message'> & { deposit: number }>(
      `SELECT a.id, c.name AS customerName, c.phone, a.start_at AS at, a.reminded_for AS remindedFor,
         a.service_name AS title, a.deposit
       FROM appointments a LEFT JOIN customers c ON c.id = a.customer_id
       WHERE a.status = 'BOOKED' AND a.deleted_at IS NULL AND a.start_at >= ? AND a.start_at < ?`,
      [tomorrow.from, tomorrow.to],
    )
    // The deposit is only needed for the message and is left out of the item.
    return rows.map(({ deposit, ...item }) => {
      const { customerName, title: serviceName, at: startAt } = item
      return {
        ...item,
        message: appointmentReminder({ customerName, shopName, serviceName, startAt, deposit }),
      }
    })
  },
}
