/*
 * Runs the guard with an owner and a cashier whose device is set up and unlocked, so only role and
 * `id` decide.
 */
import { expect, test } from 'vitest'
import type { Role } from '../access/permissions'
import { useAppStore } from '../shop/app-store'
import { runAs } from '../testing/test-edition'
import { isReachable } from './route-guards'

// The account page appears twice because "new" needs a further permission, which opening the
// existing "bank" does not.
test.each([
  { name: 'konter/fees', id: undefined, cashier: false },
  { name: 'konter/prices', id: undefined, cashier: false },
  { name: 'konter/account/[id]', id: 'new', cashier: false },
  { name: 'konter/account/[id]', id: 'bank', cashier: true },
  { name: 'expense/[id]', id: 'new', cashier: true },
] as const)('$name with id $id is open to the owner, and to a cashier: $cashier', ({ name, id, cashier }) => {
  runAs('konter')
  expect(isReachable(name, unlockedBy('OWNER'), { id })).toBe(true)
  expect(isReachable(name, unlockedBy('CASHIER'), { id })).toBe(cashier)
})

function unlockedBy(role: Role) {
  // The spread copies below leave the store's own state unchanged.
  const state = useAppStore.getState()
  const user = { id: 'user', name: 'Rina', role }
  const settings = { ...state.settings, setupCompletedAt: 1 }
  return { ...state, settings, owner: user, currentUser: user, locked: false }
}
