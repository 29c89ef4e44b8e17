/*
 * Prices the demo's bill lines from the demo menu and totals a bill with the given tax. The bill
 * total and the stored line rows both come from priceDemoLine, so they agree. A key that the menu
 * lacks throws.
 */
import { computeOrderTotal } from '../../cashier/pricing/pricing'
import type { TaxConfig } from '../../core/shop/settings-store'
import { FNB_DEMO_GROUPS, FNB_DEMO_PRODUCTS, type FnbDemoLine, type FnbDemoTable } from './fnb-data'

/** A line of a demo bill with its name and prices from the demo menu. */
export function priceDemoLine(line: FnbDemoLine) {
  const { productKey, variantKey } = line
  const product = find(FNB_DEMO_PRODUCTS, productKey, `product ${productKey}`)
  const variant = variantKey
    ? find(product.variants, variantKey, `variant ${productKey}/${variantKey}`)
    : null
  const options = FNB_DEMO_GROUPS.flatMap((group) => group.options)
  const addons = line.optionKeys.map((key) => find(options, key, `add-on ${key}`))
  // A variant replaces both price and cost; add-ons raise the price but leave the cost alone.
  const { price, costPrice } = variant ?? product
  // For 'nasgor/spesial' with 'pedas' and 'telur' this is 25,000 + 0 + 5000 = 30,000, so two make
  // 60,000.
  const unitPrice = addons.reduce((sum, addon) => sum + addon.price, price)
  const name = variant ? `${product.name} · ${variant.name}` : product.name
  return {
    ...line,
    name,
    unit: product.unit,
    unitPrice,
    costPrice,
    addons,
    total: Math.round(unitPrice * line.qty),
  }
}

export function demoTableTotals({ lines }: FnbDemoTable, tax: TaxConfig) {
  return computeOrderTotal(lines.map(priceDemoLine), null, tax)
}

function find<Entry extends { key: string }>(entries: readonly Entry[], key: string, what: string): Entry {
  const entry = entries.find((candidate) => candidate.key === key)
  if (!entry) throw new Error(`FNB demo: unknown ${what}`)
  return entry
}
