/*
 * Checks the users table through its store: who a PIN belongs to, whether it is taken, and what
 * changing or removing a cashier does. Most tests start from the same shop with two cashiers and
 * an owner, whose creation times are set by hand so that the order of lookup is certain. The last
 * one checks the role permissions, without a database.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../testing/test-shop'
import { can } from './permissions'
import {
  addCashier,
  countCashiers,
  createUser,
  findUserByPin,
  getOwner,
  listCashiers,
  pinInUse,
  removeCashier,
  updateCashier,
  updatePin,
  verifyPin,
} from './user-store'

async function openStaffedShop() {
  const db = await openTestShop()
  const cashier = (name: string, pin: string) =>
    addCashier(db, { name, pin, commissionRate: 250, commissionBasis: 'SERVICE' })
  const sari = await cashier('Sari', '482913')
  const dewi = await cashier('Dewi', '739164')
  const owner = await createUser(db, { name: 'Budi', role: 'OWNER', pin: '617283' })
  // The clock may not have moved between the three.
  for (const [index, user] of [sari, dewi, owner].entries()) {
    // Sari gets 0, Dewi 1 and the owner 2. With the owner as the newest, coming first can only be
    // due to the role.
    await db.run('UPDATE users SET created_at = ? WHERE id = ?', [index, user.id])
  }
  return { db, owner, sari, dewi }
}

test('a PIN tells who it is, the owner first and then the oldest cashier', async () => {
  const { db, owner, sari, dewi } = await openStaffedShop()
  expect(await getOwner(db)).toEqual(owner)
  expect(await findUserByPin(db, '739164')).toEqual({ id: dewi.id, name: 'Dewi', role: 'CASHIER' })
  expect(await findUserByPin(db, '000000')).toBeNull()

  // `updatePin` does not refuse a PIN that is taken, which lets the test create duplicates. Sari
  // wins over Dewi as the older one, and then the owner over both.
  await updatePin(db, dewi.id, '482913')
  expect((await findUserByPin(db, '482913'))?.id).toBe(sari.id)
  await updatePin(db, owner.id, '482913')
  expect((await findUserByPin(db, '482913'))?.id).toBe(owner.id)
})

test('a PIN is in use for everybody but the one who has it', async () => {
  const { db, sari, owner } = await openStaffedShop()
  expect(await pinInUse(db, '482913')).toBe(true)
  expect(await pinInUse(db, '482913', owner.id)).toBe(true)
  // Leaving out the user's own id lets somebody keep the PIN they have.
  expect(await pinInUse(db, '482913', sari.id)).toBe(false)
})

test('the same PIN set twice is stored differently and works both times', async () => {
  const { db, sari } = await openStaffedShop()
  const readPin = () => db.getFirst('SELECT pin_hash, pin_salt FROM users WHERE id = ?', [sari.id])
  const before = await readPin()
  await updatePin(db, sari.id, '482913')
  // Setting a PIN draws a new salt, so equal PINs cannot be told from the stored rows.
  expect(await readPin()).not.toEqual(before)
  expect(await verifyPin(db, sari.id, '482913')).toBe(true)
  // An unknown id is a plain false, not an error.
  expect(await verifyPin(db, 'nobody', '482913')).toBe(false)
})

test('a removed cashier can do nothing more and frees the PIN', async () => {
  const { db, sari, dewi } = await openStaffedShop()
  await removeCashier(db, sari.id)
  expect(await findUserByPin(db, '482913')).toBeNull()
  // Checked by id as well, since a lookup by PIN alone would not show that the removed user's own
  // check fails.
  expect(await verifyPin(db, sari.id, '482913')).toBe(false)
  expect(await countCashiers(db)).toBe(1)
  expect(await listCashiers(db)).toEqual([dewi])
})

test('what is meant for cashiers leaves the owner alone', async () => {
  const { db, owner } = await openStaffedShop()
  // Both calls resolve without an error although they change nothing, so a caller cannot tell from
  // them that the id was the owner's.
  await updateCashier(db, owner.id, { name: 'X', commissionRate: 1, commissionBasis: 'SALES' })
  await removeCashier(db, owner.id)
  expect(await getOwner(db)).toEqual(owner)
})

test.each([
  { role: 'OWNER', sell: true, backup: true },
  { role: 'CASHIER', sell: true, backup: false },
  { role: null, sell: false, backup: false },
] as const)('$role may sell: $sell, may back up: $backup', ({ role, sell, backup }) => {
  expect(can(role, 'sell')).toBe(sell)
  expect(can(role, 'backup')).toBe(backup)
})
