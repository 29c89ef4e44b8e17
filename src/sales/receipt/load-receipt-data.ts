import type { Statements } from '../../core/database/database'
import { pointsBalance } from '../../customers/membership/point-ledger-store'
import { getOrderDetail } from '../orders/order-detail'
import type { ReceiptData, ReceiptShop } from './receipt-data'

/** Everything that the receipt of a sale says; null for an order that was not sold. */
export async function getReceiptData(
  db: Statements,
  orderId: string,
  shop: ReceiptShop,
): Promise<ReceiptData | null> {
  const order = await getOrderDetail(db, orderId)
  if (!order) return null
  const { customerId, pointsEarned, pointsRedeemed } = order
  const movedPoints = pointsEarned > 0 || pointsRedeemed > 0
  return {
    ...order,
    shop,
    pointsBalance: customerId && movedPoints ? await pointsBalance(db, customerId) : null,
  }
}
