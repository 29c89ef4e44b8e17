/*
 * Works out profit, margin and averages from the sums of a loaded report, by plain arithmetic
 * without rounding the profits. Where a divisor is zero or negative, the result is 0.
 */
import type { OverviewReport } from './load-report'
import { type PlExtras, plExtrasNet } from './profit-extras'

interface OverviewFigures {
  /** Without the tax. */
  netSales: number
  grossProfit: number
  netProfit: number
  /** The gross profit as a share of the net sales. */
  margin: number
  /** Of one sale. */
  average: number
}

/**
 * Revenue 111,000 with tax 11,000 and cost 60,000 gives net sales 100,000, gross profit 40,000 and
 * margin 0.4. The average still contains the tax: over 3 orders it is 37,000.
 */
export function derive(
  {
    revenue,
    tax,
    cogs,
    expenses,
    orders,
  }: Pick<OverviewReport, 'revenue' | 'tax' | 'cogs' | 'expenses' | 'orders'>,
  extras?: PlExtras,
): OverviewFigures {
  const netSales = revenue - tax
  const grossProfit = netSales - cogs
  return {
    netSales,
    grossProfit,
    netProfit: grossProfit + plExtrasNet(extras) - expenses,
    margin: netSales > 0 ? grossProfit / netSales : 0,
    average: orders > 0 ? Math.round(revenue / orders) : 0,
  }
}

/** With one decimal. */
export function averagePerDay(count: number, days: number): number {
  return count > 0 && days > 0 ? Math.round((count / days) * 10) / 10 : 0
}

export function percent(part: number, whole: number): number {
  return whole > 0 ? Math.round((part / whole) * 100) : 0
}
