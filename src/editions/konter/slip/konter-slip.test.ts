/*
 * Checks the slip as the plain text a customer would read, at 32 and 48 columns. One test compares
 * a whole voided withdrawal, and the table after it matches single passages that depend on type,
 * width or missing fields.
 */
import { expect, test } from 'vitest'
import { receiptToText } from '../../../print/receipt/receipt-lines'
import { txnInput } from '../testing/konter-fixtures'
import { buildKonterSlip, type KonterSlipData } from './konter-slip'

/**
 * The blank shop name, address and phone make the letterhead vanish, so these slips begin with the
 * rule.
 */
const SLIP: KonterSlipData = {
  ...txnInput(''),
  shop: { name: ' ', address: '', phone: '' },
  number: 'K-20260310-007',
  status: 'DONE',
  createdAt: new Date('2026-03-10T09:05').getTime(),
}

const textOf = (fields: Partial<KonterSlipData>, width = 32) =>
  receiptToText(buildKonterSlip({ ...SLIP, ...fields }, width), width)

// The cost of 1234 is passed in but must appear nowhere in the text.
test('a voided withdrawal shows its figures as recorded', () => {
  const shop = { name: 'Konter Sari', address: 'Jl. Melati 5', phone: '' }
  expect(
    textOf({ shop, status: 'VOID', cost: 1234, customerName: 'Tini', refNo: '7301' }),
  ).toBe(`          Konter Sari
          Jl. Melati 5
--------------------------------
        BUKTI TRANSAKSI
       *** DIBATALKAN ***
--------------------------------
No.               K-20260310-007
Waktu           10/03/2026 09:05
Jenis                Tarik Tunai
Pelanggan                   Tini
--------------------------------
Nominal               Rp 500.000
Biaya admin             Rp 5.000
Uang diterima         Rp 500.000
Dibayar (admin)         Rp 5.000
--------------------------------
No. Ref / SN:
7301
--------------------------------
 Bukti ini catatan toko, bukan
 struk resmi bank atau penyedia
            layanan.
          Terima kasih`)
})

const TRANSFER = { type: 'TRANSFER', fee: 0, destination: '12345678901234567' } as const

// "Rekening tujuan" (15) and the number (17) fill all 32 columns with no room for a space, so the
// number moves down; at 48 they share a row. In the last case, 13 + 1 + 18 characters fit 32
// exactly.
test.each<[Partial<KonterSlipData>, number, RegExp]>([
  [TRANSFER, 32, /^Rekening tujuan:\n12345678901234567$/m],
  [TRANSFER, 48, /^Rekening tujuan +12345678901234567$/m],
  [TRANSFER, 32, /Biaya admin +Rp 0\nTotal bayar +Rp 500.000/],
  [{ type: 'PAKET_DATA', amount: 0, fee: 0, price: 52_000 }, 32, /-\nTotal bayar +Rp 52.000\n-/],
  [
    { type: 'TOKEN_PLN', refNo: '4821 0937 5516 2084 7763' },
    32,
    /Token \/ No. Ref:\n4821 0937 5516 2084 7763\n/,
  ],
  [{ amount: 999_999_999_999 }, 32, /^-{32}\n.*Uang diterima Rp 999.999.999.999\n/s],
])('%j at %i columns', (fields, width, lines) => {
  expect(textOf(fields, width)).toMatch(lines)
})
