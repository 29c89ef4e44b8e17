import { wholeRupiah } from '../../core/format/money'
import { clamp } from '../../core/format/numbers'
import type { TaxConfig } from '../../core/shop/settings-store'
import type { CartTotals, DiscountSpec, LinePricing, PricedLine, TaxBreakdown } from '../cart/cart-types'

/** Rates that were read from a text serve as well as numbers. */
type TaxRules = Pick<TaxConfig, 'taxInclusive' | 'serviceChargeTaxable'> & {
  taxRate: number | string
  serviceChargeRate: number | string
}

export const NO_TAX: TaxConfig = {
  taxRate: 0,
  serviceChargeRate: 0,
  taxInclusive: false,
  serviceChargeTaxable: true,
}

/** A price without promo and grosir. */
export function fixedPrice(price: number): LinePricing {
  return { price, discountPrice: null, grosirPrice: null, grosirMinQty: null }
}

/** A promo beats the grosir price at every quantity. */
export function unitPriceFor(pricing: LinePricing, qty: number): number {
  const { price, discountPrice, grosirPrice, grosirMinQty } = pricing
  if (discountPrice !== null && discountPrice > 0) return discountPrice
  return hasGrosir(pricing) && qty >= (grosirMinQty ?? 0) ? (grosirPrice ?? price) : price
}

/** A price that fell below the grosir price takes its place, until it rises again. */
export function hasGrosir({ price, grosirPrice, grosirMinQty }: Omit<LinePricing, 'discountPrice'>): boolean {
  return (grosirPrice ?? 0) > 0 && (grosirPrice ?? 0) < price && (grosirMinQty ?? 0) > 0
}

/** Drops the grosir price where nobody is charged it: in an edition that sells without one, and beside a promo. */
export function gateGrosir<Pricing extends Omit<LinePricing, 'price'>>(
  pricing: Pricing,
  enabled: boolean,
): Pricing {
  return enabled && !pricing.discountPrice ? pricing : { ...pricing, grosirPrice: null, grosirMinQty: null }
}

export function lineTotal({ qty, unitPrice, lineDiscount }: PricedLine): number {
  const gross = Math.round(qty * unitPrice)
  return gross - clamp(Math.round(lineDiscount ?? 0), 0, Math.max(gross, 0))
}

/** What a discount takes off an amount: never more than all of it. */
export function orderDiscount(spec: DiscountSpec | null | undefined, base: number): number {
  if (!spec || base <= 0) return 0
  // Multiplied before it is divided: the order decides on which side of a half the result falls.
  const value = spec.type === 'PERCENT' ? (base * Math.min(spec.value, 100)) / 100 : spec.value
  return Math.round(clamp(value, 0, base))
}

export function computeOrderTotal(
  lines: readonly PricedLine[],
  discountSpec: DiscountSpec | null,
  config: TaxRules,
): CartTotals {
  const subtotal = lines.reduce((sum, line) => sum + lineTotal(line), 0)
  const discount = orderDiscount(discountSpec, subtotal)
  const tax = calculateTax(subtotal, discount, config)
  const taxAdded = taxAddedTotal(tax)
  return { subtotal, discount, tax, taxAdded, grandTotal: Math.max(subtotal - discount + taxAdded, 0) }
}

export function calculateTax(subtotal: number, discount: number, config: TaxRules): TaxBreakdown {
  const { taxInclusive, serviceChargeTaxable } = config
  const taxRate = normalizeRate(config.taxRate)
  const serviceChargeRate = normalizeRate(config.serviceChargeRate)
  const base = wholeRupiah(subtotal - discount)
  const rates = { taxRate, serviceChargeRate, taxInclusive }

  if (base === 0 || (taxRate === 0 && serviceChargeRate === 0)) {
    return { taxAmount: 0, serviceChargeAmount: 0, ...rates, taxableBase: base }
  }
  if (!taxInclusive) {
    const serviceChargeAmount = Math.round((base * serviceChargeRate) / 100)
    const taxableBase = serviceChargeTaxable ? base + serviceChargeAmount : base
    return {
      taxAmount: Math.round((taxableBase * taxRate) / 100),
      serviceChargeAmount,
      ...rates,
      taxableBase,
    }
  }
  const service = serviceChargeRate / 100
  const tax = taxRate / 100
  const net = base / (serviceChargeTaxable ? (1 + service) * (1 + tax) : 1 + service + tax)
  const serviceChargeAmount = Math.round(net * service)
  const taxed = serviceChargeTaxable ? net + serviceChargeAmount : net
  return {
    taxAmount: Math.round(taxed * tax),
    serviceChargeAmount,
    ...rates,
    taxableBase: Math.round(taxed),
  }
}

/** Prices that hold their tax get nothing added. */
function taxAddedTotal({ taxInclusive, taxAmount, serviceChargeAmount }: TaxBreakdown): number {
  return taxInclusive ? 0 : taxAmount + serviceChargeAmount
}

/** A percentage from 0 to 100; what is no number counts as 0. */
export function normalizeRate(rate: number | string): number {
  const number = Number(rate)
  return Number.isFinite(number) ? clamp(number, 0, 100) : 0
}
