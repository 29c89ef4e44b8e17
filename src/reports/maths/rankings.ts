import { byName } from '../../core/format/name-order'

interface ProductFigures {
  name: string
  qty: number
  revenue: number
  /** What is in its revenue. */
  tax: number
  /** Null when some of its sales have no cost. */
  cost: number | null
}

export type ProductMetric = 'qty' | 'revenue' | 'margin'

/** The best products; by margin, those of unknown cost come last. */
export function rankProducts<Row extends ProductFigures>(
  rows: readonly Row[],
  metric: ProductMetric,
  count = 10,
): Row[] {
  const scoreOf = (row: Row) =>
    metric === 'margin' ? (productProfit(row) ?? -Number.MAX_VALUE) : row[metric]
  return [...rows]
    .sort((a, b) => scoreOf(b) - scoreOf(a) || b.revenue - a.revenue || byName(a, b))
    .slice(0, count)
}

/** The slowest of those that sold at all and are not among the best, in whatever unit. */
export function slowProducts<Row extends Pick<ProductFigures, 'name' | 'qty' | 'revenue'>>(
  rows: readonly Row[],
  best: readonly Row[],
  count = 10,
): Row[] {
  const bestNames = new Set(best.map(({ name }) => name))
  return rows
    .filter(({ name, qty }) => qty > 0 && !bestNames.has(name))
    .sort((a, b) => a.qty - b.qty || a.revenue - b.revenue || byName(a, b))
    .slice(0, count)
}

type Earnings = Pick<ProductFigures, 'revenue' | 'tax' | 'cost'>

export function productProfit({ revenue, tax, cost }: Earnings): number | null {
  return cost === null ? null : revenue - tax - cost
}

/** A fraction of the revenue without its tax. */
export function productMargin(row: Earnings): number | null {
  const profit = productProfit(row)
  return profit === null || row.revenue <= 0 ? null : profit / (row.revenue - row.tax)
}

interface Part {
  key: string
  label: string
  value: number
}

/** At most `count` parts, largest first; the last one then stands for all the rest. */
export function topWithOthers<Item extends Part>(
  items: readonly Item[],
  count: number,
  label: string,
): (Item | (Part & { [Field in Exclude<keyof Item, keyof Part>]?: undefined }))[] {
  const sorted = [...items].sort((a, b) => b.value - a.value)
  if (sorted.length <= count) return sorted
  const value = sorted.slice(count - 1).reduce((sum, item) => sum + item.value, 0)
  const absent: { [Field in Exclude<keyof Item, keyof Part>]?: undefined } = {}
  return [...sorted.slice(0, count - 1), { ...absent, key: '__others', label, value }]
}
