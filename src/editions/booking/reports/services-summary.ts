/*
 * Builds the booking lines of the summary, adding those of each feature that is switched on.
 * Counts cover the chosen period, while open work orders and held deposits describe the present.
 * Deposits of both sources add up in one variable and become a single last row.
 */
import { hasFeature } from '../../../core/edition/features'
import type { EditionSummaryRow, SummaryContext } from '../../../reports/overview/overview-slots'
import { NOT_CANCELED } from '../../../reports/overview/sql-pieces'
import { readFigure, summaryRows } from '../../../reports/overview/summary-rows'

/** Appointments, the queue and work orders, as far as the shop has them. */
export async function servicesSummary({ db, range, t }: SummaryContext): Promise<EditionSummaryRow[]> {
  const row = summaryRows(t)
  // Binds the two placeholders that `counting` leaves, start first; the end itself is excluded.
  const inPeriod = (sql: string) => readFigure(db, sql, [range.from, range.to])
  const rows = []
  let deposits = 0
  if (hasFeature('appointments')) {
    rows.push(
      row.count('polish.booking.apptDone', await inPeriod(`${APPOINTMENTS} = 'DONE' AND ${NOT_CANCELED}`)),
      row.count('polish.booking.apptNoShow', await inPeriod(`${APPOINTMENTS} = 'NO_SHOW'`)),
      row.count('polish.booking.apptCanceled', await inPeriod(`${APPOINTMENTS} = 'CANCELED'`)),
    )
    // No period is bound here: a booked appointment counts whatever its date.
    deposits += await readFigure(
      db,
      `${DEPOSITS} appointments WHERE deleted_at IS NULL AND status = 'BOOKED'`,
    )
  }
  if (hasFeature('queueTickets')) {
    rows.push(
      row.count(
        'polish.booking.queueServed',
        await inPeriod(`${counting('queue_tickets', 'done_at')} = 'DONE' AND ${NOT_CANCELED}`),
      ),
    )
  }
  if (hasFeature('workOrders')) {
    const pickedUp = await inPeriod(
      `${counting('work_orders', 'picked_up_at')} = 'PICKED_UP' AND ${NOT_CANCELED}`,
    )
    rows.push(
      row.count('polish.booking.woPickedUp', pickedUp),
      row.countNow('polish.booking.woOpen', await readFigure(db, `SELECT COUNT(*) FROM ${OPEN_WORK}`)),
    )
    deposits += await readFigure(db, `${DEPOSITS} ${OPEN_WORK}`)
  }
  // The row appears even at 0, as long as one source of deposits is switched on.
  const takesDeposits = hasFeature('appointments') || hasFeature('workOrders')
  return takesDeposits ? [...rows, row.held('polish.booking.depositHeld', deposits)] : rows
}

/** Counts the records of a period, up to the comparison of their status. */
const counting = (table: string, time: string) => `
  SELECT COUNT(*) FROM ${table} r LEFT JOIN orders o ON o.id = r.order_id
  WHERE r.deleted_at IS NULL AND r.${time} >= ? AND r.${time} < ? AND r.status`

/**
 * Ends with the bare status column, so callers must append the comparison, such as = 'DONE'.
 */
const APPOINTMENTS = counting('appointments', 'start_at')
const DEPOSITS = 'SELECT SUM(deposit - deposit_refunded) FROM'
/**
 * Shared by the open count and the deposit sum, so both cover the same work orders.
 */
const OPEN_WORK = "work_orders WHERE deleted_at IS NULL AND status IN ('RECEIVED', 'IN_PROGRESS', 'READY')"
