/*
 * Joins the food-service and booking help lists into one read-only list.
 */
import type { FaqEntry } from '../faq-entry'
import { BOOKING_ISSUES } from './booking-issues'
import { BOOKING_TASKS } from './booking-tasks'
import { FNB_ISSUES } from './fnb-issues'
import { FNB_TASKS } from './fnb-tasks'

/**
 * Array order is kept: each module's tasks precede its issues.
 */
export const FAQ_FNB_BOOKING: readonly FaqEntry[] = [
  ...FNB_TASKS,
  ...FNB_ISSUES,
  ...BOOKING_TASKS,
  ...BOOKING_ISSUES,
]
