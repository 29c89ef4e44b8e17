/*
 * Runs billStockShortfalls against a test shop where one product is stocked in kilos and sold in
 * sacks of 40.
 */
import { expect, test } from 'vitest'
import { EMPTY_CART } from '../../../cashier/cart/cart-types'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import { openTestShop } from '../../../core/testing/test-shop'
import { hold, lineOf } from '../../../sales/testing/sale-fixtures'
import { billStockShortfalls } from './bill-stock-store'

test('sacks are weighed against a stock in kilos, in the cart and in other held orders', async () => {
  const db = await openTestShop()
  const cement = await addProduct(db, { name: 'Semen', unit: 'kg', stock: 100 })
  const sacks = (qty: number) => ({ ...lineOf(cement, qty), unit: 'sak', unitId: 'sak', unitFactor: 40 })
  await hold(db, { ...EMPTY_CART, lines: [sacks(1)] })

  // The held sack takes 40 of the 100, which leaves 60; one sack and 20 kilos need exactly 60, and
  // that still fits.
  expect(await billStockShortfalls(db, [sacks(1), lineOf(cement, 20)], null)).toEqual([])
  expect(await billStockShortfalls(db, [sacks(2)], null)).toEqual([
    { name: 'Semen', need: 80, available: 60 },
  ])
})
