/*
 * Follows sales after they are paid, through the list, the refund, the settling of a debt and the
 * cancellation, and then a cashier's shift from opening to closing. The tests put sales, customers
 * and payments into the shop's database with the store functions, act on the pages as a user
 * would, and compare what the page says with the stored order or the balance of the books. The
 * clock of the shop is set before a sale wherever its date matters, because the sale takes its
 * time from there.
 */
import { expect, type Page } from '@playwright/test'
import { cartLine } from '../src/cashier/testing/cart-fixtures'
import { insertRows } from '../src/core/database/bulk-rows'
import { receiveKasbonPayment } from '../src/customers/kasbon/kasbon-store'
import { addCustomer } from '../src/customers/testing/customer-fixtures'
import { settle } from '../src/editions/booking/testing/booking-fixtures'
import { workOrderCart } from '../src/editions/workorder/orders/work-order-store'
import { addWorkOrder, makeReady, readWorkOrder } from '../src/editions/workorder/testing/work-order-fixtures'
import { getOrderDetail } from '../src/sales/orders/order-detail'
import { sell } from '../src/sales/testing/sale-fixtures'
import { BY_HAND } from './rig/counter'
import { sharedBy } from './rig/sharing'
import { CASHIER_PIN, OWNER_PIN, typePin } from './rig/steps'
import { test } from './rig/test'

test('sales are found by period, name and state', async ({ openShop, page }) => {
  const shop = await openShop({ now: '2026-03-08T09:00' })
  const sari = await addCustomer(shop.db)
  // Two days older than the next sale, so it is missing under today and appears under seven days.
  await sell(shop.db, { method: 'KASBON', customerId: sari.id, lines: [cartLine({ price: 50_000 })] })
  await shop.setClock('2026-03-10T09:00')
  await sell(shop.db, { lines: [cartLine({ price: 8000, qty: 2.5 })] })
  await shop.open('/transactions')
  const rows = page.getByRole('button', { name: 'Detail transaksi' })
  // A list of one pattern also demands that there is exactly one row. The amount is 2.5 × 8,000 =
  // 20,000.
  await expect(rows).toHaveText([/Tunai · 2,5.item.*Rp 20.000/])

  await page.getByRole('radio', { name: '7 hari' }).click()
  await expect(rows).toHaveCount(2)
  // The heading counts the sales of its own day, so it says 1 while the list holds 2.
  await expect(page.getByText('Hari ini · 1 transaksi')).toBeVisible()
  await button(page, 'Urutkan & filter').click()
  await page.getByRole('radio', { name: 'Belum lunas' }).click()
  await button(page, 'Terapkan').click()
  await expect(rows).toHaveText([/Sari.*Utang Rp 50.000/])
  // Typed key by key, because the field must keep the focus while the list under it changes and
  // runs empty.
  await page.getByRole('searchbox').pressSequentially('budi')
  await expect(page.getByText('Tidak ada transaksi di sini.')).toBeVisible()
  await expect(page.getByRole('searchbox')).toBeFocused()
})

test('the list of sales goes on where one has scrolled to', async ({ openShop, page }) => {
  const shop = await openShop({ now: '2026-03-10T08:00' })
  // Each sale is paid a millisecond after the one before, which gives the list a definite order
  // with INV-149 on top.
  const later = Array.from({ length: 150 }, (_, place) => ({
    id: `sale-${place}`,
    number: `INV-${place}`,
    status: 'PAID',
    paid_at: Date.parse('2026-03-10T09:00') + place,
    created_at: 1,
    updated_at: 1,
  }))
  await insertRows(shop.db, 'orders', later)
  await shop.open('/transactions')
  // The wheel turns whatever lies under the pointer, so the pointer has to be over the list first.
  await page.getByRole('button', { name: 'INV-149' }).hover()
  await page.mouse.wheel(0, 100_000)
  // This is the 101st sale from the top.
  await expect(page.getByRole('button', { name: 'INV-49' })).toBeVisible()
})

test('a refund needs the owner’s PIN, lowers the debt first and books once', async ({ openShop, page }) => {
  const shop = await openShop({ role: 'CASHIER' })
  const sari = await addCustomer(shop.db)
  // 2.5 × 10,000 makes a debt of 25,000, from which the amounts below follow.
  const lines = [cartLine({ name: 'Beras', price: 10_000, qty: 2.5 })]
  const { id: orderId } = await sell(shop.db, { method: 'KASBON', customerId: sari.id, lines })
  await shop.open(`/transaction/${orderId}`)
  await button(page, 'Retur barang').click()
  await expect(button(page, 'Retur Rp 0')).toBeDisabled()
  const more = button(page, 'Beras +')
  // Measured before the tap, to compare with the place after it.
  const place = await more.boundingBox()
  await more.click()
  await expect(button(page, 'Retur Rp 10.000')).toBeEnabled()
  // The coloured edge of what is chosen moves nothing under the finger.
  expect(await more.boundingBox()).toEqual(place)
  // Back to 0, then everything (2.5), then one less: 1.5 × 10,000 = 15,000. That is below the debt
  // of 25,000, so no cash is handed back and 10,000 stays owed.
  await button(page, 'Beras -').click()
  await button(page, 'Semua').click()
  await button(page, 'Beras -').click()
  await expect(page.getByText('Rp 15.000 mengurangi utang kasbon')).toBeVisible()
  await button(page, 'Retur Rp 15.000').click()
  // The PIN of the cashier who is signed in must not be enough.
  await typePin(page, CASHIER_PIN)
  await expect(page.getByRole('dialog')).toContainText('PIN salah')
  // The last digit is held back so that it can be tapped twice: the second tap must not book
  // another refund.
  await typePin(page, OWNER_PIN.slice(0, -1))
  await button(page, OWNER_PIN.slice(-1)).dblclick()
  await expect(button(page, 'Kembali ke transaksi')).toBeVisible()
  await expect(page.getByText(/Uang yang dikembalikan: Rp\s0/)).toBeVisible()
  await button(page, 'Kembali ke transaksi').click()

  await expect(page.getByText('Diretur sebagian')).toBeVisible()
  // Once a part has been refunded, the sale can no longer be canceled as a whole.
  await expect(button(page, 'Batalkan transaksi')).toHaveCount(0)
  // The list of refunds has to match in length too, so a second booking would fail here.
  expect(await getOrderDetail(shop.db, orderId)).toMatchObject({
    balanceDue: 10_000,
    refunds: [{ amount: 15_000 }],
  })
  await shop.expectBalancedBooks()
})

test('the page of a sale tells how its debt was paid', async ({ openShop, page }) => {
  const shop = await openShop({ now: '2026-03-08T09:00' })
  const { id: customerId } = await addCustomer(shop.db)
  const { id } = await sell(shop.db, { method: 'KASBON', customerId, lines: [cartLine({ price: 50_000 })] })
  // The two payments, 20,000 and 30,000, clear the debt of 50,000. The clock moves on between them
  // so that each shows its own date.
  await receiveKasbonPayment(shop.db, { customerId, amount: 20_000, method: 'TRANSFER', userId: null })
  await shop.setClock('2026-03-10T09:00')
  await receiveKasbonPayment(shop.db, { customerId, amount: 30_000, method: 'CASH', userId: null })
  await shop.open(`/transaction/${id}`)
  await expect(page.getByText('08/03/2026 · Transfer')).toBeVisible()
  await expect(page.getByText('10/03/2026 · Tunai')).toBeVisible()
})

test('a sale is canceled with a reason, names what stays closed and offers nothing more', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'laundry', role: 'CASHIER' })
  const { id: customerId } = await addCustomer(shop.db)
  const laundry = await addWorkOrder(shop.db, { customerId })
  await makeReady(shop.db, laundry)
  // Read again after it was made ready, so the cart is built from the order as it now stands.
  const order = await readWorkOrder(shop.db, laundry)
  const { id: orderId } = await settle(shop.db, workOrderCart(order))
  await shop.open(`/transaction/${orderId}`)
  await button(page, 'Batalkan transaksi').click()
  await expect(page.getByText(`Tidak dibuka lagi: titipan ${order.number} · Sari.`)).toBeVisible()
  // Digits typed into the reason are no part of the PIN.
  await page.getByLabel('Alasan').pressSequentially('Salah 2 kali', BY_HAND)
  await typePin(page, OWNER_PIN)
  await expect(page.getByText('Alasan: Salah 2 kali')).toBeVisible()
  // Neither a refund nor another cancellation may be offered on a canceled sale.
  await expect(page.getByRole('main').getByRole('button')).toHaveCount(0)
  await shop.expectBalancedBooks()

  // An id without a sale leads to a page that says so.
  await shop.open('/refund/nothing')
  await expect(page.getByRole('heading', { name: 'Transaksi tidak ditemukan.' })).toBeVisible()
})

test('a shift is opened, takes cash once, is closed short and backed up', async ({ openShop, page }) => {
  const shop = await openShop()
  // Sold before the shift opens, so it counts in the day's summary but not in the cash expected in
  // the drawer.
  await sell(shop.db, { lines: [cartLine({ price: 7000 })] })
  await shop.open('/shift')
  await button(page, 'Buka kasir').click()
  // An empty amount is refused, whereas a typed 0 is accepted, as the test of the cashier below
  // shows.
  await expect(page.getByRole('alert')).toHaveText('Isi jumlah yang benar.')
  await openWith(page, '100000')
  await button(page, 'Uang masuk').click()
  await page.getByLabel('Jumlah').fill('20000')
  // Both clicks together may book the money once: 100,000 + 20,000 = 120,000.
  await button(page, 'Simpan').dblclick()
  await expect(page.getByText('+ Rp 20.000')).toHaveCount(1)
  await expect(page.getByText('Rp 120.000')).toBeVisible()

  // 5,000 less than the 120,000 expected.
  await closeWith(page, '115000')
  await expect(page.getByText('Kasir ditutup. Kurang Rp 5.000')).toBeInViewport()
  await expect(page.getByText('Cadangan disimpan')).toBeVisible()
  const { text } = await sharedBy(button(page, 'Kirim ringkasan hari ini (WhatsApp)'))
  expect(text).toContain('Periode: Hari ini\n\nOmzet: Rp 7.000\nTransaksi: 1\n')
  await shop.expectBalancedBooks()
})

test('a cashier closes without the summary, and a backup that failed is not announced', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ role: 'CASHIER' })
  await shop.open('/shift')
  // Makes the browser's private file storage refuse, which the backup needs. The title is changed
  // as a trace that the backup was really tried; without it, the missing message would prove
  // nothing.
  await page.evaluate(() => {
    navigator.storage.getDirectory = () => {
      document.title = 'refused'
      return Promise.reject(new Error('No room'))
    }
  })
  await openWith(page, '0')
  await closeWith(page, '0')
  // Has to come before the check for absent messages, which would otherwise pass while the backup
  // has not yet begun.
  await expect(page).toHaveTitle('refused')
  await expect(page.getByText('Kasir ditutup. Pas')).toBeVisible()
  await expect(page.getByText(/Cadangan disimpan|Kirim ringkasan/)).toHaveCount(0)
})

async function openWith(page: Page, cash: string) {
  await page.getByLabel('Uang awal di laci').fill(cash)
  await button(page, 'Buka kasir').click()
}

/**
 * Needs an open shift. The same words stand on three buttons in turn: one leads to the count, one
 * submits it, and the one in the dialog confirms, which is why the last is looked up inside the
 * dialog.
 */
async function closeWith(page: Page, cash: string) {
  await button(page, 'Tutup kasir').click()
  await page.getByLabel('Uang yang dihitung').fill(cash)
  await button(page, 'Tutup kasir').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Tutup kasir' }).click()
}

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
