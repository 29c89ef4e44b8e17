/*
 * Pins down the time limits, the order of the board and the exact wording of the customer
 * messages. The limits are tested right at their edges, where a comparison that is off by one
 * would show.
 */
import { expect, test } from 'vitest'
import { MINUTE } from '../../../core/format/day'
import { march } from '../../booking/testing/booking-fixtures'
import { readyMessage, unclaimedMessage } from './work-order-messages'
import { daysWaiting, isOverdue, isUnclaimed, sortWorkOrders, WORK_ORDER_STATUSES } from './work-order-rules'

test('only unfinished work is overdue, from the minute after the promised time', () => {
  const promisedAt = march(10, 17)
  // The present is cut to its minute before it is compared. At 17:00:59.999 it still equals the
  // promise of 17:00, and at 17:01 it is past it.
  expect(isOverdue({ status: 'IN_PROGRESS', promisedAt }, promisedAt + MINUTE - 1)).toBe(false)
  expect(
    WORK_ORDER_STATUSES.filter((status) => isOverdue({ status, promisedAt }, promisedAt + MINUTE)),
  ).toEqual(['RECEIVED', 'IN_PROGRESS'])
})

// Ready on the 10th at 17:00, the order is one minute short of three full days on the 13th at
// 16:59. The last row lies before the ready time and must give 0, not a negative count.
test.each([
  { now: march(13, 16, 59), limit: 3, days: 2, flagged: false },
  { now: march(13, 17), limit: 3, days: 3, flagged: true },
  { now: march(30), limit: 0, days: 19, flagged: false },
  { now: march(1), limit: 1, days: 0, flagged: false },
])('after $days days with a limit of $limit, unclaimed is $flagged', ({ now, limit, days, flagged }) => {
  const order = { status: 'READY', readyAt: march(10, 17) } as const
  expect([daysWaiting(order, now), isUnclaimed(order, now, limit)]).toEqual([days, flagged])
})

test('the board goes by status, then promise, then number', () => {
  const sorted = [
    { status: 'READY', promisedAt: march(11), number: 'T-9' },
    { status: 'READY', promisedAt: null, number: 'T-1' },
    { status: 'READY', promisedAt: null, number: 'T-2' },
    { status: 'IN_PROGRESS', promisedAt: march(12), number: 'T-3' },
    { status: 'RECEIVED', promisedAt: march(10), number: 'T-4' },
  ] as const
  // The input is reversed, so an order left unsorted would fail. T-9 precedes T-1 because a
  // promised time comes before none, and the number decides only between equals.
  expect(sortWorkOrders(sorted.toReversed())).toEqual(sorted)
})

const FACTS = { customerName: ' Sari ', shopName: 'Maju', number: 'T-1', total: 45_000, deposit: 20_000 }

// The cases cover a missing name with a blank shop, a deposit above the total, and a vehicle known
// only by its plate with no deposit paid.
test.each([
  [
    { ...FACTS, wording: 'titipan', customerName: null, shopName: ' ' },
    'Halo, pesanan Anda nomor T-1 sudah siap diambil. Total Rp 45.000, sudah DP Rp 20.000, sisa Rp 25.000.',
  ],
  [
    { ...FACTS, wording: 'po', deposit: 60_000 },
    'Halo Sari, pesanan Anda nomor T-1 sudah siap diambil/diantar dari Maju. Total Rp 45.000, sudah DP Rp 60.000, sisa DP kembali Rp 15.000.',
  ],
  [
    { ...FACTS, wording: 'servis', deposit: 0, servis: { vehicle: '', plate: 'B 1 A' } },
    'Halo Sari, kendaraan Anda B 1 A sudah selesai diservis di Maju dan siap diambil (nota T-1). Total Rp 45.000.',
  ],
] as const)('the ready message %#', (facts, text) => {
  expect(readyMessage(facts)).toBe(`${text} Terima kasih 🙏`)
})

test.each([
  [{ days: 4 }, 'sejak 4 hari lalu tetapi belum diambil. Sisa yang perlu dibayar Rp 25.000.'],
  [{ days: 0, deposit: 60_000 }, 'tetapi belum diambil.'],
])('the reminder to collect %#', (facts, text) => {
  expect(unclaimedMessage({ ...FACTS, wording: 'titipan', ...facts })).toBe(
    `Halo Sari, pengingat: pesanan Anda nomor T-1 di Maju sudah siap ${text} Mohon diambil secepatnya ya. Terima kasih 🙏`,
  )
})
