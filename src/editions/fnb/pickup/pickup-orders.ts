import type { OrderType } from '../sale/order-types'

/** In the order in which an order passes them; there is no step back. */
const PICKUP_STATUSES = ['WAITING', 'READY', 'DONE'] as const

export type PickupStatus = (typeof PICKUP_STATUSES)[number]

/** A paid order whose number is still to be called out. */
export interface PickupOrder {
  id: string
  number: string
  queueNo: number
  status: Exclude<PickupStatus, 'DONE'>
  orderType: OrderType | null
  total: number
  note: string | null
  createdAt: number
  items: { name: string; qty: number }[]
}

export function canMovePickup(from: PickupStatus, to: PickupStatus): boolean {
  return PICKUP_STATUSES.indexOf(to) > PICKUP_STATUSES.indexOf(from)
}

export function itemsText(items: PickupOrder['items'], max = 4): string {
  const named = items.slice(0, max).map(({ qty, name }) => `${qty}× ${name}`)
  return named.join(', ') + (items.length > max ? ` +${items.length - max}` : '')
}

export function pickupSummary(orders: readonly PickupOrder[]): { waiting: number; ready: number } {
  const ready = orders.filter(isReady).length
  return { waiting: orders.length - ready, ready }
}

/** Those that are ready first, then by number. */
export function sortPickup(orders: readonly PickupOrder[]): PickupOrder[] {
  return orders.toSorted((a, b) => Number(isReady(b)) - Number(isReady(a)) || a.queueNo - b.queueNo)
}

const isReady = ({ status }: PickupOrder) => status === 'READY'
