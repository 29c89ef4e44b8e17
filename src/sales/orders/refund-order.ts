import { roundQty } from '../../catalog/products/quantities'
import { insertColumns } from '../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { openShiftId } from '../../core/shop/open-shift-store'
import { addPointsWithin } from '../../customers/membership/point-entry-store'
import { pointsBalance } from '../../customers/membership/point-ledger-store'
import { isAnyBoughtBack } from '../../editions/emas/sale/buyback-store'
import { takeBackFullWithin } from '../../editions/trade/sale/container-returns'
import type { ReturnedLine } from '../../editions/trade/sale/goods-return'
import { refundNumber } from '../checkout/document-numbers'
import { OrderActionError } from './order-action-error'
import { listRefundLines, type RefundLineRow, refundableLineOf } from './refund-line-store'
import {
  type MoneyBack,
  moneyBack,
  quoteRefund,
  type RefundMethod,
  type RefundSelection,
  refundPoints,
} from './refund-rules'
import { restockWithin } from './restock'

interface RefundInput {
  orderId: string
  selection: RefundSelection
  method: RefundMethod
  /** Whether the goods can be sold again. */
  restock: boolean
  reason?: string | null
  userId: string | null
}

interface RefundResult {
  number: string
  amount: number
  /** What the buyer gets for the goods: a debt is lowered first. */
  paidOut: number
  /** What the buyer gets in all, deposits for containers included. */
  handBack: MoneyBack[]
}

interface RefundableOrder {
  number: string
  status: string
  paidAt: number
  subtotal: number
  grandTotal: number
  alreadyRefunded: number
  balanceDue: number
  customerId: string | null
  pointsEarned: number
  pointsRedeemed: number
}

type SelectedRow = RefundLineRow & { selected: number }

/** Refunds chosen quantities of a sale's lines. */
export function refundOrder(db: ShopDatabase, input: RefundInput): Promise<RefundResult> {
  const { orderId, selection, method, userId } = input
  return inTransaction(db, async (tx) => {
    const order = await tx.getFirst<RefundableOrder>(REFUNDABLE_SQL, [orderId])
    if (!order) throw new OrderActionError('not-found')
    if (order.status !== 'PAID') throw new OrderActionError('not-refundable')
    const rows = await listRefundLines(tx, orderId)
    const quote = quoteRefund({ ...order, lines: rows.map(refundableLineOf), selection })
    const { amount, itemsValue, isFull } = quote
    if (!quote.valid || amount <= 0) throw new OrderActionError('invalid-refund')

    const now = new Date()
    const at = now.getTime()
    const number = refundNumber(order.number, now)
    const debtPart = Math.min(order.balanceDue, amount)
    const paidOut = amount - debtPart
    const shiftId = await openShiftId(tx)
    const selected = rows
      .map((row) => ({ ...row, selected: roundQty(selection[row.id] ?? 0) }))
      .filter((row) => row.selected > 0)
    const itemIds = selected.map(({ id }) => id)
    if (await isAnyBoughtBack(tx, itemIds)) throw new OrderActionError('gold-bought-back')

    const refundId = newId()
    await insertColumns(tx, 'refunds', {
      id: refundId,
      number,
      order_id: orderId,
      method,
      amount,
      restock: Number(input.restock),
      reason: input.reason?.trim() || null,
      shift_id: shiftId,
      user_id: userId,
      created_at: at,
    })
    await insertShares(tx, refundId, selected, refundShares(selected, amount, itemsValue))
    await tx.run(
      `UPDATE orders SET refunded_amount = refunded_amount + ?, refund_status = ?,
         balance_due = balance_due - ?, updated_at = ?
       WHERE id = ?`,
      [amount, isFull ? 'FULL' : 'PARTIAL', debtPart, at, orderId],
    )
    if (paidOut > 0) {
      await insertColumns(tx, 'payments', {
        id: newId(),
        type: 'REFUND',
        method,
        amount: paidOut,
        order_id: orderId,
        customer_id: order.customerId,
        shift_id: shiftId,
        user_id: userId,
        note: number,
        created_at: at,
      })
    }
    const items = selected.map((row) => ({ ...row, qty: row.selected }))
    if (input.restock) {
      await restockWithin(tx, items, {
        type: 'REFUND',
        refId: orderId,
        soldAt: order.paidAt,
        note: number,
        userId,
        at,
      })
    }
    const loans = input.restock
      ? await takeBackFullWithin(tx, orderId, items.map(returnedLineOf), { at, userId })
      : []
    await reversePoints(tx, order, amount, { orderId, note: `Refund ${number}`, userId, at })
    return { number, amount, paidOut, handBack: moneyBack({ method, amount: paidOut }, loans) }
  })
}

/** Shares an amount by the value of the goods. No line takes more than is left, and the last takes the rest. */
export function refundShares(
  rows: readonly Pick<SelectedRow, 'total' | 'qty' | 'selected'>[],
  amount: number,
  itemsValue: number,
): number[] {
  let left = amount
  return rows.map(({ total, qty, selected }, index) => {
    // Goods without a value can still carry what earlier refunds left over by rounding.
    const share = itemsValue > 0 ? Math.round((amount * ((total / qty) * selected)) / itemsValue) : 0
    const part = index === rows.length - 1 ? left : Math.min(share, left)
    left -= part
    return part
  })
}

const returnedLineOf = (row: RefundLineRow): ReturnedLine => ({
  productId: row.product_id,
  containerMode: row.container_mode,
  refundedQty: row.refunded_qty,
  qty: row.qty,
})

const REFUNDABLE_SQL = `
  SELECT number, status, paid_at AS paidAt, subtotal, grand_total AS grandTotal, refunded_amount AS alreadyRefunded,
    balance_due AS balanceDue, customer_id AS customerId, points_earned AS pointsEarned,
    points_redeemed AS pointsRedeemed
  FROM orders WHERE id = ?`

async function insertShares(
  tx: Statements,
  refundId: string,
  rows: readonly SelectedRow[],
  shares: readonly number[],
): Promise<void> {
  for (const [index, row] of rows.entries()) {
    await insertColumns(tx, 'refund_items', {
      id: newId(),
      refund_id: refundId,
      order_item_id: row.id,
      qty: row.selected,
      amount: shares[index] ?? 0,
    })
    await tx.run('UPDATE order_items SET refunded_qty = ? WHERE id = ?', [
      roundQty(row.refunded_qty + row.selected),
      row.id,
    ])
  }
}

async function reversePoints(
  tx: Statements,
  order: RefundableOrder,
  amount: number,
  reversal: { orderId: string; note: string; userId: string | null; at: number },
): Promise<void> {
  const { customerId, pointsEarned, pointsRedeemed } = order
  if (!customerId || (pointsEarned <= 0 && pointsRedeemed <= 0)) return
  const balance = await pointsBalance(tx, customerId)
  const { returned, takenBack } = refundPoints({ ...order, amount, balance })
  const entry = { ...reversal, customerId, type: 'REVERSAL' } as const
  await addPointsWithin(tx, { ...entry, points: returned })
  await addPointsWithin(tx, { ...entry, points: -takenBack })
}
