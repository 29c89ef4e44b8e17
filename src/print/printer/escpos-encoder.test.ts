/*
 * Pins the bytes sent to a receipt printer, mostly as written-out hex, so that a changed command
 * or order shows at once. Receipts, pictures and QR codes are encoded and compared byte for byte,
 * and text is checked after its reduction to ASCII. One test goes the other way: it prints the
 * bytes on drawn paper and expects the same lines back.
 */
import { expect, test } from 'vitest'
import { printOnPaper } from '../drawn-printer/paper-printer'
import { buildReceipt } from '../receipt/build-receipt'
import { editLayout, layoutColumns } from '../receipt/receipt-layout'
import type { ReceiptLine } from '../receipt/receipt-lines'
import { templateLayout } from '../receipt/receipt-templates'
import { makeReceipt } from '../testing/receipt-fixture'
import { chunk, toBase64 } from './byte-chunks'
import { encodeQr, encodeRaster, encodeReceipt } from './escpos-encoder'
import { toPrinterAscii } from './printer-ascii'

/**
 * Two digits for each byte keep the strings aligned, so cutting one by length ends on a whole
 * byte.
 */
const hex = (bytes: Iterable<number>) =>
  Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join(' ')

const ascii = (text: string) => hex(new TextEncoder().encode(text))

// The reset 1b 40 comes twice, before and after the lines. Zero feed lines leave the feed command
// out, 300 is clamped to 255 (ff), and the small font follows the first reset only.
test.each([
  { options: {}, bytes: '1b 40 1b 40 1b 64 04' },
  { options: { feedLines: 0 }, bytes: '1b 40 1b 40' },
  { options: { feedLines: 300, cut: true }, bytes: '1b 40 1b 40 1b 64 ff 1d 56 42 00' },
  { options: { smallFont: true }, bytes: '1b 40 1b 4d 01 1b 40 1b 64 04' },
])('an empty print with $options', ({ options, bytes }) => {
  expect(hex(encodeReceipt([], options))).toBe(bytes)
})

test('a change of look is sent once, before the first line that has it', () => {
  const lines: ReceiptLine[] = [
    { text: 'A', align: 'center', bold: true },
    { text: 'B', align: 'center', bold: true, size: 'double' },
    { text: 'C' },
  ]
  // B shares its alignment and weight with A, so only the size command 1d 21 11 precedes it. C has
  // none of the three, so each is switched off before its 43.
  expect(hex(encodeReceipt(lines, { feedLines: 0 }))).toBe(
    '1b 40 1b 61 01 1b 45 01 41 0a 1d 21 11 42 0a 1b 61 00 1b 45 00 1d 21 00 43 0a 1b 40',
  )
})

test('a receipt begins with the logo, then the name in big letters', () => {
  // Eight dots make one byte a row, so the header reads 01 00 for the width and 01 00 for the
  // height. No line feed follows the picture's a5.
  const logo = { width: 8, height: 1, data: Uint8Array.of(0xa5) }
  const shop = { ...makeReceipt().shop, logo }
  const bytes = hex(encodeReceipt(buildReceipt({ ...makeReceipt(), shop }, 32)))
  const start = [
    '1b 40 1b 61 01 1d 76 30 00 01 00 01 00 a5 1b 45 01 1d 21 11',
    ascii('Kopi Senja'),
    '0a 1b 45 00 1d 21 00',
    ascii('Jl. Melati 8'),
    '0a',
    ascii('0812 3456 7890'),
    '0a 1b 61 00 2d',
  ].join(' ')
  expect(bytes.slice(0, start.length)).toBe(start)
  expect(bytes).toMatch(/0a 1b 40 1b 64 04$/)
})

test('a picture goes out in bands of 24 rows', () => {
  const bytes = encodeRaster({ width: 256, height: 100, data: new Uint8Array(3200).fill(7) })
  // 256 dots are 32 bytes a row, and 100 rows make four bands of 24 and a last one of 4. Each band
  // repeats the whole header.
  const bands = [24, 24, 24, 24, 4].flatMap((rows) => [
    ...[0x1d, 0x76, 0x30, 0, 32, 0, rows, 0],
    ...new Array<number>(rows * 32).fill(7),
  ])
  expect(hex(bytes)).toBe(hex(bands))
})

test('a QR code holds at most 150 characters and has a size that printers know', () => {
  const bytes = hex(encodeQr('x'.repeat(200), 0))
  // The length byte 99 is 153: 150 characters, the 30 before them, and the two bytes 31 50. The
  // size 0 is raised to 1, and further down 20 is lowered to 16 (10).
  const start =
    '1d 28 6b 04 00 31 41 32 00 1d 28 6b 03 00 31 43 01 1d 28 6b 03 00 31 45 30 1d 28 6b 99 00 31 50 30'
  expect(bytes).toBe([start, ...new Array(150).fill('78'), '1d 28 6b 03 00 31 51 30'].join(' '))
  expect(hex(encodeQr('x', 20))).toContain('31 43 10')
})

// A letter with its marks, or a joined emoji, counts as one sign and so gives one question mark.
// Signs without a width vanish, and a fraction after a digit gets a space first, so that 1½ does
// not read as 11/2.
test.each([
  { text: 'Café à la crème', printed: 'Cafe a la creme' },
  { text: '5–7 · “a” ’b‘ •\t—', printed: '5-7 - "a" \'b\' - -' },
  { text: '€→🍜\n', printed: '????' },
  { text: 'قُرْآن 한국 👨‍👩‍👧👍🏽', printed: '???? ?? ??' },
  { text: 'Roti\u200b\u00a0tawar\u3000\u200e2\u00adx', printed: 'Roti tawar 2x' },
  { text: '½ kg, 1½ m², ¼ ¾ m³', printed: '1/2 kg, 1 1/2 m2, 1/4 3/4 m3' },
])('$text prints as $printed', ({ text, printed }) => {
  expect(String.fromCharCode(...toPrinterAscii(text))).toBe(printed)
})

test.each([
  { paper: 58, font: 'normal' },
  { paper: 58, font: 'small' },
  { paper: 80, font: 'normal' },
  { paper: 80, font: 'small' },
] as const)('no line is wider than $paper mm paper in the $font font', ({ paper, font }) => {
  const layout = editLayout(templateLayout('lengkap'), (draft) => {
    draft.font = font
    draft.totals.totalSize = 'double'
    draft.footer.qrText = 'https://kopisenja.example'
  })
  // Two bytes a row for 30 rows: encodeRaster needs two bands for it, of 24 and 6 rows.
  const logo = { width: 16, height: 30, data: Uint8Array.from({ length: 60 }, (_, index) => index) }
  const shop = { ...makeReceipt().shop, name: 'Warung Kopi Senja Bahagia Selalu', logo }
  // The columns follow from the paper and the layout's font, so smallFont below has to agree with
  // that font.
  const lines = buildReceipt(makeReceipt({ shop, queueNo: 7 }), layoutColumns(paper, layout), layout)
  // The printer would break a longer line in two, and so does this one.
  expect(printOnPaper(encodeReceipt(lines, { smallFont: font === 'small' }), paper).lines).toEqual(lines)
})

test('bytes travel as padded Base64, in pieces of 512', () => {
  expect(['abc', 'a'].map((text) => toBase64(new TextEncoder().encode(text)))).toEqual(['YWJj', 'YQ=='])
  expect(chunk(new Uint8Array(1000)).map(({ length }) => length)).toEqual([512, 488])
})
