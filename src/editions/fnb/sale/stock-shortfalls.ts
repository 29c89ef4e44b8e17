import type { CartLine } from '../../../cashier/cart/cart-types'
import { lineName } from '../../../catalog/products/line-name'
import { roundQty } from '../../../catalog/products/quantities'

export interface StockShortfall {
  name: string
  need: number
  available: number
}

type StockLine = Pick<
  CartLine,
  'productId' | 'variantId' | 'name' | 'variantName' | 'trackStock' | 'qty' | 'unitFactor'
>

/** The stocks that the lines draw on: a variant's line counts against its product too. */
export function stockKeys(lines: readonly StockLine[]): string[] {
  return [...new Set(lines.flatMap((line) => keysOf(line)))]
}

/** What the lines ask for beyond the stock that the other open bills leave, in the stock's own unit. */
export function stockShortfalls(
  lines: readonly StockLine[],
  stock: ReadonlyMap<string, number>,
  held: ReadonlyMap<string, number>,
): StockShortfall[] {
  const needs = new Map<string, { name: string; need: number }>()
  for (const line of lines) {
    for (const key of keysOf(line).reverse()) {
      const name = key.startsWith('v:') || !line.variantId ? lineName(line) : line.name
      const tallied = needs.get(key) ?? { name, need: 0 }
      needs.set(key, { name: tallied.name, need: roundQty(tallied.need + line.qty * (line.unitFactor ?? 1)) })
    }
  }
  return [...needs].flatMap(([key, { name, need }]) => {
    const inStock = stock.get(key)
    if (inStock === undefined) return []
    const available = roundQty(inStock - (held.get(key) ?? 0))
    return need > available ? [{ name, need, available: Math.max(available, 0) }] : []
  })
}

function keysOf({ productId, variantId, trackStock }: StockLine): string[] {
  if (!trackStock || !productId) return []
  return variantId ? [`p:${productId}`, `v:${variantId}`] : [`p:${productId}`]
}
