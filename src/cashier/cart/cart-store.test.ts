/*
 * Exercises the cart store through its public actions, with the real store shared by all tests.
 * The first part covers discounts, added lines and split bills; the second covers removals, which
 * must restore everything in hand or be forgotten at the next change. The last part runs
 * attachCustomer against a test database, where the store's choice number decides whether an
 * answer still counts.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import type { ShopDatabase } from '../../core/database/database'
import { useAppStore } from '../../core/shop/app-store'
import { DEFAULT_SETTINGS } from '../../core/shop/settings-store'
import { openTestShop } from '../../core/testing/test-shop'
import type { CartCoupon } from '../../customers/coupons/coupon-rules'
import { addCustomer, addOrderRow, addTier } from '../../customers/testing/customer-fixtures'
import { cartProduct, cartWith } from '../testing/cart-fixtures'
import { attachCustomer } from './attach-customer'
import { useCartStore } from './cart-store'
import { EMPTY_CART } from './cart-types'

const store = () => useCartStore.getState()
const cart = () => store().cart
const coupon: CartCoupon = {
  id: 'c',
  code: 'HEMAT',
  name: 'Hemat',
  type: 'AMOUNT',
  value: 5000,
  maxDiscount: null,
  minPurchase: 0,
}
const discount = { type: 'AMOUNT', value: 5000 } as const

// The store outlives each test, so cart, held order, split and removal are reset here. The
// counters are not: clear moves customerChoice on instead of setting it back.
beforeEach(() => store().clear())

test('a manual discount and a coupon take each other’s place, never by being taken off', () => {
  store().setCoupon(coupon)
  // Null clears just the manual discount; the coupon gives way to a real discount alone.
  store().setDiscount(null)
  expect(cart().coupon).toEqual(coupon)
  store().setDiscount(discount)
  expect(cart()).toMatchObject({ discount, coupon: null })
  store().setCoupon(null)
  expect(cart().discount).toEqual(discount)
  store().setCoupon(coupon)
  expect(cart()).toMatchObject({ discount: null, coupon })
})

test('products are added with their options and quantity', () => {
  const product = cartProduct()
  store().addProduct(product)
  store().addProduct(product, {}, 3)
  store().addCustomItem({ name: 'Jasa', price: 5000, qty: 1 })
  // The same product with the same options joins its line, 1 + 3 = 4, while the custom item gets a
  // line of its own.
  expect(cart().lines.map(({ qty }) => qty)).toEqual([4, 1])
  expect(new Set(cart().lines.map(({ key }) => key)).size).toBe(2)
})

test('a part of a table bill is paid, or the whole bill comes back', () => {
  const original = cartWith([{}, {}])
  const split = { heldOrderId: 'held', rest: cartWith([{}]), original }
  store().load(original, 'held')
  store().startSplit(cartWith([{}]), split)
  // The part being paid is not the held order itself, so heldOrderId is null and the id survives
  // inside split until the bill is loaded again.
  expect(store()).toMatchObject({ heldOrderId: null, split })
  store().load(split.original, split.heldOrderId)
  expect(store()).toMatchObject({ cart: original, heldOrderId: 'held', split: null })
})

describe('a removal', () => {
  beforeEach(() => store().load(cartWith([{ name: 'Kopi' }, { name: 'Teh' }]), 'held'))
  const key = (index: number) => cart().lines[index]?.key ?? ''

  // Four routes to an empty cart. The last one bypasses the actions, but the store replaces its
  // own setState, so that update is settled like the others.
  const emptied: Record<string, () => void> = {
    'its bin': () => store().removeLineWithUndo(key(0)),
    'the minus of its tile': () => store().setQty(key(0), 0),
    'a removal without words': () => store().removeLine(key(0)),
    'a trade': () => useCartStore.setState((state) => ({ cart: { ...state.cart, lines: [] } })),
  }
  test.each(Object.keys(emptied))('of the last line by %s ends the cart, and Undo brings all back', (way) => {
    const serviceLink = {
      kind: 'WORK_ORDER',
      id: 'wo',
      label: 'L-7',
      queueNo: null,
      deposit: 20_000,
    } as const
    store().load(
      cartWith([{ name: 'Cuci' }], { serviceLink, discount, customerId: 'sri', note: 'x' }),
      'held',
    )
    const before = cart()
    emptied[way]?.()
    // Without a table, losing the last line resets the whole cart and lets go of the held order.
    // The removal keeps the state from before, which is what undoRemoval loads.
    expect(store()).toMatchObject({ cart: EMPTY_CART, heldOrderId: null, removed: { name: 'Cuci' } })
    store().undoRemoval()
    expect(store()).toMatchObject({ cart: before, heldOrderId: 'held' })
  })

  test('of its last dish leaves a bill on its table, until it loses that too', () => {
    const table = { tableLabel: 'Meja 1', orderType: 'DINE_IN', discount } as const
    store().load(cartWith([{}], table), 'held')
    store().removeLineWithUndo(key(0))
    // A table label keeps the emptied bill alive: discount and held order stay, and the store
    // remembers that the table was emptied.
    expect(store()).toMatchObject({ cart: { ...table, lines: [] }, heldOrderId: 'held' })
    store().addProduct(cartProduct({ name: 'Kopi' }))
    store().setOrderType('TAKEAWAY')
    // Takeaway takes the bill off its table. As its dishes had all gone before, what is left
    // counts as a new sale: the new line stays, the discount and held order do not.
    expect(store()).toMatchObject({ cart: { discount: null, lines: [{ name: 'Kopi' }] }, heldOrderId: null })

    store().load(cartWith([{}], table), 'held')
    store().setOrderType('TAKEAWAY')
    // The same move without emptying first. Loading resets the emptied mark, so the bill keeps its
    // discount and held order.
    expect(store()).toMatchObject({ cart: { discount }, heldOrderId: 'held' })
  })

  test('is undone with the held order it belongs to', () => {
    const before = cart()
    store().clearWithUndo()
    // A null name marks a cleared cart, as opposed to one removed line.
    expect(store()).toMatchObject({ heldOrderId: null, removed: { name: null } })
    store().undoRemoval()
    expect(store()).toMatchObject({ cart: before, heldOrderId: 'held', removed: null })
  })

  test('gives way to the next one', () => {
    store().removeLineWithUndo(key(0))
    // Index 0 is now the second line. Its removal records the cart as it stood then, holding Teh
    // alone, so undo cannot bring Kopi back too.
    store().removeLineWithUndo(key(0))
    expect(store().removed?.name).toBe('Teh')
    store().undoRemoval()
    expect(cart().lines.map(({ name }) => name)).toEqual(['Teh'])
  })

  // Edits drop the removal when the cart object changes; clear and load drop it by replacing what
  // is in hand.
  const changes: Record<string, () => void> = {
    'adding a product': () => store().addProduct(cartProduct()),
    'a quantity': () => store().setQty(key(0), 5),
    'a note': () => store().setNote('x'),
    'a customer': () => store().setCustomer({ id: 'sari', name: 'Sari' }),
    'holding or paying': () => store().clear(),
    'another cart': () => store().load(cartWith([{}]), null),
    'a direct update': () => useCartStore.setState((state) => ({ cart: { ...state.cart, goldTrade: null } })),
  }
  test.each(Object.keys(changes))('cannot be undone after %s', (name) => {
    store().removeLineWithUndo(key(0))
    changes[name]?.()
    const after = cart()
    store().undoRemoval()
    // Compared by identity: with the removal gone, undoRemoval must leave the very same cart
    // object in place.
    expect(cart()).toBe(after)
    expect(store().removed).toBeNull()
  })

  test('of a locked line never happens', () => {
    store().load(cartWith([{ locked: true }]), null)
    store().removeLineWithUndo(key(0))
    // A removal is recorded only if removeLine gives back a different cart, which it must not do
    // for a locked line.
    expect(store()).toMatchObject({ removed: null, cart: { lines: [{}] } })
  })
})

describe('a customer', () => {
  let db: ShopDatabase
  let sari: { id: string; name: string }
  let budi: { id: string; name: string }
  const setMembership = (membershipEnabled: 0 | 1) =>
    useAppStore.setState({ settings: { ...DEFAULT_SETTINGS, membershipEnabled, pointValue: 250 } })

  beforeEach(async () => {
    setMembership(1)
    db = await openTestShop()
    sari = await addCustomer(db)
    budi = await addCustomer(db, { name: 'Budi' })
    await addTier(db, { name: 'Gold', minSpend: 1, discountPercent: 5 })
    // An order of 10 passes the tier's minimum of 1, so sari is Gold; budi has no orders and gets
    // no tier.
    await addOrderRow(db, sari, { grand_total: 10 })
  })

  test('brings the tier and the value of the points, and keeps points only for the same one', async () => {
    await attachCustomer(db, sari)
    expect(cart()).toMatchObject({
      customerName: 'Sari',
      memberTier: 'Gold',
      memberPercent: 5,
      pointValue: 250,
    })
    // 12.9 is floored to 12. Attaching the same id again keeps those points, another id sets them
    // to 0.
    store().setRedeemPoints(12.9, 250)
    await attachCustomer(db, sari)
    expect(cart().redeemPoints).toBe(12)
    await attachCustomer(db, budi)
    expect(cart()).toMatchObject({
      customerName: 'Budi',
      memberTier: null,
      memberPercent: 0,
      redeemPoints: 0,
    })
  })

  test('is the one chosen last, whoever answers last', async () => {
    // Answers 20 ms late, so budi's lookup ends after sari's although it began first. By then the
    // choice number has moved on and the result is dropped.
    const slow = { ...db, getFirst: async () => pause().then(() => null) }
    const first = attachCustomer(slow, budi)
    await attachCustomer(db, sari)
    await first
    expect(cart().customerName).toBe('Sari')

    const second = attachCustomer(slow, budi)
    // Taking the customer off needs no lookup, yet setCustomer still counts as a choice and
    // outdates the pending one.
    await attachCustomer(db, null)
    await second
    expect(cart().customerName).toBeNull()
  })

  test('does not land on the next cart', async () => {
    // Not awaited on purpose: the choice number is taken before the first wait, and clear then
    // moves it on.
    const late = attachCustomer(db, sari)
    store().clear()
    await late
    expect(cart().customerId).toBeNull()
  })

  test('stays when the next one cannot be read', async () => {
    await attachCustomer(db, sari)
    const broken = { ...db, getFirst: () => Promise.reject(new Error('disk')) }
    // The lookup fails before setCustomer is reached, so the error goes to the caller and the
    // earlier customer stays.
    await expect(attachCustomer(broken, budi)).rejects.toThrow('disk')
    expect(cart().customerName).toBe('Sari')
  })
})

const pause = () => new Promise<void>((resolve) => setTimeout(resolve, 20))
