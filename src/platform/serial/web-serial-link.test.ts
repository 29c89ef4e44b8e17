/*
 * Runs the link against fake ports that keep the browser's rules on opening, locking and closing,
 * and record the bytes they get. A fake chooser adds its port to the granted list, from which
 * forgotten ports vanish, so the tests can follow an address from choice to print.
 */
import { expect, test, vi } from 'vitest'
import { createWebSerialLink } from './web-serial-link'

/**
 * Addresses carry this number in decimal: 0x1101 becomes `port:bluetooth:4353`.
 */
const BLUETOOTH = { bluetoothServiceClassId: 0x1101 }
/**
 * USB numbers appear in hex, padded to four digits: 0x4b8 becomes `04b8`.
 */
const USB = { usbVendorId: 0x4b8, usbProductId: 0xe15 }

/** A port as the browser hands it out, with what was written to it. */
function makePort(info: object) {
  const written: number[] = []
  let writable: WritableStream<Uint8Array> | null = null
  return {
    written,
    // A getter, because the link reads the stream after `open` has replaced it.
    get writable() {
      return writable
    },
    getInfo: () => info,
    async open() {
      if (writable) throw new DOMException('already open', 'InvalidStateError')
      writable = new WritableStream({ write: (bytes) => void written.push(...bytes) })
    },
    async close() {
      // Makes `close` fail unless the link has released its writer first.
      if (writable?.locked) throw new TypeError('still locked')
      writable = null
    },
    forget: vi.fn(async () => {}),
  }
}

function makeLink(granted: ReturnType<typeof makePort>[], chosen?: ReturnType<typeof makePort>) {
  const link = createWebSerialLink({
    getPorts: async () => granted.filter((port) => port.forget.mock.calls.length === 0),
    requestPort: async () => {
      if (!chosen) throw new DOMException('No port selected', 'NotFoundError')
      granted.push(chosen)
      return chosen
    },
  })
  if (!link) throw new Error('There should be a link')
  return link
}

const READING = { delimiter: '', charset: 'ascii' } as const

test('a browser without serial ports has no link', () => {
  expect(createWebSerialLink(undefined)).toBeNull()
})

test('a port keeps its address, and takes bytes again after it was closed', async () => {
  const port = makePort(USB)
  const [device] = await makeLink([], port).listBonded()
  expect(device).toEqual({ name: 'USB 04b8:0e15', address: 'port:usb:04b8:0e15' })

  // A second link without a chooser has to find the port by its address alone, as after a restart.
  const link = makeLink([makePort(BLUETOOTH), port])
  // The second round can open the port only if the first one really closed it.
  for (const text of ['YWI=', 'Yw==']) {
    await link.open('port:usb:04b8:0e15', READING)
    expect(await link.listConnected()).toEqual([device])
    await link.write('port:usb:04b8:0e15', text, 'base64')
    await link.close('port:usb:04b8:0e15')
  }
  expect(port.written).toEqual([97, 98, 99])
  expect(await link.listConnected()).toEqual([])
})

test('of two printers that look the same the one chosen last is kept', async () => {
  const [former, other, chosen] = [makePort(BLUETOOTH), makePort(USB), makePort(BLUETOOTH)]
  const link = makeLink([former, other], chosen)
  // Opened beforehand, so that the choice meets a live connection to the lookalike.
  await link.open('port:bluetooth:4353', READING)
  expect((await link.listBonded()).map(({ name }) => name)).toEqual(['USB 04b8:0e15', 'Bluetooth'])
  // The former port is forgotten by now, so the same address leads to the chosen one.
  await link.open('port:bluetooth:4353', READING)
  await link.write('port:bluetooth:4353', 'YQ==', 'base64')
  expect([former.written, chosen.written]).toEqual([[], [97]])
})

test('a closed chooser leaves the printers that were there', async () => {
  expect(await makeLink([makePort(BLUETOOTH)]).listBonded()).toHaveLength(1)
})

// None of these equals the address of the one granted port, and the error has to name the address
// asked for.
test.each(['port:serial', 'raw:EPSON TM-T20', 'lan:10.0.0.9:9100', 'dialog:'])(
  'what the browser did not grant cannot be opened: %s',
  async (address) => {
    await expect(makeLink([makePort(USB)]).open(address, READING)).rejects.toThrow(address)
  },
)
