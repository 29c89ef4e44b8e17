/*
 * Runs a sample receipt through the real layout and encoder, then has the drawn printer turn the
 * bytes into a picture.
 */
import { DEFAULT_SETTINGS } from '../../core/shop/settings-store'
import { printOnPaper } from '../drawn-printer/paper-printer'
import { encodeReceipt } from '../printer/escpos-encoder'
import { renderReceiptLines } from '../receipt/render-receipt'
import { rasterToPng } from './png-writer'
import { makeItem, makeReceipt } from './receipt-fixture'

/** What a printer makes of a sample receipt, as a PNG. */
export function drawReceipt(paperWidthMm: number): Uint8Array {
  // The fixture does not add up items, so the totals are given: 18,000 + 27,000 = 45,000, and
  // 50,000 in cash leaves 5,000.
  const receipt = makeReceipt({
    queueNo: 12,
    items: [
      makeItem({
        name: 'Es Kopi Susu Gula Aren Ukuran Besar',
        addons: [{ name: 'Oat milk', price: 0, qty: 1 }],
        note: 'Es sedikit',
      }),
      makeItem({ name: 'Biji Kopi Gayo', qty: 1.5, unit: 'kg', total: 27_000 }),
    ],
    subtotal: 45_000,
    grandTotal: 45_000,
    cashReceived: 50_000,
    changeAmount: 5000,
  })
  // Layout and drawn paper must get the same width.
  const { lines } = renderReceiptLines(receipt, { ...DEFAULT_SETTINGS, paperWidthMm })
  return rasterToPng(printOnPaper(encodeReceipt(lines), paperWidthMm).picture)
}
