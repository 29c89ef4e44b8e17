/*
 * Runs resumeHeldOrder against a test database and checks both its outcome and what is held
 * afterwards. The refusals matter as much as the successes: they must leave the stored orders as
 * they were.
 */
import { expect, test } from 'vitest'
import type { Cart } from '../../cashier/cart/cart-types'
import { NO_TAX } from '../../cashier/pricing/pricing'
import { cartWith } from '../../cashier/testing/cart-fixtures'
import { addProduct } from '../../catalog/testing/catalog-fixtures'
import { runAs } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import {
  addGoldPiece,
  goldCartLine,
  oldGold,
  openGoldShop,
  outdateGoldRates,
  setGoldRate,
} from '../testing/gold-fixtures'
import { fileContent, hold, lineOf } from '../testing/sale-fixtures'
import { deleteHeldOrder, listHeldOrders } from './held-order-store'
import { resumeHeldOrder } from './resume-held-order'

/**
 * The note "baru" and the total of 7000 are how the tests recognise this cart once it is parked.
 */
function inHand(heldOrderId: string | null, fields: Partial<Cart> = {}) {
  return {
    cart: cartWith([{ price: 7000 }], { note: 'baru', ...fields }),
    heldOrderId,
    tax: NO_TAX,
    userId: null,
  }
}

test('the cart in hand is parked in place of its own order, unless that is the one asked for', async () => {
  const db = await openTestShop()
  const wanted = await hold(db, { note: 'lama' })
  const own = await hold(db, { note: 'baru' })
  const input = inHand(own)
  // Asking for the cart's own order gives back the cart in hand, not the stored one, so changes
  // made since it was held survive.
  expect(await resumeHeldOrder(db, own, input)).toEqual({
    outcome: 'resumed',
    cart: input.cart,
    heldOrderId: own,
  })
  expect(await resumeHeldOrder(db, wanted, input)).toMatchObject({
    cart: { note: 'lama' },
    heldOrderId: wanted,
  })
  // Two orders, not three: the parked cart took the place of its own order. The resumed one stays
  // held as well.
  expect(await listHeldOrders(db)).toMatchObject([{ note: 'baru', grandTotal: 7000 }, { id: wanted }])
})

test('a deleted order is gone, and the cart that came from it can still be parked', async () => {
  const db = await openTestShop()
  const wanted = await hold(db)
  const own = await hold(db)
  await deleteHeldOrder(db, own)
  // Gone wins even when the cart in hand came from that order, because the order is loaded before
  // the ids are compared.
  expect(await resumeHeldOrder(db, own, inHand(own))).toEqual({ outcome: 'gone' })
  expect(await resumeHeldOrder(db, own, inHand(null))).toEqual({ outcome: 'gone' })
  // The cart's own order can no longer be replaced, so the cart is parked as a new one.
  expect(await resumeHeldOrder(db, wanted, inHand(own))).toMatchObject({ outcome: 'resumed' })
  expect(await listHeldOrders(db)).toMatchObject([{ note: 'baru' }, { id: wanted }])
})

test.each([
  {
    fields: { serviceLink: { kind: 'APPOINTMENT', id: 'a', label: 'Sari', queueNo: null } as const },
    loss: { kind: 'service-link', label: 'Sari' },
  },
  { fields: { goldTrade: oldGold() }, loss: { kind: 'trade-in', description: 'Gelang' } },
])('a cart with a $loss.kind is parked only once the user agrees', async ({ fields, loss }) => {
  const db = await openTestShop()
  const wanted = await hold(db)
  const input = inHand(null, fields)
  expect(await resumeHeldOrder(db, wanted, input)).toEqual({ outcome: 'ask-first', loss })
  // Still only the wanted order: asking first has parked nothing.
  expect(await listHeldOrders(db)).toHaveLength(1)
  expect(await resumeHeldOrder(db, wanted, { ...input, acceptsLoss: true })).toMatchObject({
    outcome: 'resumed',
  })
  expect(await listHeldOrders(db)).toHaveLength(2)
})

test("a gold piece waits for today's rate and comes back at it", async () => {
  runAs('emas')
  const db = await openGoldShop()
  const ring = { ...(await goldCartLine(db, await addGoldPiece(db))), note: 'ukir' }
  const wanted = await hold(db, { lines: [ring, lineOf(await addProduct(db), 3)] })
  await outdateGoldRates(db)
  const before = await fileContent(db)
  // The rate is checked before anything is parked, so the database content must stay identical
  // although the cart in hand has a line.
  expect(await resumeHeldOrder(db, wanted, inHand(null))).toEqual({ outcome: 'needs-rate' })
  expect(await fileContent(db)).toBe(before)

  await setGoldRate(db, 1_100_100)
  // The piece takes the new rate and price but keeps the note it was held with, and the ordinary
  // line beside it keeps its quantity of 3.
  const repriced = {
    note: 'ukir',
    variantName: '22K · 2,000 g',
    pricing: { price: 2_301_000 },
    gold: { rate: 1_100_100 },
  }
  expect(await resumeHeldOrder(db, wanted, inHand(null))).toMatchObject({
    cart: { lines: [repriced, { qty: 3 }] },
  })
})
