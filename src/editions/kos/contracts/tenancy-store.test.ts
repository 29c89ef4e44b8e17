/*
 * Runs the tenancy store against a test shop database, with the clock held at 30 March 2026. Most
 * tests open a tenancy through the fixtures, change its rate or room, and then read back the
 * bills, the board or the contract. The expected numbers follow from that date together with the
 * start date, so moving the clock changes how many bills exist and which are late. Where a call
 * must leave no trace, the whole file content is compared before and after.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ShopDatabase } from '../../../core/database/database'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { shiftFigures } from '../../../sales/shifts/shift-store'
import { fileContent, startShift } from '../../../sales/testing/sale-fixtures'
import { generateDueBills } from '../billing/bill-generation-store'
import { periodKey } from '../billing/calendar'
import { rateFor } from '../billing/periods'
import { payBill } from '../bills/bill-payment-store'
import { listBillLines, voidBill } from '../bills/bill-store'
import { loadKosHome } from '../rooms/board-store'
import { boardSummary } from '../rooms/room-board'
import { deleteRoom, saveRoom } from '../rooms/room-store'
import { addRoom, addTenancy, day } from '../testing/kos-fixtures'
import { getContract } from './contract-store'
import { changeRate, moveRoom } from './tenancy-store'

let db: ShopDatabase
// Only Date is faked. Real timers keep running, so asynchronous work that waits on them can still
// finish.
beforeEach(async () => {
  runAs('kos')
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-30T10:00') })
  db = await openTestShop()
})
// Also puts back the TZ that the time zone test replaces, so that later tests read days in the
// usual zone.
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

test('a room has one name and one tenant, and a refusal changes nothing', async () => {
  const { roomId, customerId, contractId } = await addTenancy(db, {
    roomId: await addRoom(db, ' Kamar   1 '),
  })
  const inRepair = await addRoom(db, '2', 'REPAIR')
  const room = { name: 'Kamar 1', monthlyPrice: 0, facilities: '', status: 'REPAIR' } as const
  const before = await fileContent(db)
  // The attempts are functions, so each one starts only when the loop reaches it and a refusal
  // cannot mix with the next attempt. The first also shows that names are compared without regard
  // to case or extra spaces: ' Kamar   1 ' and 'kamar 1' clash.
  const attempts = [
    ['duplicate', () => addRoom(db, 'kamar 1')],
    ['invalid', () => addRoom(db, '  ')],
    ['occupied', () => saveRoom(db, roomId, room)],
    ['occupied', () => deleteRoom(db, roomId)],
    ['occupied', () => addTenancy(db, { roomId, customerId })],
    ['repair', () => addTenancy(db, { roomId: inRepair, customerId })],
    ['repair', () => moveRoom(db, { contractId, roomId: inRepair, amount: null, from: 0 })],
    ['not-found', () => saveRoom(db, 'gone', { ...room, name: '3', status: 'READY' })],
    ['invalid', () => changeRate(db, { contractId, amount: -1, from: 0 })],
  ] as const
  for (const [reason, attempt] of attempts) await expect(attempt()).rejects.toMatchObject({ reason })
  expect(await fileContent(db)).toBe(before)
  // The room in repair is left out of the rentable ones, so one let room out of one gives 100
  // percent.
  expect(boardSummary(await loadKosHome(db))).toMatchObject({
    rentable: 1,
    late: 1,
    repair: 1,
    occupancyPct: 100,
  })
})

test.each([
  { start: '2026-02-28', expectedCash: 200_000 },
  { start: '2026-03-02', expectedCash: 700_000 },
])('the deposit of a tenant since $start leaves $expectedCash in the drawer', async (tenant) => {
  // The drawer opens with 200,000. On 30 March a start on 28 February lies 30 days back and its
  // deposit is not counted as cash; a start on 2 March lies 28 days back and adds 500,000.
  const shiftId = await startShift(db, 200_000)
  await addTenancy(db, { startDate: day(tenant.start), deposit: 500_000 })
  expect((await shiftFigures(db, shiftId)).expectedCash).toBe(tenant.expectedCash)
})

test('each period is billed once, three days ahead, also when its bill was voided', async () => {
  const { bills, billId } = await addTenancy(db, { startDate: day('2026-02-15'), prorateFirst: true })
  // 15 to 28 February is 14 of 28 days, so the first bill is half of 1,000,000. The April bill is
  // there already because 1 April is two days away.
  expect((await bills()).map(({ total }) => total)).toEqual([500_000, 1_000_000, 1_000_000])
  await voidBill(db, await billId(2))
  const before = await fileContent(db)
  expect(await generateDueBills(db, day('2026-04-27'))).toBe(0)
  expect(await fileContent(db)).toBe(before)
  // Both runs start before either is awaited. The bill for 1 May falls due for making on 28 April,
  // and only one of the runs may make it.
  const twice = [1, 2].map(() => generateDueBills(db, day('2026-04-28')))
  expect(await Promise.all(twice)).toEqual([1, 0])
})

test.each([
  ['Asia/Makassar', 'Asia/Jakarta'],
  ['Asia/Jakarta', 'Asia/Jayapura'],
])('a phone that moves from %s to %s finds the same bills, dates and rates', async (home, away) => {
  vi.stubEnv('TZ', home)
  const { contractId, bills } = await addTenancy(db, { dueDays: 29 })
  await changeRate(db, { contractId, amount: 2, from: day('2026-03-31') })
  const midnight = day('2026-03-01')
  vi.stubEnv('TZ', away)
  // Guards the test itself: if the stubbed zone had no effect, the checks below would prove
  // nothing.
  expect(day('2026-03-01')).not.toBe(midnight)

  expect(await loadKosHome(db, day('2026-03-31') - 1)).toMatchObject([{ rate: 1_000_000, lateCount: 0 }])
  expect(await loadKosHome(db, day('2026-03-31'))).toMatchObject([{ rate: 2, lateCount: 1 }])
  expect((await bills()).map(({ dueAt }) => periodKey(dueAt))).toEqual(['2026-03-30', '2026-04-30'])
  // The same calendar day is now another instant, one or two hours off. The rate of 2 must still
  // be replaced, not joined by a second one for that day.
  await changeRate(db, { contractId, amount: 3, from: day('2026-03-31') })
  expect((await getContract(db, contractId))?.rates.map(({ amount }) => amount)).toEqual([1_000_000, 3])
})

test('a new rate leaves prorated and paid bills alone, and ends where a later one begins', async () => {
  const { contractId, bills, billId } = await addTenancy(db, {
    startDate: day('2026-01-15'),
    prorateFirst: true,
  })
  await payBill(db, { billId: await billId(1), amount: 1, method: 'CASH', userId: null })
  await changeRate(db, { contractId, amount: 1_300_000, from: day('2026-04-01') })
  // Dated before the start, so it counts from 15 January and replaces the first rate. January is
  // prorated (17 of 31 days, 548,387), February has a payment, and April belongs to the later
  // rate, which leaves March alone to become 900,000.
  await changeRate(db, { contractId, amount: 900_000, from: day('2025-01-01') })
  expect((await bills()).map(({ total }) => total)).toEqual([548_387, 1_000_000, 900_000, 1_300_000])
  expect(rateFor((await getContract(db, contractId))?.rates ?? [], Date.now())).toBe(900_000)
})

test('a whole first month is repriced although prorating was left on', async () => {
  const { contractId, bills } = await addTenancy(db, { prorateFirst: true })
  await changeRate(db, { contractId, amount: 5, from: day('2026-03-01') })
  expect(await bills()).toMatchObject([{ total: 5 }, { total: 5 }])
})

test('a move renames the rent without touching its days, and frees the old room', async () => {
  const { contractId, billId } = await addTenancy(db, { startDate: day('2026-03-15'), prorateFirst: true })
  await moveRoom(db, { contractId, roomId: await addRoom(db, '5'), amount: 7, from: day('2026-03-15') })
  expect(await listBillLines(db, await billId(0))).toMatchObject([
    { name: 'Sewa 5 (17 hari)', amount: 548_387 },
  ])
  expect(await listBillLines(db, await billId(1))).toMatchObject([{ name: 'Sewa 5', amount: 7 }])
  // The new room owes 548,387 for the prorated days plus 7 for the repriced month, 548,394
  // together.
  expect(await loadKosHome(db)).toMatchObject([
    { contractId: null, owed: 0 },
    { contractId, owed: 548_394 },
  ])
})
