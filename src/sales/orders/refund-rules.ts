import { roundQty } from '../../catalog/products/quantities'
import type { MoneyMethod } from '../../core/shop/payment-methods'
import type { ContainerReturn } from '../../editions/trade/sale/goods-return'
import type { OrderDetail, OrderDetailItem } from './order-detail'

/** A sold line as refunds see it. */
export interface RefundableLine {
  id: string
  /** The net value of one unit sold: line discount and addons included. */
  unitPrice: number
  /** In the unit sold. */
  qty: number
  refundedQty: number
  allowDecimal: boolean
}

/** What to refund now, by the id of the line. */
export type RefundSelection = Readonly<Record<string, number>>

interface RefundQuote {
  amount: number
  /** What the selected goods were sold for, before the order's discount and tax. */
  itemsValue: number
  /** Nothing is left to refund after this. */
  isFull: boolean
  valid: boolean
}

export type RefundMethod = 'CASH' | 'TRANSFER' | 'OTHER'

/** Money to hand over by one method. */
export interface MoneyBack {
  method: RefundMethod | MoneyMethod
  amount: number
}

/** A unit is worth what was paid for it, not its listed price. */
export function refundableLineOf(item: OrderDetailItem): RefundableLine {
  return { ...item, unitPrice: item.qty > 0 ? item.total / item.qty : 0 }
}

/** A piece that the shop has bought back since is not returned as well. */
export function isAnyBoughtBack(
  { items, gold }: Pick<OrderDetail, 'items' | 'gold'>,
  selection: RefundSelection,
): boolean {
  return items.some(({ id }, index) => (selection[id] ?? 0) > 0 && gold?.items[index]?.isBoughtBack)
}

export function remainingQty({ qty, refundedQty }: Pick<RefundableLine, 'qty' | 'refundedQty'>): number {
  return roundQty(qty - refundedQty)
}

/** A whole-number line still gives back an odd rest, but only all of it. */
export function refundQtyOk(line: RefundableLine, qty: number): boolean {
  const wanted = roundQty(qty)
  const left = remainingQty(line)
  if (!(wanted >= 0 && wanted <= left)) return false
  return line.allowDecimal || wanted === left || Math.abs(wanted - Math.round(wanted)) < 1e-9
}

/** Brings a stepped or typed quantity into range. */
export function normalizeRefundQty(line: RefundableLine, qty: number): number {
  const wanted = roundQty(qty)
  const left = remainingQty(line)
  if (!(wanted > 0 && left > 0)) return 0
  if (wanted >= left) return left
  return line.allowDecimal ? wanted : Math.floor(wanted + 1e-9)
}

export function selectAll(lines: readonly RefundableLine[]): Record<string, number> {
  return Object.fromEntries(
    lines.map((line) => [line.id, remainingQty(line)] as const).filter(([, qty]) => qty > 0),
  )
}

/**
 * What a selection is worth: its share of the subtotal, applied to the grand total. The refund that
 * takes the last goods gives all that is left, so that the refunds of a sale add up to its total.
 */
export function quoteRefund({
  subtotal,
  grandTotal,
  alreadyRefunded,
  lines,
  selection,
}: {
  subtotal: number
  grandTotal: number
  alreadyRefunded: number
  lines: readonly RefundableLine[]
  selection: RefundSelection
}): RefundQuote {
  const wanted = lines.map((line) => ({ line, qty: roundQty(selection[line.id] ?? 0) }))
  const value = wanted.reduce((sum, { line, qty }) => sum + line.unitPrice * Math.max(qty, 0), 0)
  const left = wanted.reduce((sum, { line, qty }) => sum + remainingQty(line) - Math.max(qty, 0), 0)

  const isFull = roundQty(left) <= 0
  const refundable = Math.max(grandTotal - alreadyRefunded, 0)
  const share = subtotal > 0 ? Math.round((value / subtotal) * grandTotal) : 0
  return {
    amount: isFull ? refundable : Math.min(share, refundable),
    itemsValue: Math.round(value),
    isFull,
    valid: wanted.some(({ qty }) => qty > 0) && wanted.every(({ line, qty }) => refundQtyOk(line, qty)),
  }
}

/** All that the buyer gets: a container's deposit goes back the way it was paid, the goods by the chosen one. */
export function moneyBack(goods: MoneyBack, loans: ContainerReturn['loans']): MoneyBack[] {
  const amounts = new Map([[goods.method, goods.amount]])
  for (const { method, amount } of loans.flatMap(({ ways }) => ways))
    amounts.set(method, (amounts.get(method) ?? 0) + amount)
  return [...amounts].map(([method, amount]) => ({ method, amount })).filter(({ amount }) => amount > 0)
}

/** How much of a sale comes back, for its points. */
export interface RefundShare {
  grandTotal: number
  alreadyRefunded: number
  amount: number
}

/**
 * Money tells the share, and the value of the goods where points alone paid for them. Null for a refund that is
 * worth nothing.
 */
export function refundShare(
  order: Pick<OrderDetail, 'items' | 'subtotal' | 'grandTotal' | 'refundedAmount' | 'pointsRedeemed'>,
  selection: RefundSelection,
  amount: number,
): RefundShare | null {
  const { items, subtotal, grandTotal, refundedAmount, pointsRedeemed } = order
  if (amount > 0) return { grandTotal, alreadyRefunded: refundedAmount, amount }
  if (grandTotal > 0 || pointsRedeemed <= 0) return null
  const worthOf = (qtyOf: (item: OrderDetailItem) => number) =>
    Math.round(items.reduce((sum, item) => sum + refundableLineOf(item).unitPrice * qtyOf(item), 0))
  const before = worthOf(({ refundedQty }) => refundedQty)
  const after = worthOf(({ id, refundedQty }) => roundQty(refundedQty + (selection[id] ?? 0)))
  return after > before ? { grandTotal: subtotal, alreadyRefunded: before, amount: after - before } : null
}

/** The redeemed points that a refund gives back, and the earned ones that it takes. */
export function refundPoints({
  grandTotal,
  alreadyRefunded,
  amount,
  pointsEarned,
  pointsRedeemed,
  balance,
}: RefundShare & {
  pointsEarned: number
  pointsRedeemed: number
  balance: number
}): { returned: number; takenBack: number } {
  if (!(grandTotal > 0 && amount > 0)) return { returned: 0, takenBack: 0 }
  // Differences of cumulative shares: in the end exactly the points of the sale have moved.
  const shareOf = (points: number, refunded: number) =>
    Math.round((Math.max(points, 0) * Math.min(Math.max(refunded, 0), grandTotal)) / grandTotal)
  const moved = (points: number) =>
    Math.max(shareOf(points, alreadyRefunded + amount) - shareOf(points, alreadyRefunded), 0)

  const returned = moved(pointsRedeemed)
  return { returned, takenBack: Math.min(moved(pointsEarned), Math.max(balance + returned, 0)) }
}
