import type { Statements } from '../../core/database/database'
import type { DateRange } from '../../core/format/dates'
import type { ReminderItem, ReminderKind } from './reminder-rules'

/** Where the reminder page finds what customers are to be reminded of. */
export interface ReminderSlots {
  sources?: readonly ReminderSource[]
}

/** Picks the records of one kind and words their messages; sorting, sending and marking are the page's. */
export interface ReminderSource {
  kind: ReminderKind
  list(db: Statements, asked: ReminderQuestion): Promise<Omit<ReminderItem, 'key' | 'kind'>[]>
}

interface ReminderQuestion {
  shopName: string
  now: number
  tomorrow: DateRange
}
