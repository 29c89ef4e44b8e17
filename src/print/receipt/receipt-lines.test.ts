/*
 * Pins down wrapping, the two-column line and the plain text for sharing, mostly at the edges
 * where a width is just missed. Widths count printed characters, so emoji and written-out signs
 * have cases of their own.
 */
import { expect, test } from 'vitest'
import { receiptToText, twoColumns, wrap } from './receipt-lines'

// In the gold case "2,500" alone would still fit, with 27 of 28 columns used, but it moves down
// together with its "g". In the case with the long word, 25 letters are cut into 10, 10 and 5, and
// the last piece still takes the "z" along.
test.each([
  { text: '', width: 10, lines: [''] },
  { text: 'a\r\n  \nb', width: 10, lines: ['a', '', 'b'] },
  { text: 'satu   dua tiga', width: 8, lines: ['satu dua', 'tiga'] },
  { text: 'ke abcdefghijklmnopqrstuvwxy z', width: 10, lines: ['ke', 'abcdefghij', 'klmnopqrst', 'uvwxy z'] },
  { text: 'abcdefghij klm', width: 5, lines: ['abcde', 'fghij', 'klm'] },
  { text: '🍜🍜🍜 mie', width: 3, lines: ['🍜🍜🍜', 'mie'] },
  { text: 'Emas lama: Gelang 22K 2,500 g', width: 28, lines: ['Emas lama: Gelang 22K', '2,500 g'] },
  { text: 'Besi beton 10 (12 m)', width: 18, lines: ['Besi beton 10', '(12 m)'] },
  { text: 'Rp 1.250.000', width: 9, lines: ['Rp', '1.250.000'] },
])('$text is wrapped to $width', ({ text, width, lines }) => {
  expect(wrap(text, width)).toEqual(lines)
})

// Right "Budi" leaves 12 - 4 - 1 = 7 letters for the left text. A right text wider than the line
// is never cut: the left one vanishes, one blank stays, and the line runs over.
test.each([
  { left: 'Subtotal', right: '12.500', width: 16, line: 'Subtotal  12.500' },
  { left: 'Pelanggan setia', right: 'Budi', width: 12, line: 'Pelangg Budi' },
  { left: 'Kasir', right: 'nama yang panjang', width: 10, line: ' nama yang panjang' },
  { left: 'Nasi 🍚', right: '5', width: 10, line: 'Nasi 🍚   5' },
  { left: 'Pasir 1½ m³', right: '5', width: 16, line: 'Pasir 1 1/2 m3 5' },
  { left: 'قُرْآن', right: '5', width: 8, line: 'قُرْآن\u200e   5' },
])('"$left" and "$right" share $width columns', ({ left, right, width, line }) => {
  expect(twoColumns(left, right, width)).toBe(line)
})

test('plain text keeps the centre, halves the room of big letters and leaves pictures out', () => {
  const raster = { width: 8, height: 1, data: new Uint8Array(1) }
  const lines = [
    { text: '', raster },
    { text: 'ANTREAN 12', align: 'center', size: 'double' },
    { text: 'x'.repeat(40), align: 'center' },
    { text: 'halo', align: 'center' },
    { text: 'kiri' },
  ] as const
  // Big letters have 16 of the 32 columns, so ten characters get (16 - 10) / 2 = 3 blanks. The 40
  // characters are wider than the line and get none.
  expect(receiptToText(lines, 32)).toBe(
    ['   ANTREAN 12', 'x'.repeat(40), `${' '.repeat(14)}halo`, 'kiri'].join('\n'),
  )
})
