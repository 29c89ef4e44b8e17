import type { Statements } from '../../../../core/database/database'
import type { DateRange } from '../../../../core/format/dates'
import { byName } from '../../../../core/format/name-order'
import { mergeRows, roundSum } from '../../../../reports/frame/row-sums'
import { readSlicedRows } from '../../../../reports/frame/steady-reading'
import { NET_LINE_VALUE, PAID_IN_WINDOW } from '../../../../reports/overview/sql-pieces'
import { IS_PART } from '../sold-lines-store'

export interface Mechanic {
  /** Empty for the services that name nobody. */
  name: string
  servis: number
  jasa: number
  parts: number
}

/** The services paid in the period, by the name on their sale: the most labour first, and nobody last. */
export async function loadMechanicRows(db: Statements, range: DateRange): Promise<Mechanic[]> {
  const rows = await readSlicedRows<Mechanic>(db, range, MECHANICS_SQL)
  return mergeRows(rows, ({ name }) => name, ['servis', 'jasa', 'parts'])
    .map((row) => ({ ...row, jasa: roundSum(row.jasa), parts: roundSum(row.parts) }))
    .sort(
      (a, b) => Number(!a.name) - Number(!b.name) || b.jasa - a.jasa || b.servis - a.servis || byName(a, b),
    )
}

const MECHANICS_SQL = `
  SELECT TRIM(COALESCE(o.staff_name, '')) AS name, COUNT(DISTINCT o.id) AS servis,
    TOTAL(${NET_LINE_VALUE}) FILTER (WHERE NOT ${IS_PART}) AS jasa,
    TOTAL(${NET_LINE_VALUE}) FILTER (WHERE ${IS_PART}) AS parts
  FROM orders o CROSS JOIN order_items i ON i.order_id = o.id LEFT JOIN products p ON p.id = i.product_id
  WHERE EXISTS (SELECT 1 FROM work_orders w WHERE w.order_id = o.id AND +w.vehicle_id IS NOT NULL AND w.deleted_at IS NULL)
    AND ${PAID_IN_WINDOW}
  GROUP BY 1`
