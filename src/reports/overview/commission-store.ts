/*
 * Reads from the database what each cashier sold in a period, as the ground for their commission.
 * The cashiers are read once and the sums of their orders and services slice by slice; both are
 * then joined in memory by user id. The figures stay unrounded until all slices are added.
 */
import type { CommissionBasis } from '../../core/access/user-store'
import type { Statements } from '../../core/database/database'
import { roundSum, sumOf } from '../frame/row-sums'
import { readSlices } from '../frame/steady-reading'
import { keptOf, NET_LINE_VALUE, NET_TOTAL, PAID_IN_WINDOW, SOLD_IN_WINDOW, TAX_INSIDE } from './sql-pieces'

/** What one cashier sold in a period. */
export interface StaffSales {
  userId: string
  name: string
  /** In basis points: 100 are 1 %. */
  rateBp: number
  /**
   * SERVICE applies the rate to `serviceSales`, any other basis to `netSales`.
   */
  basis: CommissionBasis
  orders: number
  /** After refunds and without tax. */
  netSales: number
  /** Of the products that have a duration, also without tax. */
  serviceSales: number
}

/** Every cashier, oldest first; one who has left is listed only with sales in the period. */
export async function loadCommission(db: Statements, from: number, to: number): Promise<StaffSales[]> {
  const cashiers = await db.getAll<Cashier>(CASHIERS_SQL)
  if (cashiers.length === 0) return []
  const slices = await readSlices(db, { from, to }, async (slice) => ({
    sales: await db.getAll<{ userId: string; orders: number; net: number }>(SALES_SQL, [
      slice.from,
      slice.to,
    ]),
    services: await db.getAll<{ userId: string; net: number }>(SERVICES_SQL, [slice.from, slice.to]),
  }))
  // A cashier can have a row in several slices, or none at all; without rows the sums are 0.
  // Rounding comes after the adding, so that fractions lost in each slice can't pile up.
  return cashiers.flatMap(({ deletedAt, ...cashier }) => {
    const isOwn = ({ userId }: { userId: string }) => userId === cashier.userId
    const sales = slices.flatMap((slice) => slice.sales.filter(isOwn))
    const services = slices.flatMap((slice) => slice.services.filter(isOwn))
    const orders = sumOf(sales, 'orders')
    if (deletedAt !== null && orders === 0) return []
    return {
      ...cashier,
      orders,
      netSales: roundSum(sumOf(sales, 'net')),
      serviceSales: roundSum(sumOf(services, 'net')),
    }
  })
}

type Cashier = Pick<StaffSales, 'userId' | 'name' | 'rateBp' | 'basis'> & { deletedAt: number | null }

const CASHIERS_SQL = `
  SELECT id AS userId, name, commission_rate AS rateBp, commission_basis AS basis, deleted_at AS deletedAt
  FROM users WHERE role = 'CASHIER' ORDER BY created_at`

/**
 * The plus before the column keeps SQLite from using an index on it for the grouping, which leaves
 * the time window to choose the index.
 */
const SALES_SQL = `
  SELECT o.user_id AS userId, COUNT(*) AS orders,
    TOTAL(${NET_TOTAL} - ${keptOf('o.tax')}) AS net
  FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY +o.user_id`

/**
 * In SQLite, CROSS JOIN fixes the order of the loops: orders first, then their lines, then the
 * products. Lines without a product drop out.
 */
const SERVICES_SQL = `
  SELECT o.user_id AS userId, TOTAL(${NET_LINE_VALUE} - ${TAX_INSIDE}) AS net
  FROM orders o CROSS JOIN order_items i ON i.order_id = o.id CROSS JOIN products p ON p.id = i.product_id
  WHERE ${PAID_IN_WINDOW} AND p.duration_min IS NOT NULL GROUP BY +o.user_id`
