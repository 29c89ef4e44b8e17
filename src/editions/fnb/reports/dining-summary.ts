/*
 * Builds the dining rows of the overview: a money row for each order type, one for orders without
 * a type if there are any, and the average queue per day. A single query grouped by day and type
 * feeds them all; the sums over its rows are made here.
 */
import { formatQty } from '../../../catalog/products/quantities'
import type { TextKey } from '../../../i18n/dictionaries'
import { sumOf } from '../../../reports/frame/row-sums'
import { readSlicedRows } from '../../../reports/frame/steady-reading'
import { averagePerDay } from '../../../reports/overview/overview-figures'
import type { EditionSummaryRow, SummaryContext } from '../../../reports/overview/overview-slots'
import { localDay, NET_TOTAL, PAID_IN_WINDOW } from '../../../reports/overview/sql-pieces'
import { summaryRows } from '../../../reports/overview/summary-rows'
import { ORDER_TYPES } from '../sale/order-types'

/** Sales by order type, and the usual queue of a day. */
export async function diningSummary({
  db,
  range,
  offsetMs,
  t,
  locale,
}: SummaryContext): Promise<EditionSummaryRow[]> {
  const rows = await readSlicedRows<DayRow>(db, range, DAYS_SQL, [offsetMs])
  const row = summaryRows(t)
  const ofType = (type: string | null) => rows.filter((day) => day.type === type)
  const salesRow = (label: TextKey, sales: DayRow[]) =>
    row.money(label, sumOf(sales, 'revenue'), t('polish.summary.orders', { count: sumOf(sales, 'orders') }))
  const count = sumOf(rows, 'queued')
  // A day has one row for each of its types, so the days are made distinct first: one day with two
  // types counts once. Days without a row do not lower the average.
  const days = new Set(rows.map(({ day }) => day)).size
  return [
    ...ORDER_TYPES.map((type) => salesRow(`fnb.orderType.${type}`, ofType(type))),
    ...(sumOf(ofType(null), 'orders') > 0 ? [salesRow('polish.fnb.noType', ofType(null))] : []),
    row.text(
      'polish.fnb.queueAvg',
      formatQty(averagePerDay(count, days), locale),
      t('polish.fnb.queueNote', { count, days }),
    ),
  ]
}

interface DayRow {
  day: number
  type: string | null
  orders: number
  revenue: number
  /** A sale that was refunded in full has stood in the queue too. */
  queued: number
}

/**
 * A sale with a net total of 0 adds nothing to `orders` or `revenue`, but its number still counts
 * in `queued`. `COUNT(o.queue_no)` skips orders without a number, and the inner MAX keeps a
 * negative net total from lowering the revenue.
 */
const DAYS_SQL = `
  SELECT ${localDay('o.paid_at')} AS day, o.order_type AS type, COUNT(o.queue_no) AS queued,
    COUNT(*) FILTER (WHERE ${NET_TOTAL} > 0) AS orders, TOTAL(MAX(${NET_TOTAL}, 0)) AS revenue
  FROM orders o WHERE ${PAID_IN_WINDOW} GROUP BY 1, 2`
