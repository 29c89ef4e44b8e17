import { roundQty } from '../../../catalog/products/quantities'
import { byName } from '../../../core/format/name-order'
import { tidyText } from '../../../core/format/words'
import { groupRows, mergeRows, sumOf } from '../../../reports/frame/row-sums'
import { averageOf, percentOf } from '../../../reports/maths/number-texts'
import { farmerKey } from '../purchases/farmers'

/** The purchases of one commodity, or from one farmer. */
export interface PurchaseGroupRow {
  key: string
  name: string
  purchases: number
  grossKg: number
  netKg: number
  total: number
  paid: number
}

export interface PriceDayRow extends Pick<PurchaseGroupRow, 'key' | 'name' | 'netKg' | 'total'> {
  day: number
}

export interface SoldKgRow {
  key: string
  soldKg: number
  revenue: number
}

/** In rupiah per net kilo. */
export interface PriceSeries {
  key: string
  name: string
  points: { day: number; pricePerKg: number }[]
  first: number
  last: number
  low: number
  high: number
}

export function summarizePurchases(rows: readonly PurchaseGroupRow[]) {
  const gross = sumOf(rows, 'grossKg')
  const net = sumOf(rows, 'netKg')
  const total = sumOf(rows, 'total')
  const paid = sumOf(rows, 'paid')
  return {
    purchases: sumOf(rows, 'purchases'),
    grossKg: roundQty(gross),
    netKg: roundQty(net),
    shrinkKg: roundQty(gross - net),
    shrinkPct: gross > 0 ? percentOf((gross - net) / gross) : 0,
    total,
    paid,
    unpaid: total - paid,
    avgPerKg: averageOf(total, net),
  }
}

/** One row for each farmer, however the name was written; it goes by the first. The largest total first. */
export function farmerRows(spellings: readonly PurchaseGroupRow[]): PurchaseGroupRow[] {
  return mergeRows(spellings, ({ name }) => farmerKey(name), SUMS)
    .map((row) => ({ ...row, key: farmerKey(row.name), name: tidyText(row.name) }))
    .sort((a, b) => b.total - a.total || byName(a, b))
}

const SUMS = ['purchases', 'grossKg', 'netKg', 'total', 'paid'] as const

/** A day's price is what was paid on it over its kilos, so that a large load weighs more than a small one. */
export function priceSeries(rows: readonly PriceDayRow[]): PriceSeries[] {
  const weighed = rows.filter(({ netKg }) => netKg > 0)
  return groupRows(weighed, ({ key }) => key).map(([key, days]) => {
    const points = days
      .map(({ day, total, netKg }) => ({ day, pricePerKg: averageOf(total, netKg) }))
      .sort((a, b) => a.day - b.day)
    const prices = points.map(({ pricePerKg }) => pricePerKg)
    return {
      key,
      name: days[0]?.name ?? '',
      points,
      first: prices[0] ?? 0,
      last: prices.at(-1) ?? 0,
      low: Math.min(...prices),
      high: Math.max(...prices),
    }
  })
}

/** An estimate: whatever was sold counts as bought at the period's average price. The largest first. */
export function marginRows(sold: readonly SoldKgRow[], bought: readonly PurchaseGroupRow[]) {
  const soldByKey = new Map(sold.map((row) => [row.key, row]))
  return bought
    .flatMap(({ key, name, total, netKg }) => {
      const { soldKg = 0, revenue = 0 } = soldByKey.get(key) ?? {}
      if (netKg <= 0 || soldKg <= 0) return []
      const avgSellPerKg = averageOf(revenue, soldKg)
      const avgBuyPerKg = averageOf(total, netKg)
      const marginPerKg = avgSellPerKg - avgBuyPerKg
      const margin = Math.round(marginPerKg * soldKg)
      return { key, name, soldKg: roundQty(soldKg), avgSellPerKg, avgBuyPerKg, marginPerKg, margin }
    })
    .sort((a, b) => b.margin - a.margin)
}
