import { currentCart } from '../../../cashier/cart/current-cart'
import type { Statements } from '../../../core/database/database'
import type { MembershipConfig } from '../../../customers/membership/membership-rules'
import { getOrderDetail, type OrderDetail } from '../../../sales/orders/order-detail'
import { isOpenWorkOrder, type WorkOrder } from './work-order-rules'
import { getWorkOrder, workOrderCart } from './work-order-store'

/** A work order with all that decides on what its customer pays. */
export interface BilledWorkOrder extends WorkOrder {
  /** The member discount that the till would give today. */
  memberPercent: number
  /** Once it is picked up. */
  sale: OrderDetail | null
}

export async function getBilledWorkOrder(
  db: Statements,
  id: string,
  membership: MembershipConfig,
): Promise<BilledWorkOrder | null> {
  const order = await getWorkOrder(db, id)
  if (!order) return null
  const cart = isOpenWorkOrder(order.status) ? await currentCart(db, workOrderCart(order), membership) : null
  return {
    ...order,
    memberPercent: cart?.memberPercent ?? 0,
    sale: order.orderId ? await getOrderDetail(db, order.orderId) : null,
  }
}
