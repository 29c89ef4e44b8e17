export const ORDER_SORTS = ['newest', 'oldest', 'totalDesc', 'totalAsc'] as const
export const ORDER_FILTERS = ['all', 'completed', 'debt', 'refunded', 'canceled'] as const

/** What a list of sales shows, and in which order. */
export interface OrderView {
  sort: (typeof ORDER_SORTS)[number]
  filter: (typeof ORDER_FILTERS)[number]
}

export const PLAIN_ORDER_VIEW: OrderView = { sort: 'newest', filter: 'all' }
