/*
 * Turns a demo sale into priced lines and a total. Each line looks up its item and unit in the
 * demo table and throws on an unknown name. A delivery fee joins as one more line, so the total
 * includes it.
 */
import { toBaseQty, unitCostFor } from '../../catalog/options/units'
import { DELIVERY_FEE_NAME } from '../../editions/trade/sale/delivery-rules'
import { BANGUNAN_DEMO_ITEMS, type BangunanDemoSale } from './bangunan-data'

interface PricedLine {
  /** Null for the delivery fee. */
  productKey: string | null
  name: string
  unit: string
  /** Null for the base unit. */
  unitName: string | null
  factor: number
  qty: number
  price: number
  cost: number | null
  total: number
  /**
   * What leaves the stock: 50 sak of 40 kg make 2000.
   */
  baseQty: number
}

/**
 * For ruko the total is 2,700,000 + 1,160,000 + 2,340,000 + 150,000 = 6,350,000.
 */
export function priceDemoSale(sale: BangunanDemoSale): { lines: PricedLine[]; total: number } {
  const fee = sale.delivery?.fee ?? 0
  const lines = sale.lines.map(priceLine)
  if (fee > 0) lines.push({ ...FEE_LINE, price: fee, total: fee })
  return { lines, total: lines.reduce((sum, { total }) => sum + total, 0) }
}

function priceLine([itemKey, qty, unitName]: BangunanDemoSale['lines'][number]): PricedLine {
  const item = BANGUNAN_DEMO_ITEMS.find(({ key }) => key === itemKey)
  if (!item) throw new Error(`Bangunan demo: unknown item ${itemKey}`)
  // The base unit is not listed among item.units, so it is put together here with a factor of 1.
  const unit = unitName
    ? item.units.find(({ name }) => name === unitName)
    : { name: item.unit, factor: 1, price: item.price }
  if (!unit) throw new Error(`Bangunan demo: ${itemKey} has no unit ${unitName}`)
  const { factor, price } = unit
  return {
    productKey: itemKey,
    name: item.name,
    unit: unit.name,
    unitName: unitName ?? null,
    factor,
    qty,
    price,
    cost: unitCostFor(item.costPrice, factor),
    total: Math.round(price * qty),
    baseQty: toBaseQty(qty, factor),
  }
}

/**
 * Lacks price and total, which priceDemoSale adds from the sale's fee.
 */
const FEE_LINE = {
  productKey: null,
  name: DELIVERY_FEE_NAME,
  unit: 'pcs',
  unitName: null,
  factor: 1,
  qty: 1,
  cost: 0,
  baseQty: 1,
}
