import { roundQty } from '../../../catalog/products/quantities'
import { type StockStatus, stockStatus } from '../../../catalog/stock/stock-rules'
import { DAY } from '../../../core/format/day'
import { byName } from '../../../core/format/name-order'
import { groupRows, roundSum, sumOf } from '../../frame/row-sums'
import type { DatedLots, LastSale, SalesPace, StockItem } from './stock-line-store'

interface CategoryValue {
  /** "-" for lines without a category. */
  key: string
  name: string | null
  items: number
  cost: number
  sell: number
}

interface StockValueSummary extends Omit<CategoryValue, 'key' | 'name'> {
  /** Of the lines that have a cost. */
  potentialProfit: number
  uncosted: number
  categories: CategoryValue[]
}

type StockLine = Pick<StockItem, 'key' | 'name' | 'unit' | 'stock'>

export interface LowStockRow extends StockLine {
  threshold: number
  status: StockStatus
  /** Null for what did not sell. */
  daysLeft: number | null
}

export interface ExpiryRow extends Omit<StockLine, 'stock'> {
  qty: number
  expiryAt: number
  /** Negative when it is past. */
  days: number
  cost: number | null
}

export interface DeadStockRow extends StockLine {
  cost: number | null
  capital: number
  lastSoldAt: number | null
  idleDays: number
}

interface MarginRow {
  key: string
  name: string
  cost: number
  price: number
  profit: number
  /** A fraction of the price. */
  margin: number
}

interface MarginSummary {
  rows: MarginRow[]
  unknown: number
  average: number | null
}

/** What the goods on hand cost and would sell for. Stock below 0 takes nothing away. */
export function stockValue(items: readonly StockItem[]): StockValueSummary {
  const lines = items
    .filter(({ stock }) => stock > 0)
    .map((item) => ({ item, cost: item.stock * (item.cost ?? 0), sell: item.stock * item.price }))
  const sumsOf = (some: typeof lines) => ({
    items: some.length,
    cost: roundSum(sumOf(some, 'cost')),
    sell: roundSum(sumOf(some, 'sell')),
  })
  const costed = lines.filter(({ item }) => item.cost !== null)
  return {
    ...sumsOf(lines),
    potentialProfit: roundSum(sumOf(costed, 'sell') - sumOf(costed, 'cost')),
    uncosted: lines.length - costed.length,
    categories: groupRows(lines, ({ item }) => item.categoryId ?? '-')
      .map(([key, group]) => ({ key, name: group[0]?.item.category ?? null, ...sumsOf(group) }))
      .sort((a, b) => b.cost - a.cost || b.sell - a.sell),
  }
}

/**
 * What is sold out, then what runs low, the soonest gone first. `first` runs out before all others, whether it
 * counts as low or not: of what sells fast, also much is soon gone.
 */
export function lowStock(
  items: readonly StockItem[],
  paces: readonly SalesPace[],
  defaultThreshold: number,
): { rows: LowStockRow[]; first: LowStockRow | undefined } {
  const paceOf = new Map(paces.map((pace) => [pace.key, pace]))
  const urgency = ({ status, daysLeft }: LowStockRow) =>
    status === 'out' ? -1 : (daysLeft ?? Number.MAX_VALUE)
  const bySoonest = (a: LowStockRow, b: LowStockRow) => urgency(a) - urgency(b) || byName(a, b)
  const lines = items.map(({ key, name, unit, stock, reorderPoint }): LowStockRow => {
    const status = stockStatus({ trackStock: true, stock, reorderPoint }, defaultThreshold)
    const daysLeft = status === 'out' ? 0 : daysToSell(stock, paceOf.get(key))
    return { key, name, unit, stock, threshold: reorderPoint ?? defaultThreshold, status, daysLeft }
  })
  return {
    rows: lines.filter(({ status }) => status !== 'ok').sort(bySoonest),
    first: lines
      .filter(({ status, daysLeft }) => status !== 'out' && daysLeft !== null)
      .reduce<LowStockRow | undefined>((a, b) => (a && bySoonest(a, b) <= 0 ? a : b), undefined),
  }
}

const daysUntil = (at: number, now: number) => Math.floor((at - now) / DAY)

export function expiryGroup(days: number): 'expired' | 'week' | 'later' {
  if (days < 0) return 'expired'
  return days <= 7 ? 'week' : 'later'
}

/** What is on hand and expires within the horizon. */
export function expiring(
  items: readonly StockItem[],
  { batches, received }: DatedLots,
  now: number,
  horizonDays: number,
): ExpiryRow[] {
  const itemOf = new Map(items.map((item) => [item.key, item]))
  return [...batches, ...leftOf(received, itemOf)]
    .flatMap(({ key, qty, expiryAt, unitCost }) => {
      const item = itemOf.get(key)
      const days = daysUntil(expiryAt, now)
      if (!item || days > horizonDays) return []
      const { name, unit } = item
      const cost = unitCost ?? item.cost
      return [{ key, name, unit, qty, expiryAt, days, cost: cost === null ? null : roundSum(qty * cost) }]
    })
    .sort((a, b) => a.expiryAt - b.expiryAt || byName(a, b))
}

/** Older stock sells first, so what is on hand is taken to come from the newest lots. */
function leftOf(received: DatedLots['received'], itemOf: ReadonlyMap<string, StockItem>) {
  const remaining = new Map<string, number>()
  return received
    .toSorted((a, b) => b.createdAt - a.createdAt)
    .map((lot) => {
      const stock = remaining.get(lot.key) ?? itemOf.get(lot.key)?.stock ?? 0
      const qty = roundQty(Math.min(lot.qty, Math.max(stock, 0)))
      remaining.set(lot.key, roundQty(stock - qty))
      return { ...lot, qty, unitCost: null }
    })
    .filter(({ qty }) => qty > 0)
}

/** Stock that has not sold for so many days. What never sold counts from the day it was added. */
export function deadStock(
  items: readonly StockItem[],
  sales: readonly LastSale[],
  now: number,
  days: number,
): DeadStockRow[] {
  const lastSales = new Map(sales.map(({ key, lastAt }) => [key, lastAt]))
  return items
    .flatMap(({ key, name, unit, stock, cost, createdAt }) => {
      const lastSoldAt = lastSales.get(key) ?? null
      const idle = now - (lastSoldAt ?? createdAt)
      if (stock <= 0 || idle <= days * DAY) return []
      return [
        {
          key,
          name,
          unit,
          stock,
          cost,
          capital: roundSum(stock * (cost ?? 0)),
          lastSoldAt,
          idleDays: Math.floor(idle / DAY),
        },
      ]
    })
    .sort((a, b) => b.capital - a.capital || b.idleDays - a.idleDays || byName(a, b))
}

/** At the prices of the catalogue. In the average every line weighs the same. */
export function marginRows(items: readonly StockItem[], order: 'high' | 'low'): MarginSummary {
  const direction = order === 'high' ? -1 : 1
  const rows = items
    .flatMap(({ key, name, cost, price }) =>
      cost === null || price <= 0
        ? []
        : [{ key, name, cost, price, profit: price - cost, margin: (price - cost) / price }],
    )
    .sort((a, b) => direction * (a.margin - b.margin) || byName(a, b))
  return {
    rows,
    unknown: items.length - rows.length,
    average: rows.length > 0 ? sumOf(rows, 'margin') / rows.length : null,
  }
}

function daysToSell(stock: number, pace: SalesPace | undefined): number | null {
  // The crumb keeps a whole number of days from falling just short of itself.
  return pace && roundQty(pace.qty) > 0 ? Math.floor((stock * pace.days) / pace.qty + 1e-9) : null
}
