/*
 * Checks through the whole overview that a cashier removed after a sale keeps her commission for
 * that period.
 */
import { expect, test } from 'vitest'
import { cartLine } from '../../cashier/testing/cart-fixtures'
import { addCashier, removeCashier } from '../../core/access/user-store'
import { openTestShop } from '../../core/testing/test-shop'
import { sell } from '../../sales/testing/sale-fixtures'
import { loadOverview } from './load-overview'

test('what the only cashier earned stays in the figures of her time when she has left', async () => {
  const db = await openTestShop()
  // The rate is in basis points: 200 are 2 %, so the sale of 100,000 earns 2,000.
  const commission = { commissionRate: 200, commissionBasis: 'SALES' } as const
  const { id } = await addCashier(db, { name: 'Sari', pin: '730518', ...commission })
  await sell(db, { lines: [cartLine({ price: 100_000 })], userId: id })
  await removeCashier(db, id)
  // With no slots, only the common figures are loaded.
  const overview = await loadOverview(db, 'today', { slots: {}, t: (key) => key, locale: 'id' })
  expect(overview.commission).toMatchObject([{ name: 'Sari', amount: 2000 }])
})
