/*
 * Follows customers through their list, their own page, the cart's picker, and the pages for tiers
 * and coupons. Each test opens a shop, seeds it through the stores and fixtures, works the page as
 * a user would and compares the outcome with the page or the database. Many saves are
 * double-clicked on purpose, and the amounts are chosen so that booking twice would show. Before a
 * single read of the database, the test waits for the page to show the result; otherwise it could
 * read too early.
 */
import { expect, type Page } from '@playwright/test'
import { cartLine } from '../src/cashier/testing/cart-fixtures'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { listCoupons } from '../src/customers/coupons/coupon-store'
import { getCustomer, listCustomers } from '../src/customers/customer-store'
import { customerBalance } from '../src/customers/kasbon/kasbon-store'
import { pointsBalance } from '../src/customers/membership/point-ledger-store'
import { listTiers } from '../src/customers/membership/tier-store'
import { addCoupon, addCustomer, addTier } from '../src/customers/testing/customer-fixtures'
import { getCustomerAddress } from '../src/editions/trade/sale/delivery-address-store'
import { sell } from '../src/sales/testing/sale-fixtures'
import { BY_HAND } from './rig/counter'
import { test } from './rig/test'

/**
 * A fixed start makes the overdue days and the coupon's end date below predictable.
 */
const now = '2026-03-10T09:00'
const members = { membershipEnabled: 1, pointValue: 100 }

test('a customer is added once, found and deleted', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'agen', settings: { creditLimitMode: 'WARN' } })
  await shop.open('/customers')
  await expect(heading(page, 'Belum ada pelanggan')).toBeVisible()
  // An empty list offers no search.
  await expect(page.getByRole('searchbox')).toHaveCount(0)
  await button(page, 'Pelanggan').click()
  await button(page, 'Simpan pelanggan').click()
  await expect(page.getByRole('alert')).toHaveText('Wajib diisi')
  await field(page, 'Nama').fill(' Bu Sari ')
  // The line break and the spaces after it end up as one space in the stored address, just as the
  // name loses its outer spaces.
  await field(page, 'Alamat').fill('Jl. Mawar\n  12')
  // Zero is refused as a limit rather than taken as "no credit".
  await field(page, 'Batas kasbon').fill('0')
  await button(page, 'Simpan pelanggan').click()
  await expect(page.getByRole('alert')).toHaveText(/^Isi lebih dari 0/)
  await field(page, 'Batas kasbon').fill('500000')
  // The second click must not add a second customer; the list read below has to hold exactly one.
  await button(page, 'Simpan pelanggan').dblclick()
  await expect(page.getByText('Tidak ada utang.')).toBeVisible()
  const [{ id = '' } = {}, ...others] = await listCustomers(shop.db)
  expect(others).toEqual([])
  expect(await getCustomer(shop.db, id)).toMatchObject({ name: 'Bu Sari', phone: null, creditLimit: 500_000 })
  expect(await getCustomerAddress(shop.db, id)).toBe('Jl. Mawar 12')

  await page.goBack()
  await page.getByRole('searchbox').fill('budi')
  await expect(heading(page, 'Pelanggan tidak ditemukan.')).toBeVisible()
  // The search that found nobody is carried into the form as the name.
  await button(page, 'Pelanggan').click()
  await expect(field(page, 'Nama')).toHaveValue('budi')
  await page.goBack()
  // Emptying the search must leave the focus in the box, so that typing can go on.
  await page.getByRole('searchbox').fill('')
  await expect(page.getByRole('searchbox')).toBeFocused()
  await page.getByRole('button', { name: 'Bu Sari' }).click()
  await button(page, 'Hapus pelanggan').click()
  await button(page, 'Hapus').click()
  await expect(heading(page, 'Belum ada pelanggan')).toBeVisible()
})

test('a double tap on a payment that is refused does not choose another method', async ({
  openShop,
  page,
}) => {
  const phone = { width: 360, height: 640 }
  const shop = await openShop({ now, viewport: phone, settings: { autoLockMinutes: 0 } })
  const { id } = await addCustomer(shop.db)
  await sell(shop.db, { method: 'KASBON', customerId: id, lines: [cartLine({ price: 50_000 })] })
  await shop.open(`/customer/${id}`)
  // More than the debt of 50.000, so the payment is refused and the error appears.
  await field(page, 'Jumlah dibayar').fill('60000')
  // However slow the machine, the second tap comes at once.
  await page.clock.pauseAt('2026-03-10T10:00')
  // Both boxes are measured before the first tap, because the error then moves the layout.
  const pay = await button(page, 'Catat pembayaran').boundingBox()
  const method = await page.getByRole('radio', { name: 'QRIS' }).boundingBox()
  // Takes x from the QRIS choice and y from the pay button: the point lies on the button now and
  // on QRIS once the error has pushed the methods down. The tuple type lets it be spread into
  // tap(x, y).
  const spot = [(method?.x ?? 0) + 20, (pay?.y ?? 0) + 20] as const
  await page.touchscreen.tap(...spot)
  // The error pushes the methods down to where the button was.
  await expect(page.getByRole('alert')).toContainText('Kasbonnya hanya Rp 50.000')
  // With the clock paused, page time moves by just 50 ms between the taps.
  await page.clock.runFor(50)
  await page.touchscreen.tap(...spot)
  // Tunai is checked from the start, so the assertion would pass at once; running a second of
  // timers first gives a wrong switch to QRIS time to show.
  await page.clock.runFor(1000)
  await expect(page.getByRole('radio', { name: 'Tunai' })).toBeChecked()
})

test('a cashier collects an overdue kasbon, and a double tap books once', async ({ openShop, page }) => {
  const shop = await openShop({ role: 'CASHIER', now, settings: { kasbonDueDays: 7 } })
  const { id } = await addCustomer(shop.db)
  await sell(shop.db, { method: 'KASBON', customerId: id, lines: [cartLine({ price: 50_000 })] })
  // Sold on 10 March with 7 days to pay, the kasbon was due on the 17th, so on the 20th it is 3
  // days late and falls in the group of 0-7 days.
  await shop.setClock('2026-03-20T10:00')
  await shop.open('/customers')
  await expect(page.getByRole('main')).toContainText(/Sari.*Utang Rp 50.000.*Lewat 0-7 hari/)
  await button(page, 'Sari').click()

  await button(page, 'Tagih lewat WhatsApp').click()
  await expect(page.getByRole('alert')).toContainText('Isi nomor HP')
  await field(page, 'No. HP').fill('0812 3456 789')
  // Replaces window.open so that no outside page opens and the link can be read from the title. A
  // reload would undo this, so it comes after the page has opened.
  await page.evaluate(() => Object.assign(window, { open: (url: string) => (document.title = url) }))
  await button(page, 'Tagih lewat WhatsApp').click()
  // The number typed as 0812 3456 789 loses its spaces, and its leading 0 becomes 62.
  await expect(page).toHaveTitle(/wa\.me\/628123456789\?.*lewat%20jatuh%20tempo%203%20hari/)

  // A customer who still owes cannot be deleted, even after confirming.
  await button(page, 'Hapus pelanggan').click()
  await button(page, 'Hapus').click()
  await expect(page.getByRole('alert')).toContainText('masih punya utang')
  await button(page, 'Batal').click()

  await field(page, 'Jumlah dibayar').fill('50001')
  await button(page, 'Catat pembayaran').click()
  // 50.001 against a debt of 50.000 leaves 1 over. The space after the 1 keeps the text from
  // matching an amount such as Rp 1.000.
  await expect(page.getByRole('alert')).toContainText('kelebihan Rp 1 ')
  await field(page, 'Jumlah dibayar').fill('20000')
  // Booked once, 50.000 - 20.000 leaves 30.000; booked twice it would leave 10.000.
  await button(page, 'Catat pembayaran').dblclick()
  await expect(page.getByText('Pembayaran Rp 20.000 dicatat.')).toBeVisible()
  expect(await customerBalance(shop.db, id)).toBe(30_000)
  // Booking a payment must not wipe the phone number typed before it.
  await expect(field(page, 'No. HP')).toHaveValue('0812 3456 789')

  // The button carries the remaining debt, so the next payment settles it in full.
  await button(page, 'Lunas · Rp 30.000').click()
  await button(page, 'Catat pembayaran').click()
  await expect(page.getByText('Tidak ada utang.')).toBeVisible()
  await shop.expectBalancedBooks()
})

test('a cashier sets a tier and adjusts points, but reaches neither types nor coupons', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ role: 'CASHIER', settings: members })
  const { id } = await addCustomer(shop.db)
  await addTier(shop.db, { name: 'Gold', discountPercent: 7.5 })
  await shop.open(`/customer/${id}`)
  await page.getByRole('radio', { name: 'Gold' }).click()
  await expect(page.getByText('Diskon 7,5% otomatis di kasir.')).toBeVisible()

  await button(page, 'Sesuaikan poin').click()
  // The letter is dropped, leaving 120 points, which at 100 each are worth Rp 12.000. A second
  // booking would show Rp 24.000.
  await field(page, 'Jumlah poin').fill('1a20')
  await button(page, 'Perbarui poin').dblclick()
  await expect(page.getByText('Senilai Rp 12.000')).toBeVisible()
  await page.getByRole('radio', { name: 'Kurangi' }).click()
  // One more than the balance: the change is refused as a whole and the 120 points stay.
  await field(page, 'Jumlah poin').fill('121')
  await button(page, 'Perbarui poin').click()
  await expect(page.getByRole('alert')).toContainText('tidak cukup')
  expect(await pointsBalance(shop.db, id)).toBe(120)

  // For a cashier, shop.open itself rejects on these paths.
  for (const path of ['/membership-types', '/coupons', '/coupon/new']) {
    await expect(shop.open(path)).rejects.toThrow('no page that this user can reach')
  }
})

test('the picker adds whom it did not find, once, and keeps its search', async ({ openShop, page }) => {
  const shop = await openShop()
  await addProduct(shop.db, { name: 'Beras' })
  await shop.restart()
  await page.getByRole('button', { name: 'Beras' }).click()
  await shop.open('/cart')
  await page
    .getByRole('button', { name: /pelanggan|umum/i })
    .first()
    .click()
  const picker = page.getByRole('dialog', { name: 'Pilih pelanggan' })
  await expect(picker).toContainText('Belum ada pelanggan')
  // Typed without clicking anything first, so the picker must already have put the focus in its
  // search.
  await page.keyboard.type('sari', BY_HAND)
  await expect(picker).not.toContainText('Belum ada pelanggan')
  await expect(field(page, 'Nama')).toHaveValue('sari')
  // A name typed by hand is dropped on cancelling: when the picker opens again, the name follows
  // the kept search, "sari".
  await field(page, 'Nama').fill('Joko')
  await button(page, 'Batal').click()
  await page
    .getByRole('button', { name: /pelanggan|umum/i })
    .first()
    .click()
  await expect(field(page, 'Nama')).toHaveValue('sari')
  await field(page, 'Nama').fill('Joko')
  // A new search also overrides a name typed by hand.
  await picker.getByRole('searchbox').fill('Bu Sari')
  await expect(field(page, 'Nama')).toHaveValue('Bu Sari')
  await field(page, 'Nama').fill('')
  await button(page, 'Tambah & pilih').click()
  await expect(picker.getByRole('alert')).toHaveText('Wajib diisi')
  await field(page, 'Nama').fill(' Sari ')
  // A search made of digits fills the phone number and leaves the typed name alone.
  await picker.getByRole('searchbox').fill('0812 345')
  await expect(field(page, 'No. HP')).toHaveValue('0812 345')
  await button(page, 'Tambah & pilih').dblclick()

  await page.getByRole('button', { name: 'Sari' }).first().click()
  // The picker still has the search by number, and it now finds exactly one Sari in spite of the
  // double click.
  await expect(picker.getByRole('searchbox')).toHaveValue('0812 345')
  await expect(picker.getByRole('button', { name: 'Sari' })).toHaveCount(1)
  // Now that the search finds someone, it no longer fills the form for a new customer.
  await expect(field(page, 'No. HP')).toHaveValue('')
})

test('tiers are ranked by what they ask for after every change', async ({ openShop, page }) => {
  const shop = await openShop({ settings: members, language: 'en' })
  const ranks = async () => (await listTiers(shop.db)).map(({ grade, name }) => `${grade} ${name}`)
  await shop.open('/membership-types')
  // A second run of the samples would show as more than three tiers.
  await page.getByRole('button', { name: 'Create samples' }).dblclick()
  await expect.poll(ranks).toEqual(['1 Silver', '2 Gold', '3 Platinum'])

  await button(page, 'Edit').first().click()
  await field(page, 'Discount (%)').fill('101')
  // Typed together with the refused 101 percent; the form keeps it, so the next save needs only
  // the discount put right.
  await field(page, 'Total spend').fill('9000000')
  await button(page, 'Save').click()
  await expect(page.getByRole('alert')).toHaveCount(1)
  await field(page, 'Discount (%)').fill('12,5')
  await button(page, 'Save').click()
  await expect(page.getByText('From Rp 9.000.000 · 12,5% off')).toBeVisible()

  // Silver now asks for 9.000.000, more than Platinum, and has moved to the end. The first tier is
  // therefore Gold, and deleting it leaves Platinum before Silver, graded 1 and 2 without a gap.
  await button(page, 'Edit').first().click()
  await button(page, 'Delete').first().click()
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await expect.poll(ranks).toEqual(['1 Platinum', '2 Silver'])
  // The deleted tier was open in the form, which must be emptied.
  await expect(field(page, 'Type name')).toHaveValue('')
})

test('a coupon is made, switched off and deleted', async ({ openShop, page }) => {
  const shop = await openShop({ now })
  await addCoupon(shop.db, { code: 'LAMA' })
  await shop.open('/coupons')
  await button(page, 'Tambah kupon').click()
  // Spaces are dropped and letters raised, so this becomes LAMA and clashes with the coupon
  // already there.
  await field(page, 'Kode kupon').fill('la ma')
  await field(page, 'Nama kupon').fill('Hemat')
  await field(page, 'Potongan (%)').fill('10')
  await page.getByRole('radio', { name: '30 hari' }).click()
  // 30 days from 10 March: 21 reach the 31st, and 9 more give 9 April.
  await expect(field(page, 'Berlaku sampai')).toHaveValue('09/04/2026')
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText('Kode ini sudah dipakai kupon lain.')
  await field(page, 'Kode kupon').fill('hemat 10')
  await button(page, 'Simpan').click()

  await page.getByRole('switch', { name: 'Aktifkan kupon HEMAT10' }).click()
  await expect(page.getByText('Nonaktif', { exact: true })).toBeVisible()
  await button(page, 'HEMAT10').click()
  // Reopened on the same day, the coupon's end date is still recognised as the 30-day choice.
  await expect(page.getByRole('radio', { name: '30 hari' })).toBeChecked()
  await button(page, 'Hapus kupon').click()
  await button(page, 'Hapus').click()
  await expect(button(page, 'LAMA')).toBeVisible()
  expect(await listCoupons(shop.db)).toHaveLength(1)
})

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true })
/**
 * Matches part of the label, and only plain text boxes: a search box has a role of its own, so the
 * picker's search is not mistaken for a form field.
 */
const field = (page: Page, name: string) => page.getByRole('textbox', { name })
