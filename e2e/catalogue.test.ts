/*
 * Drives the product, category and add-on pages of a shop in the browser. Each test opens a shop,
 * seeds it through shop.db where it needs data, goes to a path and checks what the page shows.
 * Where the stored result matters, the test first waits for a visible sign that the save is done,
 * because the reads from the database do not retry. The locators at the bottom are constants,
 * which works because the test bodies run only after the whole module has been evaluated.
 */
import { expect, type Page } from '@playwright/test'
import { getAddonGroupDraft, listAddonGroups } from '../src/catalog/options/addon-store'
import { createCategory, listCategories } from '../src/catalog/products/category-store'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { addLargeCatalogue } from '../src/catalog/testing/large-catalogue'
import { test } from './rig/test'

test('products are searched, filtered and shown in a view that lasts', async ({ openShop, page }) => {
  const shop = await openShop()
  const categoryId = await createCategory(shop.db, 'Minuman')
  await addProduct(shop.db, { name: 'Kopi', categoryId, stock: 5, sku: 'KP-1', discountPrice: 8000 })
  await addProduct(shop.db, { name: 'Beras', stock: 0 })
  await addProduct(shop.db, { name: 'Teh', categoryId, variants: [{ price: 3000 }, { price: 5000 }] })
  await shop.open('/products')
  // A list of patterns checks number and order too: the rows come by name, not in the order they
  // were added. Teh shows 3.000, the lower of its variant prices 3000 and 5000.
  await expect(rows(page)).toHaveText([
    /Beras.*Habis/,
    /Kopi.*Minuman · KP-1.*Stok 5 pcs · Menipis.*Rp 8.000.*Rp 10.000/,
    /Teh.*2 varian.*Rp\s3.000/,
  ])

  // The two are Beras with 0 and Kopi with 5; Teh, added without a stock figure, does not count as
  // low.
  await radio(page, 'Stok menipis (2)').click()
  await expect(rows(page)).toHaveText([/Beras/, /Kopi/])
  // The stock filter is still on, yet Teh is found: a search looks past the filters, and emptying
  // it below brings the filtered list back.
  await search(page).fill('teh')
  await expect(rows(page)).toHaveText([/Teh/])
  await search(page).fill('gula')
  await expect(page.getByText('Produk tidak ditemukan.')).toBeVisible()
  await search(page).fill('')
  await expect(rows(page)).toHaveText([/Beras/, /Kopi/])
  // Both filters now apply together: Teh is in Minuman but not low, Beras is low but has no
  // category, so Kopi alone remains.
  await radio(page, 'Minuman').click()
  await expect(rows(page)).toHaveText([/Kopi/])

  // With the only category the chip that could end its filter goes too.
  await button(page, 'Kategori').click()
  await button(page, 'Hapus').click()
  // The confirming button has the same name as the one that opened the dialog, so it is looked up
  // inside the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'Hapus' }).click()
  await expect(page.getByText(/^Belum ada kategori/)).toBeVisible()
  await button(page, 'Kembali').click()
  await expect(rows(page)).toHaveText([/Beras/, /Kopi/])

  await radio(page, 'Ringkas').click()
  await expect(radio(page, 'Ringkas')).toBeChecked()
  // The chosen view has to outlive the restart, not just a change of page.
  await shop.restart()
  await shop.open('/products')
  await expect(radio(page, 'Ringkas')).toBeChecked()
})

test('a long press chooses products for their labels, also those that a search hides', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  await addProduct(shop.db, { name: 'Apel' })
  const [beras, cabai] = [
    await addProduct(shop.db, { name: 'Beras' }),
    await addProduct(shop.db, { name: 'Cabai' }),
  ]
  await shop.open('/products')
  // A right click stands in for the long press and chooses Apel. The clicks that follow add Cabai
  // and Beras, and the last one, on row 0, takes Apel out again.
  await rows(page).nth(0).click({ button: 'right' })
  for (const row of [2, 1, 0]) await rows(page).nth(row).click()
  // The search leaves only Apel in sight, so the count of 2 comes wholly from hidden rows.
  await search(page).fill('apel')
  await expect(page.getByRole('status')).toHaveText('2 dipilih')
  await button(page, 'Cetak label').click()
  // The ids follow the order of choosing, Cabai before Beras, not the order of the list.
  await expect(page).toHaveURL((url) => url.searchParams.get('ids') === `${cabai.id},${beras.id}`)
})

test('a cashier only looks', async ({ openShop, page }) => {
  const shop = await openShop({ role: 'CASHIER' })
  await addProduct(shop.db, { name: 'Kopi' })
  await shop.open('/products')
  await expect(rows(page)).toBeDisabled()
  // The one button is the disabled row itself, so nothing else in the main area can be pressed.
  await expect(page.getByRole('main').getByRole('button')).toHaveCount(1)
})

test('of ten thousand products only those in sight are drawn', async ({ openShop, page }) => {
  const shop = await openShop()
  await addLargeCatalogue(shop.db)
  await shop.open('/products')
  await expect(rows(page).first()).toContainText('Barang 00001')
  // count() reads once without waiting, so the check on the first row has to come before it.
  expect(await rows(page).count()).toBeLessThan(50)
  // Matches Barang 09990 to 09999, ten names. The leading "g " ties the digits to the start of the
  // number; a bare 0999 would also match 00999.
  await search(page).pressSequentially('g 0999')
  await expect(rows(page)).toHaveCount(10)
})

test('categories are added, renamed and deleted', async ({ openShop, page }) => {
  const shop = await openShop()
  await shop.open('/categories')
  const name = page.getByPlaceholder('Nama kategori')
  await name.fill('  ')
  await button(page, 'Tambah').click()
  await expect(page.getByRole('alert')).toHaveText('Wajib diisi')
  await name.fill('Minuman')
  await name.press('Enter')
  await button(page, 'Ubah').click()
  await name.fill('Minuman Dingin')
  await button(page, 'Simpan').click()
  // The emptied field shows that the rename is through, so the database can be read.
  await expect(name).toHaveValue('')
  expect(await listCategories(shop.db)).toMatchObject([{ name: 'Minuman Dingin' }])

  await expect(page.getByText('Minuman Dingin')).toBeVisible()
  await button(page, 'Ubah').click()
  // The category is deleted while it is open for editing, so the form must let go of it: the field
  // empties and the button reads Tambah again.
  await button(page, 'Hapus').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Hapus' }).click()
  await expect(name).toHaveValue('')
  await expect(button(page, 'Tambah')).toBeVisible()
  expect(await listCategories(shop.db)).toEqual([])
})

test('an add-on group is made, refused while an option is amiss, and deleted', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'fnb' })
  await shop.open('/addons')
  await button(page, 'Tambah grup').click()
  await page.getByLabel('Nama grup').fill('Topping')
  // An option row left blank does not count as an option. Once it has a price, the same row counts
  // and is refused for its missing name.
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText('Tambahkan minimal satu opsi.')
  await page.getByLabel('Harga tambahan').fill('3000')
  await button(page, 'Simpan').click()
  await expect(page.getByRole('alert')).toHaveText('Setiap opsi harus punya nama.')

  await page.getByLabel('Nama opsi').fill('Boba')
  // The error goes as soon as the name is typed, without another save.
  await expect(page.getByRole('alert')).toHaveCount(0)
  await button(page, 'Tambah opsi').click()
  await page.getByLabel('Nama opsi').last().fill('Jeli')
  const defaults = page.getByRole('switch', { name: 'Bawaan' })
  await defaults.first().click()
  // Only one option can be the default here: switching Jeli on switches Boba off.
  await defaults.last().click()
  await expect(defaults.first()).not.toBeChecked()
  await button(page, 'Simpan').click()
  await expect(page.getByText('2 opsi · 0 produk')).toBeVisible()
  const id = (await listAddonGroups(shop.db))[0]?.id ?? ''
  expect((await getAddonGroupDraft(shop.db, id))?.options).toMatchObject([
    { name: 'Boba', price: 3000, isDefault: false },
    { name: 'Jeli', price: 0, isDefault: true },
  ])

  await page.getByRole('button', { name: 'Topping' }).click()
  await button(page, 'Hapus grup').click()
  await button(page, 'Hapus').click()
  await expect(page.getByRole('heading', { name: /^Belum ada grup/ })).toBeVisible()
  // The page of a deleted group must lead elsewhere.
  await shop.open(`/addon/${id}`)
  await expect(page).not.toHaveURL(/addon\//)
})

/**
 * Exact names keep "Hapus" from also matching "Hapus grup".
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const radio = (page: Page, name: string) => page.getByRole('radio', { name, exact: true })
const search = (page: Page) => page.getByPlaceholder('Cari produk atau kode').filter({ visible: true })
const rows = (page: Page) => page.getByRole('main').locator('[data-row]').getByRole('button')
