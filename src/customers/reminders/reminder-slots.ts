import type { Statements } from '../../core/database/database'

/** Where the reminder page finds what customers are to be reminded of. */
export interface ReminderSlots {
  sources?: readonly ReminderSource[]
}

export interface ReminderSource {
  kind: ReminderKind
  list(db: Statements, now: number): Promise<ReminderItem[]>
}

export type ReminderKind = 'appointment' | 'session' | 'rental' | 'service' | 'bill'

export interface ReminderItem {
  /** The kind, ":" and the id. */
  key: string
  kind: ReminderKind
  /** Of the record that it is about. */
  id: string
  customerName: string | null
  phone: string | null
  /** When the thing happens that it reminds of. */
  at: number
  /** The `at` for which a reminder was last sent. */
  remindedFor: number | null
  title: string
  /** The ready WhatsApp text. */
  message: string
}
