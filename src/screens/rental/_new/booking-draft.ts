/*
 * Holds a booking as it is typed and works out what it comes to. The fields stay text until
 * `figuresOf` reads them, which it does afresh on each call and without changing the draft. Form
 * and saving both go through it, so they follow the same rules.
 */
import { parseStart, toTimeText } from '../../../core/format/clock'
import { toIsoDate } from '../../../core/format/dates'
import type { DepositMethod } from '../../../core/shop/payment-methods'
import type { CustomerRef } from '../../../customers/customer-store'
import { parseRentalCount } from '../../../editions/rental/rentals/rental-fields'
import type { ItemRequest, RentalItem } from '../../../editions/rental/rentals/rental-item-store'
import { calculateLinePrice, moneyFits } from '../../../editions/rental/rentals/rental-prices'
import { endHasPassed, rentalEnd } from '../../../editions/rental/sale/rental-periods'

export interface BookingDraft {
  itemId: string
  customer: CustomerRef | null
  qtyText: string
  durationText: string
  dateText: string
  timeText: string
  /** When its times were last edited: a form that is left open does not turn wrong by itself. */
  timedAt: number
  depositMethod: DepositMethod
  note: string
}

export function newDraft(itemId: string, now: number): BookingDraft {
  const counts = { qtyText: '1', durationText: '1' }
  return { itemId, customer: null, ...counts, ...startingAt(now), depositMethod: 'CASH', note: '' }
}

/**
 * Date, time and `timedAt` come from one reading of the clock, so a fresh start is never older
 * than its own stamp.
 */
export function startingAt(now: number) {
  return { dateText: toIsoDate(new Date(now)), timeText: toTimeText(now), timedAt: now }
}

export type BookingFigures = ReturnType<typeof figuresOf>

/** What the draft comes to; null for all that rests on a field which cannot be read. */
export function figuresOf(draft: BookingDraft, items: readonly RentalItem[]) {
  const item = items.find(({ id }) => id === draft.itemId) ?? null
  const qty = parseRentalCount(draft.qtyText)
  const duration = parseRentalCount(draft.durationText)
  const startAt = parseStart(draft.dateText, draft.timeText)
  // The start is compared with null because 0 is a valid time. A duration of null or 0 gives no
  // end.
  const endAt = item && duration && startAt !== null ? rentalEnd(startAt, duration, item.unit) : null
  // Needs no start, so the price stays while the date is being retyped.
  const price = item && qty && duration ? calculateLinePrice({ ...item, qty, duration }) : null
  const request: ItemRequest | null =
    qty && startAt !== null && endAt !== null ? { productId: draft.itemId, startAt, endAt, qty } : null
  // The end is held against the last edit. With times edited at 10:00 and an end at 11:00, the
  // draft is still not over when read at 11:30.
  return {
    item,
    startAt,
    price,
    request,
    isOver: endAt !== null && endHasPassed(endAt, draft.timedAt),
    isTooBig: price !== null && !moneyFits(price.rentAmount, price.depositAmount),
  }
}
