import { parseQty, roundQty } from '../../../catalog/products/quantities'
import type { CountableProduct } from '../../../catalog/stock/stock-list-store'

export const COUNT_FILTERS = ['all', 'todo', 'diff'] as const
export type CountFilter = (typeof COUNT_FILTERS)[number]

interface Count {
  productId: string
  qty: number
  /** Against the stock as it was loaded. */
  diff: number
}

/** By product, in the order of the list. A text that is no quantity counts nothing. */
export function countsOf(products: readonly CountableProduct[], inputs: ReadonlyMap<string, string>) {
  const counts = new Map<string, Count>()
  for (const { id, stock } of products) {
    const text = inputs.get(id)
    const qty = text ? parseQty(text) : null
    if (qty !== null) counts.set(id, { productId: id, qty, diff: roundQty(qty - stock) })
  }
  return counts
}

export function passesFilter(filter: CountFilter, count: Count | undefined): boolean {
  if (filter === 'todo') return !count
  return filter === 'all' || Boolean(count?.diff)
}
