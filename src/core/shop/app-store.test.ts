/*
 * Checks how the app store loads, saves and hands over its state, with shops from `openTestShop`
 * behind it. The store is one object for the whole module, so it is put back before each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { createUser } from '../access/user-store'
import type { ShopDatabase } from '../database/database'
import { openTestShop } from '../testing/test-shop'
import { isSetupDone, useAppStore } from './app-store'
import { saveSettings } from './settings-store'

// `true` replaces the state instead of merging into it; the initial state holds the methods too,
// so they survive.
beforeEach(() => useAppStore.setState(useAppStore.getInitialState(), true))

/**
 * Reads afresh at each call, since an object kept from before a change would still show the old
 * values.
 */
const state = () => useAppStore.getState()

test('a shop is set up once it has both the time of set-up and an owner, and opens locked', async () => {
  const db = await openTestShop()
  await saveSettings(db, { setupCompletedAt: 5, shopName: 'Toko Sari' })
  await state().hydrate(db)
  expect(isSetupDone(state())).toBe(false)

  const owner = await createUser(db, { name: 'Budi', role: 'OWNER', pin: '617283' })
  // Unlocks first, so that the next load has a current user to clear.
  state().unlock(owner)
  await state().hydrate(db)
  expect(isSetupDone(state())).toBe(true)
  expect(state()).toMatchObject({ hydrated: true, locked: true, currentUser: null, owner, hasStaff: false })
})

test('a failed load leaves everything as it was', async () => {
  const db = await openTestShop()
  // Without the table `loadSettings` rejects, and `hydrate` ends before its only `set`.
  await db.exec('DROP TABLE shop_settings')
  await expect(state().hydrate(db)).rejects.toThrow('shop_settings')
  expect(state()).toEqual(useAppStore.getInitialState())
})

test('changes that overlap are all held, and a failed one is not', async () => {
  const db = await openTestShop()
  // Each patch is merged into the settings held at that moment, and the undefined name is dropped,
  // so neither order loses a value.
  await Promise.all([
    state().updateSettings(db, { taxRate: 11, shopName: undefined }),
    state().updateSettings(db, { shopName: 'Toko Sari' }),
  ])
  expect(state().settings).toMatchObject({ taxRate: 11, shopName: 'Toko Sari' })

  const full: ShopDatabase = { ...db, run: () => Promise.reject(new Error('disk full')) }
  await expect(state().updateSettings(full, { taxRate: 12 })).rejects.toThrow('disk full')
  expect(state().settings.taxRate).toBe(11)
})

test('a new name of the owner reaches the current user only when that is the owner', () => {
  const owner = { id: 'budi', name: 'Budi', role: 'OWNER' } as const
  const cashier = { id: 'sari', name: 'Sari', role: 'CASHIER' } as const
  state().unlock(cashier)
  state().setOwner({ ...owner, name: 'Pak Budi' })
  expect(state().currentUser).toEqual(cashier)
  state().unlock(owner)
  state().setOwner({ ...owner, name: 'Pak Budi' })
  expect(state().currentUser?.name).toBe('Pak Budi')
})
