/*
 * Turns the data of one order into the lines of its kitchen ticket, top to bottom: heading, kind
 * of order, time and number, then the dishes between two rules, then the order's note. It reads
 * neither clock nor database, so the same data and width give the same lines for print and for
 * preview.
 */
import { formatQty } from '../../../catalog/products/quantities'
import { formatReceiptDate } from '../../../core/format/clock'
import { type ReceiptLine, wrap } from '../../../print/receipt/receipt-lines'
import { ORDER_TYPE_PRINT, type OrderType } from '../sale/order-types'
import type { KitchenTicketItem } from './ticket-items'

export interface KitchenTicketData {
  tableLabel: string | null
  queueNo: number | null
  orderType: OrderType | null
  /** A held order has none. */
  number: string | null
  at: number
  /** The kitchen has had a ticket of this order before. */
  followUp: boolean
  reprint: boolean
  items: KitchenTicketItem[]
  note: string | null
}

/** What the kitchen reads from across the stove: large, and without prices. */
export function buildOrderTicket(data: KitchenTicketData, columns: number): ReceiptLine[] {
  const { tableLabel, queueNo, orderType, number, note } = data
  // Double-size letters take two columns each, so text wraps at half the width: 16 characters on
  // 32 columns.
  const big = (text: string, align: 'left' | 'center' = 'center'): ReceiptLine[] =>
    wrap(text, Math.floor(columns / 2)).map((piece) => ({ text: piece, bold: true, size: 'double', align }))
  // The indent comes off the width before wrapping, so continued pieces are indented too and still
  // fit.
  const indented = (text: string): ReceiptLine[] =>
    wrap(text, columns - 2).map((piece) => ({ text: `  ${piece}`, bold: true }))
  const rule = { text: '-'.repeat(columns) }
  const lines: ReceiptLine[] = []

  // A table label wins over a queue number; with neither, the ticket has no such heading.
  if (tableLabel) lines.push(...big(tableLabel.toUpperCase()))
  else if (queueNo !== null) lines.push(...big(`ANTREAN ${queueNo}`))
  if (orderType) lines.push(...big(ORDER_TYPE_PRINT[orderType].toUpperCase()))
  // One mark at most: a reprint hides that it is also a follow-up.
  if (data.reprint || data.followUp) {
    lines.push({ text: data.reprint ? '** CETAK ULANG **' : '** TAMBAHAN **', align: 'center', bold: true })
  }
  lines.push({ text: formatReceiptDate(data.at), align: 'center' })
  if (number) lines.push({ text: number, align: 'center' })
  lines.push(rule)
  for (const item of data.items) {
    lines.push(...big(`${formatQty(item.qty, 'id')}x ${item.name}`, 'left'))
    if (item.addons.length > 0) lines.push(...indented(`+ ${item.addons.join(', ')}`))
    if (item.note) lines.push(...indented(`* ${item.note}`))
  }
  lines.push(rule)
  if (note) lines.push(...wrap(`Catatan: ${note}`, columns).map((text) => ({ text, bold: true })))
  return lines
}
