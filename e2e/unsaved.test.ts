/*
 * Checks when a form asks before its content is dropped, and when it must stay silent. Most tests
 * follow one path: open a form through `openShop`, touch some fields, leave by Back, then look for
 * the dialog that `question` finds or for the form's absence. Others reach the same guard through
 * the lock, through closing the window or through a save that is still running. Records that a
 * form needs are written straight into the shop's database.
 */
import { expect, type Page } from '@playwright/test'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { addService } from '../src/editions/booking/testing/booking-fixtures'
import { saveRoom } from '../src/editions/kos/rooms/room-store'
import { addRentalItem } from '../src/editions/rental/testing/rental-fixtures'
import { addVehicle } from '../src/editions/workorder/testing/work-order-fixtures'
import { getVehicle } from '../src/editions/workorder/vehicles/vehicle-store'
import { saveExpense } from '../src/sales/expenses/expense-store'
import { button, field, radio } from './rig/counter'
import { test } from './rig/test'

const question = (page: Page) => page.getByRole('dialog', { name: 'Keluar tanpa menyimpan?' })

test('Back asks before it drops what was typed, and only then', async ({ openShop, page }) => {
  const shop = await openShop()
  await shop.open('/products')
  const open = () => page.getByRole('main').getByRole('button', { name: 'Produk' }).click()
  const name = field(page, 'Nama produk')
  await open()
  await expect(name).toBeVisible()
  // Nothing has been typed yet, so the form has to go at once.
  await page.goBack()
  await expect(name).toHaveCount(0)

  await open()
  await name.fill('Beras')
  // The second Back closes the question and stays.
  for (const isAsking of [true, false, true]) {
    await page.goBack()
    // With `visible: false` this waits for the dialog to be hidden. The third Back asks again,
    // which leaves the dialog open for the button pressed next.
    await expect(question(page)).toBeVisible({ visible: isAsking })
    // The browser drops a Back that comes while it is still on its way to the form again.
    await expect(page).toHaveURL('/products/new')
  }
  await button(page, 'Lanjut mengisi').click()
  await expect(name).toHaveValue('Beras')
  // An emptied field is as it was at the opening, so the form counts as untouched and leaves
  // without a question.
  await name.fill('')
  await button(page, 'Kembali').click()
  await expect(name).toHaveCount(0)

  await open()
  await name.fill('Beras')
  await button(page, 'Kembali').click()
  await button(page, 'Keluar').click()
  await expect(name).toHaveCount(0)
  // The browser's own steps still match the pages.
  await expect(page).toHaveURL('/products')
  // A single step must lead from the list to the start page. A history entry left over from the
  // forms would hold it back on the way.
  await page.goBack()
  await expect(page).toHaveURL('/')
})

// `as const` keeps each edition a literal, as the comparisons below and `openShop` take it.
for (const { edition, path } of [
  { edition: 'retail', path: '/expense/new' },
  { edition: 'booking', path: '/appointment/new' },
  { edition: 'rental', path: '/rental/new' },
  // It brings its price along.
  { edition: 'kos', path: '/kos/check-in' },
] as const) {
  test(`one chip that was tapped on ${path} is left without a question`, async ({ openShop, page }) => {
    const shop = await openShop({ edition, bookingMode: 'APPOINTMENT' })
    for (const name of ['Satu', 'Dua']) {
      if (edition === 'booking') await addService(shop.db, { name })
      if (edition === 'rental') await addRentalItem(shop.db, { name })
      // The price follows the length of the name: 400,000 for "Satu" and 300,000 for "Dua".
      // Choosing a room therefore fills in a price of its own.
      const room = { name, monthlyPrice: name.length * 100_000, facilities: null, status: 'READY' } as const
      if (edition === 'kos') await saveRoom(shop.db, null, room)
    }
    await shop.open(path)
    // Takes a chip that is not yet chosen, since tapping a chosen one would change nothing.
    await page.getByRole('main').getByRole('radio', { checked: false }).first().click()
    const note = page.getByLabel(/^Catatan/)
    // Makes sure that the form is still there before Back. Without this, the count of 0 below
    // would also pass on a page that never showed it.
    await expect(note).toHaveCount(1)
    await page.goBack()
    await expect(note).toHaveCount(0)
  })
}

test('a chip of a gold piece is left without a question, with its weight it is not', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'emas' })
  const weight = page.getByLabel(/^Berat/)
  // Opens the form afresh each time, so the second part starts without anything from the first.
  const choose = async () => {
    await shop.open('/products/new')
    await radio(page, 'Second').click()
  }
  await choose()
  await page.goBack()
  await expect(weight).toHaveCount(0)

  await choose()
  // A typed weight is work that would be lost, unlike the lone chip above.
  await weight.fill('5')
  await radio(page, 'Ongkos borongan').click()
  await page.goBack()
  await expect(question(page)).toBeVisible()
})

test('a second chip, a photo and a chip of a stored record are asked about', async ({ openShop, page }) => {
  const shop = await openShop()
  await shop.open('/expense/new')
  await radio(page, 'Gaji').click()
  await radio(page, 'Uang laci').click()
  await page.goBack()
  // This button belongs to the question, so pressing it also proves that the question came. The
  // same goes for the photo below.
  await button(page, 'Keluar').click()

  await shop.open('/products/new')
  // Waits for the chooser from before the click, as the event could otherwise be missed.
  const chooser = page.waitForEvent('filechooser')
  await button(page, 'Pilih foto').click()
  await (await chooser).setFiles('assets/editions/rental/icon-192.png')
  await button(page, 'Pakai foto').click()
  // Back may come only after the photo has reached the form, or there would be nothing to ask
  // about yet.
  await expect(button(page, 'Hapus foto')).toBeVisible()
  await page.goBack()
  await button(page, 'Keluar').click()

  const expense = {
    name: 'Es',
    category: 'RENT',
    amount: 7000,
    notes: '',
    paySource: 'OTHER',
    spentAt: 0,
  } as const
  // The record is stored first and opened by the id that comes back. Here a single chip is enough
  // for a question, because it changes something that was already saved.
  await shop.open(`/expense/${await saveExpense(shop.db, null, expense, null)}`)
  await radio(page, 'Gaji').click()
  await page.goBack()
  await expect(question(page)).toBeVisible()
})

test('what is typed while a vehicle is being saved stays to be saved', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'bengkel' })
  const { id } = await addVehicle(shop.db, { brand: 'Honda' })
  await shop.open(`/vehicle/${id}`)
  const brand = field(page, 'Merk')
  await brand.fill('Suzuki')
  // The open transaction holds the database, so the save of "Suzuki" is still waiting when the
  // field turns back to "Honda".
  await shop.db.exclusiveTransaction(async () => {
    await button(page, 'Simpan kendaraan').click()
    // "Honda" is also what was stored at the start. A form that compared with its first content
    // would find nothing left to save.
    await brand.fill('Honda')
  })
  // The first save has arrived with the value from the moment of the click, not with the later
  // one.
  await expect(page.getByText(/Suzuki/)).toBeVisible()
  await button(page, 'Simpan kendaraan').click()
  await expect(button(page, 'Tersimpan')).toBeVisible()
  expect(await getVehicle(shop.db, id)).toMatchObject({ brand: 'Honda' })
})

test('the lock waits for no question, and leaves none to the next user', async ({ openShop, page }) => {
  const shop = await openShop()
  await shop.open('/settings/tax')
  await radio(page, 'Rp 500').click()
  await page.goBack()
  await expect(question(page)).toBeVisible()
  // Locks from within the app while the question is open, so nobody is there to answer it.
  await (await shop.bridge()).evaluate((app) => app.lock())
  await expect(question(page)).toBeHidden()
  // Opening a page of a locked shop may fail, which is not what is tested here. What counts is
  // that the chosen chip is not shown.
  await shop.open('/settings/tax').catch(() => undefined)
  await expect(radio(page, 'Rp 500')).toHaveCount(0)
})

test('the window asks before it closes over a covered form or a stock count', async ({ openShop, page }) => {
  const shop = await openShop()
  await addProduct(shop.db, { name: 'Beras', trackStock: true, stock: 5 })
  const asked: string[] = []
  page.on('dialog', async (dialog) => {
    asked.push(dialog.type())
    // Dismissing a `beforeunload` dialog means staying, so the same page serves for the next form.
    await dialog.dismiss()
  })
  await shop.open('/expense/new')
  // Typed key by key, as a browser asks before closing only where the user has really done
  // something.
  await field(page, 'Untuk apa?').pressSequentially('Listrik')
  await (await shop.bridge()).evaluate((app) => app.push('/settings'))
  await expect(page).toHaveURL('/settings')
  await page.close({ runBeforeUnload: true })
  // Closing with `runBeforeUnload` does not wait for the outcome, so the list has to be polled.
  await expect.poll(() => asked).toEqual(['beforeunload'])

  await shop.open('/stock/opname')
  await field(page, /^Jumlah sebenarnya/).pressSequentially('4')
  await page.close({ runBeforeUnload: true })
  await expect.poll(() => asked).toEqual(['beforeunload', 'beforeunload'])
  // Takes the count back, so that the next question can only come from the receipt form.
  await field(page, /^Jumlah sebenarnya/).fill('')
  // It is stored when its field is left.
  await shop.open('/settings/receipt')
  await field(page, /^Instagram/).pressSequentially('@rina')
  await page.close({ runBeforeUnload: true })
  await expect.poll(() => asked).toHaveLength(3)
  await field(page, /^Instagram/).blur()
  // Leaving the field has stored it. With nothing open any more, the window closes without a
  // fourth question.
  await page.close({ runBeforeUnload: true })
  await expect.poll(() => page.isClosed()).toBe(true)
})

test('what was saved out of sight is told in the header, until it is in sight', async ({
  openShop,
  page,
}) => {
  // On 1 April "Kemarin" is 31 March, so the new expense falls into another month than today's.
  const shop = await openShop({ now: '2026-04-01T09:00' })
  const told = page.getByRole('status').filter({ hasText: 'Tersimpan: 31 Mar 2026 · Listrik' })
  await shop.open('/expenses')
  await button(page, 'Pengeluaran').click()
  await field(page, 'Untuk apa?').fill('Listrik')
  await field(page, 'Jumlah').fill('500000')
  await button(page, 'Kemarin').click()
  await button(page, 'Simpan').click()
  await expect(told).toBeInViewport()
  // In its own month the expense is in the list, and the note in the header has done its work.
  await button(page, 'Maret 2026').click()
  await expect(page.getByRole('button', { name: 'Listrik' })).toBeVisible()
  await expect(told).toBeHidden()
})
