/*
 * Builds the container and delivery rows of the overview. Both exported summaries share the
 * delivery rows; one puts the loan figures before them, the other adds the notes after them.
 * Figures of the present moment bind no dates, while period figures include the start and exclude
 * the end.
 */
import type { EditionSummaryRow, SummaryContext } from '../../../reports/overview/overview-slots'
import { NET_TOTAL } from '../../../reports/overview/sql-pieces'
import { readFigure, summaryRows, sumNamedLines } from '../../../reports/overview/summary-rows'
import { PENDING_DELIVERY_WHERE } from '../deliveries/delivery-store'
import { DELIVERY_FEE_NAME } from '../sale/delivery-rules'

/** The containers that are with customers, then the deliveries. */
export async function containersSummary(context: SummaryContext): Promise<EditionSummaryRow[]> {
  const { db, range, t } = context
  const row = summaryRows(t)
  // The expression is pasted into the SQL as text, so pass fixed column arithmetic only, never
  // input.
  const ofAll = (sum: string) => readFigure(db, `SELECT SUM(${sum}) ${LOANS}`)
  const ofLost = (sum: string) =>
    readFigure(db, `SELECT SUM(${sum}) ${LOANS} AND lost_at >= ? AND lost_at < ?`, [range.from, range.to])
  const forfeited = await ofLost('deposit_forfeited')
  const lost = await ofLost('lost_qty')
  // With 3 lent, 1 returned and 1 lost, the first sum adds 1 container. The second sums a
  // comparison, which SQLite yields as 1 or 0, so it counts loans. The forfeited row also appears
  // at zero money when a container was lost without a deposit.
  return [
    row.countNow('polish.agen.containersOut', await ofAll('qty_out - qty_returned - lost_qty')),
    row.countNow('polish.agen.loansOpen', await ofAll('qty_returned + lost_qty < qty_out')),
    row.held('polish.agen.depositHeld', await ofAll('deposit_amount - deposit_refunded - deposit_forfeited')),
    ...(forfeited > 0 || lost > 0
      ? [row.money('polish.agen.forfeited', forfeited, t('polish.agen.forfeitedNote', { count: lost }))]
      : []),
    ...(await deliveryRows(context)),
  ]
}

/** The deliveries, and the notes written for them. */
export async function deliveriesSummary(context: SummaryContext): Promise<EditionSummaryRow[]> {
  const { db, range, t } = context
  const rows = await deliveryRows(context)
  const notes = await readFigure(db, NOTES_SQL, [range.from, range.to])
  return notes > 0 ? [...rows, summaryRows(t).count('bgn.summary.notes', notes)] : rows
}

async function deliveryRows({ db, range, t }: SummaryContext): Promise<EditionSummaryRow[]> {
  const row = summaryRows(t)
  return [
    row.count('polish.agen.delivered', await readFigure(db, DELIVERED_SQL, [range.from, range.to])),
    row.countNow(
      'polish.agen.pending',
      await readFigure(db, `${COUNT_DELIVERIES} ${PENDING_DELIVERY_WHERE}`),
    ),
    row.money(
      'polish.agen.fees',
      await sumNamedLines(db, range, DELIVERY_FEE_NAME, 'o.delivery_status IS NOT NULL'),
    ),
  ]
}

/**
 * Canceling a sale marks its loans deleted, so they drop out of every figure here, the period's
 * losses included.
 */
const LOANS = 'FROM container_loans WHERE deleted_at IS NULL'

// Left to itself, the engine reads all paid sales.
const COUNT_DELIVERIES = 'SELECT COUNT(*) FROM orders o INDEXED BY idx_orders_delivery WHERE'

/**
 * Counted by the time of delivery, not of payment, and only while the order's net total is above
 * zero.
 */
const DELIVERED_SQL = `${COUNT_DELIVERIES} o.status = 'PAID' AND o.deleted_at IS NULL
  AND o.delivery_status = 'DELIVERED' AND ${NET_TOTAL} > 0 AND o.delivered_at >= ? AND o.delivered_at < ?`

const NOTES_SQL = `
  SELECT COUNT(*) FROM delivery_notes n CROSS JOIN orders o ON o.id = n.order_id
  WHERE n.deleted_at IS NULL AND n.issued_at >= ? AND n.issued_at < ? AND o.status = 'PAID'`
