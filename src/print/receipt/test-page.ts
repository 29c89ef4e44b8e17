/*
 * Composes a test page whose lines depend on the given width, so a wrong width setting shows on
 * paper.
 */
import type { Raster } from '../images/raster'
import { type ReceiptLine, twoColumns } from './receipt-lines'

/** Shows whether the printer has its full width, both edges, bold and double size. */
export function buildTestReceipt(shopName: string, width: number, logo: Raster | null = null): ReceiptLine[] {
  // Exactly `width` hyphens, to reach from edge to edge.
  const rule: ReceiptLine = { text: '-'.repeat(width) }
  // The digits count the columns, up to 50: at width 32 the last one is 1.
  return [
    ...(logo ? [{ text: '', align: 'center', raster: logo } as const] : []),
    { text: 'TES CETAK', align: 'center', bold: true, size: 'double' },
    { text: shopName || 'Tokova Pocko', align: 'center' },
    rule,
    { text: twoColumns('Kiri', 'Kanan', width) },
    { text: twoColumns('Total', 'Rp 12.500', width), bold: true },
    { text: '0123456789'.repeat(5).slice(0, width) },
    rule,
    { text: 'Printer siap dipakai', align: 'center' },
  ]
}
