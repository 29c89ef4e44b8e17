import { formatQty } from '../../../catalog/products/quantities'
import type { Statements } from '../../../core/database/database'
import { WORK_ORDER_WORDING, type WorkOrderWording } from '../../../core/edition/edition-wording'
import { formatReceiptDate } from '../../../core/format/clock'
import { formatRupiah, formatWhole } from '../../../core/format/money'
import { type ShopSettings, type TaxConfig, taxConfigFrom } from '../../../core/shop/settings-store'
import { printDocument } from '../../../print/receipt/print-document'
import type { ReceiptBlock } from '../../../print/receipt/receipt-block'
import { columnsFor, type ReceiptLine, wrap } from '../../../print/receipt/receipt-lines'
import { formatRate } from '../../../print/receipt/receipt-money'
import type { RenderedLines } from '../../../print/receipt/render-receipt'
import { BOLD, CENTERED, HEADING, headedPaper, markCanceled } from '../../../print/receipt/slip'
import { depositSplit } from '../../../sales/checkout/service-checkout'
import { formatKm } from '../vehicles/vehicle-rules'
import { type WorkOrderItem, workLineTotal, workOrderBill } from './work-lines'
import { isOpenWorkOrder, type WorkOrder } from './work-order-rules'
import { getWorkOrder } from './work-order-store'

export interface WorkOrderTicketData extends WorkOrder {
  shopName: string
  shopPhone: string
  tax: TaxConfig
  wording: WorkOrderWording
}

export function printWorkOrderTicket(db: Statements, id: string, settings: ShopSettings): Promise<void> {
  return printDocument(settings, async () => {
    const order = await getWorkOrder(db, id)
    return order && renderWorkOrderTicket(order, settings)
  })
}

/** On the shop's paper and with today's tax: the same lines for the preview and the printer. */
export function renderWorkOrderTicket(order: WorkOrder, settings: ShopSettings): RenderedLines {
  const { shopName, shopPhone } = settings
  const width = columnsFor(settings.paperWidthMm)
  const data = { ...order, shopName, shopPhone, tax: taxConfigFrom(settings), wording: WORK_ORDER_WORDING }
  return { lines: buildWorkOrderTicket(data, width), width }
}

/** What the customer takes along, and shows when collecting. */
export function buildWorkOrderTicket(data: WorkOrderTicketData, width: number): ReceiptLine[] {
  const { title, closing } = WORDS[data.wording]
  const ticket = headedPaper({ name: data.shopName, address: '', phone: data.shopPhone }, width)
  ticket.rule()
  ticket.text(title, HEADING)
  for (const line of wrap(data.number, Math.floor(width / 2)))
    ticket.text(line, { ...HEADING, size: 'double' })
  if (data.status === 'CANCELED') markCanceled(ticket)
  ticket.rule()
  addFacts(ticket, data)
  ticket.rule()
  for (const item of data.items) addItem(ticket, item)
  ticket.rule()
  addTotals(ticket, data)
  if (data.note) {
    ticket.rule()
    ticket.wrapped(`Catatan: ${data.note}`)
  }
  if (!isOpenWorkOrder(data.status)) return ticket.lines
  ticket.rule()
  ticket.wrapped(closing, CENTERED)
  return ticket.lines
}

const WORDS = {
  po: {
    title: 'PESANAN (PO)',
    promised: 'Tgl ambil',
    closing: 'Tunjukkan bukti pesanan ini saat mengambil.',
  },
  servis: { title: 'NOTA SERVIS', promised: 'Selesai', closing: 'Bawa nota ini saat mengambil kendaraan.' },
  titipan: { title: 'TIKET', promised: 'Selesai', closing: 'Bawa tiket ini saat mengambil.' },
}

function addFacts(ticket: ReceiptBlock, data: WorkOrderTicketData) {
  const { promisedAt, customerName, customerPhone, servis } = data
  ticket.row('Masuk', formatReceiptDate(data.createdAt))
  if (promisedAt !== null) ticket.row(WORDS[data.wording].promised, formatReceiptDate(promisedAt), BOLD)
  if (customerName) ticket.labelled('Pelanggan', customerName)
  if (customerPhone) ticket.labelled('HP', customerPhone)
  if (!servis) return
  ticket.row('Plat', servis.plate, BOLD)
  ticket.filled(servis.vehicle)
  if (servis.odometerKm !== null) ticket.row('Km masuk', formatKm(servis.odometerKm))
  if (servis.complaint) ticket.wrapped(`Keluhan: ${servis.complaint}`)
}

function addItem(ticket: ReceiptBlock, item: WorkOrderItem) {
  const unit = item.unit && item.unit !== 'pcs' ? ` ${item.unit}` : ''
  ticket.wrapped(item.name)
  ticket.row(
    `${formatQty(item.qty, 'id')}${unit} x ${formatWhole(item.price)}`,
    formatWhole(workLineTotal(item)),
  )
  if (item.note) ticket.indented(`* ${item.note}`)
}

function addTotals(ticket: ReceiptBlock, data: WorkOrderTicketData) {
  const { subtotal, tax, grandTotal } = workOrderBill(data.items, data.tax)
  const { taxAmount, serviceChargeAmount, taxInclusive } = tax
  if (!taxInclusive && taxAmount + serviceChargeAmount > 0) {
    ticket.row('Subtotal', formatWhole(subtotal))
    if (serviceChargeAmount > 0)
      ticket.row(`Layanan ${formatRate(tax.serviceChargeRate)}`, formatWhole(serviceChargeAmount))
    if (taxAmount > 0) ticket.row(`PPN ${formatRate(tax.taxRate)}`, formatWhole(taxAmount))
  }
  ticket.row('TOTAL', formatRupiah(grandTotal), BOLD)
  if (taxInclusive && taxAmount > 0) ticket.wrapped(`Sudah termasuk PPN ${formatRupiah(taxAmount)}`)

  // Neither is anything left to pay, nor does the deposit wait for it.
  if (!isOpenWorkOrder(data.status)) return
  const { fromDeposit, dueNow, refund } = depositSplit(data.deposit, grandTotal)
  if (fromDeposit > 0) {
    ticket.row('DP', `-${formatWhole(fromDeposit)}`)
    ticket.row('Sisa bayar', formatRupiah(dueNow), BOLD)
  }
  if (refund > 0) ticket.row('Sisa DP kembali', formatRupiah(refund))
}
