/*
 * Checks the figures of the reports in two ways: the pure sums on rows and bills made by hand, and
 * the queries on a test shop where rent is paid, refunded, voided and settled at check-out. Both
 * use a fixed `now`, so late days and months come out the same on every run.
 */
import { expect, test } from 'vitest'
import { addDays } from '../../../core/format/dates'
import { DAY } from '../../../core/format/day'
import { openTestShop } from '../../../core/testing/test-shop'
import { loadProfitLoss } from '../../../reports/general/finance/profit-loss-store'
import { refund } from '../../../sales/testing/sale-fixtures'
import { payBill } from '../bills/bill-payment-store'
import { voidBill } from '../bills/bill-store'
import { checkOut } from '../contracts/check-out-store'
import { addTenancy, billWith, day } from '../testing/kos-fixtures'
import { arrearsBuckets, arrearsByTenant, collectionRate, incomeByMonth } from './kos-figures'
import { loadClosedKosDeposits, loadHeldDeposits, loadKosBilled, loadKosIncome } from './kos-report-store'

const now = day('2026-03-30') + 1000
/**
 * A `from` of 0 counts as no beginning, so `incomeByMonth` starts at the first row and not in
 * 1970.
 */
const ALL = { from: 0, to: Number.MAX_SAFE_INTEGER }

test('a bill stands in the bucket whose label names its days', () => {
  // Each total carries its own lateness, so a sum tells which bills are in it: 208 is 101 + 107,
  // and 238 is 108 + 130.
  const bills = [0, 1, 7, 8, 30, 31].map((late) =>
    billWith({ total: 100 + late, dueAt: addDays(now, -late) }),
  )
  expect(arrearsBuckets(bills, now)).toEqual({
    CURRENT: { amount: 100, count: 1 },
    D0_7: { amount: 208, count: 2 },
    D8_30: { amount: 238, count: 2 },
    D31: { amount: 131, count: 1 },
  })
})

test('tenants are listed by what they owe, then by how long', () => {
  // The tenant who moved owes 200 + (400 - 100) = 500, as much as the new one, so the older due
  // day decides: 1 March, 29 days before `now`.
  const bills = [
    billWith({ contractId: 'new', total: 500 }),
    billWith({ contractId: 'moved', total: 200, dueAt: day('2026-03-01'), subject: 'A' }),
    billWith({ contractId: 'moved', total: 400, paid: 100, subject: 'B' }),
  ]
  expect(arrearsByTenant(bills, now)).toMatchObject([
    { subject: 'A', remaining: 500, bills: 2, daysLate: 29 },
    { key: 'new' },
  ])
})

test('the months begin with the first row, or with the range, and end with the present one or the last row', () => {
  // One millisecond before February still belongs to January.
  const rows = [
    { at: day('2026-02-01') - 1, amount: 5 },
    { at: day('2026-04-01'), amount: 9 },
  ]
  // January to April with the later row, January to March without it; from January 2020 it is six
  // years of 12 months plus 4, or 76.
  expect(incomeByMonth(rows, [], ALL, now).map(({ collected }) => collected)).toEqual([5, 0, 0, 9])
  expect(incomeByMonth(rows.slice(0, 1), [], ALL, now)).toHaveLength(3)
  expect(incomeByMonth(rows, [], { ...ALL, from: day('2020-01-15') }, now)).toHaveLength(76)
})

test('rent that was given back is no income, and no rent asks for a cost price', async () => {
  const db = await openTestShop()
  const { billId } = await addTenancy(db, {}, now)
  const pay = async (amount: number) =>
    payBill(db, { billId: await billId(), amount, method: 'CASH', userId: null })
  await pay(400_000)
  const { orderId } = await pay(300_000)
  // The 300,000 still owed go first, so 700,000 less a half of the rent and that debt stay.
  await refund(db, orderId, [0.5])
  // Of 700,000 paid 500,000 stays, so each payment keeps five sevenths: 400,000 becomes 285,714
  // and 300,000 becomes 214,286.
  expect((await loadKosIncome(db, ALL)).map(({ amount }) => Math.round(amount))).toEqual([285_714, 214_286])
  expect((await loadProfitLoss(db, 0, now + DAY * 9999)).uncostedLines).toBe(0)
})

test('income is what paid a bill, from the deposit too; damage and voided bills are not in it', async () => {
  const db = await openTestShop()
  const { contractId, billId } = await addTenancy(db, { startDate: day('2026-02-01'), deposit: 900_000 }, now)
  await voidBill(db, await billId(0))
  await payBill(db, { billId: await billId(1), amount: 400_000, method: 'CASH', userId: null })
  // Two open bills of 1,000,000 remain, and 400,000 of that is 20%; with the voided bill it would
  // be 13%.
  expect(collectionRate(await loadKosBilled(db, ALL))).toBe(20)
  expect(await loadKosBilled(db, { from: day('2026-03-01'), to: day('2026-04-01') })).toHaveLength(1)
  expect(await loadHeldDeposits(db)).toMatchObject([{ held: 900_000 }])

  await checkOut(db, { contractId, damage: 100_000, note: '', userId: null, now })
  expect((await loadKosIncome(db, ALL)).map(({ amount }) => amount).sort()).toEqual([400_000, 600_000])
  // The deposit of 900,000 covers 100,000 of damage and the 600,000 still owed for March, which
  // leaves 200,000 to give back.
  expect(await loadClosedKosDeposits(db, ALL)).toEqual({ count: 1, used: 700_000, refunded: 200_000 })
  // The end of a range is exclusive, so a contract that ended at `now` falls outside.
  expect(await loadClosedKosDeposits(db, { from: 0, to: now })).toEqual({ count: 0, used: 0, refunded: 0 })
})
