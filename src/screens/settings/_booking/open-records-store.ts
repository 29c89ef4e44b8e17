/*
 * Counts the records that are still open in the queue, the appointments, the work orders and the
 * sessions, and adds up the deposits still held for appointments and work orders. One query
 * fetches all the figures, and the function renames its columns to the fields of the result.
 */
import type { Statements } from '../../../core/database/database'
import type { OpenRecordCounts } from '../../../core/edition/booking-mode'

export async function countOpenRecords(db: Statements): Promise<OpenRecordCounts> {
  const row = await db.getFirst<Record<string, number | null>>(OPEN_RECORDS_SQL)
  // The row type allows a missing or null column, so each figure falls back to 0.
  return {
    queue: row?.queue ?? 0,
    appointments: row?.appointments ?? 0,
    workOrders: row?.work_orders ?? 0,
    sessions: row?.sessions ?? 0,
    appointmentDeposit: row?.appointment_deposit ?? 0,
    workOrderDeposit: row?.work_order_deposit ?? 0,
  }
}

/**
 * Each derived table is an aggregate without GROUP BY and so has exactly one row, and joining the
 * two gives one row as well. SUM over no rows is NULL, which COALESCE turns into 0. Count and
 * deposit share one WHERE, so they cover the same records.
 */
const OPEN_RECORDS_SQL = `
  SELECT
    (SELECT COUNT(*) FROM queue_tickets
      WHERE deleted_at IS NULL AND status IN ('WAITING', 'IN_SERVICE')) AS queue,
    appointment.count AS appointments,
    work_order.count AS work_orders,
    (SELECT COUNT(*) FROM session_bookings WHERE deleted_at IS NULL AND status = 'BOOKED') AS sessions,
    appointment.deposit AS appointment_deposit,
    work_order.deposit AS work_order_deposit
  FROM
    (SELECT COUNT(*) AS count, COALESCE(SUM(deposit - deposit_refunded), 0) AS deposit FROM appointments
      WHERE deleted_at IS NULL AND status = 'BOOKED') AS appointment,
    (SELECT COUNT(*) AS count, COALESCE(SUM(deposit - deposit_refunded), 0) AS deposit FROM work_orders
      WHERE deleted_at IS NULL AND status IN ('RECEIVED', 'IN_PROGRESS', 'READY')) AS work_order`
