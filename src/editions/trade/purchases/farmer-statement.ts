/*
 * Writes a farmer's purchases as a plain text message: a heading, three lines for each purchase,
 * then the totals. Reading the purchases and sharing the text are left to the caller, which also
 * supplies the time of printing.
 */
import { roundQty } from '../../../catalog/products/quantities'
import { formatReceiptDate, formatReceiptDay } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import { sumOf } from '../../../reports/frame/row-sums'
import { quantityText } from '../../../reports/maths/number-texts'
import type { FarmerPurchase } from './purchase-store'

interface StatementInput {
  shop: string
  farmer: string
  purchases: readonly FarmerPurchase[]
  printedAt: number
}

/** All that was bought from one farmer, as a message. Always in Indonesian. */
export function buildFarmerStatement({ shop, farmer, purchases, printedAt }: StatementInput): string {
  const totals = statementTotals(purchases)
  // A blank shop name leaves no empty line at the top. Purchases run from oldest to newest, sorted
  // in a copy because the caller's list is read-only.
  return [
    ...(shop.trim() ? [shop.trim()] : []),
    'REKAP PEMBELIAN',
    `Petani: ${farmer.trim() || '-'}`,
    `Dicetak: ${formatReceiptDate(printedAt)}`,
    '',
    ...purchases.toSorted((a, b) => a.at - b.at).flatMap(purchaseLines),
    '',
    `Total ${totals.purchases} pembelian, ${kilos(totals.netKg)}`,
    `Nilai: ${formatRupiah(totals.total)}`,
    `Sudah dibayar: ${formatRupiah(totals.paid)}`,
    totals.owed > 0 ? `SISA UTANG: ${formatRupiah(totals.owed)}` : 'Semua sudah lunas.',
  ].join('\n')
}

function statementTotals(purchases: readonly FarmerPurchase[]) {
  const total = sumOf(purchases, 'total')
  const paid = sumOf(purchases, 'paid')
  // The weight is rounded after adding, since sums of decimals leave tails: 0.1 + 0.2 gives
  // 0.30000000000000004.
  return {
    purchases: purchases.length,
    netKg: roundQty(sumOf(purchases, 'netKg')),
    total,
    paid,
    owed: total - paid,
  }
}

function purchaseLines({ at, name, grossKg, netKg, pricePerKg, total, paid }: FarmerPurchase): string[] {
  // Gross weight appears only if something was deducted: 100 gross and 95 net gives 95 with 100 in
  // brackets, while equal weights show one figure.
  const gross = grossKg > netKg ? ` (bruto ${kilos(grossKg)})` : ''
  return [
    `${formatReceiptDay(at)} ${name}`,
    `  ${kilos(netKg)}${gross} x ${formatRupiah(pricePerKg)} = ${formatRupiah(total)}`,
    total > paid ? `  Dibayar ${formatRupiah(paid)}, sisa ${formatRupiah(total - paid)}` : '  Lunas',
  ]
}

/**
 * The locale is fixed, so the language of the app does not change the numbers.
 */
const kilos = (weight: number) => quantityText(weight, 'kg', 'id')
