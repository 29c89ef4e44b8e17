/*
 * Lists the booked seats of open sessions that start tomorrow as reminder items, each with its
 * message already written from the shared session rules.
 */
import type { ReminderItem } from '../../../customers/reminders/reminder-rules'
import type { ReminderSource } from '../../../customers/reminders/reminder-slots'
import { sessionReminder } from './session-rules'

/** The unpaid bookings of the sessions that start tomorrow. */
export const SESSION_REMINDERS: ReminderSource = {
  kind: 'session',
  async list(db, { shopName, tomorrow }) {
    // A start at `from` counts and one at `to` does not. The LEFT JOIN keeps bookings without a
    // customer, whose name and phone come out as null.
    const rows = await db.getAll<Omit<ReminderItem, 'key' | 'kind' | 'message'> & { seats: number }>(
      `SELECT b.id, c.name AS customerName, c.phone, s.start_at AS at, b.reminded_for AS remindedFor,
         s.service_name AS title, b.seats
       FROM booking_sessions s CROSS JOIN session_bookings b ON b.session_id = s.id
       LEFT JOIN customers c ON c.id = b.customer_id
       WHERE s.start_at >= ? AND s.start_at < ? AND s.status = 'OPEN' AND s.deleted_at IS NULL
         AND b.status = 'BOOKED' AND b.deleted_at IS NULL`,
      [tomorrow.from, tomorrow.to],
    )
    // `seats` goes into the message but is split off from the item, which has no such field.
    return rows.map(({ seats, ...item }) => ({
      ...item,
      message: sessionReminder({ ...item, shopName, serviceName: item.title, startAt: item.at, seats }),
    }))
  },
}
