import { roundQty } from '../../../catalog/products/quantities'

export interface PurchaseQuote {
  netKg: number
  deductionKg: number
  /** What the farmer gets, in whole rupiah. */
  total: number
}

/** What a weighed load is worth after its deduction; null for figures that make no purchase. */
export function quotePurchase(
  grossKg: number,
  deductionPct: number,
  pricePerKg: number,
): PurchaseQuote | null {
  if (!(grossKg > 0 && deductionPct >= 0 && deductionPct <= 50 && pricePerKg >= 0)) return null
  const netKg = roundQty(grossKg * (1 - deductionPct / 100))
  if (netKg <= 0) return null
  return { netKg, deductionKg: roundQty(grossKg - netKg), total: Math.round(netKg * pricePerKg) }
}
