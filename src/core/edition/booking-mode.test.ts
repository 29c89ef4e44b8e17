import { expect, test } from 'vitest'
import { openTestShop } from '../testing/test-shop'
import { OPEN_RECORDS_SQL, type OpenRecordCounts, strandedRecords } from './booking-mode'

const open: OpenRecordCounts = {
  queue: 3,
  appointments: 0,
  workOrders: 2,
  sessions: 1,
  appointmentDeposit: 0,
  workOrderDeposit: 40_000,
}
const nothing = { queue: 0, appointments: 0, workOrders: 0, sessions: 0, depositHeld: 0 }

test.each([
  { from: 'WALK_IN', to: 'WALK_IN', left: null },
  { from: 'WALK_IN', to: 'SESSION', left: { ...nothing, queue: 3 } },
  { from: 'APPOINTMENT', to: 'WALK_IN', left: null },
  { from: 'WORK_ORDER', to: 'WALK_IN', left: { ...nothing, workOrders: 2, depositHeld: 40_000 } },
  { from: 'SESSION', to: 'WALK_IN', left: { ...nothing, sessions: 1 } },
] as const)('going from $from to $to leaves $left', ({ from, to, left }) => {
  expect(strandedRecords(from, to, open)).toEqual(left)
})

test('only live records that still wait count, with what is left of their deposits', async () => {
  const db = await openTestShop()
  await db.exec(`
    INSERT INTO queue_tickets (id, queue_no, service_name, status, created_at, updated_at, deleted_at) VALUES
      ('a', 1, 'Potong', 'WAITING', 1, 1, NULL), ('b', 2, 'Potong', 'IN_SERVICE', 1, 1, NULL),
      ('c', 3, 'Potong', 'DONE', 1, 1, NULL), ('d', 4, 'Potong', 'WAITING', 1, 1, 9);
    INSERT INTO work_orders (id, number, status, deposit, deposit_refunded, created_at, updated_at) VALUES
      ('a', 'W1', 'READY', 50000, 10000, 1, 1), ('b', 'W2', 'PICKED_UP', 70000, 0, 1, 1);
  `)
  expect(await db.getFirst(OPEN_RECORDS_SQL)).toEqual({
    queue: 2,
    appointments: 0,
    work_orders: 1,
    sessions: 0,
    appointment_deposit: 0,
    work_order_deposit: 40_000,
  })
})
