/*
 * Exports a read-only list with no help entries, so spreading it adds nothing.
 */
import type { FaqEntry } from '../faq-entry'

export const BOOKING_ENTRIES: readonly FaqEntry[] = []
