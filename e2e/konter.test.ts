/*
 * Works the konter edition as its users do: first setup, a day at the counter, a stray scan, the
 * reports and a cashier's limits. Each test gets its shop from openShop, empty or with demo data,
 * and acts on the pages while shop.db allows it to prepare rows or check what was stored. Many
 * expected sums build on the demo day and on earlier steps of the same test, so steps cannot be
 * reordered freely.
 */
import { expect, type Page } from '@playwright/test'
import { listAccounts } from '../src/editions/konter/accounts/account-store'
import { listFeeTiers, listPriceItems, savePriceItem } from '../src/editions/konter/tariffs/tariff-store'
import { addAccount } from '../src/editions/konter/testing/konter-fixtures'
import { expectKeysInSight, scan, typeAtPace } from './rig/counter'
import { sharedBy } from './rig/sharing'
import { OWNER_PIN, typePin } from './rig/steps'
import { test } from './rig/test'

/**
 * Receipt numbers such as K-20260310-013, the report file names and the demo totals of the day
 * depend on this date.
 */
const now = '2026-03-10T14:30'

test('a new counter is set up from the form that needs it', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'konter', now })
  await shop.open('/konter')
  await button(page, 'Transfer').click()
  await button(page, 'Tambah akun saldo').click()
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText('Wajib diisi')
  await field(page, 'Nama akun').fill('Rekening agen')
  await field(page, 'Saldo awal').fill('1000000')
  // The double click must create one account. The list at the end of this test, which has to hold
  // exactly one, would show a second.
  await button(page, 'Simpan').dblclick()
  await expect(page.getByRole('heading', { name: 'Rekening agen', exact: true })).toBeVisible()
  await page.goBack()
  await button(page, 'Simpan · terima Rp 0').click()
  await expect(page.getByRole('alert')).toHaveText('Isi nominal transaksi.')
  // Another kind of transaction takes the complaint about the missing sum away.
  await chip(page, 'Pulsa').click()
  await expect(page.getByRole('alert')).toHaveCount(0)
  await page.goBack()

  await page.getByRole('button', { name: 'Tarif biaya admin' }).click()
  await button(page, 'Tambah tingkat').click()
  await button(page, 'Tambah tingkat').click()
  // Both tiers are still without an upper limit, and only one may be. Once the 5.000 tier ends at
  // 1.000.000 it is accepted, and sorts before the open one.
  await field(page, 'Biaya admin').first().fill('9000')
  await field(page, 'Biaya admin').last().fill('5000')
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText(/^Hanya satu tingkat/)
  await field(page, 'Sampai nominal').last().fill('1000000')
  await button(page, 'Simpan').click()
  await expect(page.getByText('Tersimpan')).toBeVisible()
  await expect(field(page, 'Biaya admin').first()).toHaveValue('5.000')
  // Removes the 9.000 tier from the form only. The database keeps both until the next save, and
  // the vanished "Tersimpan" tells the user so.
  await button(page, 'Hapus tingkat').last().click()
  await expect(page.getByText('Tersimpan')).toBeHidden()
  expect(await listFeeTiers(shop.db)).toMatchObject([
    { maxAmount: 1_000_000 },
    { maxAmount: null, fee: 9000 },
  ])
  // What was changed of one kind is saved with the next.
  await chip(page, 'Transfer').click()
  await button(page, 'Tambah tingkat').click()
  await field(page, 'Biaya admin').fill('6000')
  await button(page, 'Simpan').click()
  await expect(page.getByText('Tersimpan')).toBeVisible()
  // One save has stored both kinds: the removal under TARIK_TUNAI and the new fee under TRANSFER.
  expect(await listFeeTiers(shop.db)).toMatchObject([
    { type: 'TARIK_TUNAI', fee: 5000 },
    { type: 'TRANSFER', fee: 6000 },
  ])
  await page.goBack()

  await page.getByRole('button', { name: 'Daftar harga PPOB' }).click()
  await button(page, 'Tambah produk').click()
  await field(page, 'Nama produk').fill('Elang 10rb')
  await field(page, 'Harga jual').fill('12000')
  await button(page, 'Simpan').dblclick()
  // A right click raises the same event as a long press on a touch screen. The locator accepts
  // only one match, so a product stored twice by the double click would fail here.
  await page.getByRole('button', { name: 'Elang 10rb' }).click({ button: 'right' })
  await button(page, 'Hapus').click()
  await expect(page.getByRole('heading', { name: 'Belum ada produk untuk jenis ini.' })).toBeVisible()
  expect(await listPriceItems(shop.db)).toEqual([])
  expect(await listAccounts(shop.db)).toMatchObject([{ balance: 1_000_000 }])
})

test('a working day: a withdrawal is recorded, printed and voided, credit is sold, the server refilled', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'konter', demo: true, hasPrinter: true, now })
  await shop.open('/konter')
  await expect(page.getByText('11 transaksi · kas laci -Rp 24.500')).toBeVisible()
  await button(page, 'Tarik tunai').click()
  await chip(page, '100.000').click()
  // The first key replaces the 100.000 of the chip, and "000" adds three zeros at once: 1, 15,
  // 150, 1.500, 1.500.000.
  for (const key of ['1', '5', '0', '0', '000']) await button(page, key).click()
  await expect(field(page, 'Biaya admin')).toHaveValue('7.500')
  await field(page, 'Biaya admin').fill('6000')
  // The button that goes back to the tariff names its fee, here after 6.000 was typed over the
  // 7.500.
  await button(page, 'Pakai tarif (Rp 7.500)').click()
  await button(page, 'Simpan · serahkan Rp 1.500.000').dblclick()
  await expect(page.getByText('Transaksi tersimpan')).toBeVisible()
  await button(page, 'Cetak bukti').click()
  await expect(page.getByText('Struk terkirim ke printer.')).toBeVisible()
  // As one JSON string the printout has no real line breaks, so the pattern can reach from the
  // number to a later line.
  expect(JSON.stringify(shop.printer.takePrintout().lines)).toMatch(
    /K-20260310-013.*Uang diterima +Rp 1.500.000/,
  )

  // Voiding asks for a reason and the owner's PIN. The transaction keeps its number, which also
  // names the shared picture.
  await button(page, 'Batalkan transaksi').click()
  await field(page, 'Alasan').fill('Kartu ditolak')
  await typePin(page, OWNER_PIN)
  await expect(page.getByText(/^Dibatalkan .* · Kartu ditolak$/)).toBeVisible()
  expect((await sharedBy(button(page, 'Bagikan sebagai gambar (JPG)'))).name).toBe('bukti-K-20260310-013.jpg')
  await page.goBack()

  await button(page, 'Pulsa').click()
  await chip(page, 'Elang 10rb Rp 12.000').click()
  // A round sum is other credit, and has its own price.
  await chip(page, '100.000').click()
  await expect(button(page, 'Simpan · terima Rp 100.000')).toBeVisible()
  await chip(page, 'Elang 10rb Rp 12.000').click()
  await button(page, 'Simpan · terima Rp 12.000').click()
  await expect(button(page, 'Cetak bukti')).toBeVisible()
  await page.goBack()
  // The voided withdrawal counts neither as a transaction nor as cash: 11 and one sale make 12,
  // and -24.500 plus 12.000 is -12.500.
  await expect(page.getByText('12 transaksi · kas laci -Rp 12.500')).toBeVisible()

  await page.getByRole('button', { name: 'Saldo menipis' }).click()
  await button(page, 'Top up saldo').click()
  await field(page, 'Jumlah top up').fill('500000')
  await button(page, 'Simpan').dblclick()
  await button(page, 'Cocokkan saldo').click()
  await field(page, 'Saldo sebenarnya').fill('0')
  // Counting the balance as 0 books away all of it: 256.350 plus one top up of 500.000. A top up
  // saved twice would make it 1.256.350.
  await expect(page.getByText('Koreksi -Rp 756.350')).toBeVisible()
  await field(page, 'Alasan').fill('Server tutup')
  await button(page, 'Simpan').click()
  await expect(page.getByText('Koreksi saldo · Server tutup')).toBeVisible()
  await button(page, 'Hapus akun').click()
  await button(page, 'Hapus').click()
  await expect(button(page, 'Kelola')).toBeVisible()
  expect(await listAccounts(shop.db)).toMatchObject([{ balance: 3_550_000 }])

  await shop.open('/shift')
  // This is 12.500 below 1.000.000, the same difference the drawer showed before the top up, so
  // the top up took no cash from it.
  await expect(page.getByText('Rp 987.500').first()).toBeVisible()
  await shop.expectBalancedBooks()
})

test('a good that is scanned by mistake leaves the chosen credit at its price', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'konter' })
  await addAccount(shop.db, { kind: 'PPOB' })
  const item = { type: 'PULSA', name: 'Elang 50rb', nominal: 50_000, cost: 50_200, price: 52_000 } as const
  await savePriceItem(shop.db, null, item)
  await shop.open('/konter/new?type=PULSA')
  await chip(page, 'Elang 50rb Rp 52.000').click()
  // The scanned digits reach a page that takes digits as a sum. Afterwards sum, cost and product
  // must all be those of the chosen credit.
  await scan(page, '8991234567890')
  await expect(page.getByText(/Scan lagi di halaman Kasir/)).toBeVisible()
  await expect(chip(page, 'Elang 50rb Rp 52.000')).toBeChecked()
  await expect(field(page, 'Modal')).toHaveValue('50.200')
  await expect(field(page, 'Produk')).toHaveValue('Elang 50rb')
  await expect(button(page, 'Simpan · terima Rp 52.000')).toBeVisible()
  // As after the tap, the next digit begins anew.
  await typeAtPace(page, 300, '7')
  // Added to the 52.000 in place, the digit would have made 520.007.
  await expect(button(page, 'Simpan · terima Rp 7')).toBeVisible()
})

test('the four reports export the day, and a typed product name is no formula', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ edition: 'konter', demo: true, now })
  // Written straight into the table, so that the export meets a name that a spreadsheet would
  // calculate. The leading apostrophe expected below makes it plain text.
  await shop.db.run("UPDATE konter_txns SET product_name = '=1+1' WHERE type = 'TAGIHAN'")
  // The figures hang together: 750.000 + 24.900 - 508.300 leaves 266.600, a change of -483.400,
  // which is the cost in the margin total. Sales of 500.500 less that cost give 17.100. The margin
  // report has to stay last, because the percentage after the loop is read from its page.
  for (const { id, file, lines } of [
    {
      id: 'fees',
      file: 'pendapatan',
      lines: ['Tarik tunai;2;2500000;12500;12500', 'Total;11;4885000;30000;42100'],
    },
    { id: 'daily', file: 'harian', lines: ['Total;11;4950500;42100'] },
    {
      id: 'accounts',
      file: 'mutasi-saldo',
      lines: ['Saldo server pulsa;Saldo server pulsa / PPOB;750000;24900;508300;266600;-483400;0;0'],
    },
    {
      id: 'margin',
      file: 'margin-ppob',
      lines: ["Tagihan;'=1+1;1;153000;151500;1500", 'Total;;7;500500;483400;17100'],
    },
  ]) {
    await shop.open(`/report/konter-${id}`)
    const { name, text } = await sharedBy(button(page, 'Bagikan / ekspor CSV'))
    expect(name).toMatch(new RegExp(`^laporan-konter-${file}-.*2026-03-10\\.csv$`))
    // Other lines may stand between these; only their presence is checked.
    expect(text.split('\r\n')).toEqual(expect.arrayContaining(lines))
  }
  await expect(page.getByText('3,4% dari penjualan')).toBeVisible()
})

test('a cashier sees no income, and reaches neither fees nor a new account', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'konter', demo: true, role: 'CASHIER', now })
  await shop.open('/konter')
  await expect(page.getByText('Transaksi konter hari ini')).toBeVisible()
  await button(page, 'Riwayat konter').click()
  // The day after the set date cannot be opened.
  await expect(button(page, '11 Maret 2026')).toBeDisabled()
  await page.getByRole('button', { name: 'K-20260310-012' }).click()
  await expect(button(page, 'Batalkan transaksi')).toBeVisible()
  // A count of zero is met at once on a page not yet drawn, so the visible button above has to
  // come first.
  await expect(page.getByText(/untung|Pendapatan|Pengaturan konter/)).toHaveCount(0)
  for (const path of ['/konter/fees', '/konter/prices', '/konter/account/new']) {
    await expect(shop.open(path)).rejects.toThrow('no page that this user can reach')
  }
  // Five more products make the price list long enough to compete with the keypad for room.
  for (const name of ['Elang 100rb', 'Camar 50rb', 'Camar 100rb', 'Nuri Malam 30 hari', 'Nuri Data 20GB']) {
    await savePriceItem(shop.db, null, { type: 'PULSA', name, nominal: 0, cost: 0, price: 102_000 })
  }
  // Even under a long price list.
  for (const height of [915, 800, 640]) {
    await page.setViewportSize({ width: height > 800 ? 412 : 360, height })
    await shop.open('/konter/new?type=PULSA')
    // The first price must be wholly in sight, together with the keys, at each of the three
    // heights.
    await expect(page.getByRole('group', { name: 'Daftar harga' }).getByRole('radio').first()).toBeInViewport(
      { ratio: 1 },
    )
    await expectKeysInSight(page)
  }
  for (const name of ['Elang 5rb', 'Camar 5rb', 'Nuri 5rb', 'Nuri 10rb']) {
    await savePriceItem(shop.db, null, { type: 'PULSA', name, nominal: 0, cost: 0, price: 7000 })
  }
  // A list for which there is no such room is in sight itself.
  await shop.open('/konter/new?type=PULSA')
  await expect(page.getByRole('group', { name: 'Daftar harga' }).getByRole('radio').nth(8)).toBeInViewport()
  // A sum that breaks in two reads as another.
  const heights = ['50.000', '1.000.000'].map(async (sum) => (await chip(page, sum).boundingBox())?.height)
  expect(new Set(await Promise.all(heights)).size).toBe(1)
})

/**
 * These constants may stand below the tests, because the test bodies run only after the whole
 * module has been loaded.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const chip = (page: Page, name: string) => page.getByRole('radio', { name, exact: true })
/**
 * Matches part of a label, unlike the two above, and finds every tier's field of that name; hence
 * first and last.
 */
const field = (page: Page, name: string) => page.getByRole('textbox', { name })
