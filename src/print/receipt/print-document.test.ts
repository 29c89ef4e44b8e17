/*
 * Checks the bytes that `printDocument` hands to the transport, which is mocked so that no printer
 * is needed.
 */
import { expect, test, vi } from 'vitest'
import { printBytes } from '../printer/printer-transport'
import { printDocument } from './print-document'

vi.mock('../printer/printer-transport', () => ({ printBytes: vi.fn() }))

test('the signs of a play session reach the paper as characters that a printer has', async () => {
  await printDocument({ printerAddress: 'printer' }, async () => ({ lines: [{ text: 'A → B, 2 jam × 9' }] }))
  const [, bytes] = vi.mocked(printBytes).mock.lastCall ?? []
  // Each byte becomes one character, so the text is found among any control codes.
  expect(String.fromCharCode(...(bytes ?? []))).toContain('A > B, 2 jam x 9')
})
