import type { Statements } from '../../../core/database/database'
import { mergeRows } from '../../../reports/frame/row-sums'
import { readSlicedRows } from '../../../reports/frame/steady-reading'
import {
  type AccountKindRow,
  type AccountRow,
  accountFlows,
  type KonterDayRow,
  type KonterFeeRow,
  type KonterMarginRow,
} from './konter-figures'
import {
  ACCOUNT_FLOW_SQL,
  ACCOUNT_KIND_SQL,
  DAILY_SQL,
  FEE_BY_TYPE_SQL,
  PPOB_MARGIN_SQL,
} from './konter-report-statements'

const TXN_TIMES = 'SELECT created_at AS at FROM konter_txns'

export async function loadFeeByType(db: Statements, from: number, to: number): Promise<KonterFeeRow[]> {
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
  const rows = await readSlicedRows<KonterDayRow>(db, { from, to }, DAILY_SQL, [offsetMs], TXN_TIMES)
  return mergeRows(rows, ({ day }) => day, ['count', 'volume', 'profit'])
}

export async function loadAccountFlows(db: Statements, from: number, to: number) {
  return accountFlows(
    await db.getAll<AccountRow>(ACCOUNT_FLOW_SQL, [from, from, to]),
    await readSlicedRows<AccountKindRow>(db, { from, to }, ACCOUNT_KIND_SQL, [], TXN_TIMES),
  )
}

/** The largest margin first. */
export async function loadPpobMargin(db: Statements, from: number, to: number): Promise<KonterMarginRow[]> {
  const rows = await readSlicedRows<KonterMarginRow>(db, { from, to }, PPOB_MARGIN_SQL, [], TXN_TIMES)
  return mergeRows(rows, marginKey, ['count', 'sales', 'cost', 'margin']).sort(
    (a, b) => b.margin - a.margin || b.count - a.count,
  )
}

export const marginKey = ({ type, name }: KonterMarginRow) => `${type}|${name}`
