import { computeOrderTotal, lineTotal } from '../../../cashier/pricing/pricing'
import { parseQty } from '../../../catalog/products/quantities'
import type { TaxConfig } from '../../../core/shop/settings-store'
import type { ServiceLine } from '../../booking/services/service-cart'

/** A line keeps its name, price and cost as they were agreed on; only the stock is today's. */
export interface WorkOrderItem {
  productId: string | null
  variantId: string | null
  name: string
  unit: string
  qty: number
  price: number
  note: string | null
  costPrice: number | null
  trackStock: boolean
  stock: number
}

type Priced = Pick<WorkOrderItem, 'price' | 'qty'>
type Stocked = Pick<WorkOrderItem, 'productId' | 'trackStock'>

const MAX_QTY = 9999

export function parseWorkQty(typed: string): number | null {
  const qty = parseQty(typed)
  return qty !== null && qty > 0 && qty <= MAX_QTY ? qty : null
}

export const workLineTotal = ({ price, qty }: Priced) => lineTotal({ unitPrice: price, qty })

/** Without tax. */
export const workOrderTotal = (lines: readonly Priced[]) =>
  lines.reduce((sum, line) => sum + workLineTotal(line), 0)

/** What the cashier would ask for these lines. */
export function workOrderBill(
  { items, memberPercent }: { items: readonly Priced[]; memberPercent: number },
  tax: TaxConfig,
) {
  return computeOrderTotal(
    items.map(({ price, qty }) => ({ unitPrice: price, qty })),
    { type: 'PERCENT', value: memberPercent },
    tax,
  )
}

/** At the agreed prices, whatever the catalogue says by now. The name holds that of the variant. */
export function pickupLines(items: readonly WorkOrderItem[]): ServiceLine[] {
  return items.map((item) => ({
    ...item,
    variantName: null,
    discountPrice: null,
    stock: item.trackStock ? item.stock : 0,
    note: item.note ?? '',
  }))
}

/** In a workshop, what is kept in stock is a spare part; all else is labour. */
export const isPart = ({ productId, trackStock }: Stocked) => productId !== null && trackStock

export function servisSplit(lines: readonly (Priced & Stocked)[]): {
  jasa: number
  parts: number
  total: number
} {
  const total = workOrderTotal(lines)
  const parts = workOrderTotal(lines.filter(isPart))
  return { jasa: total - parts, parts, total }
}

export function shortParts(lines: readonly WorkOrderItem[]): WorkOrderItem[] {
  return lines.filter((line) => isPart(line) && line.stock < line.qty)
}
