import { FAQ_FNB_BOOKING } from './faq/faq-fnb-booking'
import { FAQ_GENERAL } from './faq/faq-general'
import { FAQ_RENTAL_AGEN_DEVUVERUV } from './faq/faq-rental-agen-devuveruv'
import type { FaqEntry } from './faq-entry'

/** Every entry in the order on screen. Only the build reads this: the app loads one language of it. */
export const FAQ_ALL: readonly FaqEntry[] = [...FAQ_GENERAL, ...FAQ_FNB_BOOKING, ...FAQ_RENTAL_AGEN_DEVUVERUV]
