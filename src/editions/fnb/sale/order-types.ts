/**
 * Keeps the order types in one list, from which the union type, the printed words and the check of
 * unknown values follow.
 */
export const ORDER_TYPES = ['DINE_IN', 'TAKEAWAY', 'DELIVERY'] as const

export type OrderType = (typeof ORDER_TYPES)[number]

export const DEFAULT_ORDER_TYPE: OrderType = 'DINE_IN'

/** The words on paper, the same in both languages. */
export const ORDER_TYPE_PRINT: Readonly<Record<OrderType, string>> = {
  DINE_IN: 'Makan di sini',
  TAKEAWAY: 'Bungkus',
  DELIVERY: 'Antar',
}

/**
 * Matches exactly: a lowercase 'delivery' gives null too.
 */
export function asOrderType(value: unknown): OrderType | null {
  return ORDER_TYPES.find((type) => type === value) ?? null
}
