import { privateFiles } from '../../platform/files/private-files'
import { ClosedFileError } from '../../platform/sqlite/connection'
import { DAY } from '../format/day'

/** The last failure that nobody expected. The app keeps no other log. */
export interface ErrorRecord {
  message: string
  /** The page on which it happened. */
  screen: string | null
  at: number
}

const FILE = 'last-error.json'
const MAX_LENGTH = 300
const KEPT_FOR = 3 * DAY
// Where people go to ask for help: the trouble was on the page before.
const HELP_PAGES = ['/help', '/more']

// Undefined until the file of an earlier run has been read.
let last: ErrorRecord | null | undefined
let screen: string | null = null
let installed = false
let written = Promise.resolve()

/** Records every failure that nothing else catches, from now on. */
export function installErrorRecorder(): void {
  if (installed) return
  installed = true
  void readLastRun()
  if (!('addEventListener' in globalThis)) return
  globalThis.addEventListener('error', (event) => {
    // The browser reports these without a fault in the page, and they would hide a real one.
    if (event.message.startsWith('ResizeObserver loop')) return
    note(event, event.error ?? event.message)
  })
  globalThis.addEventListener('unhandledrejection', (event) => note(event, event.reason))
}

export function noteScreen(path: string): void {
  // What follows the path may name a customer, and the record leaves the device.
  const [page = ''] = path.split('?')
  if (!HELP_PAGES.includes(page)) screen = page
}

export function lastScreen(): string | null {
  return screen
}

/** Never fails: it is called when something already has. */
export function recordError(error: unknown): void {
  const record: ErrorRecord = { message: cut(describe(error)), screen, at: Date.now() }
  last = record
  written = written.then(() => privateFiles.write(FILE, JSON.stringify(record))).catch(() => undefined)
}

/** The last failure while it is younger than three days. */
export function lastError(now = Date.now()): ErrorRecord | null {
  return last && now - last.at < KEPT_FOR ? last : null
}

function note(event: Event, error: unknown): void {
  // Pages go on reading for a moment after their window has let go of the shop.
  if (error instanceof ClosedFileError) event.preventDefault()
  else recordError(error)
}

async function readLastRun(): Promise<void> {
  const text = await privateFiles.read(FILE).catch(() => null)
  // A failure of this run is the newer one.
  if (last === undefined) last = parseRecord(text)
}

function parseRecord(text: string | null): ErrorRecord | null {
  try {
    const value: unknown = JSON.parse(text ?? 'null')
    if (typeof value !== 'object' || value === null) return null
    if (!('message' in value && typeof value.message === 'string')) return null
    if (!('at' in value && typeof value.at === 'number')) return null
    const noted = 'screen' in value && typeof value.screen === 'string' ? value.screen : null
    return { message: value.message, screen: noted, at: value.at }
  } catch {
    return null
  }
}

function describe(error: unknown): string {
  try {
    return error instanceof Error ? `${error.name}: ${error.message}` : String(error)
  } catch {
    return 'Unknown error'
  }
}

function cut(text: string): string {
  return text.length > MAX_LENGTH ? `${text.slice(0, MAX_LENGTH)}…` : text
}
