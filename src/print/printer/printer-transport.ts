import { useAppStore } from '../../core/shop/app-store'
import { shopState } from '../../core/shop/start-up'
import { type DesktopHost, desktop } from '../../core/support/desktop-host'
import { serialLink } from '../../platform/serial/current-serial-link'
import type { SerialDevice, SerialLink } from '../../platform/serial/serial-link'
import { wait } from '../../platform/wait'
import { chunk, toBase64 } from './byte-chunks'
import { PrinterError } from './printer-error'
import { parsePrinterTarget } from './printer-target'

export type PairedPrinter = SerialDevice

/** Whether this machine can print on a paired printer at all. */
export const printerSupported = (): boolean => serialLink() !== null

/** Every paired device by name, printer or not. */
export async function listPairedPrinters(): Promise<PairedPrinter[]> {
  const link = requireLink()
  await ensureReady(link)
  const devices = await link.listBonded().catch((error: unknown) => {
    throw isRefusal(error) ? new PrinterError('permission', { cause: error }) : error
  })
  return devices
    .map(({ name, address }) => ({ name: name || address, address }))
    .sort((a, b) => a.name.localeCompare(b.name))
}

/** Sends a finished print and ends once the printer has it. Prints that overlap wait for each other. */
export function printBytes(address: string, bytes: Uint8Array): Promise<void> {
  const print = lastPrint.then(() =>
    desktop && parsePrinterTarget(address)
      ? sendThroughHost(desktop, address, bytes)
      : sendWithRetry(address, bytes),
  )
  lastPrint = print.catch(() => undefined)
  return print
}

let lastPrint: Promise<void> = Promise.resolve()

// A printer takes one connection: a window that stepped back must not keep the live one from printing.
shopState.subscribe(({ kind }) => {
  if (kind === 'elsewhere') lastPrint = lastPrint.then(hangUp).catch(() => undefined)
})

const CHUNK_PAUSE = 40
const LAST_PAUSE = 300
// A printer that ran out of paper takes no more bytes and never says so.
const PATIENCE = 15_000

async function sendThroughHost(host: DesktopHost, address: string, bytes: Uint8Array): Promise<void> {
  if (parsePrinterTarget(address)?.kind === 'dialog') {
    const { printoutToHtml } = await import('../drawn-printer/printout-page')
    const html = printoutToHtml(bytes, useAppStore.getState().settings.paperWidthMm)
    if (!(await host.printHtml(html))) throw new PrinterError('write-failed')
    return
  }
  await host.printBytes(address, bytes).catch((cause: unknown) => {
    throw new PrinterError('connect-failed', { cause })
  })
}

async function sendWithRetry(address: string, bytes: Uint8Array): Promise<void> {
  // Only a desktop host can serve a desktop target, whatever the browser is able to do.
  if (!serialLink() && parsePrinterTarget(address)) throw new PrinterError('connect-failed')
  const link = requireLink()
  await ensureReady(link)
  try {
    await send(link, address, bytes)
  } catch (error) {
    if (!(error instanceof PrinterError)) throw error
    // The printer may have gone to sleep with the connection open: a new one wakes it.
    await close(link, address)
    await send(link, address, bytes).catch(async (secondError: unknown) => {
      await close(link, address)
      throw secondError
    })
  }
}

async function send(link: SerialLink, address: string, bytes: Uint8Array): Promise<void> {
  const connected = await link.listConnected()
  if (!connected.some((device) => device.address === address)) {
    await failingWith('connect-failed', () => link.open(address, { delimiter: '', charset: 'ascii' }))
  }
  for (const piece of chunk(bytes)) {
    await failingWith('write-failed', () => link.write(address, toBase64(piece), 'base64'))
    await wait(CHUNK_PAUSE)
  }
  await wait(LAST_PAUSE)
}

async function ensureReady(link: SerialLink): Promise<void> {
  if (!(await link.requestPermission())) throw new PrinterError('permission')
  if (await link.isBluetoothOn()) return
  if (!(await link.switchBluetoothOn().catch(() => false))) throw new PrinterError('bluetooth-off')
}

function requireLink(): SerialLink {
  const link = serialLink()
  if (!link) throw new PrinterError('unsupported')
  return link
}

async function hangUp(): Promise<void> {
  const link = serialLink()
  if (!link) return
  for (const { address } of await link.listConnected()) await close(link, address)
}

async function close(link: SerialLink, address: string): Promise<void> {
  await withinPatience(link.close(address)).catch(() => undefined)
}

async function failingWith(reason: 'connect-failed' | 'write-failed', step: () => Promise<void>) {
  try {
    await withinPatience(step())
  } catch (cause) {
    throw new PrinterError(reason, { cause })
  }
}

function withinPatience(step: Promise<void>): Promise<void> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('The printer does not answer')), PATIENCE)
    step.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}

/** The browser refuses its ports where a policy or the user forbids them. */
const isRefusal = (error: unknown) => error instanceof DOMException && error.name === 'SecurityError'
