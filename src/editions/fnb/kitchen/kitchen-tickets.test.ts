/*
 * Runs kitchen tickets from order to paper against a test shop database and a fake printer link,
 * and checks that each portion reaches the kitchen once. Most tests print, change the bill through
 * the cart or a sale, print again, and then compare the dishes on paper. Several hold the printer
 * in the middle of a ticket, because a bill may be changed, split or paid before the outcome is
 * known. The last two need no printer: they check line widths and the reading of damaged stored
 * items.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { useCartStore } from '../../../cashier/cart/cart-store'
import { NO_TAX } from '../../../cashier/pricing/pricing'
import { cartLine } from '../../../cashier/testing/cart-fixtures'
import type { ShopDatabase, Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { DEFAULT_SETTINGS } from '../../../core/shop/settings-store'
import { shopState } from '../../../core/shop/start-up'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { setSerialLink } from '../../../platform/serial/current-serial-link'
import { ClosedFileError } from '../../../platform/sqlite/connection'
import { PaperLink } from '../../../print/testing/paper-link'
import { createSale } from '../../../sales/checkout/create-sale'
import { rewriteHeldWithin } from '../../../sales/held/held-order-store'
import { fileContent, hold, refund, saleInput, sell } from '../../../sales/testing/sale-fixtures'
import { type BillSplit, splitCart, splitShare } from '../bills/split-bill'
import { mergeBills } from '../bills/table-bill-store'
import { saveBill, switchTable } from '../cashier/table-switching'
import { buildOrderTicket } from './build-ticket'
import { hasUnsent, parseTicketItems } from './ticket-items'
import { printFailedTicket, printOrderTicket } from './ticket-printing'
import { getTicketData, listSentTickets, markTicketSent } from './ticket-store'

/**
 * printOrderTicket throws 'not-configured' while there is no printer address, so the tests that
 * print need one.
 */
const SETTINGS = { ...DEFAULT_SETTINGS, printerAddress: 'printer' }

let db: ShopDatabase
let link: PaperLink
let orderId: string

// Each test starts from a held bill of two Soto and one Teh of which the kitchen has heard
// nothing.
beforeEach(async () => {
  runAs('fnb')
  db = await openTestShop()
  const addons = [{ id: 'telur', name: 'Telur', price: 5000, qty: 2 }]
  const lines = [cartLine({ name: 'Soto', qty: 2, addons, note: 'kuah pisah' }), cartLine({ name: 'Teh' })]
  orderId = await hold(db, { tableLabel: 'Meja 5', lines })
  link = new PaperLink('printer')
  setSerialLink(link)
  // The pauses between the pieces of a print pass at once.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }).setTimerTickMode('nextTimerAsync')
})
afterEach(() => vi.useRealTimers())

/**
 * Takes the paper away: the next call sees only what was printed since.
 */
const printed = () => link.takePrintout().lines.map(({ text }) => text)
/**
 * Changes the row behind the cart's back and leaves sent_qty alone, so the added quantity is
 * unsent.
 */
const addSoto = (qty: number) =>
  db.run("UPDATE order_items SET qty = qty + ? WHERE name_snapshot = 'Soto'", [qty])

test('the kitchen hears of every portion once', async () => {
  // Both start at once. Whichever transaction comes first puts the portions on its ticket; the
  // other then finds no items and prints nothing, so one set of dishes is on paper.
  await Promise.all([printOrderTicket(db, orderId, SETTINGS), printOrderTicket(db, orderId, SETTINGS)])
  expect(printed().filter((text) => /^(\d+x| {2}|\*)/.test(text))).toEqual([
    '2x Soto',
    '  + Telur x2',
    '  * kuah pisah',
    '1x Teh',
  ])

  // 2.5 ordered less 2 sent leaves 0.5, and what was sent before makes it a follow-up.
  await addSoto(0.5)
  await printOrderTicket(db, orderId, SETTINGS)
  expect(printed().filter((text) => /x [A-Z]|\*\*/.test(text))).toEqual(['** TAMBAHAN **', '0,5x Soto'])

  // With nothing unsent, markTicketSent returns before it writes, and a reprint only reads. The
  // file must therefore be the same afterwards, although the paper shows the full 2.5.
  const before = await fileContent(db)
  await markTicketSent(db, orderId)
  await printOrderTicket(db, orderId, SETTINGS, true)
  expect(printed().filter((text) => /x [A-Z]|\*\*/.test(text))).toEqual([
    '** CETAK ULANG **',
    '2,5x Soto',
    '1x Teh',
  ])
  expect(await fileContent(db)).toBe(before)
  // The newest row holds only the 0.5 of the follow-up, not the total.
  expect(await db.getFirst('SELECT items FROM kitchen_tickets ORDER BY rowid DESC')).toEqual({
    items: '[{"name":"Soto","qty":0.5,"addons":["Telur x2"],"note":"kuah pisah"}]',
  })
})

/** Keeps the printer from answering until it is told how the print ends. */
function holdPrinter() {
  // Kept so that repair can put the working write back.
  const write = link.write.bind(link)
  let answer = (_isPrinted: boolean) => {}
  // One promise serves all writes: those before the answer wait for it, and those after it pass or
  // fail at once.
  const isPrinted = new Promise<boolean>((resolve) => {
    answer = resolve
  })
  link.write = async (...args) => {
    if (!(await isPrinted)) throw new Error('Out of paper')
    await write(...args)
  }
  // Our patience must not end at once.
  vi.setTimerTickMode('manual')
  return {
    end(outcome: boolean) {
      answer(outcome)
      vi.setTimerTickMode('nextTimerAsync')
    },
    // Needed after a failure, since the settled promise would refuse every later print as well.
    repair: () => {
      link.write = write
    },
  }
}

/** How often each dish was on paper since the last look. */
function portionsPrinted() {
  const portions: Record<string, number> = {}
  for (const text of printed()) {
    // "0,5x Soto" gives "0,5" and "Soto", counted as 0.5. Other lines leave the dish empty and are
    // skipped.
    const [, qty = '', dish = ''] = /^([\d,]+)x (.+)$/.exec(text) ?? []
    if (dish) portions[dish] = (portions[dish] ?? 0) + Number(qty.replace(',', '.'))
  }
  return portions
}

/**
 * Reads the store anew on each call; a state kept from before a change would still show the old
 * cart.
 */
const inHand = () => useCartStore.getState()
async function openBill() {
  inHand().clear()
  await switchTable(db, 'Meja 5')
  return inHand().cart
}
async function payPart({ part, rest }: BillSplit) {
  // Rewrites the held bill to the rest as part of saving the sale, so the dishes end up divided
  // between two orders.
  const afterSave = (tx: Statements) => rewriteHeldWithin(tx, orderId, rest, NO_TAX)
  return [orderId, (await createSale(db, { ...saleInput(), cart: part, afterSave })).id]
}

/** What may become of a bill while its ticket is at the printer; each gives the orders that hold its dishes. */
const CHANGES: [string, () => Promise<string[]>][] = [
  [
    'grows by a dish',
    async () => {
      await openBill()
      inHand().addCustomItem({ name: 'Kopi', price: 5000, qty: 1 })
      return [await saveBill(db)]
    },
  ],
  [
    'is paid',
    async () => {
      const cart = await openBill()
      return [(await createSale(db, { ...saleInput(), cart, heldOrderId: orderId })).id]
    },
  ],
  [
    'joins another table',
    async () => {
      // Only the target is returned, as it holds the dishes of both bills afterwards.
      const target = await hold(db, { tableLabel: 'Meja 6', lines: [cartLine({ name: 'Kopi' })] })
      await mergeBills(db, target, orderId, NO_TAX)
      return [target]
    },
  ],
  [
    'is paid for one dish',
    async () => {
      // One of the two Soto is paid; the other stays on the held bill with the Teh.
      const cart = await openBill()
      return payPart(splitCart(cart, ({ name }) => (name === 'Soto' ? 1 : 0), newId))
    },
  ],
  ['is paid by a third', async () => payPart(splitShare(await openBill(), 3, newId))],
]

// Five changes with two outcomes each make ten runs.
describe.each(CHANGES)('of a bill that %s while its ticket is at the printer', (_, change) => {
  test.each([true, false])('the kitchen hears of every dish once (printed: %s)', async (isPrinted) => {
    const printer = holdPrinter()
    // Turns a failure into false right away, so that the rejection has a handler while the bill is
    // being changed.
    const print = printOrderTicket(db, orderId, SETTINGS).then(
      () => true,
      () => false,
    )
    // Once the link has been called, the portions are on the ticket. Changing the bill earlier
    // would test an ordinary print instead.
    await vi.waitFor(() => expect(link.calls).not.toEqual([]))
    const orders = await change()
    printer.end(isPrinted)
    expect(await print).toBe(isPrinted)
    printer.repair()

    // Must be read before the orders are printed again, or the two rounds of paper would run
    // together.
    const first = portionsPrinted()
    for (const id of orders) await printOrderTicket(db, id, SETTINGS)
    const later = portionsPrinted()
    // Kopi was never on the held ticket, so it is left out. The food must be complete in the first
    // round if that came out, otherwise in the later one.
    const { Kopi: _coffee, ...food } = isPrinted ? first : later
    expect(food).toEqual({ Soto: 2, Teh: 1 })
    expect(isPrinted ? later : first).not.toHaveProperty('Soto')
  })
})

test('a failed ticket is printed again for a bill that lies in the cart, and is then known there', async () => {
  const printer = holdPrinter()
  const print = printOrderTicket(db, orderId, SETTINGS)
  // The cart takes its copy while the ticket is still printing, so it has to learn of the failure
  // afterwards.
  await openBill()
  printer.end(false)
  await expect(print).rejects.toMatchObject({ reason: 'write-failed' })
  expect(hasUnsent(inHand().cart.lines)).toBe(true)
  printer.repair()
  // The restarted ticket keeps its id, by which the copy in the cart recognises its portions as
  // told.
  await printFailedTicket(db, orderId, SETTINGS)
  expect(portionsPrinted()).toEqual({ Soto: 2, Teh: 1 })
  expect(hasUnsent(inHand().cart.lines)).toBe(false)

  // Neither saving the bill from the cart nor asking for the failed ticket again may bring a
  // second portion.
  await printOrderTicket(db, await saveBill(db), SETTINGS)
  await printFailedTicket(db, orderId, SETTINGS)
  expect(portionsPrinted()).toEqual({})
})

test('a portion that is taken off while its ticket prints, and ordered again later, is cooked again', async () => {
  const printer = holdPrinter()
  const print = printOrderTicket(db, orderId, SETTINGS)
  const soto = (await openBill()).lines[0]?.key ?? ''
  // Two are on paper but the bill now wants one, so only one may count as sent. Back at two, one
  // is unsent again.
  inHand().setQty(soto, 1)
  printer.end(true)
  await print
  expect(portionsPrinted()).toEqual({ Soto: 2, Teh: 1 })
  inHand().setQty(soto, 2)
  await printOrderTicket(db, await saveBill(db), SETTINGS)
  expect(portionsPrinted()).toEqual({ Soto: 1 })
})

test('a table that is paid in equal shares has whole dishes on its ticket when that is printed again', async () => {
  await printOrderTicket(db, orderId, SETTINGS)
  await payPart(splitShare(await openBill(), 3, newId))
  // Clears the first ticket off the paper, so that only the reprint is counted.
  portionsPrinted()
  // The order now holds only a share of each dish; the reprint adds sharedQty back to reach 2 and
  // 1.
  await printOrderTicket(db, orderId, SETTINGS, true)
  expect(portionsPrinted()).toEqual({ Soto: 2, Teh: 1 })
})

test('a ticket that is printed again has a dish as it was weighed at last', async () => {
  await printOrderTicket(db, orderId, SETTINGS)
  const soto = (await openBill()).lines[0]?.key ?? ''
  // Lowered from 2 after the ticket was printed: the reprint must follow the bill, not the stored
  // ticket, and show 1.2 even though the bill is then split.
  inHand().setQty(soto, 1.2)
  await payPart(splitShare(inHand().cart, 4, newId))
  portionsPrinted()
  await printOrderTicket(db, orderId, SETTINGS, true)
  expect(portionsPrinted()).toEqual({ Soto: 1.2, Teh: 1 })
})

test('of a paid order, the kitchen hears of what has not come back', async () => {
  const { id } = await sell(db, { lines: [cartLine({ name: 'Soto', qty: 3 }), cartLine({ name: 'Teh' })] })
  // Takes back one of each: 3 - 1 leaves two Soto, while the Teh is refunded in full and drops out
  // of the query.
  await refund(db, id, [1, 1])
  await printOrderTicket(db, id, SETTINGS)
  expect(portionsPrinted()).toEqual({ Soto: 2 })
  expect((await getTicketData(db, id))?.items).toEqual([])
})

test('a ticket that comes out while another window has the shop counts as sent once the shop is back', async () => {
  shopState.setState({ kind: 'elsewhere' }, true)
  const write = link.write.bind(link)
  let isOver = false
  link.write = async (...args) => {
    await write(...args)
    isOver = true
  }
  // Lets the ticket start, but refuses transactions once something is on paper, as a closed file
  // would. The count can then only be stored through the database that the shop state brings back.
  const before: ShopDatabase = {
    ...db,
    exclusiveTransaction: (task) =>
      isOver ? Promise.reject(new ClosedFileError()) : db.exclusiveTransaction(task),
  }
  // A minute on the fake clock, which passes without a real wait.
  setTimeout(() => shopState.setState({ kind: 'open', db }, true), 60_000)
  await printOrderTicket(before, orderId, SETTINGS)
  expect(portionsPrinted()).toEqual({ Soto: 2, Teh: 1 })
  expect(await listSentTickets(db, orderId)).toHaveLength(1)
  expect(await getTicketData(db, orderId)).toMatchObject({ items: [], isPrinting: false })
})

test('a print that fails counts nothing as sent', async () => {
  // The address is checked before the order is looked up, so even an unknown order gives
  // 'not-configured' here and 'write-failed' below.
  await expect(printOrderTicket(db, 'gone', DEFAULT_SETTINGS)).rejects.toMatchObject({
    reason: 'not-configured',
  })
  await expect(printOrderTicket(db, 'gone', SETTINGS)).rejects.toMatchObject({ reason: 'write-failed' })
  link.write = () => Promise.reject(new Error('Out of reach'))
  await expect(printOrderTicket(db, orderId, SETTINGS)).rejects.toMatchObject({ reason: 'write-failed' })
  // The failed ticket released its portions: no row is stored, and both dishes are unsent again.
  expect(await listSentTickets(db, orderId)).toEqual([])
  expect((await getTicketData(db, orderId))?.items).toHaveLength(2)
})

test.each([32, 48])('no line of a ticket is wider than %i columns', (columns) => {
  // Serves as dish, addon and both notes, so each way of wrapping is tried.
  const long = 'sambal matah dipisah dan kerupuk yang banyak sekali untuk semua orang'
  const items = [{ name: long, qty: 12, addons: [long], note: long }]
  const head = { tableLabel: null, queueNo: 7, orderType: 'TAKEAWAY', number: 'S-1', at: 0 } as const
  const lines = buildOrderTicket({ ...head, followUp: false, reprint: false, items, note: long }, columns)
  expect(lines.slice(0, 2).map(({ text }) => text)).toEqual(['ANTREAN 7', 'BUNGKUS'])
  // A double-size letter counts as two columns: 17 of them would already be too wide for 32.
  expect(lines.filter(({ text, size }) => text.length * (size ? 2 : 1) > columns)).toEqual([])
})

// Text that is no array gives no items. Elements without a name are dropped, while a named one is
// kept with its bad members replaced: quantity "x" becomes 0, addon 1 becomes "1", note 2 becomes
// null.
test.each([
  ['not json', []],
  ['{"name":"Teh"}', []],
  [
    '[3,null,{"qty":1},{"name":"Teh","qty":"x","addons":[1],"note":2}]',
    [{ name: 'Teh', qty: 0, addons: ['1'], note: null }],
  ],
])('a damaged ticket %s', (text, items) => {
  expect(parseTicketItems(text)).toEqual(items)
})
