/*
 * Exports a typed FAQ list with no entries, safe to spread or loop.
 */
import type { FaqEntry } from '../faq-entry'

export const GENERAL_ISSUES: readonly FaqEntry[] = []
