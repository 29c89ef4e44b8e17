/*
 * Tests saveCashier against a test shop's database, reading back through listCashiers and
 * findUserByPin what was really written. Each test gets its own shop with an owner and one
 * cashier.
 */
import { expect, test } from 'vitest'
import { createUser, findUserByPin, listCashiers } from '../../core/access/user-store'
import { openTestShop } from '../../core/testing/test-shop'
import { type CashierDraft, cashierDraftOf, NEW_CASHIER, saveCashier } from './cashier-draft'

const BUDI = { ...NEW_CASHIER, name: 'Budi Santoso', pin: '730518', rate: '12,5' }
const SITI = { ...NEW_CASHIER, name: 'Siti', pin: '915274' }

async function shopWithBudi() {
  const db = await openTestShop()
  await createUser(db, { name: 'Rina', role: 'OWNER', pin: '482913' })
  await saveCashier(db, BUDI)
  return db
}

// The rows also pin the order of the checks. The first one has a wrong name, rate and PIN and must
// report the name; the third has a wrong rate and no PIN and must report the rate.
test.each<[Partial<CashierDraft>, string]>([
  [{ name: '  ', rate: 'x', pin: '' }, 'name-required'],
  [{ name: ' budi   SANTOSO', rate: 'x' }, 'name-taken'],
  [{ rate: '101', pin: '' }, 'rate'],
  [{ pin: '' }, 'length'],
  [{ pin: '123456' }, 'sequence'],
  [{ pin: '482913' }, 'taken'],
  [{ pin: BUDI.pin }, 'taken'],
])('a new cashier with %j is refused: %s', async (change, problem) => {
  const db = await shopWithBudi()
  expect(await saveCashier(db, { ...SITI, ...change })).toBe(problem)
  expect(await listCashiers(db)).toHaveLength(1)
})

// The names differ, so only the PIN can clash.
test('of two saves with one PIN at the same moment, one is refused', async () => {
  const db = await shopWithBudi()
  expect(await Promise.all([saveCashier(db, SITI), saveCashier(db, { ...SITI, name: 'Dewi' })])).toEqual([
    null,
    'taken',
  ])
})

test('a cashier keeps the own name and PIN, until another PIN is typed', async () => {
  const db = await shopWithBudi()
  // The default only satisfies the type, as the list could be empty. The draft comes with no PIN,
  // so the first save below leaves the stored one alone.
  const [draft = NEW_CASHIER] = (await listCashiers(db)).map((cashier) => cashierDraftOf(cashier, 'id'))
  expect(await saveCashier(db, { ...draft, basis: 'SERVICE' })).toBeNull()
  // The rate typed as 12,5 percent is stored in hundredths of a percent: 12.5 * 100 = 1250.
  expect(await listCashiers(db)).toMatchObject([{ commissionRate: 1250, commissionBasis: 'SERVICE' }])
  expect(await findUserByPin(db, BUDI.pin)).toMatchObject({ id: draft.id })

  // Typing one's own PIN again is not a clash, because the check is told whose save it is.
  expect(await saveCashier(db, { ...draft, pin: BUDI.pin })).toBeNull()
  expect(await saveCashier(db, { ...draft, pin: SITI.pin })).toBeNull()
  expect(await findUserByPin(db, BUDI.pin)).toBeNull()
})
