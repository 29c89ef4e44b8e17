/*
 * Lays out the paper a customer holds for a work order, as lines that serve both the preview and
 * the printer. Printing loads the billed order, rendering adds the shop, the paper width and the
 * tax settings, and buildWorkOrderTicket works from that data alone. Until there is a sale, the
 * goods and the bill come from the work order; afterwards they come from the sale. Whether the
 * order is still open decides on the deposit lines and the closing words.
 */
import { formatQty } from '../../../catalog/products/quantities'
import type { Statements } from '../../../core/database/database'
import { WORK_ORDER_WORDING, type WorkOrderWording } from '../../../core/edition/edition-wording'
import { formatReceiptDate } from '../../../core/format/clock'
import { formatRupiah, formatWhole } from '../../../core/format/money'
import { type ShopSettings, type TaxConfig, taxConfigFrom } from '../../../core/shop/settings-store'
import { membershipFrom } from '../../../customers/membership/membership-rules'
import { printDocument } from '../../../print/receipt/print-document'
import type { ReceiptBlock } from '../../../print/receipt/receipt-block'
import { addItems } from '../../../print/receipt/receipt-goods'
import { DEFAULT_LAYOUT } from '../../../print/receipt/receipt-layout'
import { columnsFor, type ReceiptLine, wrap } from '../../../print/receipt/receipt-lines'
import { addPayment, addTotals, formatRate } from '../../../print/receipt/receipt-money'
import { type RenderedLines, shopFrom } from '../../../print/receipt/render-receipt'
import { BOLD, CENTERED, HEADING, headedPaper, markCanceled, RETURNED } from '../../../print/receipt/slip'
import { depositSplit } from '../../../sales/checkout/service-checkout'
import type { ReceiptData } from '../../../sales/receipt/receipt-data'
import { formatKm } from '../vehicles/vehicle-rules'
import { type WorkOrderItem, workLineTotal, workOrderBill } from './work-lines'
import { type BilledWorkOrder, getBilledWorkOrder } from './work-order-bill'
import { isOpenWorkOrder } from './work-order-rules'

export interface WorkOrderTicketData extends Omit<BilledWorkOrder, 'sale'> {
  sale: ReceiptData | null
  shopName: string
  shopPhone: string
  tax: TaxConfig
  wording: WorkOrderWording
}

export function printWorkOrderTicket(db: Statements, id: string, settings: ShopSettings): Promise<void> {
  return printDocument(settings, async () => {
    const order = await getBilledWorkOrder(db, id, membershipFrom(settings))
    // An order that was not found is handed on as it is, without any rendering.
    return order && renderWorkOrderTicket(order, settings)
  })
}

/** On the shop's paper and with today's tax: the same lines for the preview and the printer. */
export function renderWorkOrderTicket(order: BilledWorkOrder, settings: ShopSettings): RenderedLines {
  const { shopName, shopPhone } = settings
  const width = columnsFor(settings.paperWidthMm)
  // Without a sale this stays null, and that is what buildWorkOrderTicket goes by when it chooses
  // between the sale's figures and the order's own.
  const sale = order.sale && { ...order.sale, shop: shopFrom(settings), pointsBalance: null }
  // The tax config matters only while there is no sale: addBill is its one reader, and a sale
  // brings its own totals.
  const shop = { shopName, shopPhone, tax: taxConfigFrom(settings), wording: WORK_ORDER_WORDING }
  const data = { ...order, sale, ...shop }
  return { lines: buildWorkOrderTicket(data, width), width }
}

/** What the customer takes along, and shows when collecting. */
export function buildWorkOrderTicket(data: WorkOrderTicketData, width: number): ReceiptLine[] {
  const { title, closing } = WORDS[data.wording]
  const ticket = headedPaper({ name: data.shopName, address: '', phone: data.shopPhone }, width)
  ticket.rule()
  ticket.text(title, HEADING)
  // Double-size letters take two columns each, so the number has to wrap at half the width: 16
  // characters on paper of 32 columns.
  for (const line of wrap(data.number, Math.floor(width / 2)))
    ticket.text(line, { ...HEADING, size: 'double' })
  // Either record may be the canceled one. A full refund is marked only if neither is, so the
  // ticket never bears both marks.
  if ([data.status, data.sale?.status].includes('CANCELED')) markCanceled(ticket)
  else if (data.sale?.refundStatus === 'FULL') ticket.text(RETURNED, HEADING)
  ticket.rule()
  addFacts(ticket, data)
  ticket.rule()
  if (data.sale) {
    addItems(ticket, data.sale, DEFAULT_LAYOUT)
    ticket.rule()
    addTotals(ticket, data.sale, DEFAULT_LAYOUT)
    // The receipt tells how it was paid; only what became of the sale since stands here too.
    addPayment(ticket, data.sale, false)
  } else {
    for (const item of data.items) addItem(ticket, item)
    ticket.rule()
    addBill(ticket, data)
  }
  if (data.note) {
    ticket.rule()
    ticket.wrapped(`Catatan: ${data.note}`)
  }
  // Orders that are finished or canceled end here, since the closing words ask the customer to
  // bring the paper along for the pickup.
  if (!isOpenWorkOrder(data.status)) return ticket.lines
  ticket.rule()
  ticket.wrapped(closing, CENTERED)
  return ticket.lines
}

/**
 * The keys are the wordings an edition can have. `promised` labels the promised time in addFacts,
 * and the other two are used by buildWorkOrderTicket.
 */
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
  // Compared with null because it is a number, while the name and phone below are also skipped
  // when they are empty strings.
  if (promisedAt !== null) ticket.row(WORDS[data.wording].promised, formatReceiptDate(promisedAt), BOLD)
  if (customerName) ticket.labelled('Pelanggan', customerName)
  if (customerPhone) ticket.labelled('HP', customerPhone)
  if (!servis) return
  ticket.row('Plat', servis.plate, BOLD)
  ticket.filled(servis.vehicle)
  // A reading of 0 km is a reading and gets printed; only null leaves the line out.
  if (servis.odometerKm !== null) ticket.row('Km masuk', formatKm(servis.odometerKm))
  if (servis.complaint) ticket.wrapped(`Keluhan: ${servis.complaint}`)
}

function addItem(ticket: ReceiptBlock, item: WorkOrderItem) {
  // Pieces go without saying: a kilo line reads "2,5 kg x 8.000", a piece line just "1 x 80.000".
  const unit = item.unit && item.unit !== 'pcs' ? ` ${item.unit}` : ''
  ticket.wrapped(item.name)
  ticket.row(
    `${formatQty(item.qty, 'id')}${unit} x ${formatWhole(item.price)}`,
    formatWhole(workLineTotal(item)),
  )
  if (item.note) ticket.indented(`* ${item.note}`)
}

function addBill(ticket: ReceiptBlock, data: WorkOrderTicketData) {
  const { subtotal, discount, tax, taxAdded, grandTotal } = workOrderBill(data, data.tax)
  const { taxAmount, serviceChargeAmount, taxInclusive } = tax
  // Shown only if a discount or added tax makes the total differ from the sum of the lines;
  // otherwise it would repeat the total.
  if (discount + taxAdded > 0) ticket.row('Subtotal', formatWhole(subtotal))
  if (discount > 0) ticket.row('Diskon member', `-${formatWhole(discount)}`)
  // These rows explain what is added on top of the subtotal. With inclusive prices the tax is
  // already in the total, so it is told below it instead.
  if (!taxInclusive) {
    if (serviceChargeAmount > 0)
      ticket.row(`Layanan ${formatRate(tax.serviceChargeRate)}`, formatWhole(serviceChargeAmount))
    if (taxAmount > 0) ticket.row(`PPN ${formatRate(tax.taxRate)}`, formatWhole(taxAmount))
  }
  ticket.row('TOTAL', formatRupiah(grandTotal), BOLD)
  if (taxInclusive && taxAmount > 0) ticket.wrapped(`Sudah termasuk PPN ${formatRupiah(taxAmount)}`)

  // Of a canceled one nothing is left to pay, and no deposit waits for it.
  if (!isOpenWorkOrder(data.status)) return
  // A deposit can exceed the bill: 110,000 against 107,500 gives 107,500 from the deposit, 0 due
  // now and 2,500 to give back.
  const { fromDeposit, dueNow, refund } = depositSplit(data.deposit, grandTotal)
  // Without a deposit both rows are left out, as the total is then what is due.
  if (fromDeposit > 0) {
    ticket.row('DP', `-${formatWhole(fromDeposit)}`)
    ticket.row('Sisa bayar', formatRupiah(dueNow), BOLD)
  }
  if (refund > 0) ticket.row('Sisa DP kembali', formatRupiah(refund))
}
