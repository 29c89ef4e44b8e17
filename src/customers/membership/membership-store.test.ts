/*
 * Runs the stores for members, tiers and points against a shop opened afresh for each test, with
 * one customer, sari, already in it. The fixtures put orders, points and tiers in place, and the
 * functions under test read them back through the same db. Some tests follow a state over several
 * steps: ranks after changes to the tiers, an assigned tier until its deletion, a balance under
 * simultaneous withdrawals.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import type { ShopDatabase } from '../../core/database/database'
import { openTestShop } from '../../core/testing/test-shop'
import { addCustomer, addOrderRow, addPoints, addTier } from '../testing/customer-fixtures'
import { getMemberSummary, listMembers, tierCounts } from './membership-store'
import { adjustPoints, listLedger, PointsError, pointsBalance } from './point-ledger-store'
import { changeTiers, createTier, deleteTierWithin, listTiers, setCustomerTier } from './tier-store'

let db: ShopDatabase
let sari: { id: string }

beforeEach(async () => {
  db = await openTestShop()
  sari = await addCustomer(db, { phone: '0812' })
})

describe('a member', () => {
  // 120,000 + (50,000 - 20,001) = 149,999, one rupiah short of gold. The first order counts in
  // full though all of it is still owed; canceled, held and anonymous orders add nothing.
  test('counts what was paid for, less what came back', async () => {
    const silver = await addTier(db, { minSpend: 100_000 })
    const gold = await addTier(db, { grade: 2, minSpend: 150_000 })
    await addOrderRow(db, sari, { grand_total: 120_000, balance_due: 120_000 })
    await addOrderRow(db, sari, { grand_total: 50_000, refunded_amount: 20_001 })
    await addOrderRow(db, sari, { grand_total: 900_000, status: 'CANCELED' })
    await addOrderRow(db, sari, { grand_total: 900_000, status: 'HELD' })
    await addOrderRow(db, null, { grand_total: 900_000 })
    expect(await getMemberSummary(db, sari.id)).toEqual({
      customerId: sari.id,
      balance: 0,
      lifetimeSpend: 149_999,
      tier: silver,
      source: 'AUTO',
      assignedTierId: null,
      next: { tier: gold, remaining: 1 },
    })
  })

  // Sari's spend of 5 reaches silver, yet the assigned friends tier wins and has no next; once it
  // is gone, spending decides again. The second customer has no tier and so is missing from both
  // counts.
  test('keeps an assigned tier until it is deleted', async () => {
    const friends = await addTier(db, { name: 'Friends', minSpend: 0 })
    const silver = await addTier(db, { grade: 2, minSpend: 1 })
    await addOrderRow(db, sari, { grand_total: 5 })
    await addCustomer(db)
    await setCustomerTier(db, sari.id, friends.id)
    expect(await getMemberSummary(db, sari.id)).toMatchObject({
      tier: friends,
      assignedTierId: friends.id,
      next: null,
    })
    expect(await tierCounts(db)).toEqual(new Map([[friends.id, 1]]))
    await deleteTierWithin(db, friends.id)
    expect(await getMemberSummary(db, sari.id)).toMatchObject({
      tier: silver,
      source: 'AUTO',
      assignedTierId: null,
    })
    expect(await tierCounts(db)).toEqual(new Map([[silver.id, 1]]))
  })
})

// Each tier is passed in with grade 0, so the ranks listed are worked out by the store: Bronze at
// 50 moves Silver and Gold up by one, and deleting Friends moves the rest down.
test('tiers are ranked by what they ask for, however they change', async () => {
  const tier = (name: string, minSpend: number) => ({
    name,
    grade: 0,
    minSpend,
    discountPercent: 1,
    color: null,
  })
  const grades = async () => (await listTiers(db)).map(({ name, grade }) => `${grade} ${name}`)
  await changeTiers(db, async (tx) => {
    for (const values of [tier('Gold', 500), tier('Friends', 0), tier('Silver', 100)])
      await createTier(tx, values)
  })
  expect(await grades()).toEqual(['1 Friends', '2 Silver', '3 Gold'])
  await changeTiers(db, (tx) => createTier(tx, tier('Bronze', 50)))
  expect(await grades()).toEqual(['1 Friends', '2 Bronze', '3 Silver', '4 Gold'])
  const [friends] = await listTiers(db)
  await changeTiers(db, (tx) => deleteTierWithin(tx, friends?.id ?? ''))
  expect(await grades()).toEqual(['1 Bronze', '2 Silver', '3 Gold'])
})

// Budi would come first by name, so it is the spending that puts Sari ahead.
test('members are listed by spending', async () => {
  await addCustomer(db, { name: 'Budi' })
  await addOrderRow(db, sari, { grand_total: 5 })
  await addPoints(db, sari, 7)
  expect(await listMembers(db)).toMatchObject([
    { name: 'Sari', balance: 7, lifetimeSpend: 5 },
    { name: 'Budi', balance: 0 },
  ])
})

describe('points by hand', () => {
  const adjust = (points: number, note: string | null = null) =>
    adjustPoints(db, { customerId: sari.id, points, note, userId: null })

  // Taking 6 of 5 is refused, taking exactly 5 is not, and 0.4 counts as no points. Refused tries
  // leave no entry; notes are trimmed, and a blank one becomes null.
  test('reach 0 and no further', async () => {
    await adjust(5, ' hadiah ')
    await expect(adjust(-6)).rejects.toEqual(new PointsError('below-zero'))
    await expect(adjust(0.4)).rejects.toEqual(new PointsError('zero'))
    await adjust(-5, ' ')
    expect(await pointsBalance(db, sari.id)).toBe(0)
    expect((await listLedger(db, sari.id)).map(({ points, note }) => [points, note])).toEqual([
      [-5, null],
      [5, 'hadiah'],
    ])
  })

  // Each -4 fits a balance of 5, so both would pass if they read it before either wrote. The
  // second must see the 1 point left.
  test('are not spent twice at the same time', async () => {
    await adjust(5)
    const results = await Promise.allSettled([adjust(-4), adjust(-4)])
    expect(results.map(({ status }) => status)).toEqual(['fulfilled', 'rejected'])
    expect(await pointsBalance(db, sari.id)).toBe(1)
  })
})
