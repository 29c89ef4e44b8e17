/*
 * Drives the label page in a browser with Playwright and checks what comes out of it, once as an
 * A4 PDF that is read back and scanned cell by cell, and once as the output that a test printer
 * took in. Each test seeds products straight into the shop's database and then opens
 * `/labels/<id>`, where the query string names further products or a received quantity. Codes that
 * the page creates are read from the database again, since the records fetched earlier do not
 * change.
 */
import { expect, type Page } from '@playwright/test'
import { addProduct, readProduct, variantsOf } from '../src/catalog/testing/catalog-fixtures'
import { PDF_PAGE, readPdf, scanPdf } from './rig/pdf-pages'
import { sharedBy } from './rig/sharing'
import { test } from './rig/test'

/**
 * A label yields this twice: first as the scanned bars, last as the digits printed under them.
 */
const EAN = '8991234567891'

for (const { preset, cols, rows } of [
  { preset: 'a4-3x8', cols: 3, rows: 8 },
  { preset: 'a4-5x13', cols: 5, rows: 13 },
]) {
  test(`every label of the sheet ${preset} stays in its cell and can be scanned`, async ({
    openShop,
    page,
  }) => {
    const shop = await openShop({
      settings: { labelPreset: preset, labelShowShop: 1, shopName: 'Toko <A&B>' },
    })
    const rice = await addProduct(shop.db, {
      name: 'Beras pandan wangi super pulen karung lima kilo',
      variants: [{ name: 'ED 02/2027', barcode: EAN }],
    })
    // Markup and an inch sign must come out letter for letter. This product has no barcode, so its
    // SKU is what gets scanned.
    const pipe = await addProduct(shop.db, { name: 'Pipa <b>(3/4")', sku: 'PIPA-3/4"', price: 123_456_789 })
    const perPage = cols * rows
    await shop.open(`/labels/${rice.id}?ids=${rice.id},${pipe.id}`)
    // Leaves one cell of the first sheet free, so the three labels of the pipe run over to a
    // second sheet. With 24 cells that is 23 + 3 = 26 labels, and 22 cells of the second sheet
    // stay empty.
    await quantity(page, `${rice.name} · ED 02/2027`).fill(String(perPage - 1))
    await quantity(page, pipe.name).fill('3')

    const file = await sharedBy(button(page, `Bagikan lembar A4 · ${perPage + 2} label`))
    await expect(page.getByText('Lembar label siap dibagikan.')).toBeVisible()
    expect(file.name).toBe('cetak-label.pdf')
    const cells = []
    for (const sheet of readPdf(file.bytes)) {
      const [width, height] = [PDF_PAGE.width / cols, PDF_PAGE.height / rows]
      for (let place = 0; place < perPage; place++) {
        // Cells are walked row by row: with 3 columns, place 4 is column 1 of row 1, both counted
        // from 0.
        const cell = { x: (place % cols) * width, y: Math.floor(place / cols) * height, width, height }
        // Text that starts outside this inset belongs to no cell, so a line that strays over an
        // edge is missing from the comparison below.
        const texts = sheet.texts.filter(
          ({ x, y }) => x > cell.x && x < cell.x + width && y > cell.y + 5 && y < cell.y + height - 2,
        )
        cells.push([...(await scanPdf(sheet, cell)), ...texts.map(({ text }) => text)])
      }
    }
    expect(cells).toEqual([
      ...Array(perPage - 1).fill([
        EAN,
        'Toko <A&B>',
        expect.stringMatching(/^Beras pandan.*…$/),
        '· ED 02/2027',
        EAN,
        'Rp 10.000',
      ]),
      ...Array(3).fill(['PIPA-3/4"', 'Toko <A&B>', pipe.name, 'PIPA-3/4"', 'Rp 123.456.789']),
      ...Array(perPage - 2).fill([]),
    ])
  })
}

test('received goods get a barcode and as many labels as came in', async ({ openShop, page }) => {
  const shop = await openShop({ hasPrinter: true })
  const shirt = await addProduct(shop.db, {
    name: 'Kaos',
    variants: [{ name: 'S', barcode: EAN }, { name: 'L' }],
  })
  const large = (await variantsOf(shop.db, shirt))[1]
  // The fraction is dropped, so 7.5 received gives 7 labels. They do not count before the variant
  // has a code, hence the 0 on the button.
  await shop.open(`/labels/${shirt.id}?qty=7.5&variantId=${large?.id}`)
  await expect(quantity(page, 'Kaos · S')).toHaveValue('0')
  await expect(button(page, 'Cetak 0 label')).toBeDisabled()

  // Letters are ignored, so this counts as 1 and makes 8 together with the 7 below.
  await quantity(page, 'Kaos · S').fill('1x')
  await button(page, 'Buat barcode').click()
  await expect(quantity(page, 'Kaos · L')).toHaveValue('7')
  const code = (await variantsOf(shop.db, shirt))[1]?.barcode
  await expect(page.getByText(`Barcode dibuat: ${code}`)).toBeVisible()
  await button(page, 'Cetak 8 label').click()
  await expect(page.getByText('Label terkirim ke printer.')).toBeVisible()
  expect(shop.printer.takePrintout().lines.flatMap((line) => line.barcode ?? [])).toEqual([
    EAN,
    ...Array(7).fill(code),
  ])

  await shop.changeSettings({ labelLanguage: 'tspl' })
  await page.getByRole('radio', { name: 'Thermal 40×30 mm' }).click()
  await expect(page.getByRole('radio', { name: 'Thermal 40×30 mm' })).toBeChecked()
  // One size is capped at 500, which with the single label of the other makes 501.
  await quantity(page, 'Kaos · L').fill('800')
  await button(page, 'Cetak 501 label').click()
  await expect(page.getByText('Label terkirim ke printer.')).toBeVisible()
  // The `s` flag lets `.*` run across the line breaks between printer commands.
  expect(Buffer.from(shop.printer.takeBytes()).toString()).toMatch(/^SIZE 40 mm, ?30 mm.*PRINT (1,)?500/s)
})

test('missing codes are made at once, and a shared one is pointed out while it is printed', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  const ids = []
  for (const name of ['Gula', 'Garam']) ids.push((await addProduct(shop.db, { name })).id)
  const tea = await addProduct(shop.db, { name: 'Teh', barcode: 'abc', stock: 12 })
  const other = await addProduct(shop.db, { name: 'Kopi' })
  // Differs from the code of the tea only in case, which still counts as shared.
  await shop.db.run("UPDATE products SET barcode = 'ABC' WHERE id = ?", [other.id])
  // The last id belongs to no product, and the page has to open all the same.
  await shop.open(`/labels/${tea.id}?ids=${[...ids, tea.id, 'gone'].join()}`)

  await expect(page.getByRole('alert')).toContainText('Barcode abc dipakai lebih dari satu')
  await button(page, 'Isi sesuai stok').click()
  await expect(button(page, 'Cetak 12 label')).toBeVisible()
  // With no label of the tea left to print, the warning about its code has to go.
  await quantity(page, 'Teh').fill('0')
  await expect(page.getByRole('alert')).toHaveCount(0)
  await button(page, 'Buat barcode yang kosong').click()
  // Each product that just got its code brings one label along.
  await button(page, 'Cetak 2 label').click()
  await expect(page.getByText(/^Belum ada printer\. Pilih/)).toBeVisible()
  for (const id of ids) expect((await readProduct(shop.db, id)).barcode).toMatch(/^\d{13}$/)
})

/**
 * Needs the whole name, as "Buat barcode" is also the beginning of "Buat barcode yang kosong".
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const quantity = (page: Page, name: string) => page.getByRole('group', { name }).getByLabel('Jumlah')
