/*
 * Turns an order into the printed lines of its delivery note, at the width of the shop's paper.
 * The printout keeps the note beside its lines, so typed values can be laid over it and the lines
 * built again without another read of the database.
 */
import type { Statements } from '../../../core/database/database'
import type { ShopSettings } from '../../../core/shop/settings-store'
import { printDocument } from '../../../print/receipt/print-document'
import { columnsFor } from '../../../print/receipt/receipt-lines'
import type { RenderedLines } from '../../../print/receipt/render-receipt'
import { letterheadOf } from '../../../print/receipt/slip'
import { buildDeliveryNote, type OrderDeliveryNote } from './build-delivery-note'
import { cleanDispatch, type Dispatch, getDeliveryNote } from './delivery-note-store'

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
  // A missing note passes through as null, and nothing is built.
  return note && { note, lines: buildDeliveryNote(note, width), width }
}

/** The paper with what is typed, stored or not. */
export function withDispatch({ note, width }: DeliveryNotePrintout, typed: Dispatch): DeliveryNotePrintout {
  // The typed values come last and win, even as null: emptying a field takes the stored value off
  // the paper.
  const changed = { ...note, ...cleanDispatch(typed) }
  return { note: changed, lines: buildDeliveryNote(changed, width), width }
}

/**
 * Printing loads the note by itself, so it carries the saved plate and driver, not what is typed
 * but unsaved.
 */
export function printDeliveryNote(db: Statements, orderId: string, settings: ShopSettings): Promise<void> {
  return printDocument(settings, () => loadDeliveryNoteLines(db, orderId, settings))
}
