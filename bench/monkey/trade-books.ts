/*
 * Maps the name of a shop to the extra claims that its records must meet when the books are
 * checked after a shift. A name without an entry gives undefined, which leaves the common checks
 * alone. Trades that work in the same way share one set of claims.
 */
import type { BookingMode } from '../../src/core/edition/booking-mode'
import type { EditionId } from '../../src/core/edition/editions'
import { BOOKING_CLAIMS } from '../../src/editions/booking/testing/play-bookings'
import { GOLD_CLAIMS } from '../../src/editions/emas/testing/play-gold'
import { KONTER_CLAIMS } from '../../src/editions/konter/testing/play-konter'
import { KOS_BOOKS } from '../../src/editions/kos/testing/kos-books'
import { RENTAL_CLAIMS } from '../../src/editions/rental/testing/play-rentals'
import { CONTAINER_BOOKS } from '../../src/editions/trade/testing/container-books'
import { FARM_BOOKS } from '../../src/editions/trade/testing/farm-fixtures'
import { WORK_ORDER_CLAIMS } from '../../src/editions/workorder/testing/play-work-orders'
import type { EditionBooks } from '../../src/sales/testing/claims'

/**
 * Spells the names as chosenOutings does, with the mode in lower case. The table itself is typed
 * for any string, so that it can be looked up freely, while satisfies still makes a misspelt key a
 * compile error.
 */
type ShopName = EditionId | `booking-${Lowercase<BookingMode>}`

/** What has to be true of a trade's own records, beside the common books. */
export const TRADE_BOOKS: Partial<Record<string, EditionBooks>> = {
  'booking-appointment': { claims: BOOKING_CLAIMS },
  'booking-work_order': { claims: WORK_ORDER_CLAIMS },
  laundry: { claims: WORK_ORDER_CLAIMS },
  preorder: { claims: WORK_ORDER_CLAIMS },
  bengkel: { claims: WORK_ORDER_CLAIMS },
  rental: { claims: RENTAL_CLAIMS },
  konter: { claims: KONTER_CLAIMS },
  emas: { claims: GOLD_CLAIMS },
  kos: KOS_BOOKS,
  agen: CONTAINER_BOOKS,
  devuveruv: FARM_BOOKS,
} satisfies Partial<Record<ShopName, EditionBooks>>
