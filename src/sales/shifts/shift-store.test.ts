/*
 * Runs shifts against a test shop's database, from opening to close, together with the sales,
 * expenses and customer payments that feed the drawer. The tests follow cash from the module that
 * moved it to the figures of the shift, and check that a refused call leaves the database as it
 * was.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { receiveKasbonPayment } from '../../customers/kasbon/kasbon-store'
import { addCustomer, addOrderRow } from '../../customers/testing/customer-fixtures'
import { deleteExpense, getExpense, listExpenses, saveExpense } from '../expenses/expense-store'
import { fileContent, sell, startShift } from '../testing/sale-fixtures'
import {
  addMovement,
  closeShift,
  getOpenShift,
  listClosedShifts,
  listMovements,
  openShift,
  recordDrawerCash,
  shiftFigures,
} from './shift-store'

const BY_NOBODY = { userId: null }
const RENT = { direction: 'OUT', kind: 'refund', source: 'RENTAL', method: 'CASH' } as const
/**
 * The spaces around the name and the blank note are there to be trimmed; the note ends up null. No
 * pay source is given, so each test adds one when the drawer is to pay.
 */
const EXPENSE = { name: ' Es batu ', category: 'SUPPLIES', amount: 7000, notes: ' ', spentAt: 500 } as const

test('a drawer is opened once, filled and emptied, and closed with its count', async () => {
  const db = await openTestShop()
  const id = await startShift(db, 100_000.4)
  const { openedBy = '' } = (await getOpenShift(db)) ?? {}
  await sell(db)
  await sell(db, { method: 'TRANSFER' })
  await addMovement(db, { type: 'PAY_IN', amount: 5000, reason: ' ', ...BY_NOBODY })
  await recordDrawerCash(db, { ...RENT, amount: 1500.5 })
  // Rounds to 0 and so leaves no movement, unlike the 1500.5 above, which is stored as 1501.
  await recordDrawerCash(db, { ...RENT, amount: 0.4 })
  await recordDrawerCash(db, { ...RENT, amount: 900, method: 'TRANSFER' })
  await saveExpense(db, null, { ...EXPENSE, paySource: 'CASH' }, null)
  // Newest first. The transfer is not in the list, and neither is the expense, which is kept in
  // its own table and counted separately.
  expect(await listMovements(db, id)).toMatchObject([
    { type: 'PAY_OUT', amount: 1501, reason: 'sys:refund.RENTAL' },
    { type: 'PAY_IN', amount: 5000, reason: null },
  ])

  // An opening balance of 0 is allowed, so the call gets past the amount check and is refused for
  // the open shift.
  const second = openShift(db, { openingBalance: 0, userId: openedBy })
  await expect(second).rejects.toThrow('already-open')
  const figures = await closeShift(db, { countedCash: 106_000, notes: ' kurang ', ...BY_NOBODY })
  // Expected cash is 100,000 + 10,000 + 5,000 - 1,501 - 7,000 = 106,499, and the count of 106,000
  // is 499 short of it. The sale by transfer does not enter.
  expect(figures).toMatchObject({
    cashSales: 10_000,
    nonCashSales: 10_000,
    payIn: 5000,
    payOut: 1501,
    cashExpenses: 7000,
    expectedCash: 106_499,
    variance: -499,
    varianceState: 'SHORT',
  })
  expect(await listClosedShifts(db)).toMatchObject([
    { id, expectedCash: 106_499, variance: -499, notes: 'kurang' },
  ])
})

test('without an open shift no drawer is accounted for, and no amount of nonsense is taken', async () => {
  const db = await openTestShop()
  await recordDrawerCash(db, { ...RENT, amount: 900 })
  // Taken after the silent call above and compared at the end, so it covers the refused calls.
  const before = await fileContent(db)
  const movement = { type: 'PAY_OUT', ...BY_NOBODY } as const
  await expect(addMovement(db, { ...movement, amount: 1 })).rejects.toThrow('no-open-shift')
  // The amount is checked before the shift is looked for, so 0 gives this refusal even though no
  // shift is open.
  await expect(addMovement(db, { ...movement, amount: 0 })).rejects.toThrow('invalid-amount')
  await expect(closeShift(db, { countedCash: 0, ...BY_NOBODY })).rejects.toThrow('no-open-shift')
  // Infinity passes a plain "not below 0" test, and is refused by the check for a finite number.
  for (const amount of [Number.NaN, Number.POSITIVE_INFINITY, -1]) {
    await expect(addMovement(db, { ...movement, amount })).rejects.toThrow('invalid-amount')
    await expect(closeShift(db, { countedCash: amount, ...BY_NOBODY })).rejects.toThrow('invalid-amount')
    await expect(openShift(db, { openingBalance: amount, userId: 'x' })).rejects.toThrow('invalid-amount')
  }
  expect(await fileContent(db)).toBe(before)
  // An unknown shift gives figures of 0 instead of an error.
  expect(await shiftFigures(db, 'x')).toMatchObject({ expectedCash: 0, varianceState: 'PENDING' })
})

test('an expense stays in the shift that paid it until it is paid otherwise', async () => {
  const db = await openTestShop()
  const first = await startShift(db, 0)
  const cash = { ...EXPENSE, paySource: 'CASH' } as const
  const id = await saveExpense(db, null, cash, null)
  await closeShift(db, { countedCash: 0, ...BY_NOBODY })
  const second = await startShift(db, 0)
  const paidBy = async () => [
    (await shiftFigures(db, first)).cashExpenses,
    (await shiftFigures(db, second)).cashExpenses,
  ]
  // The first shift is closed and the second is open, yet the changed amount still goes to the
  // shift that paid.
  await saveExpense(db, id, { ...cash, amount: 8000 }, null)
  expect(await paidBy()).toEqual([8000, 0])
  await saveExpense(db, id, EXPENSE, null)
  expect(await paidBy()).toEqual([0, 0])
  // Paid in cash anew, the expense belongs to the shift that is open now, not to the one that
  // first paid it.
  await saveExpense(db, id, cash, null)
  expect(await paidBy()).toEqual([0, 7000])

  expect(await getExpense(db, id)).toMatchObject({ name: 'Es batu', notes: null, paySource: 'CASH' })
  // The start of the range is included and the end is not: an expense at 500 is found in 500 to
  // 501, but not in 0 to 500.
  expect([await listExpenses(db, 500, 501), await listExpenses(db, 0, 500)]).toMatchObject([[{ id }], []])
  await deleteExpense(db, id)
  expect([await paidBy(), await getExpense(db, id)]).toEqual([[0, 0], null])
})

test('kasbon paid in cash goes into the drawer', async () => {
  const db = await openTestShop()
  const customer = await addCustomer(db)
  await addOrderRow(db, customer, { grand_total: 80_000, balance_due: 80_000, paid_at: 5 })
  const id = await startShift(db, 0)
  await receiveKasbonPayment(db, { customerId: customer.id, amount: 60_000, method: 'CASH', ...BY_NOBODY })
  // Money received for an old debt counts among the cash sales of the shift that takes it in,
  // though the sale itself was made earlier.
  expect(await shiftFigures(db, id)).toMatchObject({ cashSales: 60_000, expectedCash: 60_000 })
})
