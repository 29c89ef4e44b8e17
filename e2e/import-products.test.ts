/*
 * Takes product files through the import page and checks both what the page announces and what
 * ends up in the shop. The first test makes a round trip: the template goes in, the export comes
 * out, and the export goes in again as updates. The second feeds in files that cannot be used at
 * all, then one with good and bad rows mixed. Both hand over their text through choose(), so no
 * file is needed on disk.
 */
import { expect, type Page } from '@playwright/test'
import { listProducts } from '../src/catalog/products/product-store'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { sharedBy } from './rig/sharing'
import { test } from './rig/test'

test('the template is imported, exported and imported again', async ({ openShop, page }) => {
  const shop = await openShop({ edition: 'obat', language: 'en' })
  await shop.open('/import-products')
  await button(page, 'Export all products').click()
  await expect(page.getByText('There are no products to export yet.')).toBeVisible()
  const template = await sharedBy(button(page, 'Download CSV template'))
  expect(template.name).toBe('template-produk.csv')
  await choose(page, template.text)
  // The second click must not import again; the counts below would no longer be 4 new and 0
  // updated.
  await button(page, 'Import 4 products').dblclick()
  await expect(page.getByText('4 new products, 0 updated.')).toBeVisible()
  await button(page, 'Done').click()

  await shop.open('/import-products')
  const { name, text } = await sharedBy(button(page, 'Export all products'))
  expect(name).toBe('produk-tokova-pocko.csv')
  // Replacing by a string changes the first match alone, so exactly one product's stock goes from
  // 0 to 7, which is the "1 products" of the notice.
  await choose(page, text.replace(';strip;0;', ';strip;7;'))
  const recounted = page.getByText('The stock of 1 products changes to the number in the file.')
  await expect(recounted).toBeVisible()
  // Choosing another file replaces the preview, so the notice about the stock has to go with the
  // file that caused it.
  await choose(page, text)
  await expect(recounted).toBeHidden()
  await button(page, 'Import 4 products').click()
  await expect(page.getByText('0 new products, 4 updated.')).toBeVisible()
  await shop.expectBalancedBooks()
})

test('a broken file gets its text, and wrong rows are listed and left out', async ({ openShop, page }) => {
  const shop = await openShop({ language: 'en' })
  // Two products share a name, so a row that says just "Kopi" cannot tell which one it means.
  for (const barcode of ['A1', 'A2']) await addProduct(shop.db, { name: 'Kopi', barcode })
  await shop.open('/import-products')
  for (const [content, fault] of [
    ['', /is empty/],
    // The workbook itself.
    ['PK\u0003\u0004\u0000"\u0001', /could not be read/],
    ['barang;harga_jual\nTeh;1', /"nama" column/],
    ['nama;stok\nTeh;1', /"harga_jual" column/],
  ] as const) {
    await choose(page, content)
    await expect(page.getByRole('alert')).toHaveText(fault)
  }

  // The header is row 1, so Café is row 2, Gula 3, Kopi 4 and the seven rows without a name 5 to
  // 11. That makes eight wrong rows, of which six are listed and "2 more" are counted.
  const rows = ['Café,3000', 'Gula,9000,a1', 'Kopi,5000', ...Array(7).fill(',100')]
  // As a spreadsheet saves a plain CSV file.
  await choose(page, ['name,price,barcode,warna', ...rows].join('\n'), 'latin1')
  await expect(page.getByRole('alert')).toHaveCount(0)
  await expect(page.getByText('Unknown columns, ignored: warna')).toBeVisible()
  await expect(page.getByText(/^2 new products, such as Café, Gula\./)).toBeVisible()
  await expect(page.getByText(/^Row 4 \(Kopi\): Several products/)).toBeVisible()
  await expect(page.getByText('Row 5 (—): Product name')).toBeVisible()
  await expect(page.getByText('and 2 more rows')).toBeInViewport()
  await button(page, 'Import 2 products').click()
  // The preview counted Gula as new, but its barcode "a1" collides with the existing "A1" at
  // import, which leaves Café alone.
  await expect(page.getByText('1 new products, 0 updated.')).toBeVisible()
  await expect(page.getByText(/^1 rows skipped because the barcode/)).toBeVisible()
  // The array must match in length too: Café and the two Kopi from the start, with no Gula.
  expect(await listProducts(shop.db)).toMatchObject([{ name: 'Café' }, {}, {}])
})

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

async function choose(page: Page, content: string, encoding?: BufferEncoding) {
  // The wait starts before the click, or the chooser could open before anything listens for it.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    button(page, 'Choose CSV file').click(),
  ])
  // Without an encoding, Buffer.from writes UTF-8; with latin1 the é of Café becomes a single
  // byte, which is not valid UTF-8 there.
  await chooser.setFiles({ name: 'produk.csv', mimeType: 'text/csv', buffer: Buffer.from(content, encoding) })
}
