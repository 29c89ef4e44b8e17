/*
 * Checks a product's variant drafts before they are saved and throws a VariantError at the first
 * fault. Names and codes are compared within the given list alone; clashes with the rest of the
 * shop are not looked for here.
 */
import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'
import type { VariantDraft } from './option-types'

type VariantReason = 'name' | 'price' | 'duplicate-name' | 'duplicate-code'

export class VariantError extends Refusal<VariantReason> {
  override name = 'VariantError'
}

export const VARIANT_REFUSALS = refusalTexts(VariantError, {
  name: 'variant.error.name',
  price: 'variant.error.price',
  'duplicate-name': 'variant.error.duplicate-name',
  'duplicate-code': 'variant.error.duplicate-code',
})

/** Refuses the first fault in list order. A variant's SKU and barcode must differ from each other too. */
export function validateVariantDrafts(drafts: readonly VariantDraft[]): void {
  const names = new Set<string>()
  const codes = new Set<string>()
  for (const draft of drafts) {
    const name = fold(draft.name)
    if (!name) throw new VariantError('name')
    // NaN and Infinity are refused along with negative prices; zero is allowed.
    if (!Number.isFinite(draft.price) || draft.price < 0) throw new VariantError('price')
    if (names.has(name)) throw new VariantError('duplicate-name')
    names.add(name)
    // Blank codes are filtered out, so many variants may lack them. SKUs and barcodes share one
    // set: SKU "a" clashes with barcode "A" on the same variant or another.
    for (const code of [fold(draft.sku), fold(draft.barcode)].filter(Boolean)) {
      if (codes.has(code)) throw new VariantError('duplicate-code')
      codes.add(code)
    }
  }
}

function fold(text: string): string {
  return text.trim().toLowerCase()
}
