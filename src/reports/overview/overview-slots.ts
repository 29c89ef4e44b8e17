import type { Statements } from '../../core/database/database'
import type { DateRange } from '../../core/format/dates'

/** What editions add to the reports tab. */
export interface OverviewSlots {
  /** Only the first one is shown. */
  summaries?: readonly ((db: Statements, range: DateRange) => Promise<EditionSummaryRow[]>)[]
}

export interface EditionSummaryRow {
  key: string
  label: string
  value: string
  note: string | null
  /** Money held for customers, which is not revenue. */
  held: boolean
}
