import { parseUnitQty } from '../../catalog/options/units'
import { formatQty, roundQty } from '../../catalog/products/quantities'

/** The quantity field after a tap on minus or plus. */
export function steppedQty(text: string, step: 1 | -1, allowDecimal: boolean, locale: string): string {
  const qty = parseUnitQty(text, allowDecimal) ?? 0
  return formatQty(Math.max(allowDecimal ? 0.5 : 1, roundQty(qty + step)), locale)
}

/** The quantity field after another unit was chosen: one that is sold whole makes it a whole number. */
export function qtyForUnit(text: string, allowDecimal: boolean): string {
  return allowDecimal ? text : String(parseUnitQty(text, false) || 1)
}
