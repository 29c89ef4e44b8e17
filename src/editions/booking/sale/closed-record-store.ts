/*
 * Looks up by order id which records a sale has closed, and names them. The query brings the
 * tables of all six kinds into one shape, and listClosedRecords then turns a start time into the
 * label. A record therefore supplies either a label or a start time.
 */
import type { Statements } from '../../../core/database/database'
import { toTimeText } from '../../../core/format/clock'
import type { ServiceKind } from './service-link'

/** A booking, an order or a rental that a sale settled. Canceling the sale does not open it again. */
export interface ClosedRecord {
  kind: ServiceKind | 'RENTAL'
  /** As its cart named it. */
  label: string
  customerName: string | null
}

export async function listClosedRecords(db: Statements, orderId: string): Promise<ClosedRecord[]> {
  // The start time is only needed to form the label and is left out of the result.
  const rows = await db.getAll<ClosedRecord & { startAt: number | null }>(CLOSED_RECORDS_SQL, [orderId])
  return rows.map(({ startAt, label, ...record }) => ({
    ...record,
    label: startAt === null ? label : toTimeText(startAt),
  }))
}

/**
 * The first SELECT names the columns and the others follow by position, so their order must match.
 * A linked customer's name wins over a typed one. The cast turns queue number 1 into the text "1".
 */
const CLOSED_RECORDS_SQL = `
  SELECT r.kind, CAST(r.label AS TEXT) AS label, r.startAt, COALESCE(c.name, r.customer_name) AS customerName FROM (
    SELECT 'QUEUE' AS kind, order_id, queue_no AS label, NULL AS startAt, NULL AS customer_id, customer_name
      FROM queue_tickets
    UNION ALL SELECT 'APPOINTMENT', order_id, NULL, start_at, customer_id, NULL FROM appointments
    UNION ALL SELECT 'WORK_ORDER', order_id, number, NULL, customer_id, NULL FROM work_orders
    UNION ALL SELECT 'SESSION', b.order_id, NULL, s.start_at, b.customer_id, NULL
      FROM session_bookings b JOIN booking_sessions s ON s.id = b.session_id
    UNION ALL SELECT 'PLAY', p.order_id, a.name, NULL, p.customer_id, p.customer_name
      FROM play_sessions p JOIN arena_stations a ON a.id = p.station_id
    UNION ALL SELECT 'RENTAL', order_id, name_snapshot || ' ×' || qty, NULL, customer_id, NULL FROM rentals
  ) r LEFT JOIN customers c ON c.id = r.customer_id WHERE r.order_id = ?`
