import { expect, test } from 'vitest'
import { decodeText } from './text-encoding'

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
