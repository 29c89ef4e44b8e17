import { hasFeature } from '../../core/edition/features'
import { wholeUnits } from '../../editions/trade/sale/container-sales'
import { cancelOrder } from '../orders/cancel-order'
import { getOrderDetail, type OrderDetail } from '../orders/order-detail'
import { listOrders } from '../orders/order-store'
import { refundOrder } from '../orders/refund-order'
import { type RefundSelection, selectAll } from '../orders/refund-rules'
import { moveDebt, type PlayedSale, type PlayedShop } from './played-shop'

export interface ChosenGoods {
  selection: RefundSelection
  restock: boolean
}

/** One of the latest sales. */
export function pickSale({ random, sales }: PlayedShop): PlayedSale | null {
  return sales.length > 0 ? random.pick(sales.slice(-60)) : null
}

/** The buyer gets back all that was ever paid for it. */
export async function cancel(shop: PlayedShop, sale: PlayedSale | null): Promise<void> {
  const order = sale && (await lookUp(shop, sale))
  if (!order) return
  await cancelOrder(shop.db, { orderId: sale.id, reason: null, userId: shop.userId })
  shop.purse.give(sale.cash)
  takeFullOnes(shop, order, selectAll(order.items))
  moveDebt(shop, sale.customerId, -sale.debt)
}

/** The buyer gets what the page says. */
export async function refund(
  shop: PlayedShop,
  sale: Pick<PlayedSale, 'id'> | null,
  chosen?: ChosenGoods,
): Promise<void> {
  const order = sale && (await lookUp(shop, sale))
  if (!order) return
  const { db, random, userId, purse } = shop
  const method = random.pick(['CASH', 'TRANSFER', 'OTHER'] as const)
  const { selection, restock } = chosen ?? {
    selection: chooseGoods(shop, order),
    restock: random.chance(0.7),
  }
  const { amount, paidOut, handBack } = await refundOrder(db, {
    orderId: order.id,
    selection,
    method,
    restock,
    userId,
  })
  for (const way of handBack) purse.give(way.amount, way.method)
  moveDebt(shop, order.customerId, paidOut - amount)
  if (restock) takeFullOnes(shop, order, selection)
}

/** The list also shows sales that the shop made by itself: kept deposits, damages, rents. */
export async function refundListed(shop: PlayedShop): Promise<void> {
  const listed = await listOrders(shop.db, { limit: 30 })
  // Gold is weighed when it comes back.
  if (listed.length > 0 && !hasFeature('goldPricing')) await refund(shop, shop.random.pick(listed))
}

/** Containers that come back with the goods; many small returns come to whole ones. */
function takeFullOnes({ shelf }: PlayedShop, order: OrderDetail, selection: RefundSelection): void {
  const returned = order.items.map(({ id, productId, containerMode: mode, refundedQty: before }) => {
    const count = wholeUnits(before) - wholeUnits(before + (selection[id] ?? 0))
    return { productId, mode, count }
  })
  shelf.sell(order.customerId, returned)
}

function chooseGoods({ random }: PlayedShop, { items }: OrderDetail): RefundSelection {
  const takesAll = random.chance(0.4)
  return Object.fromEntries(
    items.map(({ id, qty, refundedQty }) => {
      const left = Math.round((qty - refundedQty) * 1000)
      return [id, (takesAll ? left : random.int(0, left)) / 1000]
    }),
  )
}

/** What the page of a sale shows. Its goods may come back into stock. */
async function lookUp(
  { db, touched }: PlayedShop,
  { id }: Pick<PlayedSale, 'id'>,
): Promise<OrderDetail | null> {
  const order = await getOrderDetail(db, id)
  touched.orders.push(id)
  touched.products.push(...(order?.items ?? []).flatMap((item) => item.productId ?? []))
  return order
}
