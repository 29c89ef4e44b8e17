import { hasFeature } from '../core/edition/features'
import type { FaqEntry } from './faq-entry'

export function visibleFaq<Entry extends Pick<FaqEntry, 'feature'>>(
  entries: readonly Entry[],
  has = hasFeature,
): Entry[] {
  return entries.filter(({ feature }) => !feature || has(feature))
}

/** Without accents and capitals. */
export function foldText(text: string): string {
  return text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()
}

/** Whether every typed word occurs somewhere in a text that is already folded. */
export function matchesQuery(haystack: string, query: string): boolean {
  const words = foldText(query).split(/\s+/).filter(Boolean)
  return words.length > 0 && words.every((word) => haystack.includes(word))
}
