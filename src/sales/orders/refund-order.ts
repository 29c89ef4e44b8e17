/*
 * Books a refund of part or all of a paid sale within one transaction. The order is read once, and
 * the refund rules price and check the selection before the first write. Then come the refund with
 * its share per line, the order's new totals and the money paid out, followed by stock, containers
 * and points. The order in memory keeps its figures from before the refund, and the later steps
 * calculate from those.
 */
import { roundQty } from '../../catalog/products/quantities'
import { insertColumns } from '../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { openShiftId } from '../../core/shop/open-shift-store'
import { addPointsWithin } from '../../customers/membership/point-entry-store'
import { pointsBalance } from '../../customers/membership/point-ledger-store'
import { takeBackFullWithin } from '../../editions/trade/sale/container-returns'
import { refundNumber } from '../checkout/document-numbers'
import { OrderActionError } from './order-action-error'
import { getOrderDetail, type OrderDetail, type OrderDetailItem } from './order-detail'
import {
  isAnyBoughtBack,
  type MoneyBack,
  moneyBack,
  quoteRefund,
  type RefundMethod,
  type RefundSelection,
  type RefundShare,
  refundableLineOf,
  refundPoints,
  refundShare,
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

/**
 * `qty` is still the quantity sold here, and `selected` is what comes back now.
 */
type SelectedItem = OrderDetailItem & { selected: number }

/** Refunds chosen quantities of a sale's lines. */
export function refundOrder(db: ShopDatabase, input: RefundInput): Promise<RefundResult> {
  const { orderId, selection, method, userId } = input
  return inTransaction(db, async (tx) => {
    // Read through the transaction, as the amounts and quantities refunded so far decide what may
    // still come back.
    const order = await getOrderDetail(tx, orderId)
    if (!order) throw new OrderActionError('not-found')
    if (order.status !== 'PAID') throw new OrderActionError('not-refundable')
    const lines = order.items.map(refundableLineOf)
    const quote = quoteRefund({ ...order, alreadyRefunded: order.refundedAmount, lines, selection })
    const { amount, itemsValue, isFull } = quote
    const share = refundShare(order, selection, amount)
    // A selection with valid quantities is still refused when it is worth neither money nor
    // points, for which the share is null.
    if (!quote.valid || !share) throw new OrderActionError('invalid-refund')

    // One moment serves the refund's number and the rows written below, so that they agree on the
    // time.
    const now = new Date()
    const at = now.getTime()
    const number = refundNumber(order.number, now)
    // With 30,000 still owed, a refund of 50,000 clears the debt and pays out 20,000. A refund of
    // 10,000 only lowers the debt to 20,000, and no payment is booked.
    const debtPart = Math.min(order.balanceDue, amount)
    const paidOut = amount - debtPart
    const shiftId = await openShiftId(tx)
    // Lines that are not selected must go before the amount is shared out, since the last row
    // takes the remainder.
    const selected = order.items
      .map((item) => ({ ...item, selected: roundQty(selection[item.id] ?? 0) }))
      .filter((item) => item.selected > 0)
    if (isAnyBoughtBack(order, selection)) throw new OrderActionError('gold-bought-back')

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
    // The status stays PAID, so that a partly refunded sale can be refunded again. The debt falls
    // only by its own part, which never exceeds the balance read above.
    await tx.run(
      `UPDATE orders SET refunded_amount = refunded_amount + ?, refund_status = ?,
         balance_due = balance_due - ?, updated_at = ?
       WHERE id = ?`,
      [amount, isFull ? 'FULL' : 'PARTIAL', debtPart, at, orderId],
    )
    if (paidOut > 0) {
      // The amount is positive; the type marks it as money going out.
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
    // The steps below read `qty` as what comes back now. `refundedQty` must remain the value from
    // before this refund, because restocking takes the difference between the sums before and
    // after it.
    const items = selected.map((item) => ({ ...item, qty: item.selected }))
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
    // Without restocking no containers are taken back here, so the buyer is handed only the money
    // for the goods.
    const loans = input.restock ? await takeBackFullWithin(tx, orderId, items, { at, userId }) : []
    await reversePoints(tx, order, share, { orderId, note: `Refund ${number}`, userId, at })
    return { number, amount, paidOut, handBack: moneyBack({ method, amount: paidOut }, loans) }
  })
}

/** Shares an amount by the value of the goods. No line takes more than is left, and the last takes the rest. */
export function refundShares(
  rows: readonly Pick<SelectedItem, 'total' | 'qty' | 'selected'>[],
  amount: number,
  itemsValue: number,
): number[] {
  // For example, 66,500 is shared between goods worth 30,000 and 40,000. The first row gets 66,500
  // × 30,000 / 70,000 = 28,500, and the last gets the remaining 38,000, so the parts add up to the
  // amount.
  let left = amount
  return rows.map(({ total, qty, selected }, index) => {
    // Goods without a value can still carry what earlier refunds left over by rounding.
    const share = itemsValue > 0 ? Math.round((amount * ((total / qty) * selected)) / itemsValue) : 0
    const part = index === rows.length - 1 ? left : Math.min(share, left)
    left -= part
    return part
  })
}

async function insertShares(
  tx: Statements,
  refundId: string,
  rows: readonly SelectedItem[],
  shares: readonly number[],
): Promise<void> {
  // Shares belong to rows by position, so both lists must be in the same order.
  for (const [index, row] of rows.entries()) {
    await insertColumns(tx, 'refund_items', {
      id: newId(),
      refund_id: refundId,
      order_item_id: row.id,
      qty: row.selected,
      amount: shares[index] ?? 0,
    })
    // Writes the new total rather than adding in SQL, which relies on each line appearing once and
    // on quantities read in this same transaction.
    await tx.run('UPDATE order_items SET refunded_qty = ? WHERE id = ?', [
      roundQty(row.refundedQty + row.selected),
      row.id,
    ])
  }
}

async function reversePoints(
  tx: Statements,
  order: OrderDetail,
  share: RefundShare,
  reversal: { orderId: string; note: string; userId: string | null; at: number },
): Promise<void> {
  const { customerId, pointsEarned, pointsRedeemed } = order
  // Without a customer or points there is nothing to reverse, and the balance need not be read.
  if (!customerId || (pointsEarned <= 0 && pointsRedeemed <= 0)) return
  const balance = await pointsBalance(tx, customerId)
  // The share must be spread last: where points alone paid, its grand total is the subtotal and
  // replaces the order's 0, for which no points would move.
  const { returned, takenBack } = refundPoints({ ...order, ...share, balance })
  const entry = { ...reversal, customerId, type: 'REVERSAL' } as const
  // Points are returned first because the amount taken back may draw on them. With a balance of 0,
  // 20 returned and 4 taken, the balance goes to 20 and then 16, not below zero.
  await addPointsWithin(tx, { ...entry, points: returned })
  await addPointsWithin(tx, { ...entry, points: -takenBack })
}
