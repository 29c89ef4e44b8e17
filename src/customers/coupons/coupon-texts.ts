/*
 * Turns coupons into text and typed dates into times. The discount and the conditions are built
 * separately, so a caller can take one without the other, and `describeCoupon` joins them. Dates
 * are local and written day first; `parseDmy` reads what `formatDmy` writes, without the time of
 * day. `endOfDayIn` gives the last moment of a day, for typed dates here and for stored expiry
 * dates elsewhere.
 */
import { existingDate, twoDigits } from '../../core/format/dates'
import { formatRupiah } from '../../core/format/money'
import type { Translator } from '../../i18n/translate'
import type { CartCoupon, Coupon } from './coupon-rules'

/** For display only; whether a coupon may be used is decided by `checkCoupon`. */
export type CouponStatus = 'active' | 'inactive' | 'expired' | 'upcoming' | 'usedUp'

/**
 * The first match wins, so an expired coupon that is also used up reads as expired. The limit per
 * customer and the minimum purchase play no part, as they depend on the sale.
 */
export function couponStatus(coupon: Coupon, now: number): CouponStatus {
  const { isActive, startsAt, expiresAt, maxUses, usedCount } = coupon
  if (!isActive) return 'inactive'
  if (expiresAt !== null && now > expiresAt) return 'expired'
  if (startsAt !== null && now < startsAt) return 'upcoming'
  // A limit of 0 is used up from the start, since 0 < 0 is false.
  return maxUses === null || usedCount < maxUses ? 'active' : 'usedUp'
}

export function discountText(
  { type, value, maxDiscount }: Pick<CartCoupon, 'type' | 'value' | 'maxDiscount'>,
  t: Translator,
): string {
  // A fixed amount is shown without a cap, even if the coupon has one.
  if (type === 'AMOUNT') return formatRupiah(value)
  return maxDiscount
    ? t('coupon.pctCap', { value, max: formatRupiah(maxDiscount) })
    : t('coupon.pct', { value })
}

export function conditionParts(coupon: Coupon, t: Translator, withUsage = true): string[] {
  const { minPurchase, startsAt, expiresAt, maxUses, maxUsesPerCustomer, usedCount: used } = coupon
  const parts: string[] = []
  if (minPurchase > 0) parts.push(t('coupon.min', { amount: formatRupiah(minPurchase) }))
  if (startsAt !== null) parts.push(t('coupon.from', { date: formatDmy(startsAt) }))
  if (expiresAt !== null) parts.push(t('coupon.until', { date: formatDmy(expiresAt) }))
  if (maxUsesPerCustomer !== null) parts.push(t('coupon.perCustomer', { count: maxUsesPerCustomer }))
  // With a limit the count shows even at 0, as in 0/50; without one it shows from the first use
  // on.
  if (withUsage && maxUses !== null) parts.push(t('coupon.used', { used, max: maxUses }))
  else if (withUsage && used > 0) parts.push(t('coupon.usedPlain', { used }))
  return parts
}

export function describeCoupon(coupon: Coupon, t: Translator): { discount: string; conditions: string } {
  return { discount: discountText(coupon, t), conditions: conditionParts(coupon, t).join(' · ') }
}

/** The local date as "05/11/2026". */
export function formatDmy(time: number): string {
  const date = new Date(time)
  // Months count from 0 in a Date, hence the 1.
  return [date.getDate(), date.getMonth() + 1, date.getFullYear()].map(twoDigits).join('/')
}

/** The first or the last moment of a typed day; null for a text that is none. */
export function parseDmy(text: string, edge: 'start' | 'end'): number | null {
  // The separators need not match, so 1/2-26 is read too. The anchors and the two year lengths
  // refuse a year of three digits and a date that starts with the year.
  const match = /^(\d{1,2})[/.-](\d{1,2})[/.-](\d{4}|\d{2})$/.exec(text.trim())
  if (!match) return null
  const [day = 0, month = 0, typedYear = 0] = match.slice(1).map(Number)
  // The length of the typed year decides, not its value: 26 becomes 2026, but 0050 stays 50.
  const year = match[3]?.length === 2 ? 2000 + typedYear : typedYear
  const date = existingDate(year, month, day)
  if (!date) return null
  return edge === 'start' ? date.getTime() : endOfDayIn(0, date.getTime())
}

/** The last moment of the day that lies that many calendar days later. */
export function endOfDayIn(days: number, from: number): number {
  const date = new Date(from)
  // Date carries a day past the end of the month into the next one. Counting calendar days instead
  // of adding 24 hours keeps the result at the end of a day when the clocks change.
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days, 23, 59, 59, 999).getTime()
}

// Without the letters and digits that are mistaken for each other.
const CODE_ALPHABET = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'

export function randomCouponCode(random: () => number = Math.random): string {
  // Both 32s are the length of CODE_ALPHABET and must change with it. The remainder keeps a
  // `random` that gives exactly 1 inside the alphabet.
  return Array.from({ length: 6 }, () => CODE_ALPHABET.charAt(Math.floor(random() * 32) % 32)).join('')
}
