import type { SerialDevice, SerialLink } from './serial-link'

/** The part of the browser's serial interface that printing needs. */
interface WebSerial {
  getPorts(): Promise<WebSerialPort[]>
  /** Shows the browser's own chooser, so it has to run in answer to a tap. */
  requestPort(): Promise<WebSerialPort>
}

interface WebSerialPort {
  readonly writable: WritableStream<Uint8Array> | null
  getInfo(): { usbVendorId?: number; usbProductId?: number; bluetoothServiceClassId?: number | string }
  open(options: { baudRate: number; bufferSize: number }): Promise<void>
  close(): Promise<void>
  forget?(): Promise<void>
}

interface OpenPort {
  port: WebSerialPort
  writer: WritableStreamDefaultWriter<Uint8Array>
}

/**
 * The serial ports that the browser lets this app use, those of paired Bluetooth devices included.
 * The browser asks for permission and for Bluetooth by itself. Null in a browser without serial ports.
 */
export function createWebSerialLink(
  serial: WebSerial | undefined = globalThis.navigator?.serial,
): SerialLink | null {
  if (!serial) return null
  const connected = new Map<string, OpenPort>()

  async function close(address: string) {
    const open = connected.get(address)
    if (!open) return
    connected.delete(address)
    // Closing drops the bytes that were not sent, but is refused while someone holds the stream.
    open.writer.releaseLock()
    await open.port.close()
  }

  return {
    requestPermission: async () => true,
    isBluetoothOn: async () => true,
    switchBluetoothOn: async () => true,

    async listBonded() {
      const chosen = await choosePort(serial)
      if (chosen) {
        // The next print must not go out over the connection to a lookalike.
        await close(describe(chosen).address).catch(() => undefined)
        await forgetLookalikes(serial, chosen)
      }
      return (await serial.getPorts()).map(describe)
    },

    listConnected: async () => [...connected.values()].map(({ port }) => describe(port)),

    async open(address) {
      const port = (await serial.getPorts()).find((granted) => describe(granted).address === address)
      if (!port) throw new Error(`No granted port is ${address}`)
      // Bluetooth and USB ignore the speed; 9600 is what printers with a cable are set to.
      await port.open({ baudRate: 9600, bufferSize: 4096 })
      if (!port.writable) throw new Error(`Nothing can be written to ${address}`)
      connected.set(address, { port, writer: port.writable.getWriter() })
    },

    async write(address, text) {
      const open = connected.get(address)
      if (!open) throw new Error(`${address} is not open`)
      await open.writer.write(Uint8Array.from(atob(text), (character) => character.charCodeAt(0)))
    },

    close,
  }
}

/** The browser keeps names and addresses to itself, so a port is known by its kind alone. */
function describe(port: WebSerialPort): SerialDevice {
  const { usbVendorId, usbProductId, bluetoothServiceClassId } = port.getInfo()
  if (bluetoothServiceClassId !== undefined) {
    return { name: 'Bluetooth', address: `port:bluetooth:${bluetoothServiceClassId}` }
  }
  if (usbVendorId === undefined) return { name: 'Serial', address: 'port:serial' }
  const id = [usbVendorId, usbProductId ?? 0].map((part) => part.toString(16).padStart(4, '0')).join(':')
  return { name: `USB ${id}`, address: `port:usb:${id}` }
}

/** Gives none when the user closes the chooser without a choice. */
async function choosePort(serial: WebSerial): Promise<WebSerialPort | null> {
  try {
    return await serial.requestPort()
  } catch (error) {
    if (error instanceof DOMException && error.name === 'NotFoundError') return null
    throw error
  }
}

/** Two printers of one kind cannot be told apart later, so only the one chosen last stays granted. */
async function forgetLookalikes(serial: WebSerial, chosen: WebSerialPort) {
  const { address } = describe(chosen)
  for (const port of await serial.getPorts()) {
    if (port !== chosen && describe(port).address === address) await port.forget?.()
  }
}
