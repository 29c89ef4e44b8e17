/*
 * Exports an empty read-only list of help entries, so looping over it yields nothing.
 */
import type { FaqEntry } from '../faq-entry'

export const AGEN_ENTRIES: readonly FaqEntry[] = []
