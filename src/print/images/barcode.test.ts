/*
 * Holds the barcode functions to symbol values and bar patterns written out in full, and to their
 * refusal of text that cannot be encoded.
 */
import { expect, test } from 'vitest'
import { barcodeModules, code128Modules, code128Symbols, code128Width, modulesToRuns } from './barcode'

test('Code 128 closes with the checksum of its characters and their places', () => {
  // The checksum is 104 + 65·1 + 66·2 + 67·3 = 502, and 502 mod 103 is 90.
  expect(code128Symbols('abc')).toEqual([104, 65, 66, 67, 90, 106])
  expect(code128Modules('abc')).toHaveLength(code128Width(3))
  // Start B, "A" (33), checksum 34 and stop, drawn from the standard's widths.
  expect(code128Modules('A')).toBe('11010010000' + '10100011000' + '10001011000' + '1100011101011')
})

test.each([
  {
    code: '4006381333931',
    left: '0001101 0100111 0101111 0111101 0001001 0110011',
    right: '1000010 1000010 1000010 1110100 1000010 1100110',
  },
  {
    code: '2001234567893',
    left: '0001101 0001101 0110011 0011011 0111101 0011101',
    right: '1001110 1010000 1000100 1001000 1110100 1000010',
  },
])('the bars of EAN-13 $code', ({ code, left, right }) => {
  // The leading digit is not drawn: 4 shows only in the mix of patterns on the left.
  expect(barcodeModules(code)).toBe(`101${left}01010${right}101`.replaceAll(' ', ''))
})

test('thirteen digits with a wrong check digit are drawn as text', () => {
  // As Code 128, thirteen characters take 11 · 15 + 13 = 178 modules; an EAN-13 has 95.
  expect(barcodeModules('4006381333930')).toHaveLength(178)
})

test.each(['', 'Café'])('"%s" has no barcode', (code) => expect(() => barcodeModules(code)).toThrow())

test('bars and spaces are drawn as blocks', () => {
  expect(modulesToRuns('1100010')).toEqual([
    { bar: true, len: 2 },
    { bar: false, len: 3 },
    { bar: true, len: 1 },
    { bar: false, len: 1 },
  ])
})
