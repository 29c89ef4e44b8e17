/*
 * Checks the arithmetic of the check-in form and how it handles remembered tenant details. The
 * first test compares the forecast of billsMadeBy with the bills that a tenancy really gets in a
 * test database from the same typed fields, so the two cannot drift apart. The second sends one
 * draft through detailFields twice.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { sumOf } from '../../../reports/frame/row-sums'
import { addRoom, addTenancy } from '../testing/kos-fixtures'
import { billsMadeBy, checkInInputOf, detailFields, newCheckInDraft } from './check-in-draft'

const ROOM = { id: 'a', name: '1', monthlyPrice: 1_000_000, facilities: null, status: 'READY' } as const

// The second row moves in on 26 January with billing day 10: the first period covers 15 of 31
// days, which is 483,871 of 1,000,000, and two full months follow. The third starts four days
// after the test's today and makes no bill yet.
test.each([
  { start: '2023-03-10', billingDay: '10', prorateFirst: false, made: { count: 37, total: 37_000_000 } },
  { start: '2026-01-26', billingDay: '10', prorateFirst: true, made: { count: 3, total: 2_483_871 } },
  { start: '2026-03-14', billingDay: '14', prorateFirst: false, made: { count: 0, total: 0 } },
])('a check-in tells beforehand how many bills it makes: since $start', async ({ made, ...fields }) => {
  const now = new Date('2026-03-10T09:00').getTime()
  const db = await openTestShop()
  const typed = { ...newCheckInDraft(ROOM, new Date(now)), ...fields, tenant: await addCustomer(db) }
  expect(billsMadeBy(typed, now)).toEqual(made)

  const terms = checkInInputOf(typed, null)
  const bills = await (await addTenancy(db, { ...terms, roomId: await addRoom(db, 'Melati') }, now)).bills()
  expect({ count: bills.length, total: sumOf(bills, 'total') }).toEqual(made)
})

test('what an earlier stay told of a tenant goes when another one is chosen, and what was typed stays', () => {
  const draft = newCheckInDraft(ROOM, new Date(2026, 2, 1))
  const sari = { ...draft, ...detailFields(draft, { idNumber: '3201', emergencyContact: 'Ibu' }) }
  expect(sari).toMatchObject({ idNumber: '3201', emergencyContact: 'Ibu' })
  // 3201 still equals what was remembered, so it goes; Kakak differs from Ibu and counts as typed.
  expect(detailFields({ ...sari, emergencyContact: 'Kakak' }, null)).toMatchObject({
    idNumber: '',
    emergencyContact: 'Kakak',
  })
})
