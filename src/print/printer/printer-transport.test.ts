/*
 * Runs the printer transport against a paper link that records its calls, under fake timers so
 * that pauses and timeouts cost no real time. Most tests send bytes through outcome, which turns
 * the result into a word, and then compare the recorded calls. They cover pacing, reuse of a
 * connection, the queue of prints, the single retry and the refusals before anything is sent. A
 * desktop host needs a fresh copy of the module, and so has a test of its own.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { shopState } from '../../core/shop/start-up'
import { setSerialLink } from '../../platform/serial/current-serial-link'
import { PaperLink } from '../testing/paper-link'
import { encodeReceipt } from './escpos-encoder'
import { PrinterError, type PrinterReason } from './printer-error'
import { listPairedPrinters, printBytes, printerSupported } from './printer-transport'

let link: PaperLink

beforeEach(() => {
  vi.useFakeTimers()
  link = new PaperLink()
  setSerialLink(link)
})

// The link is held outside the tests, so it has to be cleared for the next one.
afterEach(() => {
  vi.useRealTimers()
  setSerialLink(null)
})

/** Prints to the end and gives "printed" or the reason why not. */
async function outcome(print: Promise<void>): Promise<string> {
  // Both handlers are attached before the timers run, so a print that fails meanwhile is not
  // reported as an unhandled rejection.
  const settled = print.then(
    () => 'printed',
    (error: unknown) => (error instanceof PrinterError ? error.reason : 'unknown'),
  )
  await vi.runAllTimersAsync()
  return settled
}

const send = (length = 1) => outcome(printBytes(link.address, new Uint8Array(length)))

test('a print goes out in pieces, each with time for the printer to follow', async () => {
  const start = Date.now()
  expect(await send(1025)).toBe('printed')
  expect(link.calls).toEqual([`open ${link.address}`, 'write 512', 'write 512', 'write 1'])
  // 1025 bytes make three pieces with 40 ms after each, and 300 ms at the end: 420 ms in all.
  expect(Date.now() - start).toBe(3 * 40 + 300)
})

test('the connection stays open for the next print', async () => {
  await send()
  await send()
  expect(link.calls).toEqual([`open ${link.address}`, 'write 1', 'write 1'])
})

test('a window that steps back ends its print and leaves the printer to the live one', async () => {
  const print = outcome(printBytes(link.address, new Uint8Array(600)))
  // Hanging up is queued behind the running print, so the close comes after the last piece and not
  // between the two.
  shopState.setState({ kind: 'elsewhere' }, true)
  expect(await print).toBe('printed')
  expect(link.calls).toEqual([`open ${link.address}`, 'write 512', 'write 88', 'close'])
})

test('prints that overlap come out one after the other, also behind a failed one', async () => {
  const prints = [
    printBytes('nowhere', new Uint8Array(1)),
    ...['first', 'second'].map((text) => {
      // 99 lines of "first" are 598 bytes with the two resets, more than one piece of 512. Prints
      // that mixed would therefore show in the order of the lines.
      return printBytes(link.address, encodeReceipt(new Array(99).fill({ text }), { feedLines: 0 }))
    }),
  ]
  expect(await Promise.all(prints.map(outcome))).toEqual(['connect-failed', 'printed', 'printed'])
  expect(link.takePrintout().lines.map(({ text }) => text)).toEqual([
    ...new Array(99).fill('first'),
    ...new Array(99).fill('second'),
  ])
})

test('a print that broke off is sent once more from its start, over a new connection', async () => {
  await send()
  link.calls.length = 0
  // The mocked write records no call, so the list starts with the close that follows the failure.
  // All 600 bytes are then sent again.
  vi.spyOn(link, 'write').mockRejectedValueOnce(new Error('asleep'))
  expect(await send(600)).toBe('printed')
  expect(link.calls).toEqual(['close', `open ${link.address}`, 'write 512', 'write 88'])
})

test('a second failure is told, and leaves no connection behind', async () => {
  vi.spyOn(link, 'write').mockRejectedValue(new Error('out of reach'))
  expect(await send()).toBe('write-failed')
  expect(link.calls).toEqual([`open ${link.address}`, 'close', `open ${link.address}`, 'close'])
})

test('a printer that takes nothing more does not hold up the shop', async () => {
  // Neither promise ever settles, so only the time limit ends each step. Two writes and two closes
  // of 15 seconds each pass on the fake clock before the print fails.
  vi.spyOn(link, 'write').mockReturnValue(new Promise(() => {}))
  vi.spyOn(link, 'close').mockReturnValue(new Promise(() => {}))
  expect(await send()).toBe('write-failed')
})

test.each<{ refusal: string; answers: Partial<PaperLink>; reason: PrinterReason }>([
  { refusal: 'no permission', answers: { requestPermission: async () => false }, reason: 'permission' },
  {
    refusal: 'Bluetooth left off',
    answers: { isBluetoothOn: async () => false, switchBluetoothOn: async () => false },
    reason: 'bluetooth-off',
  },
  {
    refusal: 'no way to ask for Bluetooth',
    answers: { isBluetoothOn: async () => false, switchBluetoothOn: () => Promise.reject(new Error()) },
    reason: 'bluetooth-off',
  },
])('with $refusal nothing is tried', async ({ answers, reason }) => {
  // Replaces methods on this link alone; the next test gets a new one.
  Object.assign(link, answers)
  expect(await send()).toBe(reason)
  await expect(listPairedPrinters()).rejects.toThrow(reason)
  expect(link.calls).toEqual([])
})

// A bare address needs a paired printer, which this machine cannot serve. The prefixed ones are
// desktop targets and fail earlier, for want of a host.
test.each([
  { address: '00:11:22:33:44:55', reason: 'unsupported' },
  { address: 'lan:192.168.1.100:9100', reason: 'connect-failed' },
  { address: 'dialog:', reason: 'connect-failed' },
])('without any link, printing on $address fails with $reason', async ({ address, reason }) => {
  expect(printerSupported()).toBe(true)
  setSerialLink(null)
  expect(printerSupported()).toBe(false)
  expect(await outcome(printBytes(address, new Uint8Array(1)))).toBe(reason)
})

test('a desktop host takes each print whole, and its failure is a lost connection', async () => {
  const host = { printBytes: vi.fn().mockResolvedValueOnce(null).mockRejectedValue(new Error('off')) }
  // The global has to be in place while the module loads, and the reset forces a new load. It can
  // be removed before printing, as the loaded module keeps its host.
  vi.stubGlobal('tokovaDesktop', host)
  vi.resetModules()
  const transport = await import('./printer-transport')
  vi.unstubAllGlobals()
  const print = ['raw:EPSON TM-T20', new Uint8Array(5000)] as const
  await transport.printBytes(...print)
  expect(host.printBytes.mock.calls).toEqual([print])
  // Compares the reason and not the class: the reloaded module has its own PrinterError, which the
  // one imported above does not match.
  await expect(transport.printBytes(...print)).rejects.toMatchObject({ reason: 'connect-failed' })
})

test('paired devices are listed by name, or by address where they have none', async () => {
  link.listBonded = async () => [
    { name: 'RPP02', address: 'b' },
    { name: '', address: 'AA:01' },
    { name: 'iWare', address: 'c' },
  ]
  // The address stands in for an empty name before sorting. Ordering by locale puts iWare before
  // RPP02, where a comparison of character codes would put capitals first.
  expect((await listPairedPrinters()).map(({ name }) => name)).toEqual(['AA:01', 'iWare', 'RPP02'])
})
