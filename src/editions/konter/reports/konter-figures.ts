/*
 * Holds the row shapes shared by the loaders and the reports, and the arithmetic on them. The
 * functions touch no database and leave their input unchanged, so they can be tested with plain
 * arrays.
 */
import { sumOf } from '../../../reports/frame/row-sums'
import { type AccountKind, KONTER_TYPES, type KonterType } from '../konter-types'

export interface KonterFeeRow {
  type: KonterType
  count: number
  amount: number
  fee: number
  profit: number
}

export interface KonterDayRow {
  /**
   * A day number, not a timestamp: with no offset, times from DAY up to 2 * DAY belong to day 1.
   */
  day: number
  count: number
  volume: number
  profit: number
}

export interface AccountRow {
  id: string
  name: string
  kind: AccountKind
  opening: number
  moneyIn: number
  /**
   * Zero or positive, like moneyIn; the sign is applied when closing is worked out.
   */
  moneyOut: number
  /** The number of its movements. */
  rows: number
}

export interface AccountKindRow {
  accountId: string
  type: string
  /** Signed. */
  amount: number
  count: number
}

export interface KonterMarginRow {
  type: KonterType
  name: string
  count: number
  sales: number
  cost: number
  margin: number
}

/** The most profitable type first. */
export function feeByType(found: readonly KonterFeeRow[], keepEmpty = false) {
  // Starting from KONTER_TYPES drops rows of a type not listed there, from the totals too. `find`
  // takes the first match, so `found` must hold one row per type.
  const rows = KONTER_TYPES.map(
    (type) => found.find((row) => row.type === type) ?? { type, count: 0, amount: 0, fee: 0, profit: 0 },
  )
    .filter(({ count }) => keepEmpty || count > 0)
    .sort((a, b) => b.profit - a.profit || b.count - a.count)
  const totals = {
    count: sumOf(rows, 'count'),
    amount: sumOf(rows, 'amount'),
    fee: sumOf(rows, 'fee'),
    profit: sumOf(rows, 'profit'),
  }
  return { rows, totals }
}

/** Each account with its closing balance and what moved it. A void counts against the transactions. */
export function accountFlows(accounts: readonly AccountRow[], kinds: readonly AccountKindRow[]) {
  return accounts.map((account) => {
    // Several rows for one account and type are added up, so `kinds` need not be merged first.
    const moved = (...types: string[]) =>
      sumOf(
        kinds.filter(({ accountId, type }) => accountId === account.id && types.includes(type)),
        'amount',
      )
    // Closing follows every movement, the three parts only the named types. A new movement type
    // needs a place here, or the parts no longer explain the closing balance.
    return {
      ...account,
      closing: account.opening + account.moneyIn - account.moneyOut,
      txn: moved('TXN', 'VOID'),
      topUp: moved('TOPUP'),
      adjust: moved('ADJUST'),
    }
  })
}

export function marginTotals(rows: readonly KonterMarginRow[]) {
  const sales = sumOf(rows, 'sales')
  const margin = sumOf(rows, 'margin')
  // Without sales there is no rate, and null keeps that apart from a true 0. Margin 8 on sales of
  // 100 gives 0.08.
  return {
    count: sumOf(rows, 'count'),
    sales,
    cost: sumOf(rows, 'cost'),
    margin,
    rate: sales > 0 ? margin / sales : null,
  }
}

/** Of equally busy days, the first. */
export function busiestDay(days: readonly KonterDayRow[]): KonterDayRow | null {
  return days.reduce<KonterDayRow | null>(
    (busiest, day) => (!busiest || day.count > busiest.count ? day : busiest),
    null,
  )
}
