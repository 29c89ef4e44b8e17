/** Where a computer prints. A phone keeps the bare address of its paired printer instead. */
type PrinterTarget =
  | { kind: 'raw'; name: string }
  | { kind: 'com'; port: string }
  | { kind: 'lan'; host: string; port: number }
  | { kind: 'dialog' }

export interface LanAddress {
  host: string
  port: number
}

const LAN_DEFAULT_PORT = 9100

/** Gives null for the address of a paired printer and for a broken target. */
export function parsePrinterTarget(text: string | null | undefined): PrinterTarget | null {
  if (!text) return null
  if (text === 'dialog:') return { kind: 'dialog' }
  const value = text.slice(4)
  if (text.startsWith('raw:') && value) return { kind: 'raw', name: value }
  if (text.startsWith('com:') && value) return { kind: 'com', port: value }
  const address = text.startsWith('lan:') ? parseLanInput(value) : null
  return address && { kind: 'lan', ...address }
}

export function formatPrinterTarget(target: PrinterTarget): string {
  switch (target.kind) {
    case 'raw':
      return `raw:${target.name}`
    case 'com':
      return `com:${target.port}`
    case 'lan':
      return `lan:${target.host}:${target.port}`
    case 'dialog':
      return 'dialog:'
  }
}

/** Reads the network address that someone typed, like "192.168.1.100" or "printer.local:9100". */
export function parseLanInput(text: string): LanAddress | null {
  const match = /^\s*([^\s:]+)(?::(\d{1,5}))?\s*$/.exec(text)
  if (!match) return null
  const host = (match[1] ?? '').toLowerCase()
  const port = match[2] === undefined ? LAN_DEFAULT_PORT : Number(match[2])
  return isHost(host) && port >= 1 && port <= 65_535 ? { host, port } : null
}

function isHost(host: string): boolean {
  if (/^\d{1,3}(\.\d{1,3}){3}$/.test(host)) return host.split('.').every((group) => Number(group) <= 255)
  return host.split('.').every((label) => /^[a-z0-9]([a-z0-9-]{0,61}[a-z0-9])?$/.test(label))
}
