/*
 * Runs the lock screen against a test database and the real app store, from set-up through wrong
 * PINs and lock-outs to recovery. Most tests open a locked shop, pass explicit times to `tryPin`,
 * and then compare its outcome with the counters in the store. Hydrating the store again plays a
 * restart, since it then holds what was saved. SQL triggers and a failing `run` play the writes
 * that go wrong.
 */
import { beforeEach, expect, test } from 'vitest'
import type { ShopDatabase } from '../database/database'
import { useAppStore } from '../shop/app-store'
import { completeOnboarding } from '../shop/complete-onboarding'
import { openTestShop } from '../testing/test-shop'
import { secondsLocked, shortenLockout, tryPin } from './lock-out'
import { recoverOwnerPin } from './recover-pin'
import { verifyRecoveryCode } from './recovery-code'
import { addCashier, findUserByPin } from './user-store'

const OWNER_PIN = '617283'
const WRONG_PIN = '908172'
const setUp = {
  shopName: ' Toko Budi ',
  shopPhone: '',
  shopAddress: '',
  ownerName: ' Budi ',
  pin: OWNER_PIN,
  recoveryCode: 'K7QM-2XPA',
}

// The store is one module-wide object, so without a full replacement the counters and the unlocked
// user of one test would reach the next.
beforeEach(() => useAppStore.setState(useAppStore.getInitialState(), true))

const app = () => useAppStore.getState()

async function openLockedShop() {
  const db = await openTestShop()
  await completeOnboarding(db, setUp)
  await app().hydrate(db)
  return db
}

/**
 * Only `run` fails; reads still work, so a PIN can be checked while the counters cannot be saved.
 */
const withFullDisk = (db: ShopDatabase): ShopDatabase => ({
  ...db,
  run: () => Promise.reject(new Error('database or disk is full')),
})

/**
 * One after the other, as each attempt starts from the count that the one before left in the
 * store.
 */
async function failTimes(db: ShopDatabase, times: number, now: number) {
  const outcomes = []
  for (let count = 0; count < times; count++) outcomes.push(await tryPin(db, WRONG_PIN, now))
  return outcomes
}

test('set-up writes the owner and the settings, and the shop opens with that PIN', async () => {
  const db = await openLockedShop()
  expect(app().settings).toMatchObject({ shopName: 'Toko Budi', shopPhone: '', bookingMode: 'WALK_IN' })
  // Typed in small letters and without the dash, as the code is normalised before it is hashed.
  expect(await verifyRecoveryCode('k7qm2xpa', app().settings)).toBe(true)
  expect(await tryPin(db, OWNER_PIN)).toMatchObject({ outcome: 'unlocked', user: { name: 'Budi' } })
  expect(app()).toMatchObject({ locked: false, currentUser: { role: 'OWNER' } })
})

test('set-up that fails leaves nothing, and a PIN that a cashier has fails it', async () => {
  const db = await openTestShop()
  await addCashier(db, { name: 'Sari', pin: OWNER_PIN, commissionRate: 0, commissionBasis: 'SALES' })
  await expect(completeOnboarding(db, setUp)).rejects.toThrow('in use')
  // The PIN is free this time, so set-up gets as far as the settings. That only Sari is left shows
  // that the owner's row was rolled back with them.
  await db.exec("CREATE TRIGGER full BEFORE INSERT ON shop_settings BEGIN SELECT RAISE(ABORT, 'full'); END")
  await expect(completeOnboarding(db, { ...setUp, pin: '482913' })).rejects.toThrow('full')
  expect(await db.getAll('SELECT name FROM users')).toEqual([{ name: 'Sari' }])
})

test('the fifth wrong PIN locks the pad, also for a right one and after a restart', async () => {
  const db = await openLockedShop()
  expect(await failTimes(db, 5, 1000)).toMatchObject([
    { outcome: 'wrong', triesLeft: 4 },
    { outcome: 'wrong', triesLeft: 3 },
    { outcome: 'wrong', triesLeft: 2 },
    { outcome: 'wrong', triesLeft: 1 },
    { outcome: 'locked-out' },
  ])
  await app().hydrate(db)
  // The fifth failure at 1000 locks for 30 seconds, until 31 000. At 1500 there are 29.5 seconds
  // left, which round up to 30.
  expect(secondsLocked(app().settings, 1500)).toBe(30)
  expect(secondsLocked(app().settings, 31_000)).toBe(0)
  expect(await tryPin(db, OWNER_PIN, 30_999)).toEqual({ outcome: 'locked-out' })

  // The lock ends at exactly 31 000, so this attempt is checked and counted: the sixth failure
  // locks for 60 seconds, until 91 000. The right PIN tried a millisecond earlier was turned away
  // unchecked and cost nothing.
  expect(await tryPin(db, WRONG_PIN, 31_000)).toEqual({ outcome: 'locked-out' })
  expect(secondsLocked(app().settings, 31_000)).toBe(60)

  expect(await tryPin(db, OWNER_PIN, 91_000)).toMatchObject({ outcome: 'unlocked' })
  await app().hydrate(db)
  expect(app().settings).toMatchObject({ failedPinAttempts: 0, pinLockedUntil: 0 })
})

test('a clock that was years ahead locks nobody out for years', async () => {
  const db = await openLockedShop()
  const now = 1000
  await failTimes(db, 5, now + 1e11)
  shortenLockout(now)
  expect(secondsLocked(app().settings, now)).toBe(30)
  // A second call does not prolong the wait: the lock already ends at 31 000, below the new limit
  // of 61 000, and so stays as it is.
  shortenLockout(now + 30_000)
  expect(await tryPin(db, OWNER_PIN, now + 30_000)).toMatchObject({ outcome: 'unlocked' })
})

test('with a full disk the right PIN still opens the shop, and wrong ones still count', async () => {
  const db = await openLockedShop()
  await tryPin(db, WRONG_PIN, 1000)
  expect(await tryPin(withFullDisk(db), OWNER_PIN, 1000)).toMatchObject({ outcome: 'unlocked' })

  // Clearing the counters failed on the full disk, so the one earlier failure still stands. The
  // next four make two to five: the first leaves three tries, the last locks the pad.
  app().lock()
  const [outcome] = await failTimes(withFullDisk(db), 4, 1000)
  expect(outcome).toEqual({ outcome: 'wrong', triesLeft: 3, isDeviceFull: true })
  expect(await tryPin(withFullDisk(db), OWNER_PIN, 1000)).toEqual({ outcome: 'locked-out' })
})

test('cashiers open the shop as themselves', async () => {
  const db = await openLockedShop()
  await addCashier(db, { name: 'Sari', pin: '482913', commissionRate: 0, commissionBasis: 'SALES' })
  // Without staff, `tryPin` compares the PIN with the owner's alone and would count Sari's as
  // wrong.
  app().setHasStaff(true)
  expect(await tryPin(db, '482913')).toMatchObject({ outcome: 'unlocked', user: { name: 'Sari' } })
})

test('a recovered PIN ends the lock-out; a failed recovery leaves the old one', async () => {
  const db = await openLockedShop()
  await failTimes(db, 5, Date.now())
  const { owner } = app()
  if (!owner) throw new Error('The shop has no owner')

  // The new PIN is written before the settings, so this failure comes after it and shows that both
  // share one transaction.
  await db.exec("CREATE TRIGGER full BEFORE UPDATE ON shop_settings BEGIN SELECT RAISE(ABORT, 'full'); END")
  await expect(recoverOwnerPin(db, owner, '482913')).rejects.toThrow('full')
  expect(await findUserByPin(db, OWNER_PIN)).toEqual(owner)
  expect(app().locked).toBe(true)

  await db.exec('DROP TRIGGER full')
  await recoverOwnerPin(db, owner, '482913')
  expect(app()).toMatchObject({ locked: false, currentUser: owner })
  expect(app().settings).toMatchObject({ failedPinAttempts: 0, pinLockedUntil: 0 })
  expect(await findUserByPin(db, '482913')).toEqual(owner)
})
