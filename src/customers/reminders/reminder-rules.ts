import { addDays, type DateRange } from '../../core/format/dates'

export const REMINDER_KINDS = ['appointment', 'session', 'rental', 'service', 'bill'] as const
export type ReminderKind = (typeof REMINDER_KINDS)[number]

export interface ReminderItem {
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

export function tomorrowBounds(now: number): DateRange {
  return { from: addDays(now, 1), to: addDays(now, 2) }
}

export const reminderKey = (kind: ReminderKind, id: string) => `${kind}:${id}`

/** A record that has moved since its reminder is due again. */
export const isReminded = ({ remindedFor, at }: ReminderItem) => remindedFor === at

export const hasPhone = ({ phone }: ReminderItem) => Boolean(phone?.trim())

export function sortReminders(items: readonly ReminderItem[]): ReminderItem[] {
  return items.toSorted(
    (a, b) => a.at - b.at || (a.customerName ?? '').localeCompare(b.customerName ?? '', 'id'),
  )
}

/** Those that can still be sent, the earliest first. */
export function pendingReminders(items: readonly ReminderItem[]): ReminderItem[] {
  return sortReminders(items.filter(isPending))
}

export function reminderCounts(items: readonly ReminderItem[]): {
  total: number
  sent: number
  pending: number
} {
  return {
    total: items.length,
    sent: items.filter(isReminded).length,
    pending: items.filter(isPending).length,
  }
}

const isPending = (item: ReminderItem) => !isReminded(item) && hasPhone(item)
