import { createRequire } from 'node:module'
import { createConnection } from 'node:net'
import { promisify } from 'node:util'
import type { DesktopPrinters } from '../src/core/support/desktop-host'
import { type LanAddress, parsePrinterTarget } from '../src/print/printer/printer-target'
import { listInstalled, printInstalled } from './installed-printers'

/** A machine without a print service may still have ports, and the other way round. */
export async function listPrinters(): Promise<DesktopPrinters> {
  const [names, ports] = await Promise.all([listInstalled().catch(() => []), listPorts().catch(() => [])])
  return { system: names.map((name) => ({ name })), ports }
}

/** Ends once the printer, or the system's queue for it, has the bytes. Only what the system lists is printed to. */
export async function printBytes(address: string, bytes: Buffer): Promise<void> {
  const target = parsePrinterTarget(address)
  if (target?.kind === 'lan') return printOverNetwork(target, bytes)
  if (target?.kind === 'raw' && (await listInstalled()).includes(target.name))
    return printInstalled(target.name, bytes)
  if (target?.kind === 'com' && (await listPorts()).some(({ path }) => path === target.port))
    return printOnPort(target.port, bytes)
  throw new Error('There is no such printer')
}

const CONNECT_TIME = 5000
// A printer that ran out of paper takes no more bytes and never says so.
const PATIENCE = 15_000
const BAUD_RATE = 9600

function printOverNetwork({ host, port }: LanAddress, bytes: Buffer): Promise<void> {
  return new Promise((resolve, reject) => {
    const socket = createConnection({ host, port, timeout: CONNECT_TIME })
    socket.on('connect', () => socket.setTimeout(PATIENCE).end(bytes))
    socket.on('finish', resolve)
    socket.on('timeout', () => socket.destroy(new Error('The printer does not answer')))
    socket.on('error', reject)
    // Some printers answer with their state; unread, it would keep the connection open.
    socket.resume()
  })
}

async function listPorts(): Promise<DesktopPrinters['ports']> {
  const ports = await serialPorts().list()
  return ports.map(({ path, friendlyName, manufacturer }) => ({
    path,
    label: friendlyName ?? manufacturer ?? '',
  }))
}

async function printOnPort(path: string, bytes: Buffer): Promise<void> {
  const port = new (serialPorts())({ path, baudRate: BAUD_RATE, autoOpen: false })
  let timer: NodeJS.Timeout | undefined
  const failed = new Promise<never>((_, reject) => {
    port.on('error', reject)
    // Each byte is ten bits on the wire.
    timer = setTimeout(
      () => reject(new Error('The printer does not answer')),
      PATIENCE + (bytes.length * 10_000) / BAUD_RATE,
    )
  })
  const opened = promisify(port.open).call(port)
  async function send() {
    await opened
    await promisify(port.write).call(port, bytes)
    await promisify(port.drain).call(port)
  }
  try {
    await Promise.race([send(), failed])
  } finally {
    clearTimeout(timer)
    // The next print needs the port, but one that hangs in opening must not hold up the answer.
    const closed = opened.then(() => promisify(port.close).call(port)).catch(() => undefined)
    if (port.isOpen) await closed
  }
}

type Done = (error: Error | null) => void

/** What is used of the package `serialport`, which is installed only with the host. */
interface SerialPorts {
  list(): Promise<{ path: string; friendlyName?: string; manufacturer?: string }[]>
  new (options: {
    path: string
    baudRate: number
    autoOpen: boolean
  }): {
    isOpen: boolean
    on(event: 'error', listener: Done): void
    open(done: Done): void
    write(bytes: Buffer, done: Done): void
    drain(done: Done): void
    close(done: Done): void
  }
}

const serialPorts = (): SerialPorts => createRequire(import.meta.url)('serialport').SerialPort
