/*
 * Lists the rentals that are out and end within tomorrow, each with its message ready to send.
 */
import type { ReminderItem } from '../../../customers/reminders/reminder-rules'
import type { ReminderSource } from '../../../customers/reminders/reminder-slots'
import { type RentalReminder, rentalReminderMessage } from './rental-reminder'

type DueRow = Omit<ReminderItem, 'key' | 'kind' | 'message'> &
  Pick<RentalReminder, 'qty' | 'status' | 'startAt' | 'unit' | 'lateFeePerUnit'>

/** What is out and has to come back tomorrow. */
export const RENTAL_REMINDERS: ReminderSource = {
  kind: 'rental',
  async list(db, { shopName, now, tomorrow }) {
    // The left join keeps a rental whose customer is not found, with a null name and phone. The
    // span is half open: an end at exactly tomorrow.to belongs to the day after.
    const rows = await db.getAll<DueRow>(
      `SELECT r.id, c.name AS customerName, c.phone, r.end_at AS at, r.reminded_for AS remindedFor,
         r.name_snapshot AS title, r.qty, r.status, r.start_at AS startAt, r.rental_unit AS unit, r.late_fee_per_unit AS lateFeePerUnit
       FROM rentals r LEFT JOIN customers c ON c.id = r.customer_id
       WHERE r.status IN ('PICKED_UP', 'LATE') AND r.deleted_at IS NULL AND r.end_at >= ? AND r.end_at < ?`,
      [tomorrow.from, tomorrow.to],
    )
    return rows.map((row) => {
      // These columns serve only the message and are taken off, so that the rest has the shape of
      // a reminder item.
      const { qty, status, startAt, unit, lateFeePerUnit, ...item } = row
      const message = rentalReminderMessage({ ...row, itemName: row.title, endAt: row.at, shopName, now })
      return { ...item, message }
    })
  },
}
