/*
 * Runs a delivery note through the real path, from a sale and a refund in a test shop to the
 * finished lines of text. The whole paper is compared at once, so a change in layout, order of
 * blocks or rounding shows up here.
 */
import { expect, test } from 'vitest'
import { cartLine } from '../../../cashier/testing/cart-fixtures'
import { addProduct } from '../../../catalog/testing/catalog-fixtures'
import { DEFAULT_SETTINGS } from '../../../core/shop/settings-store'
import { openTestShop } from '../../../core/testing/test-shop'
import { hold, lineOf, refund, sell } from '../../../sales/testing/sale-fixtures'
import { saveDispatch } from './delivery-note-store'
import { loadDeliveryNoteLines } from './print-delivery-note'

test('the note weighs the goods that are still delivered, and leaves out what is not known', async () => {
  const db = await openTestShop()
  const line = async (name: string, unit: string, qty: number) =>
    lineOf(await addProduct(db, { name, unit }), qty)
  // One of each is refunded below, so the expected weight is 2 ton + 500.5 kg + 250 gram = 2000 +
  // 500.5 + 0.25 = 2500.75 kg. The 10 sak are listed but add nothing, since their weight is not
  // known.
  const lines = [
    await line('Gabah', 'ton', 3),
    await line('Jagung', 'KG', 501.5),
    await line('Dedak', 'sak', 11),
    await line('Vanili', 'gram', 251),
    await line('Gaplek', 'kg', 1),
    cartLine({ productId: null, qty: 5 }),
  ]
  const { id: orderId } = await sell(db, { lines })
  // This leaves 0 of Gaplek, which drops off the note. The last line still has 4, but is left out
  // because it has no product.
  await refund(db, orderId, [1, 1, 1, 1, 1, 1])
  // Months count from 0 in a Date, so 2 is March and prints as 05/03/2026.
  await db.run("UPDATE orders SET number = 'S-1', note = ' Pagi ', paid_at = ?", [
    new Date(2026, 2, 5, 9, 7).getTime(),
  ])
  // The blank driver is stored as null, so no line for a driver is expected.
  await saveDispatch(db, orderId, { vehiclePlate: ' be 8123 yu ', driver: ' ' })

  expect((await loadDeliveryNoteLines(db, orderId, DEFAULT_SETTINGS))?.lines.map(({ text }) => text)).toEqual(
    [
      '================================',
      'SURAT JALAN',
      '================================',
      'No                           S-1',
      'Tanggal         05/03/2026 09:07',
      '--------------------------------',
      'No. kendaraan: BE 8123 YU',
      '--------------------------------',
      'BARANG',
      'Gabah',
      '                           2 ton',
      'Jagung',
      '                        500,5 KG',
      'Dedak',
      '                          10 sak',
      'Vanili',
      '                        250 gram',
      '--------------------------------',
      'Total berat           2500,75 kg',
      '--------------------------------',
      'Catatan: Pagi',
      '--------------------------------',
      'Pengirim                Penerima',
      ...['', '', ''],
      '(.........)          (.........)',
    ],
  )
  // A held order is not paid yet, so it has no note.
  expect(await loadDeliveryNoteLines(db, await hold(db), DEFAULT_SETTINGS)).toBeNull()
})
