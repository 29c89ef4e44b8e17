/*
 * Pins the exact text of receipts, mostly on paper of 32 columns. `print` edits the 'standar'
 * template, builds a fixture sale with it and turns the lines into plain text; `sectionText`
 * narrows that to a single section. The tests that look at other templates or at the style of a
 * line call `buildReceipt` directly. Most expectations are slices by position, so a line added to
 * the header, the fixture or a template shifts them. Amounts in the fixtures are given rather than
 * calculated, and the few figures that the print derives from them are named at their tests.
 */
import { expect, test } from 'vitest'
import type { ReceiptData } from '../../sales/receipt/receipt-data'
import { makeItem, makeReceipt } from '../testing/receipt-fixture'
import { buildReceipt } from './build-receipt'
import { editLayout } from './receipt-layout'
import { receiptToText } from './receipt-lines'
import { type ReceiptLayout, templateLayout } from './receipt-templates'

/**
 * Months count from zero, so 2 is March and the paper says 05/03/2026 09:00. END is the same hour
 * on the next day.
 */
const START = new Date(2026, 2, 5, 9, 0).getTime()
const END = new Date(2026, 2, 6, 9, 0).getTime()

/** The lines of one section, as they stand on the paper. */
function sectionText(id: 'order' | 'items' | 'totals' | 'payment' | 'extras', given: Partial<ReceiptData>) {
  // The header is cut down to the shop's name on one line, which with the rule below it makes the
  // two lines that `slice(2)` drops. A queue number, a cancellation or a full return in `given`
  // would print between them and the section, and so break that count.
  return print(given, (draft) => {
    draft.header = { ...draft.header, nameSize: 'normal', address: false, phone: false }
    // Without the thanks the footer is empty here, so neither it nor a rule follows the section.
    draft.footer = { ...draft.footer, thanks: false }
    // Hiding is not enough to silence every section: a partial return still prints its lines from
    // the hidden payment section.
    for (const section of draft.sections) section.visible = section.id === id
  }).slice(2)
}

/**
 * Both steps need the same width: the first wraps text and sets amounts to the right edge, the
 * second indents the centred lines.
 */
function print(given: Partial<ReceiptData>, change: (draft: ReceiptLayout) => void = () => {}, width = 32) {
  const layout = editLayout(templateLayout('standar'), change)
  return receiptToText(buildReceipt(makeReceipt(given), width, layout), width).split('\n')
}

// The figures add up as on a real sale: 31.000 + 30.000 + 18.000 = 79.000, less 10.000 is 69.000,
// plus 5% service (3.450) is 72.450, plus 12,5% tax (9.056) is 81.506, rounded by -6 to 81.500.
// The discount of 10.000 includes the 3.000 paid with points, so the coupon line shows the
// remaining 7.000. An item's line shows its price before its own discount: 2 x 18.000 = 36.000,
// then -5.000.
test('a sale at a table, from the name to the thanks', () => {
  const lines = print({
    queueNo: 12,
    tableLabel: 'Meja 5',
    orderType: 'DINE_IN',
    staffName: 'Rina',
    customerName: 'Budi',
    items: [
      makeItem({ name: 'Es Kopi Susu Gula Aren Ukuran Besar', qty: 2, total: 31_000, lineDiscount: 5000 }),
      makeItem({ name: 'Gula', qty: 1.5, unit: 'kg', unitPrice: 20_000, total: 30_000 }),
      makeItem({
        name: 'Roti',
        addons: [
          { name: 'Keju', price: 1000, qty: 2 },
          { name: 'Susu', price: 2000, qty: 1 },
        ],
        note: 'dipanggang sampai garing sekali',
      }),
    ],
    subtotal: 79_000,
    discount: 10_000,
    discountSource: 'COUPON',
    couponCode: 'SENJA',
    pointsDiscount: 3000,
    pointsRedeemed: 30,
    pointsEarned: 7,
    pointsBalance: 120,
    serviceCharge: 3450,
    serviceChargeRate: 5,
    tax: 9056,
    taxRate: 12.5,
    rounding: -6,
    grandTotal: 81_500,
    cashReceived: 81_500,
    changeAmount: 0,
    note: 'Bungkus terpisah',
  })
  // The shop's name and the queue number are in double size, where 32 columns hold 16 characters.
  // Ten characters therefore get an indent of (16 - 10) / 2 = 3, while the address of 12 in normal
  // size gets (32 - 12) / 2 = 10.
  expect(lines).toEqual([
    '   Kopi Senja',
    '          Jl. Melati 8',
    '         0812 3456 7890',
    '--------------------------------',
    '   ANTREAN 12',
    '--------------------------------',
    'No              S-20260305-00007',
    'Tgl             05/03/2026 14:07',
    'Meja                      Meja 5',
    'Pesanan            Makan di sini',
    'Kasir                       Sari',
    'Petugas                     Rina',
    'Pelanggan                   Budi',
    '--------------------------------',
    'Es Kopi Susu Gula Aren Ukuran',
    'Besar',
    '2 x 18.000                36.000',
    '  Diskon                  -5.000',
    'Gula',
    '1,5 kg x 20.000           30.000',
    'Roti',
    '1 x 18.000                18.000',
    '  + Keju x2, Susu',
    '  * dipanggang sampai garing',
    '  sekali',
    '--------------------------------',
    'Subtotal                  79.000',
    'Kupon SENJA               -7.000',
    'Poin (30)                 -3.000',
    'Layanan 5%                 3.450',
    'PPN 12,5%                  9.056',
    'Pembulatan                    -6',
    '================================',
    'TOTAL                  Rp 81.500',
    'Tunai                  Rp 81.500',
    'Kembali                     Rp 0',
    '--------------------------------',
    'Poin didapat                  +7',
    'Saldo poin                   120',
    '--------------------------------',
    'Catatan: Bungkus terpisah',
    '--------------------------------',
    '          Terima kasih',
  ])
})

/**
 * The label decides the words on paper: this one prints 'Dari DP', while the tenant's deposit
 * below has another label and prints 'Dari jaminan'. `as const` keeps label and method as literal
 * types.
 */
const downPayment = (amount: number) => ({ label: 'appt.deposit', amount, method: 'CASH' }) as const

// The fixture's sale comes to 18.000, and the cases change only how it was paid. What was paid on
// a debt is derived: 18.000 - 8.000 returned - 0 still due = 10.000, and likewise 18.000 - 3.000 -
// 5.000 = 10.000. Cash of zero is left out where old gold or a deposit covered the sale, but stays
// where points did. A return of zero prints without a minus. 'Uang kembali (emas lama)' has 24
// characters and its amount 10, too many for one line, so the amount moves below.
test.each<{ sale: string; given: Partial<ReceiptData>; lines: string[] }>([
  {
    sale: 'a sale on credit',
    given: {
      paymentMethod: 'KASBON',
      cashReceived: null,
      changeAmount: 0,
      balanceDue: 18_000,
      customerName: 'Budi',
    },
    lines: ['Bayar                     Kasbon', 'KASBON                 Rp 18.000', 'a.n. Budi'],
  },
  {
    sale: 'a split payment with change',
    given: {
      payments: [
        { method: 'QRIS_STATIC', amount: 10_000 },
        { method: 'CASH', amount: 8000 },
      ],
      cashReceived: 10_000,
      changeAmount: 2000,
    },
    lines: [
      'QRIS                   Rp 10.000',
      'Tunai                   Rp 8.000',
      'Tunai diterima         Rp 10.000',
      'Kembali                 Rp 2.000',
    ],
  },
  {
    sale: 'old gold that is worth more than the sale',
    given: {
      gold: {
        items: [null],
        trade: { description: 'Cincin', kadarName: '22K', weightMg: 5250, amount: 18_000, cashOut: 500_000 },
        terms: 'Simpan nota ini',
      },
      cashReceived: 0,
      changeAmount: 0,
    },
    lines: [
      'Emas lama: Cincin 22K 5,250 g',
      'Tukar tambah             -18.000',
      'Uang kembali (emas lama)',
      '                      Rp 500.000',
    ],
  },
  {
    sale: 'a deposit for containers, and one paid before',
    given: {
      deposit: downPayment(5000),
      containers: { swap: 1, fresh: 2, deposit: 80_000, depositPaidBy: [], returned: 0, lost: 0 },
      paymentMethod: 'TRANSFER',
    },
    lines: [
      'Dari DP                   -5.000',
      'Jaminan kemasan           80.000',
      'Total bayar            Rp 98.000',
      'Bayar                   Transfer',
    ],
  },
  {
    sale: 'a deposit that was larger than the sale',
    given: {
      deposit: downPayment(18_000),
      depositRefund: { amount: 7000, method: 'CASH' },
      cashReceived: 0,
      changeAmount: 0,
    },
    lines: ['Dari DP                  -18.000', 'Sisa DP kembali         Rp 7.000'],
  },
  {
    sale: "a bill that a tenant's deposit paid in part",
    given: {
      deposit: { label: 'kos.bill.fromDeposit', amount: 5000, method: 'CASH' },
      paymentMethod: 'KASBON',
      balanceDue: 13_000,
      kasbonPaid: 0,
      customerName: null,
    },
    lines: [
      'Dari jaminan              -5.000',
      'Bayar                     Kasbon',
      'KASBON                 Rp 13.000',
    ],
  },
  {
    sale: 'a gift that came back, of those that points alone had paid',
    given: { grandTotal: 0, cashReceived: 0, changeAmount: 0, refundStatus: 'PARTIAL', refundedAmount: 0 },
    lines: [
      'Tunai                       Rp 0',
      'Kembali                     Rp 0',
      'Diretur                        0',
    ],
  },
  {
    sale: 'a debt that was paid off, less what came back',
    given: { paymentMethod: 'KASBON', cashReceived: null, refundStatus: 'PARTIAL', refundedAmount: 8000 },
    lines: [
      'Bayar                     Kasbon',
      'Dibayar                  -10.000',
      'Diretur                   -8.000',
      'KASBON                     LUNAS',
    ],
  },
  {
    sale: 'a debt that was paid and returned in part',
    given: {
      paymentMethod: 'KASBON',
      cashReceived: null,
      balanceDue: 5000,
      refundStatus: 'PARTIAL',
      refundedAmount: 3000,
    },
    lines: [
      'Bayar                     Kasbon',
      'Dibayar                  -10.000',
      'Diretur                   -3.000',
      'KASBON                  Rp 5.000',
    ],
  },
])('the payment of $sale', ({ given, lines }) => {
  // The whole section is compared, so a line too many fails as well, such as 'a.n.' on a debt
  // without a customer's name.
  expect(sectionText('payment', given)).toEqual(lines)
})

// One rental feeds two sections: its times go to the order, its money to the extras.
test('a rental says when it was due and what became of the deposit', () => {
  const rental = {
    startAt: START,
    endAt: END,
    returnedAt: END,
    isLost: false,
    lateText: '2 jam',
    deposit: 100_000,
    fromDeposit: 30_000,
    depositRefund: 70_000,
    depositMethod: null,
  }
  // The first three lines are those that the fixture's sale prints in the order section by itself;
  // the rental's lines come after them.
  expect(sectionText('order', { rental }).slice(3)).toEqual([
    'Mulai           05/03/2026 09:00',
    'Jatuh tempo     06/03/2026 09:00',
    'Dikembalikan    06/03/2026 09:00',
    'Terlambat                  2 jam',
  ])
  // The deposit is split without a remainder: 100.000 - 30.000 used = 70.000 given back.
  expect(sectionText('extras', { rental })).toEqual([
    'Deposit                  100.000',
    'Dipakai denda/rusak      -30.000',
    'Deposit kembali        Rp 70.000',
  ])
})

// Both sales are on credit, which would otherwise print a debt line. The mark has to stand
// directly under the header, before the order's number.
test.each<{ given: Partial<ReceiptData>; mark: string }>([
  { given: { status: 'CANCELED', paymentMethod: 'KASBON' }, mark: '       *** DIBATALKAN ***' },
  {
    given: { refundStatus: 'FULL', refundedAmount: 18_000, paymentMethod: 'KASBON' },
    mark: '        *** DIRETUR ***',
  },
])('a sale that is none any more says so above all else: $mark', ({ given, mark }) => {
  const lines = print(given)
  // The slice starts at the phone number, the last line of the header, to prove that nothing comes
  // between it and the mark.
  expect(lines.slice(2, 7)).toEqual([
    '         0812 3456 7890',
    '-'.repeat(32),
    mark,
    '-'.repeat(32),
    'No              S-20260305-00007',
  ])
  // The pattern minds upper and lower case: the mark 'DIRETUR' passes, the payment line 'Diretur'
  // does not. A sale that no longer stands must not be called paid off either.
  expect(lines.join()).not.toMatch(/LUNAS|Diretur/)
})

// The payment section is called even when it is hidden, and then leaves out how the sale was paid
// but keeps the return and the debt. No rule comes before these lines, as they continue the
// totals.
test('a layout without payments still says what became of the sale', () => {
  const given = { paymentMethod: 'KASBON', refundStatus: 'PARTIAL', refundedAmount: 8000 } as const
  const lines = buildReceipt(makeReceipt(given), 32, templateLayout('minimal')).map(({ text }) => text)
  expect(lines.slice(-5, -2)).toEqual([
    'TOTAL                  Rp 18.000',
    'Diretur                   -8.000',
    'KASBON                     LUNAS',
  ])
})

// The label takes 24 characters and the amount 10, which is 34 on a line of 32. The slice skips
// the subtotal above them.
test('a label too long for its amount stands whole above it', () => {
  const given = { discount: 1_250_000, discountSource: 'COUPON', couponCode: 'PELANGGANSETIA2026' } as const
  expect(sectionText('totals', given).slice(1, 3)).toEqual([
    'Kupon PELANGGANSETIA2026',
    '                      -1.250.000',
  ])
})

// Beside 'Pelanggan' 23 columns are left. 'Raden Ayu Siti Nurhaliza' needs 24, so the name breaks
// before its last word, and each further line is set to the right edge too.
test('a long name keeps its label and stays on the paper', () => {
  expect(sectionText('order', { customerName: 'Raden Ayu Siti Nurhaliza Kusumawardhani' }).slice(3)).toEqual([
    'Pelanggan         Raden Ayu Siti',
    '                       Nurhaliza',
    '                  Kusumawardhani',
  ])
})

// Times and the duration are set in two columns, while the address, the station and the package
// run on as text from the left edge. The duration is the given text, not the span between the two
// times.
test('played time and a delivery address belong to the order', () => {
  const arena = { stations: 'PS 1', startAt: START, endAt: END, played: '24 jam', packageName: 'Malam' }
  expect(sectionText('order', { arena, deliveryAddress: 'Jl. Kenanga 12, pagar hijau' }).slice(3)).toEqual([
    'Antar ke: Jl. Kenanga 12, pagar',
    'hijau',
    'Stasiun: PS 1',
    'Mulai           05/03/2026 09:00',
    'Selesai         06/03/2026 09:00',
    'Durasi                    24 jam',
    'Paket: Malam',
  ])
})

test('a gold piece is described under its name, and brings the terms', () => {
  const piece = { code: 'EM1', kadarName: '22K', purity: 916, weightMg: 1000, rate: 900_000 }
  const gold = {
    items: [{ ...piece, making: 50_000, makingDiscount: 5000, stone: 0, isBoughtBack: false }],
    trade: null,
    terms: ' Simpan nota ini ',
  }
  // Gold pieces belong to items by position: the first entry of `gold.items` describes the first
  // item, and null marks an item that is not gold.
  const items = [makeItem({ name: 'Cincin', unitPrice: 950_000, total: 945_000, lineDiscount: 5000 })]
  expect(sectionText('items', { gold, items })).toEqual([
    'Cincin',
    '1 x 950.000              950.000',
    '  Kode EM1 · 22K (916)',
    '  1,000 g x 900.000/g',
    '  Ongkos 50.000',
    '  Diskon ongkos           -5.000',
  ])
  expect(sectionText('extras', { gold, items })).toEqual(['Simpan nota ini'])
  // The terms print only with a gold piece among the items, so without one the section stays
  // empty.
  expect(sectionText('extras', { gold: { ...gold, items: [null] }, items })).toEqual([])
})

// Tax within the price adds nothing to the total: 18.000 x 11 / 111 is 1.784, already part of the
// 18.000. It is therefore named after the total, not added above it.
test('tax within the prices is named below the total', () => {
  const lines = sectionText('totals', { tax: 1784, taxRate: 11, taxInclusive: true, serviceCharge: 900 })
  expect(lines).toEqual([
    'Subtotal                  18.000',
    '================================',
    'TOTAL                  Rp 18.000',
    'Sudah termasuk PPN Rp 1.784',
  ])
})

// Double size leaves 16 columns. 'TOTAL Rp 125.000' fills them exactly; with 1.250.000 it would
// take 18, so the word is shortened to 'TOT', which makes 16 again.
test.each([
  { grandTotal: 125_000, text: 'TOTAL Rp 125.000' },
  { grandTotal: 1_250_000, text: 'TOT Rp 1.250.000' },
])('a big total of $grandTotal fits half the columns', ({ grandTotal, text }) => {
  const lines = buildReceipt(makeReceipt({ grandTotal }), 32, templateLayout('modern'))
  expect(lines).toContainEqual({ text, bold: true, size: 'double' })
})

test('no figure is cut or broken, however long', () => {
  const goods = { name: 'Genteng', qty: 1000, unit: 'lembar', unitPrice: 1_250_000, total: 1_250_000_000 }
  const given = { items: [makeItem(goods)], grandTotal: 1_250_000_000, tax: 123_873_874, taxInclusive: true }
  const lines = buildReceipt(makeReceipt(given), 32, templateLayout('modern')).map(({ text }) => text)
  // Quantity and price take 23 characters and the amount 13, so the amount gets a line of its own
  // at the right edge.
  expect(lines.slice(8, 11)).toEqual([
    'Genteng',
    '1000 lembar x 1.250.000',
    '                   1.250.000.000',
  ])
  // Words and tax on one line would need 18 + 1 + 14 = 33 columns, so the tax moves down whole.
  expect(lines.slice(14, 17)).toEqual([
    'TOTAL           Rp 1.250.000.000',
    'Sudah termasuk PPN',
    'Rp 123.873.874',
  ])
})

// '1 Kopi Susu Gula Aren Besar' has 27 characters. With a space and the six of '18.000' that is
// 34, so this item falls back to the two lines of the full style.
test('the compact style puts an item on one line where it fits', () => {
  const items = [makeItem(), makeItem({ name: 'Kopi Susu Gula Aren Besar' })]
  const lines = print({ items }, (draft) => {
    draft.items.style = 'compact'
  })
  expect(lines.slice(8, 11)).toEqual([
    '1 Kopi Susu               18.000',
    'Kopi Susu Gula Aren Besar',
    '1 x 18.000                18.000',
  ])
})

// Of the hidden order section nothing but the queue number is left, yet it counts as a section
// with content and gets a rule on either side.
test('a hidden order section still calls the queue number', () => {
  const lines = print({ queueNo: 12 }, (draft) => {
    for (const section of draft.sections) section.visible = section.id === 'totals'
  })
  expect(lines.slice(3, 7)).toEqual([
    '-'.repeat(32),
    '   ANTREAN 12',
    '-'.repeat(32),
    'Subtotal                  18.000',
  ])
})

test('a rule parts payment and totals unless the payment follows them', () => {
  // Swaps totals and payment, the third and fourth sections of the template. The reversed copy is
  // made before `splice` removes the two from the array.
  const swapped = print({}, (draft) => {
    draft.sections.splice(2, 2, ...draft.sections.slice(2, 4).reverse())
  })
  const rule = '-'.repeat(32)
  expect(swapped.slice(10, 15)).toEqual([
    rule,
    'Tunai                  Rp 20.000',
    'Kembali                 Rp 2.000',
    rule,
    'Subtotal                  18.000',
  ])
})

// With header and footer set to the left, only the notice keeps an indent. Both its texts have 11
// characters, hence (32 - 11) / 2, rounded down to 10.
test('the shop’s notice stands above the sale or above the thanks, always centred', () => {
  const notice = { ...makeReceipt().shop, info: 'WiFi: senja\n\nBuka 24 jam' }
  const wifi = `${' '.repeat(10)}WiFi: senja`
  const open = `${' '.repeat(10)}Buka 24 jam`
  const rule = '-'.repeat(32)
  const isLeft = (draft: ReceiptLayout) => {
    draft.header.align = 'left'
    draft.footer.align = 'left'
  }
  // An empty line has no text, but it is centred as well.
  const empty = ' '.repeat(16)
  expect(print({ shop: { ...notice, infoPosition: 'top' } }, isLeft).slice(2, 8)).toEqual([
    '0812 3456 7890',
    rule,
    wifi,
    empty,
    open,
    rule,
  ])
  // Unless the position is 'top', the notice moves to the footer and a rule parts it from the
  // thanks.
  expect(print({ shop: notice }, isLeft).slice(-6)).toEqual([rule, wifi, empty, open, rule, 'Terima kasih'])
})
