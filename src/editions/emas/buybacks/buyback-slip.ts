/*
 * Turns a stored buyback into the lines of a printed slip, for paper of the given width. The
 * letterhead opens one shared block; the parts then append to it in turn, each under a rule, so
 * the order of the calls is the order on paper. The parts return nothing: the result is what has
 * gathered in the block. Amounts are printed as they were stored and not computed again.
 */
import { formatReceiptDate } from '../../../core/format/clock'
import { formatRupiah, formatWhole } from '../../../core/format/money'
import { withComma } from '../../../core/format/numbers'
import type { ReceiptBlock } from '../../../print/receipt/receipt-block'
import type { ReceiptLine } from '../../../print/receipt/receipt-lines'
import {
  BOLD,
  CENTERED,
  HEADING,
  headedPaper,
  letterheadOf,
  type ShopLines,
} from '../../../print/receipt/slip'
import { formatGrams } from '../sale/gold-weights'
import type { GoldBuyback } from './buyback-record-store'

/**
 * The lines of the shop travel with the record, so building a slip needs no database.
 */
interface BuybackSlipData extends GoldBuyback {
  shop: ShopLines
}

/** The proof that the shop received the gold and paid for it, always in Indonesian. */
export function buildBuybackSlip(slip: BuybackSlipData, width: number): ReceiptLine[] {
  const paper = headedPaper(letterheadOf(slip.shop), width)
  paper.rule()
  paper.text('NOTA BELI KEMBALI EMAS', HEADING)
  for (const addPart of [addParties, addGold, addPayment, addSignatures]) {
    paper.rule()
    addPart(paper, slip)
  }
  return paper.lines
}

function addParties(paper: ReceiptBlock, slip: GoldBuyback): void {
  paper.row('No', slip.number)
  paper.row('Tgl', formatReceiptDate(slip.createdAt))
  if (slip.cashierName) paper.labelled('Kasir', slip.cashierName)
  if (slip.customerName) paper.labelled('Penjual', slip.customerName)
  paper.row('Asal', slip.source === 'OWN' ? 'Nota toko ini' : 'Luar / tanpa nota')
  if (slip.orderNumber) paper.row('Nota asal', slip.orderNumber)
}

function addGold(paper: ReceiptBlock, slip: GoldBuyback): void {
  const weight = formatGrams(slip.weightMg)
  paper.wrapped(slip.description)
  // A purity of 0 is left out: `22K (916)` becomes plain `22K`.
  paper.row(slip.purity ? `${slip.kadarName} (${slip.purity})` : slip.kadarName, weight)
  paper.row(`${weight} x ${formatWhole(slip.rate)}`, formatWhole(slip.gross))
  if (slip.deduction > 0) {
    // Two decimals at most, for print alone: 2.125 becomes 212.5, then 213, then `2,13`. The
    // deduction beside it was worked out from the unrounded percent.
    const percent = withComma(Math.round(slip.cutPercent * 100) / 100)
    paper.row(slip.cutPercent > 0 ? `Potongan ${percent}%+` : 'Potongan', `-${formatWhole(slip.deduction)}`)
  }
}

function addPayment(paper: ReceiptBlock, slip: GoldBuyback): void {
  paper.row('TOTAL', formatRupiah(slip.total), BOLD)
  paper.row('Bayar', METHOD_WORDS[slip.method])
  // In a trade the gold pays for a sale, and cash is what the seller gets back on top, so that row
  // appears only above zero.
  if (slip.method === 'TRADE') {
    if (slip.tradeOrderNumber) paper.row('Untuk nota', slip.tradeOrderNumber)
    paper.row('Dipakai belanja', formatWhole(slip.tradeAmount))
    if (slip.cashPaid > 0) paper.row('Uang kembali', formatRupiah(slip.cashPaid), BOLD)
  }
  paper.text(slip.disposition === 'MELT' ? 'Status: dilebur' : 'Status: dijual lagi (second)')
  if (slip.note) paper.wrapped(`Catatan: ${slip.note}`)
}

function addSignatures(paper: ReceiptBlock): void {
  paper.wrapped('Emas sudah diterima toko dan dibayar sesuai nota ini.', CENTERED)
  paper.text('')
  paper.row('Penjual', 'Toko')
  paper.text('')
  paper.row('(.........)', '(.........)')
}

const METHOD_WORDS = { CASH: 'Tunai', TRANSFER: 'Transfer', TRADE: 'Tukar tambah' }
