import type { Statements } from '../../../../core/database/database'
import type { DateRange } from '../../../../core/format/dates'
import { byName } from '../../../../core/format/name-order'
import { mergeRows, roundSum } from '../../../../reports/frame/row-sums'
import { readSlicedRows } from '../../../../reports/frame/steady-reading'
import { NET_LINE_VALUE, PAID_IN_WINDOW, TAX_INSIDE } from '../../../../reports/overview/sql-pieces'
import { IS_PART } from '../sold-lines-store'

export interface Mechanic {
  /** Empty for the services that name nobody. */
  name: string
  servis: number
  /** The labour without tax, also what the counter sold under the mechanic's name. */
  jasa: number
  /** What the counter sold of it. */
  counterJasa: number
  parts: number
}

/** The work paid in the period, by the name on its sale: the most labour first, and nobody last. */
export async function loadMechanicRows(db: Statements, range: DateRange): Promise<Mechanic[]> {
  const rows = await readSlicedRows<Mechanic>(db, range, MECHANICS_SQL)
  return mergeRows(rows, ({ name }) => name, ['servis', 'jasa', 'counterJasa', 'parts'])
    .map((row) => ({
      ...row,
      jasa: roundSum(row.jasa),
      counterJasa: roundSum(row.counterJasa),
      parts: roundSum(row.parts),
    }))
    .sort(
      (a, b) => Number(!a.name) - Number(!b.name) || b.jasa - a.jasa || b.servis - a.servis || byName(a, b),
    )
}

const VEHICLE_WORK = `EXISTS (
  SELECT 1 FROM work_orders w WHERE w.order_id = o.id AND +w.vehicle_id IS NOT NULL AND w.deleted_at IS NULL)`

const COUNTER_LABOUR = `(TRIM(o.staff_name) <> '' AND NOT ${IS_PART}
  AND NOT EXISTS (SELECT 1 FROM work_orders w WHERE w.order_id = o.id))`

const MECHANICS_SQL = `
  WITH lines AS (
    SELECT TRIM(COALESCE(o.staff_name, '')) AS name, o.id AS orderId, ${VEHICLE_WORK} AS isService,
      ${IS_PART} AS isPart, ${NET_LINE_VALUE} AS value, ${TAX_INSIDE} AS tax
    FROM orders o CROSS JOIN order_items i ON i.order_id = o.id LEFT JOIN products p ON p.id = i.product_id
    WHERE ${PAID_IN_WINDOW} AND (${COUNTER_LABOUR} OR ${VEHICLE_WORK}))
  SELECT name, COUNT(DISTINCT orderId) FILTER (WHERE isService) AS servis,
    TOTAL(value - tax) FILTER (WHERE NOT isPart) AS jasa,
    TOTAL(value - tax) FILTER (WHERE NOT isService) AS counterJasa,
    TOTAL(value) FILTER (WHERE isPart) AS parts
  FROM lines GROUP BY name`
