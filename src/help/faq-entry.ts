import type { FeatureName } from '../core/edition/editions'
import type { RouteName } from '../core/routes/route-table'
import type { Locale } from '../i18n/locale'

/** In the order of the help centre's chips and groups. */
export const FAQ_MODULES = ['general', 'fnb', 'booking', 'rental', 'agen', 'devuveruv'] as const
export type FaqModule = (typeof FAQ_MODULES)[number]

/** One question with its answer, as it is written: in both languages. */
export interface FaqEntry {
  /** Begins with the module; unique over all tables. */
  slug: `${FaqModule}-${string}`
  /** The steps of a task are instructions, those of an issue things to try in order. */
  kind: 'task' | 'issue'
  module: FaqModule
  feature?: FeatureName
  title: Record<Locale, string>
  /** Three to six, without numbers. What stands in double quotes is a text of the screen. */
  steps: Record<Locale, readonly string[]>
  note?: Record<Locale, string>
  route?: Exclude<RouteName, `${string}[id]`>
  /** More words to find it by: lower case, both languages mixed. */
  keywords: string
}

/** An entry as a phone gets it: in the language that it shows. */
export interface FaqTopic extends Omit<FaqEntry, 'title' | 'steps' | 'note'> {
  title: string
  steps: readonly string[]
  note: string | undefined
}

export function topicOf(entry: FaqEntry, locale: Locale): FaqTopic {
  return { ...entry, title: entry.title[locale], steps: entry.steps[locale], note: entry.note?.[locale] }
}
