/*
 * Turns a bill into receipt lines for the paper width in the settings, and hands them to the
 * printer with that width, which they were laid out for.
 */
import type { Statements } from '../../../core/database/database'
import type { ShopSettings } from '../../../core/shop/settings-store'
import { printDocument } from '../../../print/receipt/print-document'
import { columnsFor } from '../../../print/receipt/receipt-lines'
import type { RenderedLines } from '../../../print/receipt/render-receipt'
import { getBill } from '../bills/bill-store'
import type { KosBillDetail } from '../bills/bill-types'
import { buildKuitansi } from './build-kuitansi'

/** The kuitansi on the shop's paper. */
export function renderKuitansi(detail: KosBillDetail, shop: ShopSettings, printedAt: number): RenderedLines {
  const width = columnsFor(shop.paperWidthMm)
  return { lines: buildKuitansi({ ...detail, shop, printedAt }, width), width }
}

export function printKuitansi(db: Statements, billId: string, settings: ShopSettings): Promise<void> {
  // The bill is read inside the callback, when the document is asked for. If none is found, the
  // empty result is passed on and nothing is rendered.
  return printDocument(settings, async () => {
    const detail = await getBill(db, billId)
    return detail && renderKuitansi(detail, settings, Date.now())
  })
}
