import type { Statements } from '../../../core/database/database'
import type { FeatureName } from '../../../core/edition/editions'
import { hasFeature } from '../../../core/edition/features'
import type { DateRange } from '../../../core/format/dates'
import type { SqlValue } from '../../../platform/sqlite/statement'

/** What a figure is named by: a day, a method, a product's id. */
type Name = string | number | null

/**
 * What the app tells, one amount or an amount for each name, and the one sentence of SQL that it must equal.
 * The sentence selects the amount, or names with their amounts, from the tables and from the books below.
 */
type Figure = readonly [told: number | ReadonlyMap<Name, number>, sql: string]

/** The figures of each page, by what the owner reads there. A report goes by its id. */
export type Pages = Readonly<Record<string, Readonly<Record<string, Figure>>>>

export interface Period extends DateRange {
  offsetMs: number
}

export type PageReader = (db: Statements, period: Period) => Promise<Pages>

/** For the pages that a shop has by a feature. */
export function having(feature: FeatureName, read: PageReader): PageReader {
  return async (db, period) => (hasFeature(feature) ? read(db, period) : {})
}

/** A text for each figure that is not what the books say. */
export async function wrongFigures(db: Statements, period: Period, pages: Pages): Promise<string[]> {
  const faults: string[] = []
  for (const [page, figures] of Object.entries(pages)) {
    for (const [figure, [told, sql]] of Object.entries(figures)) {
      const { from, to, offsetMs } = period
      const rows = await db.getAll<Record<string, SqlValue>>(`${BOOKS} ${sql}`, [from, to, offsetMs])
      const booked = new Map(rows.map(nameAndAmount))
      const shown = typeof told === 'number' ? new Map([[null, told]]) : told
      for (const name of new Set([...booked.keys(), ...shown.keys()])) {
        const [is, should] = [shown.get(name) ?? 0, booked.get(name) ?? 0]
        // Each figure is rounded by itself.
        if (!(Math.abs(is - should) < 1)) {
          faults.push(`${page}, ${figure} ${name ?? ''}: ${is}, by the books ${should}`)
        }
      }
    }
  }
  return faults
}

/** The amounts of a report's rows by their names. */
export function amounts<Key extends string, Amount extends string>(
  rows: readonly (Record<Key, Name> & Record<Amount, number>)[],
  key: Key,
  amount: Amount,
): Map<Name, number> {
  const sums = new Map<Name, number>()
  for (const row of rows) sums.set(row[key], (sums.get(row[key]) ?? 0) + row[amount])
  return sums
}

/** For a sentence about records of the period that is asked for. */
export const inPeriod = (time: string) => `${time} >= ?1 AND ${time} < ?2`

function nameAndAmount(row: Record<string, SqlValue>): [Name, number] {
  const values = Object.values(row)
  const [name, amount] = values.length > 1 ? values : [null, values[0]]
  return [typeof name === 'string' || typeof name === 'number' ? name : null, Number(amount)]
}

/**
 * The books, of the period from ?1 to ?2 unless said otherwise. They share nothing with the reports.
 * - paid: the sales that stand. `kept` is what is left of the total after refunds, `share` its part of it.
 * - sold: those of which anything is left.
 * - goods: the lines of the paid. `remains` was not refunded; `gross` is what that came to before the discount of
 *   the whole sale, and `value` after it, with the `tax_inside` that the price holds; `cost` is that of all that did
 *   not come back into stock.
 * - parts: what paid for the sold, by its method. Debt is one.
 * - debts: what is still owed, of all times.
 * - shelf: what has a stock of its own, a variant or a product without any, now.
 */
const BOOKS = `
  WITH
  paid AS (
    SELECT *, grand_total - refunded_amount AS kept, 1 - refunded_amount * 1.0 / grand_total AS share,
      (paid_at + ?3) / 86400000 AS day, (paid_at + ?3) / 3600000 % 24 AS hour
    FROM orders WHERE status = 'PAID' AND deleted_at IS NULL AND paid_at >= ?1 AND paid_at < ?2),
  sold AS (SELECT * FROM paid WHERE kept > 0),
  goods AS (
    SELECT *, gross * (1 - off) AS value, gross * (1 - off) * inside AS tax_inside,
      cost_snapshot * (qty - restocked) AS cost FROM (
      SELECT i.*, i.qty - i.refunded_qty AS remains, i.total * (i.qty - i.refunded_qty) / i.qty AS gross,
        COALESCE(o.discount * 1.0 / NULLIF(o.subtotal, 0), 0) AS off,
        o.tax_inclusive * COALESCE(o.tax * 1.0 / NULLIF(o.subtotal - o.discount, 0), 0) AS inside, o.day, o.hour,
        (SELECT TOTAL(r.qty) FROM refund_items r JOIN refunds f ON f.id = r.refund_id
          WHERE r.order_item_id = i.id AND f.restock = 1) AS restocked
      FROM paid o JOIN order_items i ON i.order_id = o.id)),
  parts AS (
    SELECT p.method, p.amount * o.share AS amount
    FROM sold o JOIN payments p ON p.order_id = o.id AND p.type = 'SALE'
    UNION ALL
    SELECT 'KASBON', o.share *
      (o.grand_total - (SELECT TOTAL(amount) FROM payments WHERE order_id = o.id AND type = 'SALE'))
    FROM sold o),
  debts AS (SELECT * FROM orders WHERE status = 'PAID' AND balance_due > 0),
  shelf AS (
    SELECT COALESCE(v.id, p.id) AS item, p.id AS product_id, p.drug_class, p.status, p.track_stock,
      COALESCE(v.stock, p.stock) AS stock, COALESCE(v.price, p.price) AS price,
      COALESCE(v.cost_price, p.cost_price) AS cost, COALESCE(v.created_at, p.created_at) AS created_at
    FROM products p LEFT JOIN product_variants v ON v.product_id = p.id AND v.deleted_at IS NULL
    WHERE p.deleted_at IS NULL)`
