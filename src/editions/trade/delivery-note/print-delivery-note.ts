import type { Statements } from '../../../core/database/database'
import type { ShopSettings } from '../../../core/shop/settings-store'
import { printDocument } from '../../../print/receipt/print-document'
import { columnsFor } from '../../../print/receipt/receipt-lines'
import type { RenderedLines } from '../../../print/receipt/render-receipt'
import { letterheadOf } from '../../../print/receipt/slip'
import { buildDeliveryNote, type OrderDeliveryNote } from './build-delivery-note'
import { getDeliveryNote } from './delivery-note-store'

export interface DeliveryNotePrintout extends RenderedLines {
  note: OrderDeliveryNote
}

export async function loadDeliveryNoteLines(
  db: Statements,
  orderId: string,
  settings: ShopSettings,
): Promise<DeliveryNotePrintout | null> {
  const note = await getDeliveryNote(db, orderId, letterheadOf(settings))
  const width = columnsFor(settings.paperWidthMm)
  return note && { note, lines: buildDeliveryNote(note, width), width }
}

export function printDeliveryNote(db: Statements, orderId: string, settings: ShopSettings): Promise<void> {
  return printDocument(settings, () => loadDeliveryNoteLines(db, orderId, settings))
}
