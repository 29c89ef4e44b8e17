/*
 * Follows one sale on credit in the bangunan edition, from the cart over payment and the delivery
 * note to the overdue list. The sale is put into the cart directly and paid as 'Kasbon' with
 * delivery and a term of 14 days. The delivery note is then printed, sent and shared with changing
 * couriers, which shows what is taken from the form and what is stored. At the end the clock is
 * moved past the due date, and the reports and the order must still agree with the sale.
 */
import { expect } from '@playwright/test'
import { EMPTY_CART } from '../src/cashier/cart/cart-types'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { addCustomer } from '../src/customers/testing/customer-fixtures'
import { lineOf } from '../src/sales/testing/sale-fixtures'
import { button, field, fillCart, radio, tapTwice } from './rig/counter'
import { shareByDownload, sharedBy } from './rig/sharing'
import { test } from './rig/test'

test('cement goes out on credit with a surat jalan, and falls due', async ({ openShop, page, context }) => {
  await shareByDownload(context)
  // The chat link opens a real page, which is answered here with an empty body so that the test
  // does not depend on the network.
  await context.route('https://wa.me/**', (route) => route.fulfill({ body: '' }))
  const shop = await openShop({
    edition: 'bangunan',
    now: '2026-03-10T09:00',
    hasPrinter: true,
    viewport: { width: 360, height: 640 },
    settings: { deliveryCouriers: 'Ujang\nAsep' },
  })
  const semen = await addProduct(shop.db, { name: 'Semen', unit: 'sak', price: 54_000 })
  const mandor = await addCustomer(shop.db, { name: 'Mandor Slamet', phone: '081234567890' })
  // Prints with a double tap, waits for the message that the printer has it, and gives back the
  // paper as one text with line breaks, so that a pattern can check the order of the lines.
  const printed = async () => {
    await tapTwice(page, 'Cetak surat jalan')
    await expect(page.getByText('Struk terkirim ke printer.')).toBeVisible()
    return shop.printer
      .takePrintout()
      .lines.map(({ text }) => text)
      .join('\n')
  }

  // 20 sak at 54.000 make 1.080.000, the sum that comes back in the reports. The note 'Ruko' turns
  // up again as the project on the paper and in the CSV.
  await fillCart(shop, {
    ...EMPTY_CART,
    lines: [lineOf(semen, 20)],
    note: 'Ruko',
  })
  await shop.open('/payment')
  await page.getByRole('switch', { name: 'Antar' }).click()
  await radio(page, 'Kasbon').click()
  // Under the address and the terms, what the sale still needs comes into sight by itself.
  await expect(button(page, 'Pilih pelanggan')).toBeInViewport({ ratio: 1 })
  await button(page, 'Pilih pelanggan').click()
  await page.getByRole('button', { name: mandor.name }).click()
  await radio(page, '14 hari').click()
  await field(page, /^Alamat/).fill('Jl. Pahlawan 3')
  // The button that completes the sale is found by its place, as the last one in the footer, and
  // not by its label.
  await page.locator('[data-footer]').getByRole('button').last().click()

  await button(page, 'Surat jalan').click()
  await radio(page, 'Asep').click()
  // Double spaces and lower case are put right while typing, as the line below the field shows
  // before anything is printed.
  await field(page, 'Nomor kendaraan').fill('b  9123 kd')
  await expect(page.getByText('Kendaraan: B 9123 KD')).toBeVisible()
  // The keyboard comes up: the field and its neighbour stay in sight above the button that prints.
  await page.setViewportSize({ width: 360, height: 380 })
  await expect(button(page, 'Bagikan sebagai teks')).toBeHidden()
  await expect(button(page, 'Cetak surat jalan')).toBeInViewport({ ratio: 1 })
  await expect(field(page, 'Nomor kendaraan')).toBeInViewport({ ratio: 1 })
  await page.setViewportSize({ width: 360, height: 640 })
  const first = await printed()
  // The s flag lets the dots run across line breaks, so the number, the project, the courier, the
  // vehicle and the goods have to follow in this order.
  expect(first).toMatch(
    /SJ-20260310-001.*Proyek: Ruko\nSopir: Asep\nKendaraan: B 9123 KD.*1\. Semen +20 sak/s,
  )
  // The paper that goes with the goods shows no prices. The first print must not be marked as a
  // reprint either, although the button was tapped twice; the next one must be.
  expect(first).not.toMatch(/CETAK ULANG|Rp/)
  expect(await printed()).toContain('** CETAK ULANG **')

  await field(page, /^Catatan untuk penerima/).fill('Di samping gudang')
  await button(page, 'Simpan data pengiriman').click()
  await expect(button(page, 'Tersimpan')).toBeDisabled()
  await page.getByRole('textbox', { name: 'Sopir / kurir' }).fill('Ujang')
  // The new page is awaited together with the click, because it can open before the click has
  // returned. The number changes from 08… to 628…, and the courier is the one just typed, not the
  // one saved before.
  const [chat] = await Promise.all([
    context.waitForEvent('page'),
    button(page, 'Kirim ke WhatsApp pelanggan').click(),
  ])
  await expect(chat).toHaveURL(/wa\.me\/6281234567890\?text=.*Ujang.*Di%20samping%20gudang$/)
  await chat.close()
  // Dadang is not among the couriers in the settings, so a free name has to be accepted as well.
  await page.getByRole('textbox', { name: 'Sopir / kurir' }).fill('Dadang')
  expect((await sharedBy(button(page, 'Bagikan sebagai teks'))).text).toContain('Sopir: Dadang')
  // Sharing has stored it, so that Back asks nothing.
  await page.goBack()
  await expect(page.getByRole('textbox', { name: 'Sopir / kurir' })).toHaveCount(0)

  // 14 days from 10 March is 24 March, so on the 27th the sale is three days late. Nothing has
  // been paid, which is why the CSV shows the full sum twice.
  await shop.setClock('2026-03-27T10:00')
  await shop.open('/report/tempo-customers')
  expect((await sharedBy(button(page, /CSV/))).text).toContain('Mandor Slamet;Ruko;1080000;1080000;\r\n')
  await shop.open('/tempo')
  await expect(page.getByText(/3 hari · Rp 1\.080\.000/)).toBeVisible()
  await button(page, /^Mandor Slamet Rp 1\.080\.000/).click()
  await expect(page).toHaveURL(new RegExp(`customer/${mandor.id}`))

  // The order's own page leads back to the same delivery note: two prints, a message and a share
  // have not given it a new number.
  const order = await shop.db.getFirst<{ id: string }>('SELECT id FROM orders')
  await shop.open(`/transaction/${order?.id}`)
  await expect(button(page, 'Surat jalan SJ-20260310-001')).toBeVisible()
  await shop.expectBalancedBooks()
})
