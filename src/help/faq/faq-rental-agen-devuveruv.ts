import type { FaqEntry } from '../faq-entry'
import { AGEN_ENTRIES } from './agen'
import { DEVUVERUV_ENTRIES } from './devuveruv'
import { RENTAL_ENTRIES } from './rental'

export const FAQ_RENTAL_AGEN_DEVUVERUV: readonly FaqEntry[] = [
  ...RENTAL_ENTRIES,
  ...AGEN_ENTRIES,
  ...DEVUVERUV_ENTRIES,
]
