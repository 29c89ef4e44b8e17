/*
 * Exports an empty, read-only list typed as help entries.
 */
import type { FaqEntry } from '../faq-entry'

export const DEVUVERUV_ENTRIES: readonly FaqEntry[] = []
