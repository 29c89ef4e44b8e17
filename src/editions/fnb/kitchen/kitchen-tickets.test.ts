import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCartStore } from '../../../cashier/cart/cart-store'
import { cartLine } from '../../../cashier/testing/cart-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { DEFAULT_SETTINGS } from '../../../core/shop/settings-store'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { setSerialLink } from '../../../platform/serial/current-serial-link'
import { PaperLink } from '../../../print/testing/paper-link'
import { fileContent, hold } from '../../../sales/testing/sale-fixtures'
import { switchTable } from '../cashier/table-switching'
import { buildOrderTicket } from './build-ticket'
import { parseTicketItems } from './ticket-items'
import { printOrderTicket } from './ticket-printing'
import { getTicketData, listSentTickets, markTicketSent } from './ticket-store'

const SETTINGS = { ...DEFAULT_SETTINGS, printerAddress: 'printer' }

let db: ShopDatabase
let link: PaperLink
let orderId: string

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

const printed = () => link.takePrintout().lines.map(({ text }) => text)
const addSoto = (qty: number) =>
  db.run("UPDATE order_items SET qty = qty + ? WHERE name_snapshot = 'Soto'", [qty])

test('the kitchen hears of every portion once', async () => {
  await Promise.all([printOrderTicket(db, orderId, SETTINGS), printOrderTicket(db, orderId, SETTINGS)])
  expect(printed().filter((text) => /^(\d+x| {2}|\*)/.test(text))).toEqual([
    '2x Soto',
    '  + Telur x2',
    '  * kuah pisah',
    '1x Teh',
  ])

  await addSoto(0.5)
  await printOrderTicket(db, orderId, SETTINGS)
  expect(printed().filter((text) => /x [A-Z]|\*\*/.test(text))).toEqual(['** TAMBAHAN **', '0,5x Soto'])

  const before = await fileContent(db)
  await markTicketSent(db, orderId)
  await printOrderTicket(db, orderId, SETTINGS, true)
  expect(printed().filter((text) => /x [A-Z]|\*\*/.test(text))).toEqual([
    '** CETAK ULANG **',
    '2,5x Soto',
    '1x Teh',
  ])
  expect(await fileContent(db)).toBe(before)
  expect(await db.getFirst('SELECT items FROM kitchen_tickets ORDER BY rowid DESC')).toEqual({
    items: '[{"name":"Soto","qty":0.5,"addons":["Telur x2"],"note":"kuah pisah"}]',
  })
})

test('what was ordered while the printer ran is still to be sent', async () => {
  const ticket = await getTicketData(db, orderId)
  await addSoto(1)
  await markTicketSent(db, orderId, 1, ticket ?? undefined)
  expect((await getTicketData(db, orderId))?.items).toMatchObject([{ name: 'Soto', qty: 1 }])
})

test('a table that is opened while its ticket prints knows what was sent', async () => {
  useCartStore.getState().clear()
  await Promise.all([printOrderTicket(db, orderId, SETTINGS), switchTable(db, 'Meja 5')])
  expect(useCartStore.getState().cart.lines.map(({ sentQty }) => sentQty)).toEqual([2, 1])
})

test('a print that fails counts nothing as sent', async () => {
  await expect(printOrderTicket(db, 'gone', DEFAULT_SETTINGS)).rejects.toMatchObject({
    reason: 'not-configured',
  })
  await expect(printOrderTicket(db, 'gone', SETTINGS)).rejects.toMatchObject({ reason: 'write-failed' })
  link.write = () => Promise.reject(new Error('Out of reach'))
  await expect(printOrderTicket(db, orderId, SETTINGS)).rejects.toMatchObject({ reason: 'write-failed' })
  expect(await listSentTickets(db, orderId)).toEqual([])
  expect((await getTicketData(db, orderId))?.items).toHaveLength(2)
})

test.each([32, 48])('no line of a ticket is wider than %i columns', (columns) => {
  const long = 'sambal matah dipisah dan kerupuk yang banyak sekali untuk semua orang'
  const items = [{ name: long, qty: 12, addons: [long], note: long }]
  const head = { tableLabel: null, queueNo: 7, orderType: 'TAKEAWAY', number: 'S-1', at: 0 } as const
  const lines = buildOrderTicket({ ...head, followUp: false, reprint: false, items, note: long }, columns)
  expect(lines.slice(0, 2).map(({ text }) => text)).toEqual(['ANTREAN 7', 'BUNGKUS'])
  expect(lines.filter(({ text, size }) => text.length * (size ? 2 : 1) > columns)).toEqual([])
})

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
