/*
 * Drives the trade edition through the buying of farm loads by weight, from the purchase form to
 * the farmer's debt, the sale and its delivery note. Products, shift and sale are written straight
 * into the shop's database, while the steps under test go through the page. Results are then read
 * from three sides: the screen, the shared or printed text, and the database. The second test
 * follows a half-filled purchase through locks, a slow save and leaving, with the clock set by
 * hand.
 */
import { expect } from '@playwright/test'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { FARM_BOOKS } from '../src/editions/trade/testing/farm-fixtures'
import { shiftFigures } from '../src/sales/shifts/shift-store'
import { checkBooks } from '../src/sales/testing/check-books'
import { lineOf, sell, startShift } from '../src/sales/testing/sale-fixtures'
import { button, field, radio, tapTwice } from './rig/counter'
import { shareByDownload, sharedBy } from './rig/sharing'
import { OWNER_PIN, typePin } from './rig/steps'
import { test } from './rig/test'

test('a load is bought on credit, paid off and sent on with a delivery note', async ({
  openShop,
  page,
  context,
}) => {
  await shareByDownload(context)
  const shop = await openShop({ edition: 'devuveruv', now: '2026-03-10T09:00', hasPrinter: true })
  const shiftId = await startShift(shop.db, 5_000_000)
  const gabah = await addProduct(shop.db, { name: 'Gabah', unit: 'kg', price: 7000, trackStock: true })
  await addProduct(shop.db, { name: 'Jagung', unit: 'kg', trackStock: true })

  await shop.open('/stock/farmers')
  await button(page, 'Beli dari petani').click()
  await expect(radio(page, 'Gabah')).toBeChecked()
  await field(page, /^Nama petani/).fill('Pak Budi')
  await field(page, 'Berat kotor (kg)').fill('1000')
  await field(page, /^Kadar air standar/).fill('14')
  await field(page, /^Kadar air terukur/).fill('18')
  await field(page, 'Kotoran (%)').fill('2')
  // Dry matter counts: (100 - 18) / (100 - 14) is 0.9535, times 0.98 for 2 % dirt is 0.9344, so
  // 6.56 % is taken off. From 1000 kg that leaves 934.4 kg, at 5000 each 4,672,000. After
  // 4,000,000 paid now, 672,000 stays owed.
  await expect(field(page, /^Potongan/)).toHaveValue('6.56')
  await field(page, 'Harga beli per kg').fill('5000')
  await field(page, /^Dibayar sekarang/).fill('4000000')
  await tapTwice(page, 'Simpan pembelian · Rp 4.672.000')
  await expect(page.getByText(/Gabah: 934,4 kg.*Rp 672\.000/)).toBeVisible()
  await button(page, 'Beli lagi').click()
  await expect(page.getByText('Stok sekarang 934,4 kg')).toBeVisible()
  await radio(page, 'Jagung').click()
  // The standard moisture is remembered for each product: Jagung has none yet, while Gabah brings
  // back the 14 of the purchase just saved.
  await expect(field(page, /^Kadar air standar/)).toHaveValue('')
  await radio(page, 'Gabah').click()
  await expect(field(page, /^Kadar air standar/)).toHaveValue('14')

  await page.goBack()
  await button(page, /^Pak Budi/).click()
  await field(page, 'Jumlah dibayar').fill('72000')
  // Another farmer's card would drop it as this one's does.
  await button(page, /^Pak Budi/).click()
  await button(page, 'Lanjut mengisi').click()
  await tapTwice(page, 'Bayar petani')
  await expect(page.getByText('Tercatat: dibayar Rp 72.000.')).toBeVisible()
  expect((await sharedBy(button(page, 'Kirim rekap ke petani'))).text).toContain('SISA UTANG: Rp 600.000')
  // Only 600,000 is still owed after the 72,000, so 100,000 of this is too much and is not
  // recorded. With nothing left to pay, the farmer drops out of the list.
  await field(page, 'Jumlah dibayar').fill('700000')
  await button(page, 'Bayar petani').click()
  await expect(page.getByText(/Kelebihan Rp 100\.000 tidak dicatat/)).toBeVisible()
  await expect(button(page, /^Pak Budi/)).toBeHidden()
  // 4,000,000 at the purchase, then 72,000 and 600,000, make 4,672,000. Had the excess been
  // booked, the drawer would be short by 100,000 in the figures.
  expect(await shiftFigures(shop.db, shiftId)).toMatchObject({ payOut: 4_672_000 })

  const { id: orderId } = await sell(shop.db, { lines: [lineOf(gabah, 500)] })
  await shop.open(`/transaction/${orderId}`)
  await button(page, 'Surat jalan').click()
  await field(page, /^Nomor kendaraan/).fill('be 8123 yu')
  await field(page, /^Nama sopir/).fill('Ujang')
  // What was typed last is on the paper, although its field was not left before.
  expect((await sharedBy(button(page, 'Bagikan struk'))).text).toContain(
    'No. kendaraan: BE 8123 YU\nSopir: Ujang',
  )
  await button(page, 'Cetak surat jalan').click()
  await expect(page.getByText('Struk terkirim ke printer.')).toBeVisible()
  expect(shop.printer.takePrintout().lines.map(({ text }) => text)).toContain(
    'Total berat               500 kg',
  )
  // The system's Back leaves no field.
  await field(page, /^Nama sopir/).fill('Darto')
  await page.goBack()
  // Nothing on the page tells when the name has been stored, so the database is polled. The query
  // needs no condition, as this shop has a single order.
  await expect
    .poll(() => shop.db.getFirst('SELECT driver_name AS driver FROM orders'))
    .toEqual({ driver: 'Darto' })
  expect(await checkBooks(shop.db, { edition: FARM_BOOKS })).toEqual([])
})

test('a load that is being weighed outlasts the lock, until it is saved or left', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'devuveruv', now: '2026-03-10T09:00' })
  await addProduct(shop.db, { name: 'Gabah', unit: 'kg', trackStock: true })
  await addProduct(shop.db, { name: 'Jagung', unit: 'kg', trackStock: true })
  const gross = field(page, 'Berat kotor (kg)')
  const anew = button(page, 'Mulai baru')
  // Locks the app, moves the clock while it is locked, then unlocks and walks back to the purchase
  // form. It returns once the form is visible, so what the weight field holds next is what
  // survived the lock.
  const sleepUntil = async (time: string) => {
    await (await shop.bridge()).evaluate((app) => app.lock())
    await shop.setClock(`2026-03-10T${time}`)
    await typePin(page, OWNER_PIN)
    await button(page, 'Menu').click()
    await button(page, 'Beli dari petani').click()
    await expect(gross).toBeVisible()
  }
  await shop.open('/stock/purchase')
  await radio(page, 'Jagung').click()
  await gross.fill('812,5')
  await field(page, /^Kadar air standar/).fill('14')
  await field(page, /^Kadar air terukur/).fill('18')
  await field(page, 'Harga beli per kg').fill('5000')
  // The help opens the page a second time: the load stands on the first one only.
  await button(page, 'Bantuan halaman ini').click()
  await button(page, 'Bantuan lainnya').click()
  await button(page, 'Cara menghitung potongan kadar air dan kotoran').click()
  await button(page, 'Buka halamannya').click()
  await expect(gross).toHaveValue('')
  await sleepUntil('09:50')
  await expect(gross).toHaveValue('812,5')
  await expect(radio(page, 'Jagung')).toBeChecked()
  // It still follows its readings.
  await expect(field(page, /^Potongan/)).toHaveValue('4.65')
  await field(page, /^Kadar air terukur/).fill('')
  await expect(field(page, /^Potongan/)).toHaveValue('0')

  // The lock comes while it is being saved.
  await shop.db.exclusiveTransaction(async () => {
    await button(page, /^Simpan pembelian/).click()
    await (await shop.bridge()).evaluate((app) => app.lock())
  })
  await sleepUntil('09:55')
  await expect(gross).toHaveValue('')
  expect(await shop.db.getAll('SELECT id FROM purchases')).toHaveLength(1)

  await gross.fill('20')
  await sleepUntil('10:00')
  await anew.click()
  await expect(gross).toHaveValue('')
  await expect(anew).toBeHidden()
  // Leaving the page and confirming it gives the load up, so the next unlock must not bring it
  // back.
  await gross.fill('30')
  await page.goBack()
  await button(page, 'Keluar').click()
  await sleepUntil('10:05')
  await expect(gross).toHaveValue('')
  await gross.fill('40')
  // 65 minutes have passed since the last unlock, and the load is dropped. The 50 minutes from
  // 09:00 to 09:50 were still short enough to keep it.
  await sleepUntil('11:10')
  await expect(gross).toHaveValue('')
})
