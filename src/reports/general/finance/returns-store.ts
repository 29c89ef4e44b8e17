import type { Statements } from '../../../core/database/database'
import { groupRows, sumOf } from '../../frame/row-sums'
import { localDay } from '../../overview/sql-pieces'

export interface Tally {
  count: number
  amount: number
}

export interface ReasonTally extends Tally {
  /** Null where none was given. */
  reason: string | null
}

/** By the time of the refund or the cancel, not by that of the sale. */
interface ReturnsSummary {
  /** Of sales that are still paid; `restocked` counts those whose goods went back. */
  refunds: Tally & { restocked: number }
  /** The largest amounts first. */
  refundReasons: ReasonTally[]
  refundDays: { day: number; amount: number }[]
  cancels: Tally
  /** The most frequent first. */
  cancelReasons: ReasonTally[]
}

export async function loadReturns(
  db: Statements,
  from: number,
  to: number,
  offsetMs: number,
): Promise<ReturnsSummary> {
  const refunds = await db.getAll<ReasonTally & { day: number; restocked: number }>(REFUNDS_SQL, [
    offsetMs,
    from,
    to,
  ])
  const cancels = await db.getAll<ReasonTally>(CANCELS_SQL, [from, to])
  return {
    refunds: { ...tallyOf(refunds), restocked: sumOf(refunds, 'restocked') },
    refundReasons: groupRows(refunds, ({ reason }) => reason)
      .map(([reason, group]) => ({ reason, ...tallyOf(group) }))
      .sort((a, b) => b.amount - a.amount),
    refundDays: groupRows(refunds, ({ day }) => day).map(([day, group]) => ({
      day,
      amount: sumOf(group, 'amount'),
    })),
    cancels: tallyOf(cancels),
    cancelReasons: cancels,
  }
}

const tallyOf = (rows: readonly Tally[]): Tally => ({
  count: sumOf(rows, 'count'),
  amount: sumOf(rows, 'amount'),
})

// A cross join keeps its order: the few refunds are read first, not all paid orders.
const REFUNDS_SQL = `
  SELECT ${localDay('r.created_at')} AS day, NULLIF(TRIM(r.reason), '') AS reason, COUNT(*) AS count,
    SUM(r.amount) AS amount, SUM(r.restock) AS restocked
  FROM refunds r CROSS JOIN orders o ON o.id = r.order_id
  WHERE r.created_at >= ? AND r.created_at < ? AND o.status = 'PAID' AND o.deleted_at IS NULL
  GROUP BY 1, 2 ORDER BY 1`

const CANCELED_AT = 'COALESCE(canceled_at, paid_at, created_at)'

const CANCELS_SQL = `
  SELECT NULLIF(TRIM(cancel_reason), '') AS reason, COUNT(*) AS count, SUM(grand_total) AS amount FROM orders
  WHERE status = 'CANCELED' AND deleted_at IS NULL AND ${CANCELED_AT} >= ? AND ${CANCELED_AT} < ?
  GROUP BY 1 ORDER BY count DESC, amount DESC`
