/*
 * Turns a stored counter transaction into the receipt handed to the customer. `printKonterSlip`
 * reads the transaction inside the callback it gives to `printDocument`, `renderKonterSlip`
 * settles paper width and letterhead, and `buildKonterSlip` lays out the lines. Optional parts are
 * built as arrays that are empty when there is nothing to print, so spreading them leaves no gap.
 * What the customer gets and pays comes from `konterEffect` and is not worked out again here.
 */
import type { Statements } from '../../../core/database/database'
import { formatReceiptDate } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import type { ShopSettings } from '../../../core/shop/settings-store'
import { printDocument } from '../../../print/receipt/print-document'
import {
  columnsFor,
  lengthOf,
  type ReceiptLine,
  receiptToText,
  twoColumns,
  wrap,
} from '../../../print/receipt/receipt-lines'
import { BOLD, CANCELED, CENTERED, HEADING, type Letterhead, letterheadOf } from '../../../print/receipt/slip'
import { isBankType, type KonterType } from '../konter-types'
import { konterEffect } from '../ledger/konter-rules'
import { getKonterTxn, type KonterTxn } from '../ledger/txn-store'

type SlipFields =
  | 'number'
  | 'type'
  | 'status'
  | 'productName'
  | 'amount'
  | 'fee'
  | 'price'
  | 'cost'
  | 'destination'
  | 'customerName'
  | 'refNo'
  | 'createdAt'

/**
 * `cost` is among the fields because the whole slip is passed to `konterEffect`; no line prints
 * it.
 */
export interface KonterSlipData extends Pick<KonterTxn, SlipFields> {
  shop: Letterhead
}

export function printKonterSlip(db: Statements, id: string, settings: ShopSettings): Promise<void> {
  return printDocument(settings, async () => {
    const txn = await getKonterTxn(db, id)
    // When no transaction is found, the empty result is passed on and nothing is rendered.
    return txn && renderKonterSlip(txn, settings)
  })
}

export function renderKonterSlip(txn: KonterTxn, settings: ShopSettings) {
  // The same width must serve both the layout and the text, since rules and two-column rows are
  // already padded to it.
  const width = columnsFor(settings.paperWidthMm)
  const lines = buildKonterSlip({ ...txn, shop: letterheadOf(settings) }, width)
  return { lines, width, text: receiptToText(lines, width) }
}

/** The customer's proof, always in Indonesian. It never tells the cost or the income. */
export function buildKonterSlip(slip: KonterSlipData, width: number): ReceiptLine[] {
  const { shop, type } = slip
  const rule = { text: '-'.repeat(width) }
  const heading = (text: string): ReceiptLine => ({ text, ...HEADING })
  const row = (label: string, value: string) => ({ text: twoColumns(label, value, width) })
  const wrapped = (text: string | null, look?: Partial<ReceiptLine>): ReceiptLine[] =>
    text?.trim() ? wrap(text.trim(), width).map((piece) => ({ ...look, text: piece })) : []
  // An account number is never cut: it moves below its label.
  const pair = (label: string, text: string | null) => {
    const value = text?.trim()
    if (!value) return []
    // Strictly less, so that at least one space separates label and value. A label of 15 and a
    // number of 17 make 32: too much for 32 columns, fine for 48.
    return lengthOf(label) + lengthOf(value) < width
      ? [row(label, value)]
      : [{ text: `${label}:` }, ...wrapped(value)]
  }
  // Built ahead of the list because its length also decides whether the rule and the caption above
  // it are printed.
  const reference = wrapped(slip.refNo, BOLD)
  return [
    ...(shop.name.trim() ? [heading(shop.name.trim())] : []),
    ...wrapped(shop.address, CENTERED),
    ...wrapped(shop.phone, CENTERED),
    rule,
    heading('BUKTI TRANSAKSI'),
    ...(slip.status === 'VOID' ? [heading(CANCELED)] : []),
    rule,
    row('No.', slip.number),
    row('Waktu', formatReceiptDate(slip.createdAt)),
    row('Jenis', KONTER_TYPE_PRINT[type]),
    ...wrapped(slip.productName),
    ...pair(DESTINATION_PRINT[type], slip.destination),
    ...pair('Pelanggan', slip.customerName),
    rule,
    ...amountsOf(slip).map(({ label, amount, ...look }) => ({
      ...look,
      ...row(label, formatRupiah(amount)),
    })),
    ...(reference.length > 0
      ? [rule, { text: type === 'TOKEN_PLN' ? 'Token / No. Ref:' : 'No. Ref / SN:' }, ...reference]
      : []),
    rule,
    ...wrapped(SLIP_DISCLAIMER, CENTERED),
    ...wrapped('Terima kasih', CENTERED),
  ]
}

/**
 * `bold` travels on to the printed line, while label and amount are merged into its text.
 */
function amountsOf(slip: KonterSlipData): { label: string; amount: number; bold?: boolean }[] {
  const { customerGets, customerPays } = konterEffect(slip)
  // Bank types keep their zero rows, so a free transfer still states "Biaya admin Rp 0". Other
  // types drop them: a data package with amount 0 and fee 0 at a price of 52,000 shows just its
  // total.
  const parts = [
    { label: 'Nominal', amount: slip.amount },
    { label: 'Biaya admin', amount: slip.fee },
  ].filter(({ amount }) => amount > 0 || isBankType(slip.type))
  // A withdrawal moves money both ways and needs two results: for 500,000 with a fee of 5,000 the
  // customer receives 500,000 and pays 5,000. The other types have one total to pay.
  return slip.type === 'TARIK_TUNAI'
    ? [
        ...parts,
        { label: 'Uang diterima', amount: customerGets, bold: true },
        { label: 'Dibayar (admin)', amount: customerPays },
      ]
    : [...parts, { label: 'Total bayar', amount: customerPays, bold: true }]
}

const SLIP_DISCLAIMER = 'Bukti ini catatan toko, bukan struk resmi bank atau penyedia layanan.'

const KONTER_TYPE_PRINT: Record<KonterType, string> = {
  TARIK_TUNAI: 'Tarik Tunai',
  TRANSFER: 'Transfer',
  SETOR_TUNAI: 'Setor Tunai',
  PULSA: 'Pulsa',
  PAKET_DATA: 'Paket Data',
  TOKEN_PLN: 'Token PLN',
  TAGIHAN: 'Bayar Tagihan',
  TOPUP_EWALLET: 'Top Up E-Wallet',
}

const DESTINATION_PRINT: Record<KonterType, string> = {
  TARIK_TUNAI: 'Rekening',
  TRANSFER: 'Rekening tujuan',
  SETOR_TUNAI: 'Rekening tujuan',
  PULSA: 'Nomor HP',
  PAKET_DATA: 'Nomor HP',
  TOKEN_PLN: 'No. meter / ID',
  TAGIHAN: 'ID pelanggan',
  TOPUP_EWALLET: 'Nomor akun',
}
