/*
 * Gathers tomorrow's reminders from the sources it is given, and records for which time one was
 * sent. Loading asks each source the same question, adds the kind and key to its items and sorts
 * them all. Marking stores the item's time on its own record, where a source can read it back as
 * remindedFor.
 */
import type { Statements } from '../../core/database/database'
import {
  REMINDER_KINDS,
  type ReminderItem,
  type ReminderKind,
  reminderKey,
  sortReminders,
  tomorrowBounds,
} from './reminder-rules'
import type { ReminderSource } from './reminder-slots'

/** What all sources have to remind of, the earliest first. */
export async function loadTomorrowReminders(
  db: Statements,
  sources: readonly ReminderSource[],
  shopName: string,
  now = Date.now(),
): Promise<ReminderItem[]> {
  const asked = { shopName, now, tomorrow: tomorrowBounds(now) }
  const items: ReminderItem[] = []
  // Takes the sources in the order of REMINDER_KINDS, however they were passed. The sort is
  // stable, so this order also settles items with equal time and name.
  for (const source of REMINDER_KINDS.flatMap((kind) => sources.filter((one) => one.kind === kind))) {
    const { kind } = source
    for (const item of await source.list(db, asked))
      items.push({ ...item, kind, key: reminderKey(kind, item.id) })
  }
  return sortReminders(items)
}

export async function markReminded(
  db: Statements,
  { kind, at, id }: Pick<ReminderItem, 'kind' | 'at' | 'id'>,
): Promise<void> {
  await db.run(MARK_REMINDED_SQL[kind], [at, id])
}

/**
 * A placeholder cannot stand for a table name, so it is written into the text; the names come only
 * from the fixed list below.
 */
const markIn = (table: string) => `UPDATE ${table} SET reminded_for = ? WHERE id = ?`

const MARK_REMINDED_SQL: Readonly<Record<ReminderKind, string>> = {
  appointment: markIn('appointments'),
  session: markIn('session_bookings'),
  rental: markIn('rentals'),
  service: markIn('vehicles'),
  bill: markIn('bills'),
}
