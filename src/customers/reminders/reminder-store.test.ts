/*
 * Follows reminders from their sources to the mark on a record. The first test feeds made-up items
 * through the loading, to check order, pending items and counts without any rows behind them. The
 * second reads its mark from a stored vehicle, so that what markReminded writes shows up at the
 * next load.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { addCustomer } from '../testing/customer-fixtures'
import {
  isReminded,
  pendingReminders,
  REMINDER_KINDS,
  type ReminderItem,
  reminderCounts,
} from './reminder-rules'
import type { ReminderSource } from './reminder-slots'
import { loadTomorrowReminders, markReminded } from './reminder-store'

/**
 * Months count from 0, so this is 31 March at 23:30, local time. Tomorrow is half an hour away and
 * lies in another month.
 */
const NOW = new Date(2026, 2, 31, 23, 30).getTime()
const ITEM = {
  id: 'a',
  customerName: 'Sari',
  phone: '0812',
  at: 5,
  remindedFor: null,
  title: '',
  message: '',
}

/**
 * Builds a source that ignores the database and the question. Each item names only the fields that
 * its test is about; ITEM supplies the rest.
 */
const sourceOf = (kind: ReminderItem['kind'], ...items: Partial<ReminderItem>[]): ReminderSource => ({
  kind,
  list: async () => items.map((item) => ({ ...ITEM, ...item })),
})

test('sources are merged by time, then name, and only the unsent with a phone are pending', async () => {
  const items = await loadTomorrowReminders(
    await openTestShop(),
    [
      sourceOf('bill', { id: 'moved', at: 9, remindedFor: 8 }, { id: 'sent', at: 1, remindedFor: 1 }),
      sourceOf(
        'rental',
        { id: 'sari' },
        { id: 'adi', customerName: 'adi' },
        { id: 'nobody', customerName: null, phone: ' ' },
      ),
    ],
    'Toko',
    NOW,
  )
  // The bill at 1 leads and the one at 9 ends the list. The three rentals share the time 5, so
  // names decide: the missing one counts as empty, and "adi" precedes "Sari" because the
  // comparison is by language, not by character code.
  expect(items.map(({ key }) => key)).toEqual([
    'bill:sent',
    'rental:nobody',
    'rental:adi',
    'rental:sari',
    'bill:moved',
  ])
  // The moved bill was reminded for 8 but now happens at 9, so it is pending again. The nameless
  // rental has a blank phone and drops out.
  expect(pendingReminders(items).map(({ id }) => id)).toEqual(['adi', 'sari', 'moved'])
  expect(reminderCounts(items)).toEqual({ total: 5, sent: 1, pending: 3 })
})

test('a mark is stored on its record, and a source is asked for the calendar’s tomorrow', async () => {
  const db = await openTestShop()
  const { id } = await addCustomer(db)
  // The vehicle takes the id of ITEM, so a mark for that item lands on this row.
  await db.run(
    "INSERT INTO vehicles (id, customer_id, plate, plate_key, created_at, updated_at) VALUES ('a', ?, 'B 1', 'B1', 1, 1)",
    [id],
  )
  const source: ReminderSource = {
    kind: 'service',
    // Passes on the start of tomorrow as the item's time, which lets the test see what the source
    // was asked for.
    list: async (_, { tomorrow }) => {
      const marks = await db.getAll<{ remindedFor: number | null }>(
        'SELECT reminded_for AS remindedFor FROM vehicles',
      )
      return marks.map((mark) => ({ ...ITEM, ...mark, at: tomorrow.from }))
    },
  }
  const load = () => loadTomorrowReminders(db, [source], 'Toko', NOW)
  const at = new Date(2026, 3, 1).getTime()
  expect(await load()).toMatchObject([{ at, remindedFor: null }])
  // Runs the statement of each kind, so a table or column that does not exist would fail here. The
  // vehicle is marked by the service one.
  for (const kind of REMINDER_KINDS) await markReminded(db, { id: ITEM.id, kind, at })
  expect((await load()).map(isReminded)).toEqual([true])
})
