/*
 * Joins the rental, agen and devuveruv help lists into one read-only list.
 */
import type { FaqEntry } from '../faq-entry'
import { AGEN_ISSUES } from './agen-issues'
import { AGEN_TASKS } from './agen-tasks'
import { DEVUVERUV_ISSUES } from './devuveruv-issues'
import { DEVUVERUV_TASKS } from './devuveruv-tasks'
import { RENTAL_ISSUES } from './rental-issues'
import { RENTAL_TASKS } from './rental-tasks'

/**
 * Spreading keeps order and does not remove duplicates, so slugs must differ across lists.
 */
export const FAQ_RENTAL_AGEN_DEVUVERUV: readonly FaqEntry[] = [
  ...RENTAL_TASKS,
  ...RENTAL_ISSUES,
  ...AGEN_TASKS,
  ...AGEN_ISSUES,
  ...DEVUVERUV_TASKS,
  ...DEVUVERUV_ISSUES,
]
