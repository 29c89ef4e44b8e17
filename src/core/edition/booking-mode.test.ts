/*
 * Runs `strandedRecords` over one set of open records, where only the mode being left decides
 * which counts are reported.
 */
import { expect, test } from 'vitest'
import { type OpenRecordCounts, strandedRecords } from './booking-mode'

/**
 * With no appointments open, leaving that mode gives null, although the queue, work orders and
 * sessions still hold records.
 */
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
