/*
 * Seeds the fnb demo with a known tax setup and reopens the held bills as carts, to check totals
 * and unsent items.
 */
import { expect, test } from 'vitest'
import { cartSubtotal } from '../../cashier/cart/cart-figures'
import { runAs } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { listOpenTables } from '../../editions/fnb/bills/table-bill-store'
import { hasUnsent } from '../../editions/fnb/kitchen/ticket-items'
import { loadHeldOrder } from '../../sales/held/load-held-order'
import { seedFnbDemoData } from './seed-fnb'

test("the two bills follow the shop's tax and open in the cart as they were stored", async () => {
  runAs('fnb')
  const db = await openTestShop()
  const tax = { taxRate: 10, serviceChargeRate: 5, taxInclusive: false, serviceChargeTaxable: true }
  expect(await seedFnbDemoData(db, null, { tax })).toEqual({ products: 8, tables: 2 })

  const opened = []
  for (const { orderId, label, total } of await listOpenTables(db)) {
    const cart = await loadHeldOrder(db, orderId)
    opened.push(cart && [label, total, cartSubtotal(cart), hasUnsent(cart.lines)])
  }
  // 72,000 plus 5 % service is 75,600, and 10 % tax on that gives 83,160; 36,000 becomes 41,580
  // the same way. Only the second bill has items still to be sent.
  expect(opened).toEqual([
    ['Meja 1', 83_160, 72_000, false],
    ['Meja 4', 41_580, 36_000, true],
  ])
})
