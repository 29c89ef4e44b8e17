/*
 * Fills the cart store, changes the shop behind its back through the database or the settings,
 * then calls refreshCart and reads the store again. The cart store and the app store outlive a
 * single test, so beforeEach loads both afresh and opens a database. Assertions read the cart
 * through a function, because a refresh replaces the cart object.
 */
import { beforeEach, expect, test } from 'vitest'
import { addProduct, receiveStock, variantsOf } from '../../catalog/testing/catalog-fixtures'
import type { ShopDatabase } from '../../core/database/database'
import { useAppStore } from '../../core/shop/app-store'
import { DEFAULT_SETTINGS, type SettingsPatch } from '../../core/shop/settings-store'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { updateCoupon } from '../../customers/coupons/coupon-store'
import { deleteCustomer } from '../../customers/customer-store'
import { setCustomerTier } from '../../customers/membership/tier-store'
import { addCoupon, addCustomer, addTier, couponForm } from '../../customers/testing/customer-fixtures'
import { cartProduct, cartWith } from '../testing/cart-fixtures'
import { attachCustomer } from './attach-customer'
import { useCartStore } from './cart-store'
import { refreshCart } from './refresh-cart'

let db: ShopDatabase
const store = () => useCartStore.getState()
const cart = () => store().cart
/**
 * Starts from the defaults each time, so nothing from an earlier call carries over.
 */
const hold = (settings: SettingsPatch) =>
  useAppStore.setState({ settings: { ...DEFAULT_SETTINGS, ...settings } })

beforeEach(async () => {
  runWith()
  hold({ membershipEnabled: 1, pointValue: 250 })
  db = await openTestShop()
  // The cart starts with one line, which is why goods added in the tests are found at index 1. An
  // empty cart would make refreshCart return at once.
  store().load(cartWith([{}]), null)
})

test('goods that are counted by now show what there is of them, at the price they were added at', async () => {
  const rice = await addProduct(db, { name: 'Beras', price: 15_000 })
  store().addProduct(rice)
  const before = cart()
  await refreshCart(db)
  // With nothing changed in the shop, the store must keep the same cart object.
  expect(cart()).toBe(before)

  // The price changes along with the stock, to show that only the stock is taken over.
  await db.run('UPDATE products SET track_stock = 1, stock = 50, price = 16000')
  await refreshCart(db)
  expect(cart().lines[1]).toMatchObject({ trackStock: true, stock: 50, pricing: { price: 15_000 } })
  // Only the line that changed is drawn again.
  expect(cart().lines[0]).toBe(before.lines[0])
})

test('a variant shows what there is of it, not of its product', async () => {
  const shirt = await addProduct(db, { trackStock: true, variants: [{ stock: 12 }, { stock: 3 }] })
  const [medium] = await variantsOf(db, shirt)
  store().addProduct(shirt, { variant: medium })
  await receiveStock(db, shirt, { variantId: medium?.id, qty: 4 })
  await refreshCart(db)
  // The variant began with 12 and received 4.
  expect(cart().lines[1]).toMatchObject({ stock: 16 })
})

test('a member has the tier and the points of now, and neither once membership is off', async () => {
  const sari = await addCustomer(db)
  await attachCustomer(db, sari)
  store().setRedeemPoints(5, 250)
  const gold = await addTier(db, { name: 'Gold', minSpend: 1_000_000, discountPercent: 5 })
  await setCustomerTier(db, sari.id, gold.id)
  hold({ membershipEnabled: 1, pointValue: 100 })
  await refreshCart(db)
  // The five points stay, but each is now worth 100 instead of 250.
  expect(cart()).toMatchObject({ memberTier: 'Gold', memberPercent: 5, redeemPoints: 5, pointValue: 100 })

  hold({ membershipEnabled: 0 })
  await refreshCart(db)
  expect(cart()).toMatchObject({ customerName: 'Sari', memberTier: null, memberPercent: 0, redeemPoints: 0 })

  await deleteCustomer(db, sari.id)
  await refreshCart(db)
  // The name is kept after the customer is deleted; only the flag tells.
  expect(cart()).toMatchObject({ customerName: 'Sari', isCustomerDeleted: true })
})

test('a coupon gives what it is worth now', async () => {
  const { id } = await addCoupon(db, { value: 5000 })
  store().setCoupon({ ...couponForm({ value: 5000 }), id })
  await updateCoupon(db, id, couponForm({ value: 1000 }))
  await refreshCart(db)
  expect(cart().coupon).toMatchObject({ value: 1000 })
})

test('what is tapped while the shop is read stays in the cart', async () => {
  store().addProduct(await addProduct(db, { name: 'Beras' }))
  await db.run('UPDATE products SET track_stock = 1')
  // Not awaited on purpose of the scenario: the refresh has already picked up its cart when the
  // next product goes in. On finding another cart in the store it starts over, so the result holds
  // both the new stock state and the added product.
  const refreshed = refreshCart(db)
  store().addProduct(cartProduct({ name: 'Teh' }))
  await refreshed
  expect(cart().lines).toMatchObject([{}, { trackStock: true }, { name: 'Teh' }])
})
