/*
 * Checks how typed network addresses and stored printer targets are read, and that a stored target
 * survives being parsed and formatted again.
 */
import { expect, test } from 'vitest'
import { formatPrinterTarget, parseLanInput, parsePrinterTarget } from './printer-target'

// Four groups of digits must each stay within 255, while 10.0.1 has three and passes as a host
// name. A port has at most five digits, from 1 to 65535, and a label at most 63 characters, so 64
// fail.
test.each([
  { typed: '192.168.1.100', address: { host: '192.168.1.100', port: 9100 } },
  { typed: ' Printer-2.Local:515 ', address: { host: 'printer-2.local', port: 515 } },
  { typed: '10.0.1', address: { host: '10.0.1', port: 9100 } },
  { typed: '192.168.1.256', address: null },
  { typed: '10.0.0.1:0', address: null },
  { typed: '10.0.0.1:65536', address: null },
  { typed: '10.0.0.1:009100', address: null },
  { typed: '10.0.0.1:', address: null },
  { typed: 'kasir_1', address: null },
  { typed: '-kasir', address: null },
  { typed: 'kasir..toko', address: null },
  { typed: `${'a'.repeat(64)}.id`, address: null },
  { typed: 'dua kata', address: null },
  { typed: '', address: null },
])('the network address "$typed"', ({ typed, address }) => {
  expect(parseLanInput(typed)).toEqual(address)
})

// Spaces around a raw name are part of it and must survive both ways.
test.each([
  { text: 'raw: EPSON TM-T20 ', target: { kind: 'raw', name: ' EPSON TM-T20 ' } },
  { text: 'com:COM5', target: { kind: 'com', port: 'COM5' } },
  { text: 'lan:10.0.0.9:9100', target: { kind: 'lan', host: '10.0.0.9', port: 9100 } },
  { text: 'dialog:', target: { kind: 'dialog' } },
] as const)('$text is kept as it was chosen', ({ text, target }) => {
  expect(parsePrinterTarget(text)).toEqual(target)
  expect(formatPrinterTarget(target)).toBe(text)
})

// A prefix without a value is refused, and so is anything after "dialog:". A bare Bluetooth
// address has no known prefix and gives null too.
test.each([undefined, '', '00:11:22:33:44:55', 'raw:', 'com:', 'lan:', 'lan:10.0.0.1:0', 'dialog:x'])(
  '%j is no target of a computer',
  (text) => expect(parsePrinterTarget(text)).toBeNull(),
)
