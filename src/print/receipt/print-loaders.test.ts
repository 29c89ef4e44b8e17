/*
 * Prints orders from a test database through to a `PaperLink`, which takes the place of the serial
 * link and gives back what reached the paper. Each test first calls `settingsWith`, which also
 * connects a fresh link, and then `printed`, which waits for the print and reads that link. The
 * failures are checked by the reason in the error.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ShopDatabase } from '../../core/database/database'
import { DEFAULT_SETTINGS, type SettingsPatch } from '../../core/shop/settings-store'
import { openTestShop } from '../../core/testing/test-shop'
import { setSerialLink } from '../../platform/serial/current-serial-link'
import { PaperLink } from '../testing/paper-link'
import { encodePng, toPngDataUrl } from '../testing/png-writer'
import { loadReceiptLines, printOrderReceipt, printTestPage } from './print-loaders'
import { editLayout, serializeLayout } from './receipt-layout'
import { receiptToText } from './receipt-lines'
import { templateLayout } from './receipt-templates'

/**
 * Each row of a PNG starts with a filter byte, so 100 rows of 100 grey pixels take 100 x 101 =
 * 10,100 bytes.
 */
const SHOP_LOGO = toPngDataUrl(
  encodePng({ width: 100, height: 100, colorType: 0, rows: new Uint8Array(10_100).fill(0) }),
)

let db: ShopDatabase
/**
 * Set by `settingsWith`, so it is undefined in a test that has not called it and always means the
 * latest link.
 */
let link: PaperLink

beforeEach(async () => {
  db = await openTestShop()
  // 'sold' is a complete paid sale; 'held' has no number and no payment yet, and so gives no
  // receipt.
  await db.exec(`
    INSERT INTO orders (id, number, status, subtotal, grand_total, payment_method, cash_received, change_amount,
        created_at, updated_at, paid_at)
      VALUES ('sold', 'S-1', 'PAID', 9000, 9000, 'CASH', 10000, 1000, 1, 1, 1),
        ('held', NULL, 'HELD', 9000, 9000, NULL, NULL, 0, 1, 1, NULL);
    INSERT INTO order_items (id, order_id, name_snapshot, price_snapshot, qty, total)
      VALUES ('line', 'sold', 'Teh', 9000, 1, 9000);
  `)
  // The pauses between the pieces of a print pass at once.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }).setTimerTickMode('nextTimerAsync')
})

afterEach(() => {
  vi.useRealTimers()
  // The link is shared by the whole module, so it is taken away before the next test.
  setSerialLink(null)
})

/**
 * The patch comes last and may override the printer's address too. The link gets the patch's paper
 * width, or 58 without one.
 */
function settingsWith(patch: SettingsPatch = {}) {
  link = new PaperLink('printer', patch.paperWidthMm ?? 58)
  setSerialLink(link)
  return {
    ...DEFAULT_SETTINGS,
    printerAddress: 'printer',
    shopName: 'Teh Poci',
    shopLogo: SHOP_LOGO,
    ...patch,
  }
}

/** What the paper says once the print has ended. */
async function printed(print: Promise<void>) {
  await print
  return link.takePrintout().lines
}

const smallWithQr = serializeLayout(
  editLayout(templateLayout('standar'), (draft) => {
    draft.font = 'small'
    draft.header.logoSize = 'small'
    draft.footer.qrText = 'teh'
  }),
)

test('a sale is printed as its receipt, with the shop’s logo', async () => {
  const settings = settingsWith()
  const lines = await printed(printOrderReceipt(db, 'sold', settings))
  // A raster packs eight dots into a byte, so the width of 100 is filled up to 104, which is 13
  // bytes.
  expect(lines[0]).toMatchObject({ align: 'center', raster: { width: 104, height: 100 } })
  expect(lines[1]).toEqual({ text: 'Teh Poci', align: 'center', bold: true, size: 'double' })
  expect(lines.map(({ text }) => text)).toContain('Kembali                 Rp 1.000')
  const shared = await loadReceiptLines(db, 'sold', settings)
  // The shared text has no line for the logo, so the first printed line is dropped. Spaces are
  // trimmed because the text centres with them, while the paper reports an alignment.
  expect(
    receiptToText(shared?.lines ?? [], shared?.width ?? 0)
      .split('\n')
      .map((line) => line.trim()),
  ).toEqual(lines.slice(1).map(({ text }) => text.trim()))
})

// The normal font gives 32 and 48 columns. The test page keeps to these, as the layout's font does
// not reach it.
test.each([
  { paperWidthMm: 58, columns: 42 },
  { paperWidthMm: 80, columns: 64 },
])('a small font gives $columns columns on $paperWidthMm mm, but not to the test page', async (paper) => {
  const settings = settingsWith({ paperWidthMm: paper.paperWidthMm, receiptLayout: smallWithQr })
  const receipt = await printed(printOrderReceipt(db, 'sold', settings))
  expect(receipt.find(({ text }) => text.startsWith('---'))?.text).toHaveLength(paper.columns)
  expect(receipt.at(-1)).toEqual({ text: 'teh', qr: 'teh', align: 'center' })
  // The small logo is limited to 80 dots in height on 58 mm; on 80 mm the image of 100 stays as it
  // is.
  expect(receipt[0]?.raster?.height).toBe(paper.paperWidthMm === 80 ? 100 : 80)

  const page = await printed(printTestPage(settings))
  expect(page.find(({ text }) => text.startsWith('---'))?.text).toHaveLength(
    paper.paperWidthMm === 80 ? 48 : 32,
  )
  expect(page[0]?.raster?.height).toBe(100)
})

// None of these causes may stop the print: the receipt still comes out, only without an image.
test.each<{ cause: string; patch: SettingsPatch }>([
  { cause: 'the logo is switched off', patch: { receiptLogo: 0 } },
  { cause: 'the layout has none', patch: { receiptLayout: serializeLayout(templateLayout('ringkas')) } },
  { cause: 'the image is no PNG', patch: { shopLogo: 'data:image/jpeg;base64,AAAA' } },
])('a receipt goes without a logo when $cause', async ({ patch }) => {
  const lines = await printed(printOrderReceipt(db, 'sold', settingsWith(patch)))
  expect(lines.filter(({ raster }) => raster)).toEqual([])
})

// The last case has neither a printer nor an order, and the printer's reason wins because it is
// checked before the order is read. With a printer, an order without a receipt counts as a failed
// write.
test.each([
  { orderId: 'held', printerAddress: 'printer', reason: 'write-failed' },
  { orderId: 'unknown', printerAddress: 'printer', reason: 'write-failed' },
  { orderId: 'unknown', printerAddress: '', reason: 'not-configured' },
])('order $orderId on printer "$printerAddress" fails with $reason', async (given) => {
  const { orderId, printerAddress, reason } = given
  await expect(printOrderReceipt(db, orderId, settingsWith({ printerAddress }))).rejects.toThrow(reason)
  expect(await loadReceiptLines(db, orderId, settingsWith())).toBeNull()
  expect(link.calls).toEqual([])
})

test('the test page needs a printer as well', async () => {
  await expect(printTestPage(settingsWith({ printerAddress: '' }))).rejects.toThrow('not-configured')
})
