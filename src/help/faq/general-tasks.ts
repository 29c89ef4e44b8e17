/*
 * Exports a general-module list of length zero, checked against the shared entry type.
 */
import type { FaqEntry } from '../faq-entry'

export const GENERAL_TASKS: readonly FaqEntry[] = []
