import type { Statements } from '../../core/database/database'
import type { DateRange } from '../../core/format/dates'
import type { Locale } from '../../i18n/locale'
import type { Translator } from '../../i18n/translate'

/** What editions add to the reports tab. */
export interface OverviewSlots {
  /** Only the first one is shown. It is shared with the overview too. */
  summaries?: readonly ((context: SummaryContext) => Promise<EditionSummaryRow[]>)[]
  /** Under the summary; one without rows is left out. */
  cards?: readonly ((context: SummaryContext) => Promise<EditionBlock>)[]
}

export interface SummaryContext {
  db: Statements
  range: DateRange
  now: number
  offsetMs: number
  /** In the edition's own wording. */
  t: Translator
  locale: Locale
}

export interface EditionBlock {
  title: string
  rows: readonly EditionSummaryRow[]
}

export interface EditionSummaryRow {
  key: string
  label: string
  value: string
  note?: string | undefined
  /** Money that is not revenue: held for customers, or still owed by them. */
  held?: boolean
}
