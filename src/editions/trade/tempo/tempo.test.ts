/*
 * Checks credit sales from the stored orders to the sums per customer and project, and the choice
 * of credit days. Orders are written straight into the database with chosen balances and dates,
 * loaded with a term of 30 days, then grouped at a fixed `now`.
 */
import { expect, test } from 'vitest'
import { DAY } from '../../../core/format/day'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer, addOrderRow } from '../../../customers/testing/customer-fixtures'
import { tempoByCustomer, tempoDayChoices, tempoTotals } from './tempo-rules'
import { loadTempoRows } from './tempo-store'

test('open credit is summed by customer and project, and is late from the moment it is due', async () => {
  const db = await openTestShop()
  const now = 100 * DAY
  const [firm, foreman, neighbour] = [
    await addCustomer(db, { name: 'CV' }),
    await addCustomer(db, { name: 'Mandor' }),
    await addCustomer(db, { name: 'Ani' }),
  ]
  // Only the firm has a limit. The 0 of the others means no limit, so the 70 that Mandor owes is
  // not over it.
  await db.run('UPDATE customers SET credit_limit = IIF(id = ?, 1000, 0)', [firm.id])
  const owe = (customer: { id: string } | null, balance: number, columns = {}) =>
    addOrderRow(db, customer, { grand_total: 5000, balance_due: balance, paid_at: now, ...columns })
  await owe(firm, 200, { note: 'RUKO', due_at: now + DAY })
  // With no due date of its own it falls due 30 days after payment, so 10 days ago. That makes it
  // the first row of its project, whose trimmed spelling "Ruko" wins over "RUKO".
  await owe(firm, 100, { note: ' Ruko ', paid_at: now - 40 * DAY })
  // A note of spaces counts as no project.
  await owe(firm, 950, { note: ' ' })
  await owe(foreman, 70, { due_at: now })
  await owe(neighbour, 70)
  // Paid off, canceled or without a customer: none of these three may reach the sums.
  await owe(firm, 0)
  await owe(firm, 999, { status: 'CANCELED' })
  await owe(null, 999)

  const customers = tempoByCustomer(await loadTempoRows(db, 30), now)
  // The firm owes 200 + 100 + 950 = 1250, which is 250 over its limit. Its project of 300 precedes
  // the 950 without one, as sales without a project come last. Ani and Mandor both owe 70, so the
  // name decides.
  expect(customers).toMatchObject([
    {
      owed: 1250,
      overdue: 100,
      lateDays: 10,
      nextDueAt: now - 10 * DAY,
      overLimit: 250,
      projects: [
        { project: 'Ruko', owed: 300, sales: 2 },
        { project: null, owed: 950 },
      ],
    },
    { name: 'Ani', overdue: 0, lateDays: null },
    { name: 'Mandor', overdue: 70, lateDays: 0, overLimit: 0 },
  ])
  // Owed is 1250 + 70 + 70, overdue 100 + 70, and the five sales are three of the firm and one of
  // each other customer.
  expect(tempoTotals(customers)).toEqual({ owed: 1390, overdue: 170, customers: 3, sales: 5, overLimit: 1 })
})

// 30 is already among the terms and is not doubled, 10.6 is rounded to 11, and NaN fails the test
// for more than 0 and adds nothing.
test.each([
  [21, [7, 14, 21, 30, 45, 60]],
  [30, [7, 14, 30, 45, 60]],
  [10.6, [7, 11, 14, 30, 45, 60]],
  [Number.NaN, [7, 14, 30, 45, 60]],
])('the usual term of %s days stands among the others', (days, choices) => {
  expect(tempoDayChoices(days)).toEqual(choices)
})
