/*
 * Runs moving, merging, selling and switching of table bills against a shop database that is
 * opened anew for each test. Bills are seated straight into that database, while the cart in hand
 * lives in the global cart store. That store is not reset between the tests, so a test that needs
 * an empty or a given cart clears or loads it first. Refusals are recognised by the reason on the
 * error.
 */
import { beforeEach, expect, test } from 'vitest'
import { useCartStore } from '../../../cashier/cart/cart-store'
import { NO_TAX } from '../../../cashier/pricing/pricing'
import { cartLine, cartProduct, cartWith } from '../../../cashier/testing/cart-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { rewriteHeldWithin } from '../../../sales/held/held-order-store'
import { fileContent, hold, sell } from '../../../sales/testing/sale-fixtures'
import { saveBill, startNewTable, switchTable } from '../cashier/table-switching'
import { listSentTickets, markTicketSent } from '../kitchen/ticket-store'
import { sharesLeftOf } from '../sale/equal-shares'
import { splitShare } from './split-bill'
import { listOpenTables, mergeBills, transferTable } from './table-bill-store'

let db: ShopDatabase

beforeEach(async () => {
  runAs('fnb')
  db = await openTestShop()
})

const seat = (tableLabel: string, price = 10_000) => hold(db, { tableLabel, lines: [cartLine({ price })] })
const labels = async () => (await listOpenTables(db)).map(({ label }) => label)

test('moved and merged bills keep their lines and their tickets', async () => {
  const [target, source] = [await seat('1 + 2'), await seat('10', 7000)]
  for (const id of [target, source]) await markTicketSent(db, id)
  expect(await transferTable(db, target, '2')).toBe('Meja 2')
  // Table 2 comes before table 10: the labels are sorted by number and not as text.
  expect(await labels()).toEqual(['Meja 2', 'Meja 10'])

  await mergeBills(db, target, source, NO_TAX)
  expect(await listOpenTables(db)).toEqual([
    { orderId: target, label: 'Meja 2 + Meja 10', total: 17_000, itemCount: 2 },
  ])
  // The first ticket was sent before the move and keeps both old tables, though the bill now sits
  // at table 2. The source's ticket has come along under its own label.
  expect(await listSentTickets(db, target)).toMatchObject([
    { tableLabel: 'Meja 1 + Meja 2' },
    { tableLabel: 'Meja 10' },
  ])
})

test('the equal shares that are left stay with the bill until its rest changes', async () => {
  const orderId = await seat('4', 100_000)
  await switchTable(db, 'Meja 4')
  const inHand = () => useCartStore.getState()
  // Taking one of four shares leaves a count of 3 on the rest, which replaces the stored bill. The
  // cart is then cleared, so that the next switch has to read the bill back.
  await rewriteHeldWithin(db, orderId, splitShare(inHand().cart, 4, newId).rest, NO_TAX)
  inHand().clear()

  await switchTable(db, 'Meja 4')
  await saveBill(db)
  inHand().clear()
  await switchTable(db, 'Meja 4')
  expect(sharesLeftOf(inHand().cart)).toBe(3)
  // The count was stored with the subtotal of the rest. Another 5000 changes what is left to pay,
  // so three equal shares no longer describe it.
  inHand().addCustomItem({ name: 'Kopi', price: 5000, qty: 1 })
  expect(sharesLeftOf(inHand().cart)).toBeNull()
})

test('what is refused changes nothing', async () => {
  const [four, three, paid] = [await seat('1+2+3+4'), await seat('5+6+7'), await seat('8')]
  await sell(db, { heldOrderId: paid })
  const before = await fileContent(db)
  // Functions, so that each attempt starts when the loop below reaches it. ' + ' holds no table
  // name at all, and in '1 + meja 6' table 1 is the bill's own but 6 belongs to the other one. The
  // last attempt would join 4 + 3 = 7 tables.
  const attempts = [
    ['table-taken', () => transferTable(db, four, ' + ')],
    ['table-taken', () => transferTable(db, four, '1 + meja 6')],
    ['not-found', () => transferTable(db, paid, '9')],
    ['not-found', () => mergeBills(db, four, four, NO_TAX)],
    ['not-found', () => mergeBills(db, four, paid, NO_TAX)],
    ['too-many-tables', () => mergeBills(db, four, three, NO_TAX)],
  ] as const
  for (const [reason, attempt] of attempts) await expect(attempt()).rejects.toMatchObject({ reason })
  expect(await fileContent(db)).toBe(before)
})

test('a bill that is paid while it is being merged is charged once', async () => {
  const [target, source] = [await seat('1'), await seat('2')]
  const outcomes = await Promise.allSettled([
    mergeBills(db, target, source, NO_TAX),
    sell(db, { heldOrderId: source }),
  ])
  // Either may win, hence the sorting. When the sale is first, the merge finds no held source;
  // when the merge is first, the sale's held order is gone.
  expect(outcomes.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected'])
})

test('dishes that are tapped while the bill of a table opens join it', async () => {
  await seat('4')
  useCartStore.getState().clear()
  // Not awaited yet: the product is tapped while the bill is still loading.
  const opened = switchTable(db, 'Meja 4')
  useCartStore.getState().addProduct(cartProduct({ name: 'Kopi' }))
  await opened
  expect(useCartStore.getState().cart).toMatchObject({ tableLabel: 'Meja 4', lines: [{}, { name: 'Kopi' }] })
})

test('the cart is parked before another table takes its place, and stays when that fails', async () => {
  const inHand = () => useCartStore.getState().cart
  await seat('4')
  useCartStore.getState().load(cartWith([{ price: 5000 }], { tableLabel: 'Meja 1' }), null)
  // Table 4 has a stored bill, and '1 + 2' overlaps the table of the cart in hand.
  for (const taken of ['4', '1 + 2'])
    await expect(startNewTable(db, taken)).rejects.toMatchObject({ reason: 'table-taken' })

  await startNewTable(db, '2')
  expect(inHand()).toMatchObject({ tableLabel: 'Meja 2', lines: [] })
  await switchTable(db, 'Meja 1')
  expect(inHand()).toMatchObject({ tableLabel: 'Meja 1', lines: [{ qty: 1 }] })

  // The cart of table 1 now claims a table where another bill sits, so it cannot be saved there.
  useCartStore.getState().setTable('4')
  await expect(switchTable(db, 'Meja 4')).rejects.toMatchObject({ reason: 'table-taken' })
  expect(inHand().lines).toHaveLength(1)
  // The stored bill keeps table 1. Table 2 is absent, as its cart had no lines when it was left.
  expect(await labels()).toEqual(['Meja 1', 'Meja 4'])
})
