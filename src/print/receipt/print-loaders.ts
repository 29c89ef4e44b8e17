/*
 * Turns an order, or a sample for trying the printer, into printable lines and hands them to
 * printDocument through a callback. An order receipt goes through loadReceiptLines, which joins
 * the order's data with the shop's layout settings. The test page goes past both and takes just
 * the shop name, the logo and the paper width.
 */
import type { Statements } from '../../core/database/database'
import type { ShopSettings } from '../../core/shop/settings-store'
import { getReceiptData } from '../../sales/receipt/load-receipt-data'
import { logoRasterFor } from '../images/logo-raster'
import { printDocument } from './print-document'
import { columnsFor } from './receipt-lines'
import { layoutOf, type RenderedLines, renderReceiptLines, shopFrom } from './render-receipt'
import { buildTestReceipt } from './test-page'

/** Null for an order that is unknown or not paid yet. */
export async function loadReceiptLines(
  db: Statements,
  orderId: string,
  settings: ShopSettings,
): Promise<RenderedLines | null> {
  const data = await getReceiptData(db, orderId, shopFrom(settings))
  return data && renderReceiptLines(data, settings)
}

export function printOrderReceipt(db: Statements, orderId: string, settings: ShopSettings): Promise<void> {
  return printDocument(settings, async () => {
    const receipt = await loadReceiptLines(db, orderId, settings)
    const encoding = {
      smallFont: layoutOf(settings).font === 'small',
      qrSize: settings.paperWidthMm === 80 ? 6 : 5,
    }
    // Null is passed on as it is, so an order without a receipt reaches printDocument as null and
    // not as an empty list of lines.
    return receipt && { lines: receipt.lines, encoding }
  })
}

/** Tests the printer and not the receipt's layout, so it always prints in the normal font. */
export function printTestPage(settings: ShopSettings): Promise<void> {
  return printDocument(settings, async () => {
    const { shopName, shopLogo, paperWidthMm, receiptLogo } = settings
    const logo = receiptLogo === 1 ? logoRasterFor(shopLogo, paperWidthMm) : null
    return { lines: buildTestReceipt(shopName, columnsFor(paperWidthMm), logo) }
  })
}
