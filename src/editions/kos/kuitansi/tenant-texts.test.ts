/*
 * Checks the texts a tenant gets, the printed receipt and the reminder message, against one shared
 * set of bill lines. The helper builds a receipt from a few changed bill fields and returns it as
 * plain text, so spacing and line width can be compared character by character.
 */
import { expect, test } from 'vitest'
import { receiptToText } from '../../../print/receipt/receipt-lines'
import { billReminderMessage } from '../bills/bill-reminder'
import type { KosBill, KosBillLine } from '../bills/bill-types'
import { billWith, day } from '../testing/kos-fixtures'
import { buildKuitansi } from './build-kuitansi'

/**
 * The charge and the discount cancel out, 1,000,000 + 21,000 - 21,000, so the lines agree with a
 * total of 1,000,000.
 */
const lines: KosBillLine[] = [
  { id: '1', kind: 'RENT', name: 'Sewa Kamar 1A', qty: 1, unit: null, price: 1_000_000, amount: 1_000_000 },
  { id: '2', kind: 'CHARGE', name: 'Listrik', qty: 10.5, unit: 'kWh', price: 2000, amount: 21_000 },
  { id: '3', kind: 'DISCOUNT', name: 'Promo', qty: 1, unit: null, price: 21_000, amount: 21_000 },
]
/**
 * Three days after the due date of 6 March, which is where the "3 hari" in the reminder comes
 * from.
 */
const now = day('2026-03-09')

function kuitansi(fields: Partial<KosBill>, width = 32, billed = lines): string {
  const shop = { shopName: 'Kos Melati', shopAddress: '', shopPhone: '' }
  const bill = billWith(fields)
  // A paid bill gets a single payment with the deposit note. Its method is CASH, yet the receipt
  // has to say "Dari jaminan".
  const payments = bill.paid > 0 ? [{ at: now, method: 'CASH', amount: bill.paid, note: 'Jaminan' }] : []
  const data = { shop, bill, lines: billed, payments, orderNumber: null, printedAt: now }
  return receiptToText(buildKuitansi(data, width), width)
}

test('the kuitansi tells the lines and the payments', () => {
  expect(kuitansi({ paid: 400_000 })).toContain(`
Penyewa                     Sari
Kamar                   Kamar 1A
Periode: Maret 2026
Jatuh tempo           6 Mar 2026
--------------------------------
Sewa Kamar 1A
                       1.000.000
Listrik
  10,5 kWh x 2.000        21.000
Promo
  Potongan               -21.000
--------------------------------
TOTAL               Rp 1.000.000
09/03/2026 Dari jaminan  400.000
Dibayar               Rp 400.000
Sisa                  Rp 600.000
`)
})

test.each<[Partial<KosBill>, string]>([
  [{ paid: 1_000_000 }, 'LUNAS'],
  [{ paid: 1 }, 'DIBAYAR SEBAGIAN'],
  [{ total: 0 }, 'BELUM DIBAYAR'],
  [{ status: 'VOID' }, 'DIBATALKAN'],
])('a bill with %o says %s', (fields, word) => {
  // The space before and the line break after make the word stand at the end of its line, so a
  // longer status cannot pass for a shorter one.
  expect(kuitansi(fields)).toContain(` ${word}\n`)
})

test.each([32, 48])('long names and large amounts stay whole within %i columns', (width) => {
  const water = {
    id: '4',
    kind: 'CHARGE',
    name: 'Air',
    qty: 123.456,
    unit: 'meter kubik',
    price: 1_250_000,
    amount: 154_320_000,
  } as const
  // Written in full, the indented "123,456 meter kubik x 1.250.000" takes 33 characters, one more
  // than the narrow paper has even before the amount. The amounts must still come out unbroken.
  const text = kuitansi({ tenantName: 'Raden Ayu Anindya Larasati Kusumaningrum Putri' }, width, [water])
  expect(text.split('\n').filter((line) => line.length > width)).toEqual([])
  for (const part of ['Penyewa ', 'Putri', '1.250.000', '154.320.000']) expect(text).toContain(part)
})

test('the reminder tells what is left and where to pay it', () => {
  const accounts = [{ bankName: 'Bank Desa', accountNo: '12-34 56', accountName: 'Tini' }]
  const detail = { bill: billWith({ paid: 400_000 }), lines }
  expect(billReminderMessage(detail, { shopName: 'Kos Melati', accounts, hasQris: true }, now)).toBe(
    `Halo Sari, ini dari Kos Melati.

Tagihan sewa *Kamar 1A* periode *Maret 2026*:
- Sewa Kamar 1A: Rp 1.000.000
- Listrik: Rp 21.000
- Promo: -Rp 21.000
Total: Rp 1.000.000
Sudah dibayar: Rp 400.000
Sisa tagihan: *Rp 600.000*
Jatuh tempo 6 Mar 2026 (sudah lewat 3 hari).

Pembayaran bisa transfer ke:
*Bank Desa* 123456 a.n. Tini
Atau bayar dengan QRIS (minta kodenya ke kami).

Jika sudah membayar, abaikan pesan ini. Terima kasih 🙏`,
  )
  // With a blank tenant name, no accounts and no QRIS, the greeting loses the name and the payment
  // part disappears. Time 0 lies before the due date, so no days late are told.
  const bare = billReminderMessage(
    { bill: billWith({ tenantName: ' ' }), lines },
    { shopName: '', accounts: [], hasQris: false },
    0,
  )
  // The s flag lets the dot run across line breaks. The closing words must follow the due date
  // directly, with just one empty line between.
  expect(bare).toMatch(/^Halo, ini dari pengelola kos\.\n.*Jatuh tempo: 6 Mar 2026\.\n\nJika/s)
})
