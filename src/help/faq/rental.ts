/*
 * Holds a read-only list of FAQ entries that is empty.
 */
import type { FaqEntry } from '../faq-entry'

export const RENTAL_ENTRIES: readonly FaqEntry[] = []
