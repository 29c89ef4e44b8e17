/*
 * Checks that an order form left half filled is kept and found again, first for a workshop and
 * then for preorders. Leaving the page asks nothing; what was typed waits until it is saved or
 * 'Mulai baru' clears it. In the second test the chosen customer decides which waiting order is
 * shown, so several can wait side by side. The steps build on each other: each choice starts from
 * what the one before has left waiting.
 */
import { expect, type Page } from '@playwright/test'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { addCustomer } from '../src/customers/testing/customer-fixtures'
import { addService } from '../src/editions/booking/testing/booking-fixtures'
import { addVehicle } from '../src/editions/workorder/testing/work-order-fixtures'
import { button, field, radio, scan } from './rig/counter'
import { test } from './rig/test'

const now = '2026-03-05T09:20:00+07:00'
const press = (page: Page, name: string | RegExp) => button(page, name).click()

test('an order that was begun is there again until it is saved or begun anew; its parts are found by name and by code', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'bengkel', now })
  await addService(shop.db, { name: 'Servis ringan', price: 50_000 })
  await addProduct(shop.db, { name: 'Busi', price: 20_000, stock: 9, barcode: '8991234567893' })
  const { id: vehicleId } = await addVehicle(shop.db)
  // Locators are looked up anew at each use, so these two keep working after the form has been
  // left and opened again.
  const complaint = field(page, /^Keluhan/)
  const plug = radio(page, 'Busi · stok 9')
  // Goes by way of the list, so that the form is really left and built again. Opening the same
  // path twice could leave the old form standing and prove nothing about what was kept.
  const open = async (path = '/work-order/new') => {
    await shop.open('/work-orders')
    await shop.open(path)
  }
  await open(`/work-order/new?vehicleId=${vehicleId}`)
  await complaint.fill('Rem bunyi')
  await page.getByRole('searchbox').fill('busi')
  await expect(plug).toBeVisible()
  // The scan has to choose the same part that the search has just found by name. Scanning it once
  // more must not pass in silence: the part is chosen, but it is not on the list yet.
  await scan(page, '8991234567893')
  await expect(plug).toBeChecked()
  await scan(page, '8991234567893')
  await expect(page.getByText('Busi belum ditambahkan ke daftar.')).toBeVisible()

  // Opened without the vehicle this time. The complaint and the chosen part come back all the
  // same, so they do not hang on the address.
  await open()
  await expect(complaint).toHaveValue('Rem bunyi')
  await expect(plug).toBeChecked()
  await press(page, 'Tambahkan ke daftar')
  // The page does not move on to the lines before anybody has read whose they are.
  await open()
  // Gives a late scroll half a second to happen, so that the next check is not passed just because
  // it came early.
  await page.clock.fastForward(500)
  await expect(button(page, 'Mulai baru')).toBeInViewport()
  await press(page, /^Simpan/)
  await expect(button(page, 'Mulai dikerjakan')).toBeVisible()

  // Saving ends the waiting order: the next form is empty, and the saved complaint is not offered
  // a second time.
  await open()
  await expect(complaint).toHaveValue('')
  await complaint.fill('Ganti oli')
  // Nothing asks whether it may go.
  await page.goBack()
  // The form has to be gone before it is opened again, or the next step could meet the page that
  // is still leaving.
  await expect(complaint).toBeHidden()
  await open()
  // 'Mulai baru' empties the form and then disappears, since nothing is left that could be thrown
  // away.
  await press(page, 'Mulai baru')
  await expect(complaint).toHaveValue('')
  await expect(button(page, 'Mulai baru')).toBeHidden()
})

test('whoever is chosen in an order that is found again gets a new one, while the found one waits, or is its right name', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'preorder', now })
  await addService(shop.db, { name: 'Kue tart' })
  for (const name of ['Sari', 'Budi', 'Rani']) await addCustomer(shop.db, { name })
  const note = field(page, /^Catatan pesanan/)
  const dialog = page.getByRole('dialog')
  // Opens the picker from the customer group and chooses by name in the dialog. If the order at
  // hand has content, a question may follow in a dialog, which the caller has to answer.
  const choose = async (name: string) => {
    await page.getByRole('group', { name: 'Pelanggan' }).getByRole('button').click()
    await dialog.getByRole('button', { name }).click()
  }
  const expectOrder = async (name: string, text: string) => {
    await expect(page.getByRole('group', { name: 'Pelanggan' })).toContainText(name)
    await expect(note).toHaveValue(text)
  }
  await shop.open('/work-orders')
  await press(page, 'Pesanan baru')
  await choose('Budi')
  await page.goBack()
  // It holds nothing but a name: nobody is asked.
  await press(page, 'Pesanan baru')
  await choose('Sari')
  await expectOrder('Sari', '')
  await expect(button(page, 'Mulai baru')).toBeHidden()
  await note.fill('Selamat ulang tahun Rani')
  await page.goBack()

  await press(page, 'Pesanan baru')
  await choose('Budi')
  // Back closes the question and nothing else: Sari and her note are still there.
  await page.goBack()
  await expect(dialog).toBeHidden()
  await expectOrder('Sari', 'Selamat ulang tahun Rani')
  await choose('Budi')
  // A new order for Budi puts Sari's aside instead of overwriting it. It is empty, so the next
  // choice, Rani, simply takes its place without a question.
  await dialog.getByRole('button', { name: /^Pesanan baru/ }).click()
  await expectOrder('Budi', '')
  // Whoever chooses her once more wants what waits, also after a wrong name.
  await choose('Rani')
  await expectOrder('Rani', '')
  await choose('Sari')
  await expectOrder('Sari', 'Selamat ulang tahun Rani')
  await choose('Budi')
  await dialog.getByRole('button', { name: /^Pesanan baru/ }).click()
  // With a line on the list, Budi's order has content too, so going over to Sari asks again.
  // 'Pesanan baru' then brings back the order that waits for her, not an empty one.
  await press(page, 'Tambahkan ke daftar')
  await choose('Sari')
  await dialog.getByRole('button', { name: /^Pesanan baru/ }).click()
  await expectOrder('Sari', 'Selamat ulang tahun Rani')
  await choose('Budi')
  await dialog.getByRole('button', { name: /^Pesanan baru/ }).click()
  // Budi's waiting order is the one that is saved, with its line. Sari's must outlive this, as the
  // next form shows.
  await press(page, 'Simpan pesanan')
  await expect(button(page, 'Mulai disiapkan')).toBeVisible()
  await page.goBack()

  await press(page, 'Pesanan baru')
  await expectOrder('Sari', 'Selamat ulang tahun Rani')
  await choose('Budi')
  // The other answer keeps the content and changes the name alone, for an order that was begun
  // under the wrong customer.
  await dialog.getByRole('button', { name: /^Hanya ganti nama/ }).click()
  await expectOrder('Budi', 'Selamat ulang tahun Rani')
})
