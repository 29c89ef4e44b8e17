/*
 * Writes the message that asks a tenant to pay a bill. The sums and the lateness come from
 * billState at the given time, so they agree with what the app shows for that moment. The text is
 * built as a list of paragraphs, each a list of lines, and joined only at the end.
 */
import { formatRupiah } from '../../../core/format/money'
import { dateText } from '../../../reports/maths/date-texts'
import { type BankAccount, cleanAccountNo } from '../../../sales/payment/bank-account-store'
import { billState } from '../billing/bill-state'
import { periodLabel } from '../billing/period-texts'
import { signedAmount } from './bill-lines'
import type { KosBillDetail } from './bill-types'

/** Who asks for the rent, and how it can be paid. */
export interface Payee {
  shopName: string
  /**
   * The message never needs an account's id, so accounts without one will do.
   */
  accounts: readonly Omit<BankAccount, 'id'>[]
  hasQris: boolean
}

/** For WhatsApp, where asterisks make bold. Tenants read Indonesian, whatever the app speaks. */
export function billReminderMessage(
  { bill, lines }: Pick<KosBillDetail, 'bill' | 'lines'>,
  payee: Payee,
  now: number,
): string {
  const { paid, remaining, late, daysLate } = billState(bill, now)
  // The outer trim drops the space that a missing name would leave before the comma.
  const greeting = `Halo ${bill.tenantName?.trim() ?? ''}`.trim()
  const due = dateText(bill.dueAt, 'id')
  // Optional lines are spread in as empty lists, so they leave no gap. An empty paragraph is
  // filtered out before the joining, or it would add blank lines.
  return [
    [`${greeting}, ini dari ${payee.shopName.trim() || 'pengelola kos'}.`],
    [
      `Tagihan sewa *${bill.subject}* periode *${periodLabel(bill.periodStart, bill.periodEnd)}*:`,
      ...lines.map((line) => `- ${line.name}: ${signedAmount(line)}`),
      `Total: ${formatRupiah(bill.total)}`,
      ...(bill.refunded > 0 ? [`Retur: ${formatRupiah(-bill.refunded)}`] : []),
      ...(paid > 0 ? [`Sudah dibayar: ${formatRupiah(paid)}`] : []),
      `Sisa tagihan: *${formatRupiah(remaining)}*`,
      late ? `Jatuh tempo ${due} (sudah lewat ${daysLate} hari).` : `Jatuh tempo: ${due}.`,
    ],
    paymentInfoLines(payee),
    ['Jika sudah membayar, abaikan pesan ini. Terima kasih 🙏'],
  ]
    .filter((paragraph) => paragraph.length > 0)
    .map((paragraph) => paragraph.join('\n'))
    .join('\n\n')
}

/**
 * With neither an account nor QRIS this gives no lines, and the whole paragraph drops out of the
 * message. QRIS is worded as the only way or as an alternative, depending on the accounts.
 */
function paymentInfoLines({ accounts, hasQris }: Payee): string[] {
  if (accounts.length === 0) return hasQris ? ['Pembayaran bisa dengan QRIS (minta kodenya ke kami).'] : []
  return [
    accounts.length > 1 ? 'Pembayaran bisa transfer ke salah satu rekening:' : 'Pembayaran bisa transfer ke:',
    ...accounts.map(
      ({ bankName, accountNo, accountName }) =>
        `*${bankName}* ${cleanAccountNo(accountNo)} a.n. ${accountName}`,
    ),
    ...(hasQris ? ['Atau bayar dengan QRIS (minta kodenya ke kami).'] : []),
  ]
}
