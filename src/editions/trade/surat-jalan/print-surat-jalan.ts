/*
 * Turns the delivery note of an order into printable lines, for showing and for the printer. Both
 * paths load the note through `loadDeliveryNoteLines`, while `withDetails` lays it out again from
 * data already loaded.
 */
import type { Statements } from '../../../core/database/database'
import type { ShopSettings } from '../../../core/shop/settings-store'
import { printDocument } from '../../../print/receipt/print-document'
import { columnsFor } from '../../../print/receipt/receipt-lines'
import type { RenderedLines } from '../../../print/receipt/render-receipt'
import { letterheadOf } from '../../../print/receipt/slip'
import { cleanDetails, type SuratJalanData, type SuratJalanDetails } from './surat-jalan-rules'
import { loadSuratJalanData, markDeliveryNotePrinted } from './surat-jalan-store'
import { buildSuratJalan } from './surat-jalan-text'

export interface SuratJalanPrintout extends RenderedLines {
  /**
   * Kept beside the lines so that typed changes can be laid out without another read.
   */
  data: SuratJalanData
}

export async function loadDeliveryNoteLines(
  db: Statements,
  orderId: string,
  settings: ShopSettings,
): Promise<SuratJalanPrintout | null> {
  const data = await loadSuratJalanData(db, orderId, letterheadOf(settings))
  const width = columnsFor(settings.paperWidthMm)
  return data && { data, lines: buildSuratJalan(data, width), width }
}

/** The paper with what is typed, saved or not. */
export function withDetails(
  { data, width }: SuratJalanPrintout,
  typed: SuratJalanDetails,
): SuratJalanPrintout {
  // Cleaned details replace the loaded fields in a copy; nothing is stored.
  const changed = { ...data, ...cleanDetails(typed) }
  return { data: changed, lines: buildSuratJalan(changed, width), width }
}

/** The note counts as printed only once the printer has taken it. */
export async function printDeliveryNote(
  db: Statements,
  orderId: string,
  noteId: string,
  settings: ShopSettings,
): Promise<void> {
  // The note is read from the database here, so typed details must be saved first to appear on the
  // paper.
  await printDocument(settings, async () => {
    const printout = await loadDeliveryNoteLines(db, orderId, settings)
    return printout && { lines: printout.lines, encoding: { feedLines: 5 } }
  })
  // Reached only when `printDocument` resolves; a rejected print leaves the note unmarked.
  await markDeliveryNotePrinted(db, noteId)
}
