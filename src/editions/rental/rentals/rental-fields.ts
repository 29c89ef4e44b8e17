import { MAX_RENTAL_MONEY } from '../../../catalog/product-form/rental-draft'
import { parseRupiah } from '../../../core/format/money'
import { parseWholeBetween } from '../../../core/format/numbers'

/** A typed number of items or periods, from 1 to 9999. */
export function parseCount(typed: string): number | null {
  return parseWholeBetween(typed, 1, 9999)
}

/** Up to a day; an empty field means no grace. */
export function parseGraceMinutes(typed: string): number | null {
  const minutes = Number(typed)
  return /^\d{0,4}$/.test(typed.trim()) && minutes <= 1440 ? minutes : null
}

/** An empty field means no damage. */
export function parseDamage(typed: string): { ok: true; value: number } | { ok: false } {
  const value = typed.trim() === '' ? 0 : parseRupiah(typed)
  return value !== null && value <= MAX_RENTAL_MONEY ? { ok: true, value } : { ok: false }
}
