/*
 * Exports an empty, typed FAQ list, so iterating over it yields nothing.
 */
import type { FaqEntry } from '../faq-entry'

export const FNB_ENTRIES: readonly FaqEntry[] = []
