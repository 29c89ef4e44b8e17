/*
 * Compares what the two label encoders send with known output. The ESC/POS side is checked as raw
 * bytes and through printOnPaper, which gives back the printed lines; the TSPL side is checked as
 * text commands. Both take the same items and options, so the tests vary a shared item and switch
 * price and shop name on or off.
 */
import { expect, test } from 'vitest'
import { printOnPaper } from '../drawn-printer/paper-printer'
import { encodeLabelsEscpos, escposBarcode } from './label-escpos'
import type { LabelItem, LabelOptions } from './label-jobs'
import { presetById, type ThermalPreset } from './label-presets'
import { buildLabelsTspl, encodeLabelsTspl } from './label-tspl'

const PLAIN: LabelOptions = { showPrice: false, showShop: false, shopName: 'Toko Maju' }
const FULL: LabelOptions = { ...PLAIN, showPrice: true, showShop: true }

const item: LabelItem = { key: 'a', name: 'Kopi Susu', variantName: null, code: 'abc', price: 12_500 }

test('one plain label for a receipt printer, byte by byte', () => {
  const bytes = Array.from(encodeLabelsEscpos([{ item, qty: 1 }], PLAIN), (byte) =>
    byte.toString(16).padStart(2, '0'),
  ).join(' ')
  const name = '4b 6f 70 69 20 53 75 73 75'
  // Centred bold name, then the bar height, a bar width of 3, no printed digits, the Code 128
  // symbol and the code as text. The symbol's length is 05 because the two bytes that choose code
  // set B count along with abc.
  expect(bytes).toBe(
    [
      `1b 40 1b 61 01 1b 45 01 ${name} 0a 1b 45 00`,
      '1d 68 50 1d 77 03 1d 48 00 1d 6b 49 05 7b 42 61 62 63 0a 61 62 63 0a 1b 64 03 1b 40',
    ].join(' '),
  )
})

test('every label has all its lines, cut to the paper', () => {
  const long = {
    ...item,
    name: 'Kopi Susu Gula Aren Botol Besar Sekali Banget '.repeat(2),
    variantName: 'x'.repeat(40),
  }
  const { lines } = printOnPaper(encodeLabelsEscpos([{ item: long, qty: 2 }], FULL))
  // One label is eight lines here. The ninth is the start of the second copy, and 16 lines in all
  // show that both are complete.
  expect(
    lines.map(({ text, barcode, size }) => barcode ?? `${text}${size ? ' (big)' : ''}`).slice(0, 9),
  ).toEqual([
    'Toko Maju',
    'Kopi Susu Gula Aren Botol Besar',
    'Sekali Banget Kopi Susu Gula',
    'x'.repeat(32),
    'abc',
    '',
    'abc',
    'Rp 12.500 (big)',
    'Toko Maju',
  ])
  expect(lines).toHaveLength(16)
})

// The bars are as wide as the paper allows. 24 letters take 26 × 11 + 13 = 299 modules; at two
// dots each that is 598, more than 576, so one dot remains.
test.each([
  { code: '4006381333931', width: 384, bars: 3 },
  { code: '123456789', width: 384, bars: 2 },
  { code: '123456789', width: 576, bars: 3 },
  { code: 'x'.repeat(24), width: 576, bars: 1 },
])('$code on $width dots has bars of $bars', ({ code, width, bars }) => {
  // The first three bytes set the height; the next three set the bar width.
  expect(escposBarcode(code, width).slice(3, 6)).toEqual([0x1d, 0x77, bars])
})

test('a scanner reads a code with a brace as it is', () => {
  const braces = { ...item, code: 'a{b}' }
  expect(printOnPaper(encodeLabelsEscpos([{ item: braces, qty: 1 }], PLAIN)).lines).toContainEqual({
    text: '',
    align: 'center',
    barcode: 'a{b}',
  })
  // 73 selects Code 128. The length is 7: two bytes for the code set and five for the text, as the
  // opening brace is doubled.
  expect(escposBarcode('a{b}', 384).slice(11, 13)).toEqual([73, 7])
})

/**
 * Narrows the preset to the thermal kind, which the TSPL encoder takes; a sheet's id fails at
 * once.
 */
const thermal = (id: string): ThermalPreset => {
  const preset = presetById(id)
  if (preset.kind !== 'thermal') throw new Error(`${id} is a sheet`)
  return preset
}

test('labels for a label printer, command by command', () => {
  // Neither the job without a code nor the one with no copies leaves a command behind. The two
  // copies of the first are left to PRINT.
  const jobs = [
    { item, qty: 2 },
    { item: { ...item, code: '' }, qty: 1 },
    { item, qty: 0 },
  ]
  // At 8 dots a millimetre the label is 400 dots wide. The name is 9 × 12 = 108 dots, so it starts
  // at (400 - 108) / 2 = 146. The closing empty string comes from the last line break.
  expect(buildLabelsTspl(jobs, { ...PLAIN, showPrice: true }, thermal('50x30')).split('\r\n')).toEqual([
    'SIZE 50 mm,30 mm',
    'GAP 2 mm,0 mm',
    'DIRECTION 1',
    'REFERENCE 0,0',
    'CODEPAGE 437',
    'CLS',
    'TEXT 146,6,"2",0,1,1,"Kopi Susu"',
    'BARCODE 98,30,"128",100,1,0,3,6,"abc"',
    'TEXT 128,212,"3",0,1,1,"Rp 12.500"',
    'PRINT 2,1',
    '',
  ])
})

test('a full small label, with quotes and an EAN-13', () => {
  const full = { ...item, name: 'Kopi "Aren" “Asli”', variantName: 'Besar', code: '4006381333931' }
  // The slice drops the six setup commands and the PRINT at the end. The EAN-13 goes out with 12
  // digits, as the printer adds the check digit.
  expect(
    buildLabelsTspl([{ item: full, qty: 1 }], FULL, thermal('40x30'))
      .split('\r\n')
      .slice(6, -2),
  ).toEqual([
    'TEXT 124,6,"1",0,1,1,"Toko Maju"',
    'TEXT 52,22,"2",0,1,1,"Kopi \'Aren\' \'Asli\'"',
    'TEXT 140,46,"1",0,1,1,"Besar"',
    'BARCODE 17,62,"EAN13",100,1,0,3,6,"400638133393"',
    'TEXT 88,212,"3",0,1,1,"Rp 12.500"',
  ])
})

test('a long name is cut to the label, and the bytes are those of the commands', () => {
  const long = { ...item, name: 'é'.repeat(40) }
  const text = buildLabelsTspl([{ item: long, qty: 1 }], PLAIN, thermal('50x30'))
  // 32 characters of 12 dots are 384, which leaves 8 dots on either side; the last character
  // becomes a full stop.
  expect(text).toContain(`TEXT 8,6,"2",0,1,1,"${'e'.repeat(31)}."`)
  expect(String.fromCharCode(...encodeLabelsTspl([{ item: long, qty: 1 }], PLAIN, thermal('50x30')))).toBe(
    text,
  )
})

test('the bars of a code with an inch mark carry that very code', () => {
  const pipe = { ...item, code: 'PIPA-3/4"' }
  // In a name a double quote becomes a single one, but in a code that would change what is
  // scanned, so it is escaped instead.
  expect(buildLabelsTspl([{ item: pipe, qty: 1 }], PLAIN, thermal('50x30'))).toContain(',"PIPA-3/4\\["]"\r\n')
})
