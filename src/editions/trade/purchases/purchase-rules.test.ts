/*
 * Checks the arithmetic and wording of buying from farmers on plain data, without a database.
 * Typed text goes into a draft, the draft yields a deduction and a quote, and the later cases
 * cover the stock note, the grouping of debts and the printed statement. The expected figures hang
 * on rounding: weights to three decimals, percentages to two, money to whole rupiah.
 */
import { expect, test } from 'vitest'
import { buildFarmerStatement } from './farmer-statement'
import { groupFarmerDebts } from './farmers'
import {
  commodityChoice,
  deductionOf,
  NEW_LOAD,
  type PurchaseDraft,
  readPurchase,
  workedDeduction,
} from './purchase-draft'
import { purchaseNote } from './purchase-rules'

const draftWith = (typed: Partial<PurchaseDraft>): PurchaseDraft => ({
  ...NEW_LOAD,
  productId: 'gabah',
  target: '',
  method: 'CASH',
  ...typed,
})

// The net weight is rounded before it is priced: 12.345 × 0.975 becomes 12.036, and times 7 that
// is 84.25, so 84. An empty deduction counts as 0, but an empty price, a deduction above 50 or a
// net weight that rounds to 0 gives no quote.
test.each([
  ['100', '5', '9', { netKg: 95, deductionKg: 5, total: 855 }],
  ['12,345', '2.5', '7', { netKg: 12.036, deductionKg: 0.309, total: 84 }],
  ['0.5', '3', '901', { netKg: 0.485, deductionKg: 0.015, total: 437 }],
  ['10', '50', '0', { netKg: 5, deductionKg: 5, total: 0 }],
  ['1.000', '', '5', { netKg: 1, deductionKg: 0, total: 5 }],
  ['10', '50.01', '5', undefined],
  ['0.0004', '0', '5', undefined],
  ['10', '1,2,3', '5', undefined],
  ['10', '0', '', undefined],
])('%s kg less %s per cent at "%s" is %o', (gross, deduction, price, quote) => {
  expect(readPurchase(draftWith({ gross, deduction, price }))?.quote).toEqual(quote)
})

// Measured 18 against 14 gives 4 / 86, or 4.65 per cent. Dirt of 2 then comes off what remains: 1
// − 0.9535 × 0.98 is 6.56. A reading or dirt of 100 is out of range, so the typed 7 stands.
test.each([
  ['14', '18', '', '4.65'],
  ['14', '18', '2', '6.56'],
  ['14', '20', '2', '8.84'],
  ['14', '12', '', '0'],
  ['', '18', '2,5', '2.5'],
  ['14', '', '', '7'],
  ['14', '100', '', '7'],
  ['14', '18', '100', '7'],
])(
  'standard "%s", measured "%s" and dirt "%s" turn a deduction of 7 into %s',
  (target, measured, dirt, deduction) => {
    const draft = draftWith({ target, measured, dirt, deduction: '7' })
    expect(deductionOf({ ...draft, worked: workedDeduction(draft) })).toBe(deduction)
  },
)

test('a deduction that was worked out goes with its reading or its commodity, and a typed one stays', () => {
  const typed = draftWith({ target: '14', deduction: '7' })
  const measure = (draft: PurchaseDraft, measured: string) => {
    const next = { ...draft, measured }
    return { ...next, worked: workedDeduction(next) }
  }
  const wet = measure(typed, '25')
  // A reading of 25 against this standard of 20 would give 6.25, yet the typed 7 is expected: the
  // choice discards the worked figure instead of working it out again.
  const others = commodityChoice('singkong', new Map([['singkong', 20]]))
  expect([wet, measure(wet, ''), { ...wet, ...others }].map(deductionOf)).toEqual(['12.79', '7', '7'])
})

test('the stock note speaks the language of the shop', () => {
  const note = (locale: string) => purchaseNote(1000, 8.84, 88.4, locale, { measured: 20, target: 14 })
  expect(note('id')).toBe('Bruto 1000 kg, potongan 8,84% (88,4 kg), KA 20% (standar 14%)')
  expect(note('en')).toBe('Gross 1000 kg, deduction 8.84% (88.4 kg), moisture 20% (standard 14%)')
})

test('a farmer is one however the name is written, and goes by the latest', () => {
  const debts = groupFarmerDebts([
    { supplier: 'pak budi', owed: 100, createdAt: 5 },
    { supplier: ' Pak  Budi', owed: 200, createdAt: 5 },
    { supplier: 'PAK BUDI', owed: 300, createdAt: 1 },
    { supplier: 'bu Ani', owed: 600, createdAt: 9 },
  ])
  // Rows 1 and 2 share the latest time, and the spelling of the later row wins, with its spaces
  // tidied.
  expect(debts).toEqual([
    { supplier: 'bu Ani', owed: 600, purchases: 1, oldestAt: 9 },
    { supplier: 'Pak Budi', owed: 600, purchases: 3, oldestAt: 1 },
  ])
})

test('the statement lists each load and what is left to pay', () => {
  const at = new Date(2026, 2, 5, 9, 7).getTime()
  const owing = {
    at,
    name: 'Gabah',
    grossKg: 1000,
    netKg: 934.4,
    pricePerKg: 5000,
    total: 4_672_000,
    paid: 4_000_000,
  }
  // One millisecond older but passed second, so its place at the top of the statement proves the
  // sorting.
  const settled = {
    at: at - 1,
    name: 'Jagung',
    grossKg: 10,
    netKg: 10,
    pricePerKg: 100,
    total: 1000,
    paid: 1000,
  }
  expect(
    buildFarmerStatement({ shop: ' ', farmer: '', purchases: [owing, settled], printedAt: at }).split('\n'),
  ).toEqual([
    'REKAP PEMBELIAN',
    'Petani: -',
    'Dicetak: 05/03/2026 09:07',
    '',
    '05/03/2026 Jagung',
    '  10 kg x Rp 100 = Rp 1.000',
    '  Lunas',
    '05/03/2026 Gabah',
    '  934,4 kg (bruto 1000 kg) x Rp 5.000 = Rp 4.672.000',
    '  Dibayar Rp 4.000.000, sisa Rp 672.000',
    '',
    'Total 2 pembelian, 944,4 kg',
    'Nilai: Rp 4.673.000',
    'Sudah dibayar: Rp 4.001.000',
    'SISA UTANG: Rp 672.000',
  ])
  // The `s` flag lets `.*` run across line breaks, so the shop must be the first line and the
  // settled message the last.
  expect(buildFarmerStatement({ shop: 'Tani', farmer: 'Budi', purchases: [settled], printedAt: at })).toMatch(
    /^Tani\n.*\nSemua sudah lunas\.$/s,
  )
})
