/*
 * Holds the choices of sorting and filtering for a list of orders and applies them to rows already
 * loaded, first the filter and then the order.
 */
import type { OrderListRow } from './order-store'

export const ORDER_SORTS = ['newest', 'oldest', 'totalDesc', 'totalAsc'] as const
export const ORDER_FILTERS = ['all', 'completed', 'debt', 'refunded', 'canceled'] as const

export interface OrderView {
  sort: (typeof ORDER_SORTS)[number]
  filter: (typeof ORDER_FILTERS)[number]
}

export const PLAIN_ORDER_VIEW: OrderView = { sort: 'newest', filter: 'all' }

/** The rows that a view keeps, in its order; equal ones stay as they came. */
export function arrangeOrders(orders: readonly OrderListRow[], { sort, filter }: OrderView): OrderListRow[] {
  // The filter makes a new array, so sorting in place leaves the caller's rows alone.
  return orders.filter(KEEPS[filter]).sort(COMPARES[sort])
}

const KEEPS: Record<OrderView['filter'], (order: OrderListRow) => boolean> = {
  all: () => true,
  // A refunded sale still counts as completed, even a fully refunded one, so it shows under both
  // filters.
  completed: ({ status }) => status !== 'CANCELED',
  debt: ({ status, balanceDue }) => status !== 'CANCELED' && balanceDue > 0,
  refunded: ({ refundStatus }) => refundStatus !== null,
  canceled: ({ status }) => status === 'CANCELED',
}

const COMPARES: Record<OrderView['sort'], (a: OrderListRow, b: OrderListRow) => number> = {
  newest: (a, b) => b.paidAt - a.paidAt,
  oldest: (a, b) => a.paidAt - b.paidAt,
  totalDesc: (a, b) => b.grandTotal - a.grandTotal,
  totalAsc: (a, b) => a.grandTotal - b.grandTotal,
}
