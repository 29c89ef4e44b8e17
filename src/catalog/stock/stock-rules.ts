/*
 * Decides what stock numbers mean: the change a booking makes, the cost after it, and whether
 * goods are low, sold out or expired. The functions work from their arguments, so callers pass in
 * the current stock, the defaults and the time. stockStatus feeds needsReorder, isSoldOut feeds
 * blocksSale, and both typed date formats end in midnightOf.
 */
import { existingDate } from '../../core/format/dates'
import { DAY, startOfDay } from '../../core/format/day'
import { roundQty } from '../products/quantities'
import type { CostMethod } from './stock-types'

export interface StockHolder {
  trackStock: boolean
  stock: number
  /**
   * Null or missing falls back to the default level; 0 is a level of its own.
   */
  reorderPoint?: number | null
  isOneOfAKind?: boolean
}

export type StockStatus = 'untracked' | 'out' | 'low' | 'ok'
type ExpiryStatus = 'none' | 'expired' | 'soon' | 'ok'

/** The signed change that a stock-in or a count makes to the stock. */
export function stockDelta(mode: 'IN' | 'COUNT', stock: number, qty: number): number {
  return roundQty(mode === 'IN' ? qty : qty - stock)
}

export function resolveCostMethod(setting: unknown): CostMethod {
  return setting === 'AVERAGE' ? 'AVERAGE' : 'LAST'
}

export function costAfterStockIn(
  method: CostMethod,
  current: { stock: number; cost: number | null },
  incoming: { qty: number; unitCost: number },
): number {
  const unitCost = Math.round(incoming.unitCost)
  // A stock of -4 at 1000 plus 5 at 1300 would average to 2500, so without stock on hand the new
  // cost is taken whole.
  if (method === 'LAST' || current.cost === null || current.stock <= 0 || incoming.qty <= 0) return unitCost
  const value = current.stock * current.cost + incoming.qty * unitCost
  return Math.round(value / (current.stock + incoming.qty))
}

export function stockStatus(holder: StockHolder, defaultReorderPoint?: number | null): StockStatus {
  if (!holder.trackStock) return 'untracked'
  if (holder.stock <= 0) return 'out'
  // Comes after the sold-out check, so a single piece can be out but not low.
  if (holder.isOneOfAKind) return 'ok'
  const threshold = holder.reorderPoint ?? defaultReorderPoint ?? null
  return threshold !== null && holder.stock <= threshold ? 'low' : 'ok'
}

/** Low or sold out, and to be had again. */
export function needsReorder(holder: StockHolder, defaultReorderPoint: number): boolean {
  return !holder.isOneOfAKind && ['low', 'out'].includes(stockStatus(holder, defaultReorderPoint))
}

export function isSoldOut(holder: StockHolder): boolean {
  return holder.trackStock && holder.stock <= 0
}

export function blocksSale(holder: StockHolder, allowSoldOutSale: boolean): boolean {
  return !allowSoldOutSale && isSoldOut(holder)
}

/** Reads 2026-03-01 or 1/3/2026 as the local midnight of that day. */
export function parseDateInput(text: string): number | null {
  const typed = text.trim()
  const yearFirst = /^(\d{4})-(\d{1,2})-(\d{1,2})$/.exec(typed)
  if (yearFirst) return midnightOf(Number(yearFirst[1]), Number(yearFirst[2]), Number(yearFirst[3]))
  const dayFirst = /^(\d{1,2})[/.-](\d{1,2})[/.-](\d{4})$/.exec(typed)
  if (dayFirst) return midnightOf(Number(dayFirst[3]), Number(dayFirst[2]), Number(dayFirst[1]))
  return null
}

export function expiryStatus(expiryAt: number | null, now: number, alertDays: number): ExpiryStatus {
  if (expiryAt === null) return 'none'
  const today = startOfDay(now)
  if (expiryAt < today) return 'expired'
  // The extra day lets the last alert day count in full: on 1 March with 30 days the bound is
  // midnight of 1 April. Negative alert days act as 0, so goods that expire today are still soon.
  return expiryAt < today + (Math.max(alertDays, 0) + 1) * DAY ? 'soon' : 'ok'
}

function midnightOf(year: number, month: number, day: number): number | null {
  return existingDate(year, month, day)?.getTime() ?? null
}
