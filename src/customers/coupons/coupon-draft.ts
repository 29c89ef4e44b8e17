/*
 * Turns a stored coupon into the texts of its form and back, and says which fields are wrong.
 * `couponFaults` checks the result of `couponFormOf`, so the values judged are the ones that would
 * be saved. A day that cannot be read becomes null on that way, just like an empty one, so the
 * typed text is looked at as well.
 */
import type { Statements } from '../../core/database/database'
import { parseRupiah } from '../../core/format/money'
import type { TextKey } from '../../i18n/dictionaries'
import { type Coupon, normalizeCouponCode, validateCouponForm } from './coupon-rules'
import { type CouponForm, getCoupon } from './coupon-store'
import { formatDmy, parseDmy } from './coupon-texts'

/** A coupon as its form holds it: numbers as digits, days as they are typed. */
export interface CouponDraft extends Pick<Coupon, 'code' | 'name' | 'type' | 'isActive' | 'usedCount'> {
  /**
   * A percentage or an amount of money, depending on `type`.
   */
  value: string
  maxDiscount: string
  minPurchase: string
  /**
   * Empty for a coupon without a first day; the same goes for `endDate` and the last day.
   */
  startDate: string
  endDate: string
  /**
   * Empty or `0` means no limit, here and in `maxPerCustomer`.
   */
  maxUses: string
  maxPerCustomer: string
}

/** An empty one for no id; null for a coupon that is gone. */
export async function getCouponDraft(db: Statements, id: string | null): Promise<CouponDraft | null> {
  // With no id the empty object lets every field fall back to its default, while null from the
  // store still means that the coupon is gone.
  const coupon: Partial<Coupon> | null = id === null ? {} : await getCoupon(db, id)
  if (!coupon) return null
  const { code = '', name = '', type = 'PERCENT', isActive = true, usedCount = 0 } = coupon
  return {
    code,
    name,
    type,
    isActive,
    usedCount,
    value: digitsOf(coupon.value),
    maxDiscount: digitsOf(coupon.maxDiscount),
    minPurchase: digitsOf(coupon.minPurchase),
    startDate: dayOf(coupon.startsAt),
    endDate: dayOf(coupon.expiresAt),
    maxUses: digitsOf(coupon.maxUses),
    maxPerCustomer: digitsOf(coupon.maxUsesPerCustomer),
  }
}

/**
 * `usedCount` is left out, so the form never carries a count that may have grown since. A cap
 * typed before the type was changed from `PERCENT` is dropped. A value that is no number becomes
 * 0, which is left to the validation.
 */
export function couponFormOf(draft: CouponDraft): CouponForm {
  const { name, type, isActive } = draft
  return {
    code: normalizeCouponCode(draft.code),
    name,
    type,
    isActive,
    value: Number(draft.value) || 0,
    maxDiscount: type === 'PERCENT' ? parseRupiah(draft.maxDiscount) : null,
    minPurchase: parseRupiah(draft.minPurchase) ?? 0,
    startsAt: parseDmy(draft.startDate, 'start'),
    expiresAt: parseDmy(draft.endDate, 'end'),
    maxUses: countOrNull(draft.maxUses),
    maxUsesPerCustomer: countOrNull(draft.maxPerCustomer),
  }
}

/** What to say under each wrong field. */
export function couponFaults(draft: CouponDraft): Partial<Record<keyof CouponDraft, TextKey>> {
  const form = couponFormOf(draft)
  // The fault of `value` is itself the end of a text key: `percent` gives `coupon.error.percent`.
  // Later entries win, so an unreadable end day is told as such rather than as a wrong order.
  const { code, name, value, maxDiscount, dates } = validateCouponForm(form)
  return {
    ...(code && { code: 'coupon.error.code' }),
    ...(name && { name: 'field.required' }),
    ...(value && { value: `coupon.error.${value}` }),
    ...(maxDiscount && { maxDiscount: 'coupon.error.amount' }),
    ...(dates && { endDate: 'coupon.error.dateOrder' }),
    ...(isNoDay(draft.startDate) && { startDate: 'coupon.error.dateFormat' }),
    ...(isNoDay(draft.endDate) && { endDate: 'coupon.error.dateFormat' }),
  }
}

/**
 * 0 shows as an empty field too; an empty `minPurchase` is read back as 0, so nothing is lost.
 */
const digitsOf = (number?: number | null) => (number ? String(number) : '')
/**
 * Tests the type and not the truth of the value, as 0 is a valid time.
 */
const dayOf = (time?: number | null) => (typeof time === 'number' ? formatDmy(time) : '')
/**
 * `50` gives 50; an empty text, `0` and anything that is no number give null.
 */
const countOrNull = (digits: string) => Number(digits) || null
/**
 * Only whether the day can be read matters here, so `start` serves for the end day too.
 * `31/02/2026` is no day; blanks count as not filled in.
 */
const isNoDay = (text: string) => text.trim() !== '' && parseDmy(text, 'start') === null
