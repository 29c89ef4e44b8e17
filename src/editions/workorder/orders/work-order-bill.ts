import type { Statements } from '../../../core/database/database'
import type { TaxConfig } from '../../../core/shop/settings-store'
import type { MembershipConfig } from '../../../customers/membership/membership-rules'
import { listMemberPercents } from '../../../customers/membership/membership-store'
import { getOrderDetail, type OrderDetail } from '../../../sales/orders/order-detail'
import { workOrderBill } from './work-lines'
import { isOpenWorkOrder, type WorkOrder } from './work-order-rules'
import { getWorkOrder } from './work-order-store'

/** A work order with all that decides on what its customer pays. */
export interface PricedWorkOrder extends WorkOrder {
  /** The member discount that the till would give today. */
  memberPercent: number
}

export interface BilledWorkOrder extends PricedWorkOrder {
  /** Once it is picked up. */
  sale: OrderDetail | null
}

/** The one total that is told of a work order: what the till asks before deposit and rounding, or what it took. */
export const toldTotal = (order: PricedWorkOrder, tax: TaxConfig) =>
  order.saleTotal ?? workOrderBill(order, tax).grandTotal

export async function getBilledWorkOrder(
  db: Statements,
  id: string,
  membership: MembershipConfig,
): Promise<BilledWorkOrder | null> {
  const found = await getWorkOrder(db, id)
  const [order] = await priceWorkOrders(db, found ? [found] : [], membership)
  return order ? { ...order, sale: order.orderId ? await getOrderDetail(db, order.orderId) : null } : null
}

export async function priceWorkOrders(
  db: Statements,
  orders: readonly WorkOrder[],
  membership: MembershipConfig,
): Promise<PricedWorkOrder[]> {
  const open = orders.filter(({ status }) => isOpenWorkOrder(status))
  const customers = open.map(({ customerId }) => customerId)
  const percents = await listMemberPercents(db, customers, membership)
  return orders.map((order) => ({
    ...order,
    memberPercent: (isOpenWorkOrder(order.status) && percents.get(order.customerId)) || 0,
  }))
}
