/*
 * Lays out the delivery note of a sale as receipt lines for a given paper width. The lines are
 * added to one `paper` from top to bottom, so the order of the calls is the order in print:
 * heading, sale, buyer and transport, goods, weight, note, signatures. Facts that are missing
 * leave no line behind.
 */
import { kilosIn } from '../../../catalog/options/units'
import { roundQty } from '../../../catalog/products/quantities'
import { formatReceiptDate } from '../../../core/format/clock'
import type { ReceiptLine } from '../../../print/receipt/receipt-lines'
import { BOLD, HEADING, headedPaper, type Letterhead } from '../../../print/receipt/slip'
import { quantityText } from '../../../reports/maths/number-texts'
import { leaveRoomToSign, type ShippedItem } from '../shipping-paper'

/** The paper that goes with sold produce. It has no record and no number of its own: both are the sale's. */
export interface OrderDeliveryNote {
  shop: Letterhead
  number: string
  at: number
  buyer: Record<'name' | 'address' | 'phone', string | null>
  vehiclePlate: string | null
  driver: string | null
  items: ShippedItem[]
  note: string | null
}

/** Always in Indonesian, and without prices. */
export function buildDeliveryNote(data: OrderDeliveryNote, width: number): ReceiptLine[] {
  const paper = headedPaper(data.shop, width)
  const addFact = (label: string, value: string | null) => {
    // Null, empty and blank values are treated alike, so no label is printed without a value.
    if (value?.trim()) paper.wrapped(`${label}: ${value.trim()}`)
  }
  const kilos = totalKg(data.items)

  paper.rule(true)
  paper.text('SURAT JALAN', HEADING)
  paper.rule(true)
  paper.row('No', data.number)
  paper.row('Tanggal', formatReceiptDate(data.at))
  paper.rule()
  addFact('Kepada', data.buyer.name)
  addFact('Alamat', data.buyer.address)
  addFact('Telp', data.buyer.phone)
  addFact('No. kendaraan', data.vehiclePlate)
  addFact('Sopir', data.driver)
  paper.rule()
  paper.text('BARANG', BOLD)
  for (const { name, qty, unit } of data.items) {
    paper.wrapped(name)
    // The empty left side puts the quantity on a line of its own below the name, which may wrap.
    paper.row('', quantityText(qty, unit, 'id'), BOLD)
  }
  if (kilos > 0) {
    paper.rule()
    paper.row('Total berat', quantityText(kilos, 'kg', 'id'), BOLD)
  }
  // Printed just when a note follows. Otherwise this rule and the one before the signatures would
  // stand directly under each other.
  if (data.note?.trim()) paper.rule()
  addFact('Catatan', data.note)
  paper.rule()
  paper.row('Pengirim', 'Penerima')
  leaveRoomToSign(paper)
  paper.row('(.........)', '(.........)')
  return paper.lines
}

/** Goods that are not counted by weight add nothing. */
function totalKg(items: readonly ShippedItem[]): number {
  // A quantity of 3 in a unit of 50 kilos adds 150, and a unit without a weight adds 0. With a
  // total of 0 the weight line is left out. Rounding comes once, after the sum.
  return roundQty(items.reduce((sum, { qty, unit }) => sum + qty * (kilosIn(unit) ?? 0), 0))
}
