import { expect, type Page } from '@playwright/test'
import { cartLine } from '../src/cashier/testing/cart-fixtures'
import { addProduct } from '../src/catalog/testing/catalog-fixtures'
import { loadSettings } from '../src/core/shop/settings-store'
import { editLayout, serializeLayout } from '../src/print/receipt/receipt-layout'
import { templateLayout } from '../src/print/receipt/receipt-templates'
import { layoutOf } from '../src/print/receipt/render-receipt'
import { encodePng, toPngDataUrl } from '../src/print/testing/png-writer'
import { lineOf, sell } from '../src/sales/testing/sale-fixtures'
import { scan } from './rig/pdf-pages'
import { sharedBy } from './rig/sharing'
import type { Shop } from './rig/shop'
import { test } from './rig/test'

const LINK = 'https://wa.me/6281234567890'
/**
 * A grey picture of 100 × 100 dots takes one filter byte and 100 dots per row in PNG, so 100 × 101
 * = 10,100 bytes.
 */
const shopLogo = toPngDataUrl(
  encodePng({ width: 100, height: 100, colorType: 0, rows: new Uint8Array(10_100) }),
)

// Paper width and font together decide how many characters fit on a line, so both ends are tried:
// narrow paper with the normal font and wide paper with the small one.
for (const { paperWidthMm, font, columns } of [
  { paperWidthMm: 58, font: 'normal', columns: 32 },
  { paperWidthMm: 80, font: 'small', columns: 64 },
] as const) {
  test(`${columns} columns reach the printer and the chat as the preview shows them`, async ({
    openShop,
    page,
  }) => {
    const layout = editLayout(templateLayout('standar'), (draft) => {
      draft.font = font
      draft.footer.qrText = LINK
    })
    const shop = await openShop({
      hasPrinter: true,
      settings: { paperWidthMm, shopLogo, receiptLayout: serializeLayout(layout) },
    })
    const id = await openReceipt(shop)
    const paper = page.getByRole('figure', { name: 'Struk' })
    // The direct children of the figure are the lines of the receipt. An image stands for the
    // logo, a label is used where a line has one, as the QR code carries its link, and otherwise
    // the text counts without trailing spaces.
    const shown = await paper.locator('> *').evaluateAll((lines) =>
      lines.map((line) => ({
        text: line.localName === 'img' ? 'logo' : (line.ariaLabel ?? line.textContent.trimEnd()),
        isCut: line.scrollWidth > line.clientWidth,
      })),
    )
    // Guards the comparison below, which two equally poor lists would also pass. The rule of
    // dashes must fill the full width.
    expect(shown.map(({ text }) => text)).toEqual(expect.arrayContaining(['logo', LINK, '-'.repeat(columns)]))

    await button(page, 'Cetak struk').dblclick()
    await expect(page.getByText('Struk terkirim ke printer.')).toBeVisible()
    const printed = shop.printer.takePrintout().lines
    // The printed side says isCut false throughout, so this also fails when a line on the screen
    // is wider than its box.
    expect(shown).toEqual(
      printed.map((line) => ({ text: line.raster ? 'logo' : line.text.trimEnd(), isCut: false })),
    )

    const picture = await sharedBy(button(page, 'Bagikan sebagai gambar (JPG)'))
    expect(picture.name).toBe(`struk-${id.slice(-6)}.jpg`)
    // The code is read back from the picture itself, so it must still be sharp enough to scan
    // after being turned into a JPG.
    expect(await scan(picture.bytes)).toEqual([LINK])
    expect((await sharedBy(button(page, 'Bagikan struk'))).text).toContain('Kopi susu gula aren')
  })
}

test('a printer that is off says so, and prints once it is on', async ({ openShop, page }) => {
  const shop = await openShop({ hasPrinter: true })
  await openReceipt(shop)
  // Kept so that the same printer can be switched on again further down.
  const { open } = shop.printer
  shop.printer.open = () => Promise.reject(new Error('Off'))
  await button(page, 'Cetak struk').click()
  await expect(page.getByText(/^Tidak bisa terhubung ke printer/)).toBeVisible()

  shop.printer.open = open
  await button(page, 'Cetak struk').click()
  await expect(page.getByRole('status')).toHaveText('Struk terkirim ke printer.')
})

test('without a printer the owner is led to choose one, and comes back to print', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  await openReceipt(shop)
  await button(page, 'Cetak struk').click()
  await button(page, 'Atur printer').click()

  // Refusal first, then consent: the same button must work again after a no.
  shop.printer.requestPermission = async () => false
  await button(page, 'Pilih printer').click()
  await expect(page.getByRole('alert')).toContainText('Izin Bluetooth ditolak')
  shop.printer.requestPermission = async () => true
  await button(page, 'Pilih printer').click()
  await page.getByRole('radio', { name: 'Paper' }).click()
  await expect(page.getByText('Printer: Paper')).toBeVisible()
  await button(page, 'Cetak percobaan').click()
  await expect(page.getByRole('status')).toHaveText('Struk terkirim ke printer.')
  expect(shop.printer.takePrintout().lines).not.toEqual([])
  await page.getByRole('radio', { name: '80 mm' }).click()

  await page.goBack()
  // 80 mm paper with the normal font holds 48 characters. The receipt was opened before the width
  // was chosen, so it has to pick up the new setting on return.
  await expect(page.getByRole('figure')).toContainText('-'.repeat(48))
  await expect(page.getByRole('status')).toHaveCount(0)
  await button(page, 'Cetak struk').click()
  await expect(page.getByRole('status')).toHaveText('Struk terkirim ke printer.')
})

test('a cashier is not sent to settings that are closed to them', async ({ openShop, page }) => {
  const shop = await openShop({ role: 'CASHIER' })
  await openReceipt(shop)
  await button(page, 'Cetak struk').click()
  // The owner gets a button to the printer settings at this point; a cashier gets a message and
  // stays on the receipt.
  await expect(page.getByRole('status')).toContainText('Belum ada printer.')
  await expect(button(page, 'Cetak struk')).toBeVisible()
  await shop.open('/receipt/unknown')
  await expect(page.getByText('Struk tidak ditemukan.')).toBeVisible()
  await expect(button(page, 'Cetak struk')).toHaveCount(0)
})

test('a name in signs that the screen draws wider than their columns cuts no amount', async ({
  openShop,
  page,
}) => {
  const shop = await openShop({ settings: { receiptLayout: serializeLayout(templateLayout('ringkas')) } })
  // A flag, a heart and a family, each drawn as one sign but made of several code points, which
  // makes their width on the screen hard to foresee.
  const { id } = await sell(shop.db, { lines: [cartLine({ name: '🇮🇩❤️👨‍👩‍👧', price: 85_000 })] })
  await shop.open(`/receipt/${id}`)
  const line = page.getByRole('figure').locator('> *', { hasText: '👨‍👩‍👧' })
  // No overflow means that the amount at the end of the line is still in view.
  expect(await line.evaluate((drawn) => drawn.scrollWidth > drawn.clientWidth)).toBe(false)
})

test('a picture that is ready after the tap has lapsed waits for a second one', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  await openReceipt(shop)
  await page.evaluate(() => Object.assign(navigator.userActivation, { isActive: false }))
  const share = button(page, 'Bagikan sebagai gambar (JPG)')
  await share.click()
  // Turning the offer down is no failure: the button must become idle again without an alert,
  // ready for another try.
  await button(page, 'Batal').click()
  await expect(share).toHaveAttribute('aria-busy', 'false')
  await expect(page.getByRole('alert')).toHaveCount(0)
  await share.click()
  expect((await sharedBy(button(page, 'Simpan'))).name).toMatch(/\.jpg$/)
})

test('the layout keeps every edit, also two at once and one that Back interrupts', async ({
  openShop,
  page,
}) => {
  const shop = await openShop()
  await shop.open('/settings/receipt')
  const preview = page.getByRole('figure')
  const radio = (name: string) => page.getByRole('radio', { name, exact: true })
  const taxId = page.getByLabel('NPWP / nomor pajak')
  await taxId.fill('  ')
  await page.getByRole('textbox', { name: 'Pesan terima kasih' }).fill(' Sampai jumpa ')
  // Moving the cursor away from the thank-you text is what hands that edit over.
  await taxId.focus()
  await expect(preview).toContainText('Sampai jumpa')
  // Neither the blank tax number nor the new closing text makes the layout a custom one.
  await expect(radio('Standar')).toBeChecked()

  await taxId.fill('NPWP 123')
  // This click both leaves the tax number field and picks another rule, so two edits arrive
  // together and neither may overwrite the other.
  await radio('Bintang').click()
  await expect(preview).toContainText(/NPWP 123.*\*{32}/)
  await expect(radio('Kustom')).toBeChecked()
  await radio('Modern').click()
  await expect(preview).toContainText(/NPWP 123.*={32}/)
  // Picking a template changes the look and keeps the shop's own text. The reset button below does
  // clear the tax number.
  await expect(taxId).toHaveValue('NPWP 123')
  await radio('Standar').click()
  await radio('Bintang').click()
  await expect(radio('Kustom')).toBeChecked()
  await expect(button(page, 'Naikkan Info pesanan')).toBeDisabled()
  await button(page, 'Naikkan Total').click()
  // Moved up one place, the total now stands before the goods.
  await expect(preview).toContainText(/TOTAL.*Kopi Susu/)

  await button(page, 'Kembalikan ke template Standar').click()
  await expect(preview).toContainText(/Kopi Susu.*TOTAL.*Sampai jumpa/)
  await expect(taxId).toHaveValue('')
  await taxId.fill('NPWP 456')
  // Back comes while the cursor is still in the field, so the edit has to be stored as the page
  // goes away.
  await page.goBack()
  await expect.poll(async () => layoutOf(await loadSettings(shop.db)).header.taxId).toBe('NPWP 456')
})

test('a computer offers its own printers, and one in the network', async ({ openShop, page }) => {
  // Has to come before openShop: the script runs ahead of the page's own code, which then finds
  // the desktop bridge in place. Its data sits inside because the function is sent to the browser
  // without its surroundings.
  await page.addInitScript(() => {
    const printers = { system: [{ name: 'POS-58' }], ports: [{ path: 'COM3', label: 'Bluetooth' }] }
    const backups = { folder: '', list: () => [], write: async () => true }
    Object.assign(globalThis, {
      tokovaDesktop: { platform: 'win32', listPrinters: async () => printers, backups },
    })
  })
  const shop = await openShop({ hasPrinter: true })
  await shop.open('/settings/printer')
  await expect(page.getByText('Belum ada printer dipilih')).toBeVisible()
  const stored = async () => (await loadSettings(shop.db)).printerAddress
  // The part before the colon tells how the printer is reached. The print dialog needs no name
  // after it.
  for (const [name, address] of [
    ['POS-58', 'raw:POS-58'],
    ['COM3', 'com:COM3'],
    ['Dialog cetak Windows', 'dialog:'],
  ] as const) {
    await page.getByRole('radio', { name }).click()
    await expect(page.getByText(`Printer: ${name}`)).toBeVisible()
    expect(await stored()).toBe(address)
  }

  const field = page.getByRole('textbox')
  // Ports end at 65535, so 70000 is refused.
  await field.fill('192.168.1.100:70000')
  await field.press('Enter')
  await expect(page.getByRole('alert')).toContainText('Alamat tidak valid')
  await field.fill('192.168.1.100')
  await button(page, 'Pakai printer ini').click()
  // An address typed without a port gets 9100.
  await expect(page.getByText('Printer: Printer jaringan 192.168.1.100:9100')).toBeVisible()
  expect(await stored()).toBe('lan:192.168.1.100:9100')
})

/**
 * Sells two coffees and opens the receipt. The name has 43 characters, more than the 32 of narrow
 * paper, so it has to wrap there. The id is returned for the name of the shared picture.
 */
async function openReceipt(shop: Shop): Promise<string> {
  const coffee = await addProduct(shop.db, {
    name: 'Kopi susu gula aren dengan es batu dan krim',
    price: 18_000,
  })
  const { id: orderId } = await sell(shop.db, { lines: [lineOf(coffee, 2)] })
  await shop.open(`/receipt/${orderId}`)
  return orderId
}

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
