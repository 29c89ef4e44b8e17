import type { Statements } from '../../../core/database/database'
import { mergeRows } from '../../../reports/frame/row-sums'
import { readSlicedRows } from '../../../reports/frame/steady-reading'
import {
  type AccountKindRow,
  type AccountRow,
  accountFlows,
  type FeeRow,
  type KonterDay,
  type MarginRow,
} from './konter-figures'
import {
  ACCOUNT_FLOW_SQL,
  ACCOUNT_KIND_SQL,
  DAILY_SQL,
  FEE_BY_TYPE_SQL,
  PPOB_MARGIN_SQL,
} from './konter-report-statements'

const TXN_TIMES = 'SELECT created_at AS at FROM konter_txns'

export async function loadFeeByType(db: Statements, from: number, to: number): Promise<FeeRow[]> {
  const rows = await readSlicedRows<FeeRow>(db, { from, to }, FEE_BY_TYPE_SQL, [], TXN_TIMES)
  return mergeRows(rows, ({ type }) => type, ['count', 'amount', 'fee', 'profit'])
}

/** Oldest first; a day without transactions has no row. */
export async function loadKonterDaily(
  db: Statements,
  from: number,
  to: number,
  offsetMs: number,
): Promise<KonterDay[]> {
  const rows = await readSlicedRows<KonterDay>(db, { from, to }, DAILY_SQL, [offsetMs], TXN_TIMES)
  return mergeRows(rows, ({ day }) => day, ['count', 'volume', 'profit'])
}

export async function loadAccountFlows(db: Statements, from: number, to: number) {
  return accountFlows(
    await db.getAll<AccountRow>(ACCOUNT_FLOW_SQL, [from, from, to]),
    await readSlicedRows<AccountKindRow>(db, { from, to }, ACCOUNT_KIND_SQL, [], TXN_TIMES),
  )
}

/** The largest margin first. */
export async function loadPpobMargin(db: Statements, from: number, to: number): Promise<MarginRow[]> {
  const rows = await readSlicedRows<MarginRow>(db, { from, to }, PPOB_MARGIN_SQL, [], TXN_TIMES)
  return mergeRows(rows, marginKey, ['count', 'sales', 'cost', 'margin']).sort(
    (a, b) => b.margin - a.margin || b.count - a.count,
  )
}

export const marginKey = ({ type, name }: MarginRow) => `${type}|${name}`
