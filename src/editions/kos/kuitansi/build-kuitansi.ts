/*
 * Lays out the rent receipt for one bill as lines for a given paper width. The parts go onto one
 * paper object from top to bottom: letterhead, tenant and period, bill lines, payments, balance
 * and status. The state of the bill is worked out once, for the moment of printing, and supplies
 * the paid and remaining amounts as well as the status word, so these cannot disagree.
 */
import { formatQty } from '../../../catalog/products/quantities'
import { formatReceiptDate, formatReceiptDay } from '../../../core/format/clock'
import { formatRupiah, formatWhole } from '../../../core/format/money'
import type { ReceiptBlock } from '../../../print/receipt/receipt-block'
import type { ReceiptLine } from '../../../print/receipt/receipt-lines'
import { METHOD_LABELS } from '../../../print/receipt/receipt-money'
import {
  BOLD,
  CENTERED,
  HEADING,
  headedPaper,
  letterheadOf,
  type ShopLines,
} from '../../../print/receipt/slip'
import { dateText } from '../../../reports/maths/date-texts'
import { billState, type KosBillState } from '../billing/bill-state'
import { periodLabel } from '../billing/period-texts'
import { isMeasured } from '../bills/bill-lines'
import type { BillPayment, KosBillDetail, KosBillLine } from '../bills/bill-types'
import { DEPOSIT_NOTE } from '../sale/deposit-payments'

interface KuitansiData extends KosBillDetail {
  shop: ShopLines
  printedAt: number
}

/** The rent receipt, always in Indonesian. */
export function buildKuitansi(data: KuitansiData, width: number): ReceiptLine[] {
  const { shop, bill, lines, payments, orderNumber, printedAt } = data
  const state = billState(bill, printedAt)
  const paper = headedPaper(letterheadOf(shop), width)
  paper.rule()
  paper.text('KUITANSI SEWA', HEADING)
  if (orderNumber) paper.text(orderNumber, CENTERED)
  paper.rule()
  if (bill.tenantName) paper.labelled('Penyewa', bill.tenantName)
  paper.labelled('Kamar', bill.subject)
  paper.wrapped(`Periode: ${periodLabel(bill.periodStart, bill.periodEnd)}`)
  paper.row('Jatuh tempo', dateText(bill.dueAt, 'id'))
  paper.rule()
  for (const line of lines) addLine(paper, line)
  paper.rule()
  paper.row('TOTAL', formatRupiah(bill.total), BOLD)
  for (const payment of payments) paper.row(paymentText(payment), formatWhole(payment.amount))
  if (bill.refunded > 0) paper.row('Retur', `-${formatWhole(bill.refunded)}`)
  paper.row('Dibayar', formatRupiah(state.paid))
  paper.row('Sisa', formatRupiah(state.remaining), BOLD)
  paper.rule()
  paper.text(statusWord(state), HEADING)
  paper.text(`Dicetak ${formatReceiptDate(printedAt)}`, CENTERED)
  paper.text('Terima kasih', CENTERED)
  return paper.lines
}

function addLine(paper: ReceiptBlock, line: KosBillLine): void {
  // Discounts are stored as positive amounts and get their minus sign here: 21,000 prints as
  // -21.000. A line that is not measured, such as one month of rent, shows its amount alone, while
  // 10.5 kWh at 2,000 shows the sum behind it.
  const amount = formatWhole(line.amount)
  // A missing unit is dropped before joining, so no stray space follows the number.
  const quantity = [formatQty(line.qty, 'id'), line.unit].filter(Boolean).join(' ')
  const measure = `${quantity} x ${formatWhole(line.price)}`
  paper.wrapped(line.name)
  if (line.kind === 'DISCOUNT') paper.row('  Potongan', `-${amount}`)
  else if (!isMeasured(line)) paper.row('', amount)
  else paper.row(`  ${measure}`, amount)
}

function paymentText({ at, method, note }: BillPayment): string {
  // The note goes before the method, so money taken from the deposit is not shown as cash
  // received. A method without a word prints as it is stored.
  const word = note === DEPOSIT_NOTE ? 'Dari jaminan' : (METHOD_WORDS[method] ?? method)
  return `${formatReceiptDay(at)} ${word}`
}

function statusWord({ status, paid, remaining }: KosBillState): string {
  // The order matters. Void and refunded go before any amount, and a bill of 0 with nothing paid
  // says BELUM DIBAYAR although nothing remains.
  if (status === 'VOID') return 'DIBATALKAN'
  if (status === 'REFUNDED') return 'DIRETUR'
  if (paid === 0) return 'BELUM DIBAYAR'
  return remaining === 0 ? 'LUNAS' : 'DIBAYAR SEBAGIAN'
}

const METHOD_WORDS: Readonly<Record<string, string>> = { ...METHOD_LABELS, OTHER: 'Lainnya' }
