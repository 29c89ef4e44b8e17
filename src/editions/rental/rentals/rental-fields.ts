import { MAX_RENTAL_MONEY } from '../../../catalog/product-form/rental-draft'
import { parseRupiah } from '../../../core/format/money'
import { parseCount } from '../../../core/format/numbers'

/** A typed number of items or periods. */
export const parseRentalCount = (typed: string) => parseCount(typed, 1, 9999)

/** Up to a day; an empty field means no grace. */
export const parseGraceMinutes = (typed: string) => parseCount(typed.trim() || '0', 0, 1440)

/** An empty field means no damage. */
export function parseDamage(typed: string): { ok: true; value: number } | { ok: false } {
  const value = typed.trim() === '' ? 0 : parseRupiah(typed)
  return value !== null && value <= MAX_RENTAL_MONEY ? { ok: true, value } : { ok: false }
}
