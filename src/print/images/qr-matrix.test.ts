/*
 * Pins down the size of the QR codes, the refusal of texts that are too long, and the grouping of
 * a row into runs.
 */
import { expect, test } from 'vitest'
import { qrMatrix, rowRuns } from './qr-matrix'

test.each([
  // Digits would fit a smaller code, but every text is kept as bytes.
  { text: '12345678901234', version: 1 },
  { text: '123456789012345', version: 2 },
  // Three bytes each.
  { text: '→→→→→', version: 2 },
])('$text takes version $version, without a quiet zone', ({ text, version }) => {
  const matrix = qrMatrix(text)
  expect(matrix.map((row) => row.length)).toEqual(new Array(17 + 4 * version).fill(17 + 4 * version))
  // Seven dark modules and a light one are the top edge of the corner pattern, so the matrix
  // starts without a margin.
  expect(matrix[0]?.slice(0, 8)).toEqual([true, true, true, true, true, true, true, false])
})

test('a text that no code holds is refused', () => {
  // Version 40 at level M holds 2331 bytes, one fewer than this.
  expect(() => qrMatrix('x'.repeat(2332))).toThrow('Text too long for a QR code')
})

test('neighbours of one colour make one run', () => {
  expect(rowRuns([true, true, false, true])).toEqual([
    { dark: true, len: 2 },
    { dark: false, len: 1 },
    { dark: true, len: 1 },
  ])
})
