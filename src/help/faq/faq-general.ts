import type { FaqEntry } from '../faq-entry'
import { GENERAL_ISSUES } from './general-issues'
import { GENERAL_TASKS } from './general-tasks'

export const FAQ_GENERAL: readonly FaqEntry[] = [...GENERAL_TASKS, ...GENERAL_ISSUES]
