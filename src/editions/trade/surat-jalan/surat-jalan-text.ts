/*
 * Lays out a surat jalan twice from the same data: as receipt lines of a given width, and as a
 * WhatsApp message. The paper goes through one block that collects lines in the order of the
 * calls, so the order of statements is the order on paper. Long names and addresses are wrapped by
 * `hanging`, which the facts and the items share; the message is left unwrapped.
 */
import { formatReceiptDate } from '../../../core/format/clock'
import type { ReceiptBlock } from '../../../print/receipt/receipt-block'
import { lengthOf, type ReceiptLine, wrap } from '../../../print/receipt/receipt-lines'
import { BOLD, HEADING, headedPaper, markCanceled } from '../../../print/receipt/slip'
import { quantityText } from '../../../reports/maths/number-texts'
import { leaveRoomToSign, type ShippedItem } from '../shipping-paper'
import type { SuratJalanData } from './surat-jalan-rules'

/** Always in Indonesian, and without prices. */
export function buildSuratJalan(data: SuratJalanData, width: number): ReceiptLine[] {
  const paper = headedPaper(data.shop, width)
  paper.rule()
  paper.text('SURAT JALAN', { ...HEADING, size: 'double' })
  // Both marks can stand on one paper, and the cancellation comes first.
  if (data.isCanceled) markCanceled(paper)
  if (data.reprint) paper.text('** CETAK ULANG **', HEADING)
  paper.row('No', data.number)
  paper.row('Tgl', formatReceiptDate(data.issuedAt))
  paper.row('No. nota', data.orderNumber)
  paper.rule()
  // Receiver, address, driver and vehicle keep their line even when empty, shown as a dash; phone
  // and project are dropped instead.
  addFact(paper, 'Kepada', data.customerName)
  addFact(paper, 'Alamat', data.address)
  if (data.customerPhone) addFact(paper, 'Telp', data.customerPhone)
  if (data.project) addFact(paper, 'Proyek', data.project)
  addFact(paper, 'Sopir', data.driver)
  addFact(paper, 'Kendaraan', data.vehiclePlate)
  paper.rule()
  paper.text('Barang yang dikirim:', BOLD)
  for (const [index, item] of data.items.entries()) addItem(paper, `${index + 1}. `, item)
  if (data.items.length === 0) paper.text('(tidak ada barang)')
  paper.rule()
  // This counts the lines listed, not the pieces: 1.5 meter of one pipe is 1.
  paper.text(`Jumlah: ${data.items.length} jenis barang`)
  if (data.note) paper.wrapped(`Catatan: ${data.note}`)
  // Nobody is asked to sign for what does not come.
  if (data.isCanceled) return paper.lines
  paper.wrapped('Barang diterima dalam keadaan baik dan cukup.')
  paper.text('')
  addSignatures(paper)
  return paper.lines
}

/** The same for WhatsApp, where stars make bold. */
export function suratJalanMessage(data: SuratJalanData): string {
  // Optional parts spread an empty array when absent, so they leave no blank line; the '' entries
  // are the blank lines that are wanted. The reprint mark and the phone stay off the message.
  return [
    `*SURAT JALAN ${data.number}*`,
    ...(data.isCanceled ? ['*DIBATALKAN*'] : []),
    ...(data.shop.name ? [data.shop.name] : []),
    `Tgl: ${formatReceiptDate(data.issuedAt)} · Nota ${data.orderNumber}`,
    `Kepada: ${data.customerName || '-'}`,
    `Alamat: ${data.address || '-'}`,
    ...(data.project ? [`Proyek: ${data.project}`] : []),
    `Sopir: ${data.driver || '-'} · Kendaraan: ${data.vehiclePlate || '-'}`,
    '',
    data.items
      .map(({ name, qty, unit }, index) => `${index + 1}. ${name}: ${quantityText(qty, unit, 'id')}`)
      .join('\n'),
    ...(data.note ? ['', `Catatan: ${data.note}`] : []),
  ].join('\n')
}

/**
 * The narrowest column that `hanging` wraps to, so that a long quantity or prefix cannot push the
 * width to zero or below.
 */
const LEAST_COLUMNS = 8

/**
 * Null and empty text both become a dash. On 32 columns "Alamat: " takes 8, which leaves 24 for
 * each line of the address.
 */
function addFact(paper: ReceiptBlock, label: string, value: string | null): void {
  for (const line of hanging(`${label}: `, value || '-', paper.paper.width)) paper.text(line)
}

/**
 * The quantity stands on the first line only, so the name wraps in what is left beside it. On 32
 * columns "1,5 meter" takes 9 and a space 1, leaving 22; the prefix "1. " takes 3 more, so the
 * name gets 19 per line, also on the lines below.
 */
function addItem(paper: ReceiptBlock, prefix: string, { name, qty, unit }: ShippedItem): void {
  const quantity = quantityText(qty, unit, 'id')
  const [first = prefix, ...rest] = hanging(prefix, name, paper.paper.width - lengthOf(quantity) - 1)
  paper.row(first, quantity)
  for (const line of rest) paper.text(line)
}

/** The text behind its prefix, going on below itself. */
function hanging(prefix: string, text: string, width: number): string[] {
  const indent = ' '.repeat(prefix.length)
  return wrap(text, Math.max(width - prefix.length, LEAST_COLUMNS)).map(
    (line, index) => (index === 0 ? prefix : indent) + line,
  )
}

/**
 * Each signer gets half of the width. On 32 columns that is 16, so the bar is 14 underscores and
 * two brackets and fills its half; on 48 columns the cap of 16 underscores leaves 3 spaces before
 * the bar. The left text is padded to the full half so that the right one starts at the middle.
 */
function addSignatures(paper: ReceiptBlock): void {
  const half = Math.floor(paper.paper.width / 2)
  const centered = (text: string) => ' '.repeat(Math.max(Math.floor((half - text.length) / 2), 0)) + text
  const halves = (left: string, right: string) => centered(left).padEnd(half) + centered(right)
  const bar = `(${'_'.repeat(Math.max(Math.min(half - 2, 16), 6))})`
  paper.text(halves('Pengirim', 'Penerima'))
  leaveRoomToSign(paper)
  paper.text(halves(bar, bar))
}
