import { parseQty } from '../../../catalog/products/quantities'
import { parseRupiah } from '../../../core/format/money'
import { type PurchaseQuote, quotePurchase } from './purchase-quote'
import { combinedDeductionPct, moistureDeductionPct } from './purchase-rules'
import type { FarmerMethod, PurchaseInput } from './purchase-store'

/** The purchase form, as it was typed. */
export interface PurchaseDraft {
  productId: string
  farmer: string
  gross: string
  target: string
  measured: string
  dirt: string
  /** As typed or picked; it stands again once no reading makes another. */
  deduction: string
  /** What the readings make of it: null without any. */
  worked: string | null
  price: string
  paidNow: string
  method: FarmerMethod
}

const NO_READINGS = { measured: '', dirt: '', worked: null }

/** What differs from one load to the next. */
export const NEW_LOAD = {
  ...NO_READINGS,
  farmer: '',
  gross: '',
  deduction: '0',
  price: '',
  paidNow: '',
}

/** The readings were of the commodity before. */
export function commodityChoice(productId: string, standards: ReadonlyMap<string, number>) {
  return { productId, target: String(standards.get(productId) ?? ''), ...NO_READINGS }
}

export const deductionOf = ({ worked, deduction }: PurchaseDraft): string => worked ?? deduction

/** The deduction that moisture and dirt make. Readings that cannot be leave it as it was. */
export function workedDeduction(draft: PurchaseDraft): string | null {
  const measured = parseQty(draft.measured)
  const target = parseQty(draft.target)
  const dirt = parseQty(draft.dirt)
  if (measured === null && dirt === null) return null
  const moisture = measured === null || target === null ? 0 : moistureDeductionPct(measured, target)
  const combined = moisture === null ? null : combinedDeductionPct(moisture, dirt ?? 0)
  return combined === null ? draft.worked : String(combined)
}

type TypedPurchase = Omit<PurchaseInput, 'locale' | 'costMethod' | 'userId'>

/** Null while the figures make no purchase. */
export function readPurchase(draft: PurchaseDraft): { purchase: TypedPurchase; quote: PurchaseQuote } | null {
  const grossKg = parseQty(draft.gross)
  const deductionPct = parseQty(deductionOf(draft) || '0')
  const pricePerKg = parseRupiah(draft.price)
  if (grossKg === null || deductionPct === null || pricePerKg === null) return null
  const quote = quotePurchase(grossKg, deductionPct, pricePerKg)
  const measured = parseQty(draft.measured)
  const target = parseQty(draft.target)
  return (
    quote && {
      quote,
      purchase: {
        productId: draft.productId,
        supplier: draft.farmer,
        grossKg,
        deductionPct,
        pricePerKg,
        paidNow: parseRupiah(draft.paidNow),
        method: draft.method,
        moisture: measured === null || target === null ? null : { measured, target },
        targetMoisture: target,
      },
    }
  )
}
