import type { ShopDatabase, Statements } from '../../../core/database/database'
import type { ShopSettings } from '../../../core/shop/settings-store'
import { storeInAnyCase } from '../../../core/shop/start-up'
import { useT } from '../../../i18n/use-t'
import { forgetFailedPrint } from '../../../print/printer/failed-prints'
import { PrinterError } from '../../../print/printer/printer-error'
import { type PrintJob, usePrintJob } from '../../../print/printer/use-print-job'
import { printDocument } from '../../../print/receipt/print-document'
import { columnsFor } from '../../../print/receipt/receipt-lines'
import type { RenderedLines } from '../../../print/receipt/render-receipt'
import { setTicketState } from '../sale/ticket-portions'
import { buildOrderTicket, type KitchenTicketData } from './build-ticket'
import {
  countPrintedTicket,
  getTicketData,
  listSettledFailures,
  restartFailedTicket,
  type StartedTicket,
  startOrderTicket,
} from './ticket-store'

interface TicketText extends RenderedLines {
  /** Of its items. */
  count: number
  followUp: boolean
  isPrinting: boolean
  order: OrderNames
}

/** What the counter and the kitchen know an order by. */
type OrderNames = Pick<KitchenTicketData, 'tableLabel' | 'queueNo' | 'number'>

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
    isPrinting: ticket.isPrinting,
    order: ticket,
  }
}

/** With the order's names as soon as they have loaded. */
export function usePrintTicket(
  orderId: string,
  order: OrderNames | null | undefined,
  reprint = false,
): PrintJob {
  const t = useT()
  const queueNo = order?.queueNo && t('fnb.queueBig', { number: order.queueNo })
  return usePrintJob((db, settings) => printOrderTicket(db, orderId, settings, reprint), {
    name: t('ticket.title'),
    of: order?.tableLabel || queueNo || order?.number,
    id: reprint ? `ticket-again ${orderId}` : failureKey(orderId),
    ...(!reprint && { again: (db, settings) => printFailedTicket(db, orderId, settings) }),
  })
}

/** Prints what is unsent and only then counts it as sent. A reprint prints all and counts nothing. */
export async function printOrderTicket(
  db: ShopDatabase,
  orderId: string,
  settings: ShopSettings,
  reprint = false,
): Promise<void> {
  if (!settings.printerAddress) throw new PrinterError('not-configured')
  if (reprint) return printTicket(await getTicketData(db, orderId, Date.now(), true), settings)
  const ticket = await startOrderTicket(db, orderId)
  await forgetSettledFailures(db)
  if (!ticket) throw new PrinterError('write-failed')
  if (ticket.items.length > 0) await printStarted(db, ticket, settings)
}

/** Notices of tickets whose dishes went to the kitchen in another way, or are ordered no longer. */
export async function forgetSettledFailures(db: Statements): Promise<void> {
  for (const orderId of await listSettledFailures(db)) forgetFailedPrint(failureKey(orderId))
}

/** What the kitchen still misses of a failed ticket, wherever its bill is by now. */
export async function printFailedTicket(
  db: ShopDatabase,
  orderId: string,
  settings: ShopSettings,
): Promise<void> {
  const ticket = await restartFailedTicket(db, orderId)
  if (ticket) await printStarted(db, ticket, settings)
}

/** Meanwhile the bill may be opened, split and paid: the outcome finds its dishes. */
async function printStarted(db: ShopDatabase, ticket: StartedTicket, settings: ShopSettings): Promise<void> {
  try {
    await printTicket(ticket, settings)
    await storeInAnyCase(db, (present) => countPrintedTicket(present, ticket))
  } catch (error) {
    setTicketState(ticket.id, 'failed')
    throw error
  }
}

function printTicket(ticket: KitchenTicketData | null, settings: ShopSettings): Promise<void> {
  const lines = ticket && buildOrderTicket(ticket, columnsFor(settings.paperWidthMm))
  return printDocument(settings, async () => lines && { lines })
}

const failureKey = (orderId: string) => `ticket ${orderId}`
