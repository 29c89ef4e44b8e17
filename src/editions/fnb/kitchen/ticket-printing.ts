import type { ShopDatabase, Statements } from '../../../core/database/database'
import type { ShopSettings } from '../../../core/shop/settings-store'
import { PrinterError } from '../../../print/printer/printer-error'
import { type PrintJob, usePrintJob } from '../../../print/printer/use-print-job'
import { printDocument } from '../../../print/receipt/print-document'
import { columnsFor } from '../../../print/receipt/receipt-lines'
import type { RenderedLines } from '../../../print/receipt/render-receipt'
import { buildOrderTicket } from './build-ticket'
import { getTicketData, markTicketSent } from './ticket-store'

interface TicketText extends RenderedLines {
  /** Of its items. */
  count: number
  followUp: boolean
}

export async function loadTicketText(
  db: Statements,
  orderId: string,
  { paperWidthMm }: Pick<ShopSettings, 'paperWidthMm'>,
  reprint = false,
): Promise<TicketText | null> {
  const ticket = await getTicketData(db, orderId, Date.now(), reprint)
  if (!ticket) return null
  const width = columnsFor(paperWidthMm)
  return {
    lines: buildOrderTicket(ticket, width),
    width,
    count: ticket.items.length,
    followUp: ticket.followUp,
  }
}

export function usePrintTicket(orderId: string, reprint = false): PrintJob {
  return usePrintJob((db, settings) => printOrderTicket(db, orderId, settings, reprint))
}

/** Prints what is unsent and only then counts it as sent. A reprint prints all and counts nothing. */
export async function printOrderTicket(
  db: ShopDatabase,
  orderId: string,
  settings: ShopSettings,
  reprint = false,
): Promise<void> {
  if (!settings.printerAddress) throw new PrinterError('not-configured')
  const print = whenTicketIsOut(orderId).then(async () => {
    const ticket = await getTicketData(db, orderId, Date.now(), reprint)
    if (ticket?.items.length === 0) return
    const lines = ticket && buildOrderTicket(ticket, columnsFor(settings.paperWidthMm))
    await printDocument(settings, async () => lines && { lines })
    if (ticket && !reprint) await markTicketSent(db, orderId, Date.now(), ticket)
  })
  prints.set(orderId, print)
  try {
    await print
  } finally {
    if (prints.get(orderId) === print) prints.delete(orderId)
  }
}

/**
 * Waits for the order's print to end, well or not. Whoever takes a bill in hand waits here first: read any
 * earlier, its lines would still count as unsent, and the kitchen would cook them twice.
 */
export async function whenTicketIsOut(orderId: string): Promise<void> {
  await Promise.allSettled([prints.get(orderId)])
}

const prints = new Map<string, Promise<void>>()
