/*
 * Runs delivery notes against a test shop, from issuing to the printed lines and the chat message.
 * The first two tests guard the numbering: one number per sale, a fresh count per day, and none
 * spent on a refused sale. The last follows a single note through edit, failed print, first print,
 * reprint and cancellation, so its steps build on each other and their order matters.
 */
import { expect, test } from 'vitest'
import { cartLine } from '../../../cashier/testing/cart-fixtures'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import { updateColumns } from '../../../core/database/columns'
import type { ShopDatabase } from '../../../core/database/database'
import { DAY } from '../../../core/format/day'
import { DEFAULT_SETTINGS } from '../../../core/shop/settings-store'
import { openTestShop } from '../../../core/testing/test-shop'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { fileContent, hold, lineOf, sell } from '../../../sales/testing/sale-fixtures'
import { DELIVERY_FEE_NAME } from '../sale/delivery-rules'
import { loadDeliveryNoteLines, printDeliveryNote } from './print-surat-jalan'
import {
  deliveryNoteNumbers,
  getDeliveryNote,
  issueDeliveryNote,
  markDeliveryNotePrinted,
  updateDeliveryNote,
} from './surat-jalan-store'
import { suratJalanMessage } from './surat-jalan-text'

/**
 * 5 March 2026, 09:07 local time, as months count from 0. The expected numbers and dates on paper
 * come from it.
 */
const at = new Date(2026, 2, 5, 9, 7).getTime()

/**
 * Turns a plain sale into a delivered one by writing its columns afterwards. Any `delivery_status`
 * but null is enough for `issueDeliveryNote`.
 */
async function sellDelivered(db: ShopDatabase, fields?: Parameters<typeof sell>[1]) {
  const { id: orderId } = await sell(db, fields)
  const address = 'Jl. Cendana Raya No. 45, Bekasi Timur'
  await updateColumns(db, 'orders', orderId, { delivery_status: 'PENDING', delivery_address: address })
  return orderId
}

test('a sale gets one number, counted from 1 each day, and keeps it', async () => {
  const db = await openTestShop()
  const [first, second, third] = [await sellDelivered(db), await sellDelivered(db), await sellDelivered(db)]
  // Two calls at once for the same sale must share a number; had each drawn its own, the second
  // sale below would not get 002.
  await Promise.all([issueDeliveryNote(db, first, null, at), issueDeliveryNote(db, first, null, at)])
  await issueDeliveryNote(db, second, null, at)
  await issueDeliveryNote(db, third, null, at + DAY)
  await cancelOrder(db, { orderId: first, userId: null })

  // Without a time given, a new note would carry the date of today, and a canceled sale would get
  // none. The old number shows that the stored note came back.
  expect((await issueDeliveryNote(db, first, null))?.number).toBe('SJ-20260305-001')
  // The third sale is a day later and starts at 001 again; an id without a note is simply absent
  // from the map.
  expect(Object.fromEntries(await deliveryNoteNumbers(db, [second, third, 'none']))).toEqual({
    [second]: 'SJ-20260305-002',
    [third]: 'SJ-20260306-001',
  })
})

test('no number is used up on a sale that is not paid and delivered', async () => {
  const db = await openTestShop()
  const canceled = await sellDelivered(db)
  await cancelOrder(db, { orderId: canceled, userId: null })
  // In order: canceled, paid but not delivered, on hold, and unknown.
  const ids = [canceled, (await sell(db)).id, await hold(db), 'none']
  // The content of the whole database is compared, so a sequence that moved without a note would
  // show up too.
  const before = await fileContent(db)
  for (const id of ids) expect(await issueDeliveryNote(db, id, null)).toBeNull()
  expect(await fileContent(db)).toBe(before)
})

test('the paper lists what is still shipped, and only a print that went through makes a reprint', async () => {
  const db = await openTestShop()
  const pipe = await addProduct(db, { name: 'Pipa PVC 3/4 inci tebal abu-abu', unit: 'meter' })
  const orderId = await sellDelivered(db, {
    lines: [
      lineOf(pipe, 2.5),
      lineOf(pipe, 1),
      cartLine({ name: DELIVERY_FEE_NAME, productId: null, qty: 2 }),
    ],
  })
  // One is taken off each line: 2.5 m becomes 1.5, the second pipe line falls to 0 and vanishes,
  // and the delivery fee still has 1 left, so it can only be missing because of what it is.
  await db.run('UPDATE order_items SET refunded_qty = 1')
  await db.run("UPDATE orders SET number = 'S-1', note = 'Ruko', delivery_courier = 'Ujang'")
  const { id = '', driver } = (await issueDeliveryNote(db, orderId, null, at)) ?? {}
  expect(driver).toBe('Ujang')
  // The blank driver clears the courier taken from the sale, the plate is put in capitals with
  // single spaces, and the line break in the note becomes a space.
  await updateDeliveryNote(db, id, { driver: ' ', vehiclePlate: ' b  1234 xyz', note: 'Di\nsamping' })
  const settings = { ...DEFAULT_SETTINGS, shopName: 'TB Maju', paperWidthMm: 58 } as const
  // The print fails, so `printed_at` must stay null; the paper below therefore has no reprint
  // mark.
  await expect(printDeliveryNote(db, orderId, id, { ...settings, printerAddress: 'gone' })).rejects.toThrow()

  const printout = await loadDeliveryNoteLines(db, orderId, settings)
  expect(printout?.lines.map(({ text }) => text)).toEqual([
    'TB Maju',
    '--------------------------------',
    'SURAT JALAN',
    'No               SJ-20260305-001',
    'Tgl             05/03/2026 09:07',
    'No. nota                     S-1',
    '--------------------------------',
    'Kepada: -',
    'Alamat: Jl. Cendana Raya No. 45,',
    '        Bekasi Timur',
    'Proyek: Ruko',
    'Sopir: -',
    'Kendaraan: B 1234 XYZ',
    '--------------------------------',
    'Barang yang dikirim:',
    '1. Pipa PVC 3/4 inci   1,5 meter',
    '   tebal abu-abu',
    '--------------------------------',
    'Jumlah: 1 jenis barang',
    'Catatan: Di samping',
    'Barang diterima dalam keadaan',
    'baik dan cukup.',
    '',
    '    Pengirim        Penerima',
    ...['', '', ''],
    '(______________)(______________)',
  ])
  // The same data in chat: the name of the item stays on one line and the quantity follows it.
  expect(printout && suratJalanMessage(printout.data).split('\n')).toEqual([
    '*SURAT JALAN SJ-20260305-001*',
    'TB Maju',
    'Tgl: 05/03/2026 09:07 · Nota S-1',
    'Kepada: -',
    'Alamat: Jl. Cendana Raya No. 45, Bekasi Timur',
    'Proyek: Ruko',
    'Sopir: - · Kendaraan: B 1234 XYZ',
    '',
    '1. Pipa PVC 3/4 inci tebal abu-abu: 1,5 meter',
    '',
    'Catatan: Di samping',
  ])

  // The second mark must not move the time of the first print.
  await markDeliveryNotePrinted(db, id, at + 1)
  await markDeliveryNotePrinted(db, id, at + 2)
  expect((await getDeliveryNote(db, orderId))?.printedAt).toBe(at + 1)
  // Index 3 follows the shop name, a rule and the title, which is where the marks go. The wider
  // paper also shows the signature bar at its cap of 16 underscores.
  const wide = await loadDeliveryNoteLines(db, orderId, { ...settings, paperWidthMm: 80 })
  expect(wide?.lines[3]?.text).toBe('** CETAK ULANG **')
  expect(wide?.lines.at(-1)?.text).toBe('   (________________)      (________________)')

  await cancelOrder(db, { orderId, userId: null })
  // The cancel mark now takes index 3 ahead of the reprint mark, and the paper ends at the note
  // because a canceled one has no room to sign.
  const canceled = (await loadDeliveryNoteLines(db, orderId, settings))?.lines.map(({ text }) => text)
  expect([canceled?.[3], canceled?.at(-1)]).toEqual(['*** DIBATALKAN ***', 'Catatan: Di samping'])
})
