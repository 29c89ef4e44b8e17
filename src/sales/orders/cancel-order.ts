import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { openShiftId } from '../../core/shop/open-shift-store'
import { addPointsWithin } from '../../customers/membership/point-entry-store'
import { pointsBalance } from '../../customers/membership/point-ledger-store'
import { isGoldTraded } from '../../editions/emas/sale/gold-receipt'
import { dropRentAfterLeavingWithin } from '../../editions/kos/sale/rent-after-leaving'
import { takeBackContainersWithin } from '../../editions/trade/sale/container-returns'
import { recordDrawerCash } from '../shifts/shift-store'
import { OrderActionError } from './order-action-error'
import { cancelObstacle } from './order-cancel-rules'
import { getOrderDetail, type OrderDetail } from './order-detail'
import { restockWithin } from './restock'

interface CancelInput {
  orderId: string
  reason?: string | null
  userId: string | null
}

/**
 * Undoes a sale as a whole. Once money or containers have come back for it, or where a deposit helped to pay it,
 * it can only be refunded.
 */
export async function cancelOrder(db: ShopDatabase, { orderId, reason, userId }: CancelInput): Promise<void> {
  await inTransaction(db, async (tx) => {
    // The page may have shown it hours ago.
    const order = await getOrderDetail(tx, orderId)
    if (!order) throw new OrderActionError('not-found')
    if (cancelObstacle(order))
      throw new OrderActionError(isGoldTraded(order.gold) ? 'gold-traded' : 'not-cancelable')

    const at = Date.now()
    await tx.run(
      `UPDATE orders SET status = 'CANCELED', canceled_at = ?1, cancel_reason = ?2, balance_due = 0, updated_at = ?1
       WHERE id = ?3`,
      [at, reason?.trim() || null, orderId],
    )
    await restockWithin(tx, order.items, {
      type: 'CANCEL',
      refId: orderId,
      soldAt: order.paidAt,
      note: order.number,
      userId,
      at,
    })
    await payBackCash(tx, orderId, userId, at)
    await takeBackContainersWithin(tx, orderId, { at, userId })
    await dropRentAfterLeavingWithin(tx, orderId, at)
    await reversePoints(tx, order, { orderId, note: `Batal ${order.number}`, userId, at })
  })
}

/** The figures of the open shift drop its own canceled sales by themselves; earlier cash is paid out of it. */
async function payBackCash(
  tx: Statements,
  orderId: string,
  userId: string | null,
  at: number,
): Promise<void> {
  const payout = await tx.getFirst<{ total: number }>(CANCEL_PAYOUT_SQL, [orderId, await openShiftId(tx)])
  await recordDrawerCash(tx, {
    direction: 'OUT',
    kind: 'refund',
    source: 'SALE',
    amount: payout?.total ?? 0,
    method: 'CASH',
    userId,
    at,
  })
}

/** Redeemed points come back; earned ones go as far as the customer still has them. */
async function reversePoints(
  tx: Statements,
  { customerId, pointsEarned, pointsRedeemed }: OrderDetail,
  reversal: { orderId: string; note: string; userId: string | null; at: number },
): Promise<void> {
  if (!customerId || (pointsEarned <= 0 && pointsRedeemed <= 0)) return
  const balance = await pointsBalance(tx, customerId)
  const takenBack = Math.min(pointsEarned, Math.max(balance + pointsRedeemed, 0))
  const entry = { ...reversal, customerId, type: 'REVERSAL' } as const
  await addPointsWithin(tx, { ...entry, points: pointsRedeemed })
  await addPointsWithin(tx, { ...entry, points: -takenBack })
}

/** The cash of a sale that the open shift did not take itself, as `total`. Parameters: order, open shift or null. */
const CANCEL_PAYOUT_SQL = `
  SELECT COALESCE(SUM(amount), 0) AS total FROM payments
  WHERE order_id = ?1 AND type = 'SALE' AND method = 'CASH' AND shift_id IS NOT ?2`
