/*
 * Sums up tax, order discounts and expenses for a period, with both bounds taken as from inclusive
 * and to exclusive where the window is written out here. Tax and discounts are read in slices of
 * the period, so one day, source or coupon can come back in several rows, which are merged in
 * code. The queries therefore return unrounded sums, and rounding is left to roundedSums and
 * largestFirst after the merge. Expenses are read with a single query and regrouped by category
 * and by day.
 */
import type { Statements } from '../../../core/database/database'
import type { ExpenseCategory } from '../../../sales/expenses/expense-store'
import { groupRows, mergeRows, roundSum, sumOf } from '../../frame/row-sums'
import { readSlicedRows } from '../../frame/steady-reading'
import { type TaxFigures, taxTotals } from '../../maths/tax-sums'
import {
  keptOf,
  localDay,
  NET_TOTAL,
  PAID_IN_WINDOW,
  REMAINING_LINE_VALUE,
  SOLD_IN_WINDOW,
} from '../../overview/sql-pieces'

interface TaxRecapDay extends TaxFigures {
  day: number
}

interface TaxRecap {
  days: TaxRecapDay[]
  /** Rounded once, so it may differ by a rupiah from the sum of the days. */
  totals: TaxFigures
  /** In percent, of the sales that carry tax. */
  rates: number[]
}

/**
 * A source that is missing or not in this list is counted as MANUAL.
 */
const DISCOUNT_KINDS = ['MANUAL', 'COUPON', 'MEMBER', 'POINTS'] as const

interface DiscountSummary {
  /** An order counts twice where points came on top of another discount. */
  byKind: { kind: (typeof DISCOUNT_KINDS)[number]; orders: number; amount: number }[]
  /** The largest first. */
  coupons: { code: string; orders: number; amount: number }[]
  /**
   * Points are summed as the orders stored them, without the reduction for refunds that the
   * discount amounts get.
   */
  pointsEarned: number
  pointsRedeemed: number
}

interface ExpenseSummary {
  byCategory: { category: ExpenseCategory; count: number; amount: number }[]
  days: { day: number; amount: number }[]
  total: number
  count: number
}

export async function loadTaxRecap(
  db: Statements,
  from: number,
  to: number,
  offsetMs: number,
): Promise<TaxRecap> {
  const rows = await readSlicedRows<TaxRecapDay & { rate: number | null }>(db, { from, to }, TAX_SQL, [
    offsetMs,
  ])
  // The same rows are summed twice, per day and for the whole period, so the totals never build on
  // rounded days. A null rate marks sales without tax and is dropped by the empty array.
  return {
    days: groupRows(rows, ({ day }) => day).map(([day, group]) => ({ day, ...roundedSums(group) })),
    totals: roundedSums(rows),
    rates: [...new Set(rows.flatMap(({ rate }) => rate ?? []))].sort((a, b) => a - b),
  }
}

/** The discounts of whole orders, for the part of each that stayed sold. */
export async function loadDiscounts(db: Statements, from: number, to: number): Promise<DiscountSummary> {
  const rows = await readSlicedRows<DiscountSums>(db, { from, to }, DISCOUNTS_SQL)
  // One row holds two discounts, its own and that of its points, and is split into two entries. An
  // order with 20,000 off, 5000 of it by points, gives MANUAL 15,000 and POINTS 5000.
  const kinds = rows.flatMap(({ source, orders, amount, pointOrders, pointAmount }) => [
    { kind: DISCOUNT_KINDS.find((kind) => kind === source) ?? 'MANUAL', orders, amount },
    { kind: 'POINTS' as const, orders: pointOrders, amount: pointAmount },
  ])
  const coupons = rows
    .filter(({ source }) => source === 'COUPON')
    .map(({ code, orders, amount }) => ({ code: code ?? '-', orders, amount }))
  // Entries that share a kind or a code are merged here, also those of different slices.
  return {
    byKind: largestFirst(kinds, ({ kind }) => kind),
    coupons: largestFirst(coupons, ({ code }) => code),
    pointsEarned: sumOf(rows, 'earned'),
    pointsRedeemed: sumOf(rows, 'redeemed'),
  }
}

export async function loadExpenses(
  db: Statements,
  from: number,
  to: number,
  offsetMs: number,
): Promise<ExpenseSummary> {
  // The values are bound in the order the placeholders appear: the offset in the SELECT, then the
  // two bounds.
  const rows = await db.getAll<{ day: number; category: ExpenseCategory; count: number; amount: number }>(
    EXPENSE_DAYS_SQL,
    [offsetMs, from, to],
  )
  // A merged row may still carry the day of one of its parts, so the fields of the summary are
  // picked out by name.
  return {
    byCategory: mergeRows(rows, ({ category }) => category, ['count', 'amount'])
      .map(({ category, count, amount }) => ({ category, count, amount }))
      .sort((a, b) => b.amount - a.amount),
    days: groupRows(rows, ({ day }) => day).map(([day, group]) => ({ day, amount: sumOf(group, 'amount') })),
    total: sumOf(rows, 'amount'),
    count: sumOf(rows, 'count'),
  }
}

/**
 * Rounds only the figures that are scaled by the kept share of an order and can have fractions;
 * the rest pass as taxTotals gives them.
 */
function roundedSums(rows: readonly TaxFigures[]): TaxFigures {
  const sums = taxTotals(rows)
  return {
    ...sums,
    tax: roundSum(sums.tax),
    serviceCharge: roundSum(sums.serviceCharge),
    base: roundSum(sums.base),
    untaxedService: roundSum(sums.untaxedService),
  }
}

function largestFirst<Row extends { orders: number; amount: number }>(
  rows: readonly Row[],
  keyOf: (row: Row) => string,
): Row[] {
  // An entry without orders is dropped, such as a coupon whose whole discount came from points.
  // Sorting goes before rounding, so amounts that differ by less than a rupiah still rank
  // correctly.
  return mergeRows(rows, keyOf, ['orders', 'amount'])
    .filter(({ orders }) => orders > 0)
    .sort((a, b) => b.amount - a.amount)
    .map((row) => ({ ...row, amount: roundSum(row.amount) }))
}

/**
 * One row per source and coupon code. The field orders counts only those with a discount beyond
 * their points, so it can be 0 while pointOrders is not.
 */
interface DiscountSums {
  source: string | null
  code: string | null
  orders: number
  amount: number
  pointOrders: number
  pointAmount: number
  earned: number
  redeemed: number
}

/**
 * The service charge of a sale whose terms left it untaxed, or 0 where it was taxed and belongs in
 * the base.
 */
const UNTAXED_SERVICE = 'IIF(o.service_charge_taxable, 0, o.service_charge)'

/**
 * The base is what remains of the total without rounding, tax and untaxed service: 230,000 less
 * 20,000 and 10,000 is 200,000. TOTAL gives 0 where its FILTER matches no row, while SUM would
 * give null.
 */
const TAX_SQL = `
  SELECT ${localDay('o.paid_at')} AS day, CASE WHEN o.tax > 0 THEN o.tax_rate END AS rate, COUNT(*) AS orders,
    SUM(${NET_TOTAL}) AS revenue, TOTAL(${keptOf('o.tax')}) AS tax, TOTAL(${keptOf('o.service_charge')}) AS serviceCharge,
    TOTAL(${keptOf(`(o.grand_total - o.rounding - o.tax - ${UNTAXED_SERVICE})`)}) FILTER (WHERE o.tax > 0) AS base,
    TOTAL(${NET_TOTAL}) FILTER (WHERE o.tax <= 0) AS untaxedRevenue,
    TOTAL(${keptOf(UNTAXED_SERVICE)}) FILTER (WHERE o.tax > 0) AS untaxedService
  FROM orders o WHERE ${SOLD_IN_WINDOW} GROUP BY 1, 2 ORDER BY 1`

// An order's discount includes what its points took off.
const OWN_DISCOUNT = 'MAX(o.discount - o.points_discount, 0)'

/**
 * For such an order KEPT_PART uses the value of the remaining lines over the subtotal. If half the
 * goods of a free 50,000 sale came back, 25,000 still counts.
 */
const GIVEN_AWAY = '(o.grand_total = 0 AND o.discount > 0)'

/** A refund of what cost nothing leaves its mark on the lines alone. */
const KEPT_PART = `IIF(${GIVEN_AWAY},
  (SELECT TOTAL(${REMAINING_LINE_VALUE}) FROM order_items i WHERE i.order_id = o.id) / o.subtotal, ${keptOf('1')})`

/**
 * AND binds before OR, so the refund status is only asked of orders that cost nothing. IS NOT also
 * keeps those whose status is null, which a plain comparison would drop.
 */
const DISCOUNTS_SQL = `
  SELECT o.discount_source AS source, o.coupon_code AS code,
    COUNT(*) FILTER (WHERE ${OWN_DISCOUNT} > 0) AS orders, TOTAL(${OWN_DISCOUNT} * ${KEPT_PART}) AS amount,
    COUNT(*) FILTER (WHERE o.points_discount > 0) AS pointOrders, TOTAL(o.points_discount * ${KEPT_PART}) AS pointAmount,
    TOTAL(o.points_earned) AS earned, TOTAL(o.points_redeemed) AS redeemed
  FROM orders o WHERE ${PAID_IN_WINDOW} AND (${NET_TOTAL} > 0 OR ${GIVEN_AWAY} AND o.refund_status IS NOT 'FULL')
  GROUP BY 1, 2`

const EXPENSE_DAYS_SQL = `
  SELECT ${localDay('spent_at')} AS day, category, COUNT(*) AS count, SUM(amount) AS amount FROM expenses
  WHERE deleted_at IS NULL AND spent_at >= ? AND spent_at < ? GROUP BY 1, 2 ORDER BY 1`
