/*
 * Reads the figures behind the counter reports from the transaction and movement tables. Most
 * statements run through readSlicedRows, which can return the same group once per slice, so the
 * loaders add such rows up with mergeRows before handing them on. Account flows are combined by
 * accountFlows instead. Ranges include `from` and exclude `to`.
 */
import type { Statements } from '../../../core/database/database'
import { mergeRows } from '../../../reports/frame/row-sums'
import { readSlicedRows } from '../../../reports/frame/steady-reading'
import { localDay } from '../../../reports/overview/sql-pieces'
import { BANK_TYPES } from '../konter-types'
import { LISTED_SQL } from '../ledger/movement-store'
import {
  type AccountKindRow,
  type AccountRow,
  accountFlows,
  type KonterDayRow,
  type KonterFeeRow,
  type KonterMarginRow,
} from './konter-figures'

const TXN_TIMES = 'SELECT created_at AS at FROM konter_txns'

export async function loadFeeByType(db: Statements, from: number, to: number): Promise<KonterFeeRow[]> {
  // The rows come in no promised order; feeByType sorts them later.
  const rows = await readSlicedRows<KonterFeeRow>(db, { from, to }, FEE_BY_TYPE_SQL, [], TXN_TIMES)
  return mergeRows(rows, ({ type }) => type, ['count', 'amount', 'fee', 'profit'])
}

/** Oldest first; a day without transactions has no row. */
export async function loadKonterDaily(
  db: Statements,
  from: number,
  to: number,
  offsetMs: number,
): Promise<KonterDayRow[]> {
  // The offset goes in ahead of the range because its placeholder comes first in the statement.
  // Volume takes the price where it is above 0 and the amount otherwise, so a sale of 90 priced at
  // 100 counts as 100.
  const rows = await readSlicedRows<KonterDayRow>(db, { from, to }, DAILY_SQL, [offsetMs], TXN_TIMES)
  return mergeRows(rows, ({ day }) => day, ['count', 'volume', 'profit'])
}

/**
 * The opening balance needs every movement before `from`, so that statement runs whole, with
 * `from` bound twice. Its range conditions belong to the join, which keeps accounts without
 * movements; moved to WHERE they would drop them.
 */
export async function loadAccountFlows(db: Statements, from: number, to: number) {
  return accountFlows(
    await db.getAll<AccountRow>(ACCOUNT_FLOW_SQL, [from, from, to]),
    await readSlicedRows<AccountKindRow>(db, { from, to }, ACCOUNT_KIND_SQL, [], TXN_TIMES),
  )
}

/** The largest margin first. */
export async function loadPpobMargin(db: Statements, from: number, to: number): Promise<KonterMarginRow[]> {
  const rows = await readSlicedRows<KonterMarginRow>(db, { from, to }, PPOB_MARGIN_SQL, [], TXN_TIMES)
  // The statement's own order holds only within a slice. A product with 600 in each of two slices
  // must pass one with 1000 in a single slice, so sorting follows the merge.
  return mergeRows(rows, marginKey, ['count', 'sales', 'cost', 'margin']).sort(
    (a, b) => b.margin - a.margin || b.count - a.count,
  )
}

/**
 * Joins rows across slices and also keys the report's bars and table rows. The type is part of it
 * so that equal names under two types stay apart.
 */
export const marginKey = ({ type, name }: KonterMarginRow) => `${type}|${name}`

/**
 * Shared by the three transaction statements, so they count the same transactions. It ends inside
 * the WHERE clause, which lets the margin statement add a condition before grouping; its two
 * placeholders take from and to in that order.
 */
const DONE_IN_WINDOW = `
  FROM konter_txns t WHERE t.status = 'DONE' AND t.deleted_at IS NULL AND t.created_at >= ? AND t.created_at < ?`

/** Parameters: from, to. Gives `KonterFeeRow`s. */
const FEE_BY_TYPE_SQL = `
  SELECT t.type, COUNT(*) AS count, TOTAL(t.amount) AS amount, TOTAL(t.fee) AS fee, TOTAL(t.profit) AS profit
  ${DONE_IN_WINDOW} GROUP BY t.type`

/** Parameters: offset of the time zone, from, to. Gives `KonterDayRow`s. */
const DAILY_SQL = `
  SELECT ${localDay('t.created_at')} AS day, COUNT(*) AS count,
    TOTAL(CASE WHEN t.price > 0 THEN t.price ELSE t.amount END) AS volume, TOTAL(t.profit) AS profit
  ${DONE_IN_WINDOW} GROUP BY day ORDER BY day`

/** Parameters: from, from, to. Gives `AccountRow`s. */
const ACCOUNT_FLOW_SQL = `
  SELECT a.id, a.name, a.kind,
    a.opening_balance + (SELECT TOTAL(amount) FROM konter_movements WHERE account_id = a.id AND created_at < ?) AS opening,
    TOTAL(MAX(m.amount, 0)) AS moneyIn, TOTAL(MAX(-m.amount, 0)) AS moneyOut, COUNT(m.amount) AS "rows"
  FROM konter_accounts a LEFT JOIN konter_movements m ON m.account_id = a.id AND m.created_at >= ? AND m.created_at < ?
  WHERE a.id IN (SELECT id FROM konter_accounts WHERE ${LISTED_SQL})
  GROUP BY a.id ORDER BY a.deleted_at IS NOT NULL, a.sort, a.name`

/** Parameters: from, to. Gives `AccountKindRow`s, without the drawer's cash. Naming the accounts finds the index. */
const ACCOUNT_KIND_SQL = `
  SELECT account_id AS accountId, type, TOTAL(amount) AS amount, COUNT(*) AS count FROM konter_movements
  WHERE account_id IN (SELECT id FROM konter_accounts) AND created_at >= ? AND created_at < ?
  GROUP BY account_id, type`

/** Parameters: from, to. Gives `KonterMarginRow`s. */
const PPOB_MARGIN_SQL = `
  SELECT t.type, COALESCE(t.product_name, '') AS name, COUNT(*) AS count, TOTAL(t.price) AS sales,
    TOTAL(t.cost) AS cost, TOTAL(t.profit) AS margin
  ${DONE_IN_WINDOW} AND t.type NOT IN (${BANK_TYPES.map((type) => `'${type}'`).join(', ')})
  GROUP BY 1, 2 ORDER BY margin DESC, count DESC`
