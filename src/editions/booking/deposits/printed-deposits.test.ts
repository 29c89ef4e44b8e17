/*
 * Makes one sale per edition that involves a deposit, loads its receipt and adds up the payment
 * lines. A payment that is missing from the receipt, or named twice, throws the sum off the
 * expected total. Each maker gives the id of its sale, from which the receipt is loaded.
 */
import { expect, test } from 'vitest'
import { cartLine, cartWith } from '../../../cashier/testing/cart-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { DEFAULT_SETTINGS } from '../../../core/shop/settings-store'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { loadReceiptLines } from '../../../print/receipt/print-loaders'
import { divideParts } from '../../../sales/payment/tendering'
import { lineOf, sell } from '../../../sales/testing/sale-fixtures'
import { agenSaleInput } from '../../trade/sale/trade-sale-input'
import { addReturnable } from '../../trade/testing/container-fixtures'
import { closeWithKeptFee } from './kept-fee'

const NOBODY = { customerId: null, customerName: null, userId: null }
/**
 * Together 195,000; splitTheRest adds a deposit of 20,000 to reach its price of 215,000.
 */
const PARTS = [
  { method: 'CASH', amount: 165_000 },
  { method: 'TRANSFER', amount: 30_000 },
] as const

async function lendGallons(db: ShopDatabase) {
  const line = lineOf(await addReturnable(db), 3, { container: { mode: 'NEW', deposit: 45_000 } })
  const cart = cartWith([], { lines: [line], customerId: (await addCustomer(db)).id })
  const extras = agenSaleInput({ cart, method: 'CASH', delivery: null, userId: null })
  return (await sell(db, { cart, split: divideParts(PARTS, 135_000).ofSale, ...extras })).id
}

async function splitTheRest(db: ShopDatabase) {
  const fromDeposit = { amount: 20_000, method: 'TRANSFER', note: 'DP' }
  return (await sell(db, { lines: [cartLine({ price: 215_000 })], split: PARTS, fromDeposit })).id
}

/**
 * No booking stands behind this fee, so the close step has nothing to do.
 */
const keepDeposit = (db: ShopDatabase) =>
  closeWithKeptFee(db, { kind: 'NO_SHOW', kept: 75_000, method: 'CASH', ...NOBODY }, async () => undefined)

test.each([
  { edition: 'agen', sale: 'a split sale with a container deposit', make: lendGallons, total: 195_000 },
  { edition: 'laundry', sale: 'a split sale with a deposit', make: splitTheRest, total: 215_000 },
  { edition: 'booking', sale: 'a fee kept from a deposit', make: keepDeposit, total: 75_000 },
] as const)('the receipt of $sale names each payment once, and they add up', async (given) => {
  runAs(given.edition)
  const db = await openTestShop()
  const receipt = await loadReceiptLines(db, (await given.make(db)) ?? '', DEFAULT_SETTINGS)
  const amounts = (receipt?.lines ?? []).flatMap(({ text }) => {
    // The lazy .*? leaves the whole number at the end of the line to the group; a greedy one would
    // leave it a single character. Lines that do not start with one of the payment names give no
    // amount and drop out.
    const [, amount] = /^(?:Dari DP|Tunai|Transfer) .*?([\d.]+)$/.exec(text) ?? []
    // Dots group the thousands: 165.000 must lose its dot, or Number would read it as 165.
    return amount ? [Number(amount.replaceAll('.', ''))] : []
  })
  expect(amounts.reduce((sum, amount) => sum + amount, 0)).toBe(given.total)
})
