/*
 * Pins down the texts and numbers that gold staff type and read: weights, codes, buyback numbers,
 * the state of the day's rates, stored settings and receipt rows. The functions are called with
 * plain values, without a database.
 */
import { expect, test } from 'vitest'
import { buybackSequenceName, formatBuybackNumber, formatGoldCode, rateStatus } from './gold-numbers'
import { goldItemDetail, goldTradeLines } from './gold-receipt'
import { DEFAULT_GOLD_SETTINGS, goldSettingsFrom } from './gold-settings'
import { formatGrams, goldVariantLabel, gramsText, parseGrams } from './gold-weights'

// Dot and comma both mark decimals, so '1.000' is one gram and not a thousand, and '1.000,5' has
// one mark too many.
test.each([
  ['3,25', 3250],
  [' 3.250 G ', 3250],
  ['1.000', 1000],
  ['0,001', 1],
  ['1.000,5', null],
  ['1,2345', null],
  ['0,000', null],
  ['5gr', null],
  ['', null],
])('%j weighs %s mg', (typed, mg) => {
  expect(parseGrams(typed)).toBe(mg)
})

// The last column is the form for input fields: no grouping and no trailing zeros, while the inner
// zeros of 5,005 stay.
test.each([
  [1_234_567, '1.234,567 g', '1,234.567 g', '1234,567'],
  [5250, '5,250 g', '5.250 g', '5,25'],
  [5005, '5,005 g', '5.005 g', '5,005'],
  [0, '0,000 g', '0.000 g', '0'],
  [-500, '-0,500 g', '-0.500 g', '-0,5'],
])('%i mg', (mg, indonesian, english, typed) => {
  expect([formatGrams(mg), formatGrams(mg, 'en'), gramsText(mg)]).toEqual([indonesian, english, typed])
})

test('codes and numbers count by the local day', () => {
  // Month 9 is October. At one minute past midnight, a zone ahead of UTC still has the day before
  // in UTC, so a number built from the UTC date would fail there.
  const date = new Date(2026, 9, 10, 0, 1)
  expect(formatGoldCode(12)).toBe('EM00012')
  expect(buybackSequenceName(date)).toBe('buyback-20261010')
  expect(formatBuybackNumber(date, 7)).toBe('BB-20261010-007')
})

// A shop without kadars lacks nothing. Kadar 'b' has no rate, which makes the list partial, and a
// rate of 0 counts as none, so then both are missing.
test.each([
  { ids: [], sellRate: 1, status: 'ok' },
  { ids: ['a'], sellRate: 1, status: 'ok' },
  { ids: ['a', 'b'], sellRate: 1, status: 'partial' },
  { ids: ['a', 'b'], sellRate: 0, status: 'missing' },
])('rates of $ids at $sellRate are $status', ({ ids, sellRate, status }) => {
  expect(rateStatus(ids, [{ kadarId: 'a', sellRate }])).toBe(status)
})

test('a setting that cannot be used falls back to its default', () => {
  expect(goldSettingsFrom({})).toEqual(DEFAULT_GOLD_SETTINGS)
  const settings = goldSettingsFrom({
    goldBuybackPercent: '150',
    goldOutsideCutPercent: '0',
    goldRoundStep: '250',
    goldRoundMode: 'DOWN',
    goldSecondMakingFee: '-1',
    goldTerms: '',
  })
  // 150 percent, a step of 250 and a negative fee give way to the defaults, but a cut of '0' and
  // empty terms are valid choices and stay.
  expect(settings).toEqual({ ...DEFAULT_GOLD_SETTINGS, outsideCutPercent: 0, roundMode: 'DOWN', terms: '' })
})

test('a receipt tells what a piece is made of, within its width', () => {
  const line = {
    code: 'EM00012',
    kadarName: '22K',
    purity: 916,
    weightMg: 5250,
    rate: 1_050_000,
    making: 262_500,
    stone: 0,
  }
  expect(goldVariantLabel(line)).toBe('22K · 5,250 g')
  expect(goldItemDetail(line, 30)).toEqual([
    'Kode EM00012 · 22K (916)',
    '5,250 g x 1.050.000/g',
    'Ongkos 262.500',
  ])
  // A missing code and a making fee of 0 leave no trace. 'Permata 5.000' has 13 characters, one
  // too many for this width, so the amount moves to its own row.
  expect(goldItemDetail({ ...line, code: null, making: 0, stone: 5000 }, 12)).toEqual([
    '22K (916)',
    '5,250 g x',
    '1.050.000/g',
    'Permata',
    '5.000',
  ])
})

test('the rows of old gold wrap its description and end with the change', () => {
  const trade = {
    description: 'Cincin',
    kadarName: '22K',
    weightMg: 3000,
    amount: 2_000_000,
    cashOut: 753_100,
  }
  // 'Emas lama: Cincin 22K' would take 21 characters, so the kadar starts the second row.
  expect(goldTradeLines(trade, 20)).toEqual([
    { left: 'Emas lama: Cincin' },
    { left: '22K 3,000 g' },
    { left: 'Tukar tambah', right: '-2.000.000' },
    { left: 'Uang kembali (emas lama)', right: 'Rp 753.100', bold: true },
  ])
})
