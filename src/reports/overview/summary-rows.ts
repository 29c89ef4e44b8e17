import type { Statements } from '../../core/database/database'
import type { DateRange } from '../../core/format/dates'
import { formatRupiah } from '../../core/format/money'
import type { TextKey } from '../../i18n/dictionaries'
import type { Translator } from '../../i18n/translate'
import type { SqlValue } from '../../platform/sqlite/statement'
import { roundSum, sumOf } from '../frame/row-sums'
import { readSlicedRows } from '../frame/steady-reading'
import type { EditionSummaryRow } from './overview-slots'
import { REMAINING_LINE_VALUE, SOLD_IN_WINDOW } from './sql-pieces'

/** The kinds of row that an edition's summary is made of. */
export function summaryRows(t: Translator) {
  const row = (label: TextKey, value: string, note?: string): EditionSummaryRow => ({
    key: label,
    label: t(label),
    value,
    note,
  })
  return {
    count: (label: TextKey, count: number) => row(label, String(count)),
    /** A state at this moment, not a sum over the period. */
    countNow: (label: TextKey, count: number) => row(label, String(count), t('polish.summary.now')),
    money: (label: TextKey, amount: number, note?: string) => row(label, formatRupiah(amount), note),
    held: (label: TextKey, amount: number, note = t('polish.summary.notRevenue')) => ({
      ...row(label, formatRupiah(amount), note),
      held: true,
    }),
    text: row,
  }
}

/** The one number that a statement selects; 0 for the sum of nothing. */
export async function readFigure(
  db: Statements,
  sql: string,
  params: readonly SqlValue[] = [],
): Promise<number> {
  const row = await db.getFirst<{ figure: number | null }>(`SELECT (${sql}) AS figure`, params)
  return row?.figure ?? 0
}

/** What fee lines of that name brought in the sales `o` that meet the condition. A detail may follow the name. */
export async function sumNamedLines(
  db: Statements,
  range: DateRange,
  name: string,
  orderCondition: string,
): Promise<number> {
  const sql = `
    SELECT TOTAL(${REMAINING_LINE_VALUE}) AS value FROM orders o CROSS JOIN order_items i ON i.order_id = o.id
    WHERE +i.product_id IS NULL AND (i.name_snapshot = ? OR i.name_snapshot LIKE ?)
      AND ${orderCondition} AND ${SOLD_IN_WINDOW}`
  return roundSum(
    sumOf(await readSlicedRows<{ value: number }>(db, range, sql, [name, `${name} ·%`]), 'value'),
  )
}
