import { daysBetween } from '../../core/format/day'
import { roundQty } from '../products/quantities'
import type { OutReason } from '../stock/stock-types'
import type { BatchSalePlan, BatchTake, ExpiredSaleMode, StockLot } from './batch-types'

/** What the plans need to know of a batch. */
export type PlannedLot = Pick<StockLot, 'id' | 'expiryAt' | 'receivedAt' | 'qty'>

export const OUT_REASONS: readonly OutReason[] = ['EXPIRED', 'SUPPLIER_RETURN', 'DAMAGED', 'OTHER']

export function resolveExpiredSaleMode(setting: unknown): ExpiredSaleMode {
  return setting === 'BLOCK' ? 'BLOCK' : 'WARN'
}

/** Days from today to the expiry date, by the calendar; negative when past. */
export function daysLeft(expiryAt: number, now: number): number {
  return daysBetween(now, expiryAt)
}

/** Goods may still be sold on the day of their expiry date. */
export function isExpired(expiryAt: number | null, now: number): boolean {
  return expiryAt !== null && daysLeft(expiryAt, now) < 0
}

function totalLots(lots: readonly { qty: number }[]): number {
  return lots.reduce((total, lot) => roundQty(total + lot.qty), 0)
}

/** Stock that no batch accounts for; negative when the batches hold more than the stock. */
export function unknownQty(stock: number, lots: readonly { qty: number }[]): number {
  return roundQty(stock - totalLots(lots))
}

/** First expired, first out: batches without a date come last, equal dates by time of arrival. */
export function fefoSort<Lot extends PlannedLot>(lots: readonly Lot[]): Lot[] {
  return [...lots].sort((a, b) => {
    if (a.expiryAt !== b.expiryAt) return (a.expiryAt ?? Infinity) - (b.expiryAt ?? Infinity)
    return a.receivedAt - b.receivedAt || compareText(a.id, b.id)
  })
}

interface SaleToPlan {
  qty: number
  /** The stock before the sale. */
  stock: number
  lots: readonly PlannedLot[]
  now: number
  mode: ExpiredSaleMode
}

/** Takes stock without a batch first, then usable batches, and expired ones only when nothing else is left. */
export function planSale({ qty, stock, lots, now, mode }: SaleToPlan): BatchSalePlan {
  const takes: BatchTake[] = []
  const usable = lots.filter((lot) => !isExpired(lot.expiryAt, now))
  const expired = lots.filter((lot) => isExpired(lot.expiryAt, now))

  const uncovered = takeUnknown(takes, stock, lots, atLeastZero(qty))
  const missing = drain(takes, fefoSort(usable), uncovered)
  const needsExpired = missing > 0 && expired.some((lot) => roundQty(lot.qty) > 0)
  const rest = needsExpired ? drain(takes, fefoSort(expired), missing) : missing
  addTake(takes, null, rest)
  return {
    takes,
    expiredQty: needsExpired ? roundQty(missing - rest) : 0,
    blocked: needsExpired && mode === 'BLOCK',
  }
}

interface StockOutToPlan {
  qty: number
  stock: number
  lots: readonly PlannedLot[]
  /** The batch that the user chose. */
  batchId?: string | null
}

export function planOut({ qty, stock, lots, batchId }: StockOutToPlan): BatchTake[] {
  const takes: BatchTake[] = []
  const wanted = atLeastZero(qty)
  const chosen = lots.find((lot) => lot.id === batchId)
  const rest = chosen
    ? drain(takes, [chosen], wanted)
    : drain(takes, fefoSort(lots), takeUnknown(takes, stock, lots, wanted))
  addTake(takes, null, rest)
  return takes
}

/** What to take out of the batches so that together they hold no more than the target. */
export function planShrink(target: number, lots: readonly PlannedLot[]): BatchTake[] {
  const takes: BatchTake[] = []
  drain(takes, fefoSort(lots), totalLots(lots) - Math.max(target, 0))
  return takes
}

/** What an order item still has out of each batch, in the order in which it was taken. */
export function netConsumed(moves: readonly { batchId: string | null; qtyDelta: number }[]): BatchTake[] {
  const consumed = new Map<string | null, number>()
  for (const { batchId, qtyDelta } of moves) {
    consumed.set(batchId, roundQty((consumed.get(batchId) ?? 0) - qtyDelta))
  }
  return [...consumed].filter(([, qty]) => qty > 0).map(([batchId, qty]) => ({ batchId, qty }))
}

/** The batch taken last gets its goods back first, none more than it gave. */
export function planReturn(consumed: readonly BatchTake[], qty: number): BatchTake[] {
  const takes: BatchTake[] = []
  let left = atLeastZero(qty)
  for (const take of [...consumed].reverse()) {
    const part = Math.min(left, take.qty)
    addTake(takes, take.batchId, part)
    left = roundQty(left - part)
  }
  addTake(takes, null, left)
  return takes
}

function atLeastZero(qty: number): number {
  return roundQty(Math.max(qty, 0))
}

/** Takes what it can from stock without a batch and gives back what is still wanted. */
function takeUnknown(takes: BatchTake[], stock: number, lots: readonly PlannedLot[], wanted: number): number {
  const part = Math.min(wanted, Math.max(unknownQty(stock, lots), 0))
  addTake(takes, null, part)
  return roundQty(wanted - part)
}

/** Takes from the batches in their order and gives back what they could not cover. */
function drain(takes: BatchTake[], lots: readonly PlannedLot[], wanted: number): number {
  let left = roundQty(wanted)
  for (const lot of lots) {
    if (left <= 0) break
    const part = Math.min(left, Math.max(roundQty(lot.qty), 0))
    addTake(takes, lot.id, part)
    left = roundQty(left - part)
  }
  return left
}

function addTake(takes: BatchTake[], batchId: string | null, qty: number) {
  const part = roundQty(qty)
  if (part <= 0) return
  const earlier = takes.find((take) => take.batchId === batchId)
  if (earlier) earlier.qty = roundQty(earlier.qty + part)
  else takes.push({ batchId, qty: part })
}

function compareText(a: string, b: string): number {
  return a < b ? -1 : a > b ? 1 : 0
}
