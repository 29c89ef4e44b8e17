import type { FaqEntry } from '../faq-entry'
import { BOOKING_ENTRIES } from './booking'
import { FNB_ENTRIES } from './fnb'

export const FAQ_FNB_BOOKING: readonly FaqEntry[] = [...FNB_ENTRIES, ...BOOKING_ENTRIES]
