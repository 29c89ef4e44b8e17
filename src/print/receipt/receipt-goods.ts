/*
 * Writes the order details and the sold goods of a receipt into a block that the caller provides.
 * The data decides what there is to print, and the layout's switches decide how much of it is
 * shown. Nothing is returned: rows are appended in the order of the calls, so the order of the
 * statements is the order on paper.
 */
import { addonLabel } from '../../cashier/add-sheets/addon-selection'
import { formatQty } from '../../catalog/products/quantities'
import { formatReceiptDate } from '../../core/format/clock'
import { formatWhole } from '../../core/format/money'
import { goldItemDetail } from '../../editions/emas/sale/gold-receipt'
import { ORDER_TYPE_PRINT } from '../../editions/fnb/sale/order-types'
import type { ReceiptData, ReceiptItem } from '../../sales/receipt/receipt-data'
import type { ReceiptBlock } from './receipt-block'
import { lengthOf } from './receipt-lines'
import type { ReceiptLayout } from './receipt-templates'

export function addOrder(
  section: ReceiptBlock,
  data: ReceiptData,
  { order }: ReceiptLayout,
  isVisible: boolean,
): void {
  // The queue number ignores isVisible: it is printed even when the section is hidden. The check
  // is against null, so a number 0 would be printed too.
  if (data.queueNo !== null) {
    section.text(`ANTREAN ${data.queueNo}`, { align: 'center', bold: true, size: 'double' })
  }
  if (!isVisible) return
  // The rule parts the queue number from the details, so it is needed only when both are printed.
  if (data.queueNo !== null) section.rule()

  const rows = [
    { isOn: order.number, label: 'No', value: data.number },
    { isOn: order.date, label: 'Tgl', value: formatReceiptDate(data.paidAt) },
    { isOn: order.table, label: 'Meja', value: data.tableLabel },
    { isOn: order.table, label: 'Pesanan', value: data.orderType && ORDER_TYPE_PRINT[data.orderType] },
    { isOn: order.cashier, label: 'Kasir', value: data.cashierName },
    { isOn: order.cashier, label: 'Petugas', value: data.staffName },
    { isOn: order.customer, label: 'Pelanggan', value: data.customerName },
  ]
  // A row needs both its switch and a value, so a missing table or customer leaves no bare label.
  // The address, the rental and the arena below have no switch of their own and depend on
  // isVisible alone.
  for (const { isOn, label, value } of rows) if (isOn && value) section.labelled(label, value)

  if (data.deliveryAddress) section.wrapped(`Antar ke: ${data.deliveryAddress}`)
  addRental(section, data.rental)
  addArena(section, data.arena)
}

export function addItems(section: ReceiptBlock, data: ReceiptData, { items }: ReceiptLayout): void {
  for (const [position, item] of data.items.entries()) {
    addQuantityAndAmount(section, item, items.style)
    // Gold details are matched by position, so gold.items has to run parallel to data.items. An
    // entry without gold is null and gets no detail lines.
    const gold = data.gold?.items[position]
    // The detail is made two columns narrower to leave room for the indent put before it.
    if (gold) for (const line of goldItemDetail(gold, section.paper.width - 2)) section.text(`  ${line}`)
    if (item.lineDiscount > 0) {
      section.row(gold ? '  Diskon ongkos' : '  Diskon', `-${formatWhole(item.lineDiscount)}`)
    }
    if (items.notes && item.addons.length > 0) section.indented(`+ ${item.addons.map(addonLabel).join(', ')}`)
    if (items.notes && item.note) section.indented(`* ${item.note}`)
  }
  const { containers } = data
  if (containers) section.wrapped(`Kemasan: tukar kosong ${containers.swap} / baru ${containers.fresh}`)
}

function addQuantityAndAmount(
  section: ReceiptBlock,
  { name, qty, unit, unitPrice, total, lineDiscount }: ReceiptItem,
  style: ReceiptLayout['items']['style'],
) {
  const quantity = formatQty(qty, 'id') + (unit && unit !== 'pcs' ? ` ${unit}` : '')
  // The discount is added back because it gets a row of its own below: a total of 18.000 with
  // 2.000 off prints 20.000 here and then -2.000.
  const amount = formatWhole(total + lineDiscount)
  const oneLine = `${quantity} ${name}`
  // The 1 is the blank between the columns. On 32 columns, "2 Nasi" and "24.000" need 6 + 1 + 6 =
  // 13 and fit; a longer name falls back to the form with two lines, even in the compact style.
  const fits = lengthOf(oneLine) + 1 + amount.length <= section.paper.width
  if (style === 'compact' && fits) return section.row(oneLine, amount)
  section.wrapped(name)
  section.row(`${quantity} x ${formatWhole(unitPrice)}`, amount)
}

function addRental(section: ReceiptBlock, rental: ReceiptData['rental']) {
  if (!rental) return
  section.row('Mulai', formatReceiptDate(rental.startAt))
  section.row('Jatuh tempo', formatReceiptDate(rental.endAt))
  if (rental.returnedAt !== null) section.row('Dikembalikan', formatReceiptDate(rental.returnedAt))
  if (rental.lateText) section.row('Terlambat', rental.lateText, { bold: true })
}

function addArena(section: ReceiptBlock, arena: ReceiptData['arena']) {
  if (!arena) return
  section.wrapped(`Stasiun: ${arena.stations}`)
  section.row('Mulai', formatReceiptDate(arena.startAt))
  section.row('Selesai', formatReceiptDate(arena.endAt))
  section.row('Durasi', arena.played, { bold: true })
  if (arena.packageName) section.wrapped(`Paket: ${arena.packageName}`)
}
