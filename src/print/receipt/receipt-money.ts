/*
 * Writes the money side of a receipt: totals, payment, and the extra notes at the end. Each
 * exported add function appends to the block it is given, reading amounts that were worked out
 * before; little more than the split of discounts and the sum with a container deposit is
 * calculated here. Rows whose amount is zero or missing are mostly left out, and the layout's
 * switches can hide more.
 */
import { formatRupiah, formatWhole } from '../../core/format/money'
import { withComma } from '../../core/format/numbers'
import type { PaymentMethod } from '../../core/shop/payment-methods'
import { goldTradeLines } from '../../editions/emas/sale/gold-receipt'
import type { AppliedDeposit } from '../../sales/orders/applied-deposit'
import { isPaidBefore } from '../../sales/orders/order-payments'
import type { ReceiptData } from '../../sales/receipt/receipt-data'
import { ReceiptBlock } from './receipt-block'
import type { ReceiptLayout } from './receipt-templates'

export function addTotals(section: ReceiptBlock, data: ReceiptData, { totals }: ReceiptLayout): void {
  if (totals.subtotal) section.row('Subtotal', formatWhole(data.subtotal))
  if (totals.discount) addDiscounts(section, data)
  // With inclusive tax, neither service nor tax gets a row above the total. The tax is then named
  // below the total instead.
  if (totals.service && !data.taxInclusive && data.serviceCharge > 0) {
    section.row(`Layanan ${formatRate(data.serviceChargeRate)}`, formatWhole(data.serviceCharge))
  }
  if (totals.tax && !data.taxInclusive && data.tax > 0) {
    section.row(`PPN ${formatRate(data.taxRate)}`, formatWhole(data.tax))
  }
  if (totals.rounding && data.rounding !== 0) {
    // The sign is written by hand and the amount made positive, so rounding up shows a plus: 50
    // gives "+50" and -50 gives "-50".
    section.row('Pembulatan', `${data.rounding > 0 ? '+' : '-'}${formatWhole(Math.abs(data.rounding))}`)
  }

  section.rule(true)
  const total = formatRupiah(data.grandTotal)
  // A billion is too long for big letters on narrow paper: the printer would break it in two.
  const isBig = totals.totalSize === 'double' && total.length < Math.floor(section.paper.width / 2)
  // Big letters halve the room: 32 columns become 16, and a total of up to 15 characters is set
  // big, as twoColumns always keeps one blank before it.
  section.row('TOTAL', total, isBig ? { bold: true, size: 'double' } : { bold: true })
  if (totals.tax && data.taxInclusive && data.tax > 0) {
    section.wrapped(`Sudah termasuk PPN ${formatRupiah(data.tax)}`)
  }
}

export function addPayment(section: ReceiptBlock, data: ReceiptData, isVisible: boolean): void {
  if (isVisible) addPaid(section, data)
  const { balanceDue, kasbonPaid, refundStatus, refundedAmount } = data
  if (isVisible && kasbonPaid > 0) section.row('Dibayar', formatWhole(-kasbonPaid))
  // Neither a partial refund nor the paid-off mark below asks for isVisible, so both are printed
  // even when the payment section is hidden.
  if (refundStatus === 'PARTIAL') section.row('Diretur', formatWhole(-refundedAmount))
  if (isVisible && balanceDue > 0) {
    section.row('KASBON', formatRupiah(balanceDue), { bold: true })
    if (data.customerName) section.wrapped(`a.n. ${data.customerName}`)
  }
  if (isPaidOff(data)) section.row('KASBON', 'LUNAS', { bold: true })
}

/** It was sold on credit, and nothing is owed any more. */
function isPaidOff(data: ReceiptData): boolean {
  const isDebt = data.paymentMethod === 'KASBON' && !isPaidBefore(data)
  // A full refund also leaves nothing owed, but that is no payment, so it must not be marked as
  // LUNAS.
  return isDebt && data.balanceDue === 0 && data.status === 'PAID' && data.refundStatus !== 'FULL'
}

function addPaid(section: ReceiptBlock, data: ReceiptData) {
  const { deposit, depositRefund, gold, containers } = data
  if (deposit) section.row(DEPOSIT_LABELS[deposit.label], `-${formatWhole(deposit.amount)}`)
  if (gold?.trade) {
    for (const { left, right, bold } of goldTradeLines(gold.trade, section.paper.width)) {
      const look = bold ? { bold } : undefined
      // A trade line without a right side is free text; a row would pad it out to the full width.
      if (right === undefined) section.text(left, look)
      else section.row(left, right, look)
    }
  }
  if (containers && containers.deposit > 0) {
    section.row('Jaminan kemasan', formatWhole(containers.deposit))
    // The container deposit is not part of the grand total, so the sum is shown apart: 40.000 and
    // a deposit of 10.000 make 50.000.
    section.row('Total bayar', formatRupiah(data.grandTotal + containers.deposit), { bold: true })
  }
  addTender(section, data)
  if (depositRefund) section.row('Sisa DP kembali', formatRupiah(depositRefund.amount), { bold: true })
}

export function addExtras(section: ReceiptBlock, data: ReceiptData): void {
  // The order of this list is the order on paper. Each part fills a block of its own, so it is
  // known whether it printed anything before a rule is drawn for it. The blocks take over the
  // section's paper and alignment, so their lines wrap and align as if written to the section
  // directly.
  const blocks = [rentalDeposit, points, note, goldTerms].map((fill) => {
    const block = new ReceiptBlock(section.paper, section.align)
    fill(block, data)
    return block
  })
  for (const block of blocks.filter(({ isEmpty }) => !isEmpty)) {
    // A rule stands only between parts: the first one gets none unless the section already held
    // lines.
    if (!section.isEmpty) section.rule()
    section.append(block)
  }
}

/** Paper is Indonesian in every shop. */
export const METHOD_LABELS: Readonly<Record<string, string>> = {
  CASH: 'Tunai',
  QRIS_STATIC: 'QRIS',
  TRANSFER: 'Transfer',
  KASBON: 'Kasbon',
  // Only old gold is taken in payment beside money.
  OTHER: 'Tukar tambah',
} satisfies Record<PaymentMethod | 'OTHER', string>

/**
 * The type asks for a text for every deposit label, so a new label fails to compile until it is
 * added here.
 */
const DEPOSIT_LABELS: Readonly<Record<AppliedDeposit['label'], string>> = {
  'appt.deposit': 'Dari DP',
  'kos.bill.fromDeposit': 'Dari jaminan',
  'rental.fromDeposit': 'Dari deposit',
}

function addTender(section: ReceiptBlock, data: ReceiptData) {
  const { payments, paymentMethod, cashReceived, changeAmount } = data
  if (isPaidBefore(data)) return
  // A split payment lists each part, and the cash received only if there was change. A single cash
  // payment shows both rows below even when the change is 0.
  if (payments.length > 1) {
    for (const part of payments) section.row(methodLabel(part.method), formatRupiah(part.amount))
    if (cashReceived !== null && changeAmount > 0) {
      section.row('Tunai diterima', formatRupiah(cashReceived))
      section.row('Kembali', formatRupiah(changeAmount), { bold: true })
    }
  } else if (paymentMethod !== 'CASH' || cashReceived === null) {
    // Also reached by cash without a recorded amount, which then prints just the method. Without a
    // method nothing is printed.
    if (paymentMethod) section.row('Bayar', methodLabel(paymentMethod))
  } else {
    section.row('Tunai', formatRupiah(cashReceived))
    section.row('Kembali', formatRupiah(changeAmount), { bold: true })
  }
}

function addDiscounts(section: ReceiptBlock, data: ReceiptData) {
  // Capped by the whole discount so the rest never goes below zero. A discount of 5.000 with 2.000
  // from points leaves 3.000 for the other row; with 6.000 from points, all 5.000 count as points.
  const byPoints = Math.min(data.pointsDiscount, data.discount)
  const rest = data.discount - byPoints
  if (rest > 0) section.row(discountLabel(data), `-${formatWhole(rest)}`)
  if (byPoints > 0) section.row(`Poin (${data.pointsRedeemed})`, `-${formatWhole(byPoints)}`)
}

function discountLabel({ discountSource, couponCode }: ReceiptData): string {
  // A coupon without a code falls through to the plain 'Diskon'.
  if (discountSource === 'COUPON' && couponCode) return `Kupon ${couponCode}`
  return discountSource === 'MEMBER' ? 'Diskon member' : 'Diskon'
}

function rentalDeposit(block: ReceiptBlock, { rental }: ReceiptData) {
  if (!rental || rental.deposit <= 0) return
  block.row('Deposit', formatWhole(rental.deposit))
  const use = rental.isLost ? 'Dipakai sewa hilang' : 'Dipakai denda/rusak'
  if (rental.fromDeposit > 0) block.row(use, `-${formatWhole(rental.fromDeposit)}`)
  // Printed even when nothing is left to give back, unlike the row for the part used.
  block.row('Deposit kembali', formatRupiah(rental.depositRefund), { bold: true })
}

function points(block: ReceiptBlock, { pointsEarned, pointsRedeemed, pointsBalance }: ReceiptData) {
  // The balance is of interest only when this order moved points. If points were just redeemed,
  // the balance stands alone here, as addDiscounts prints the redeemed ones.
  if (pointsEarned <= 0 && pointsRedeemed <= 0) return
  if (pointsEarned > 0) block.row('Poin didapat', `+${pointsEarned}`)
  if (pointsBalance !== null) block.row('Saldo poin', String(pointsBalance))
}

function note(block: ReceiptBlock, data: ReceiptData) {
  if (data.note) block.wrapped(`Catatan: ${data.note}`)
}

function goldTerms(block: ReceiptBlock, { gold }: ReceiptData) {
  const terms = gold?.terms.trim()
  // The terms need at least one gold item among the goods sold; old gold taken in trade does not
  // bring them up by itself.
  if (terms && gold?.items.some((item) => item !== null)) block.wrapped(terms)
}

/**
 * A method without a label is printed under its stored name, so the row is never left blank.
 */
const methodLabel = (method: string) => METHOD_LABELS[method] ?? method

/** Percent with a decimal comma: "12,5%". */
export const formatRate = (percent: number) => `${withComma(percent)}%`
