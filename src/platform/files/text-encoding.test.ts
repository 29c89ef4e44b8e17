/*
 * Encodes one short text in four ways and expects `decodeText` to return the same string each
 * time, then expects bytes that hold NULs to be refused.
 */
import { expect, test } from 'vitest'
import { decodeText } from './text-encoding'

/**
 * A small Buffer may be a view into a larger shared pool; the copy makes `.buffer` hold exactly
 * these bytes.
 */
const bytesOf = (text: string, encoding: BufferEncoding) =>
  Uint8Array.from(Buffer.from(text, encoding)).buffer

test.each<{ file: string; bytes: ArrayBuffer }>([
  { file: 'UTF-8', bytes: bytesOf('Café ½ L', 'utf8') },
  { file: 'UTF-8 with a byte-order mark', bytes: bytesOf('\uFEFFCafé ½ L', 'utf8') },
  { file: 'UTF-16', bytes: bytesOf('\uFEFFCafé ½ L', 'utf16le') },
  { file: 'Windows-1252', bytes: bytesOf('Café ½ L', 'latin1') },
])('reads $file', ({ bytes }) => {
  expect(decodeText(bytes)).toBe('Café ½ L')
})

test('a workbook is no text', () => {
  // As every ZIP archive begins.
  expect(() => decodeText(bytesOf('PK\x03\x04\x14\0\0\0', 'latin1'))).toThrow('Not a text file')
})
