/*
 * Runs the count of open records against a test database with a few rows in different states.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { countOpenRecords } from './open-records-store'

test('only live records that still wait count, with what is left of their deposits', async () => {
  const db = await openTestShop()
  // Ticket c is done and d has a deletion time, which leaves a and b. W1 still waits and holds
  // 50000 - 10000 = 40000; W2 is picked up, so its 70000 stays out.
  await db.exec(`
    INSERT INTO queue_tickets (id, queue_no, service_name, status, created_at, updated_at, deleted_at) VALUES
      ('a', 1, 'Potong', 'WAITING', 1, 1, NULL), ('b', 2, 'Potong', 'IN_SERVICE', 1, 1, NULL),
      ('c', 3, 'Potong', 'DONE', 1, 1, NULL), ('d', 4, 'Potong', 'WAITING', 1, 1, 9);
    INSERT INTO work_orders (id, number, status, deposit, deposit_refunded, created_at, updated_at) VALUES
      ('a', 'W1', 'READY', 50000, 10000, 1, 1), ('b', 'W2', 'PICKED_UP', 70000, 0, 1, 1);
  `)
  // No appointments were inserted, so their deposit also checks that an empty sum comes out as 0.
  expect(await countOpenRecords(db)).toEqual({
    queue: 2,
    appointments: 0,
    workOrders: 1,
    sessions: 0,
    appointmentDeposit: 0,
    workOrderDeposit: 40_000,
  })
})
