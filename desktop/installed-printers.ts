import { execFile } from 'node:child_process'
import { createRequire } from 'node:module'
import { promisify } from 'node:util'

/** The printers of the operating system: the spooler on Windows, CUPS elsewhere. No name meets a shell. */

export async function listInstalled(): Promise<string[]> {
  const { stdout } = await (isWindows()
    ? run('powershell.exe', ['-NoProfile', '-NonInteractive', '-Command', LIST_ON_WINDOWS])
    : run('lpstat', ['-e']))
  return stdout.split(/\r?\n/).filter(Boolean)
}

/** Past the driver, as the printer's own commands. */
export async function printInstalled(name: string, bytes: Buffer): Promise<void> {
  if (isWindows()) return spool(name, bytes)
  const printing = run('lp', ['-d', name, '-o', 'raw'])
  // If it ends before it has read everything, its exit code says so.
  printing.child.stdin?.on('error', () => undefined).end(bytes)
  await printing
}

const isWindows = () => process.platform === 'win32'
const run = (file: string, args: string[]) =>
  promisify(execFile)(file, args, { timeout: 30_000, windowsHide: true })

const LIST_ON_WINDOWS =
  '[Console]::OutputEncoding = [Text.UTF8Encoding]::new($false); (Get-CimInstance Win32_Printer).Name'

function spool(name: string, bytes: Buffer): void {
  const koffi: Koffi = createRequire(import.meta.url)('koffi')
  const spooler = koffi.load('winspool.drv')
  const call = (entry: string, types: unknown[], values: unknown[]) => {
    if (!spooler.func('__stdcall', entry, 'int', types)(...values)) throw new Error(`${entry} failed`)
  }
  const handle = [null]
  call('OpenPrinterW', ['str16', koffi.out('void **'), 'void *'], [name, handle, null])
  const withPrinter = (entry: string, types: unknown[] = [], values: unknown[] = []) =>
    call(entry, ['void *', ...types], [handle[0], ...values])
  try {
    const document = koffi.pointer(koffi.struct({ name: 'str16', file: 'str16', type: 'str16' }))
    const written = [0]
    withPrinter(
      'StartDocPrinterW',
      ['uint32', document],
      [1, { name: 'Tokova Pocko', file: null, type: 'RAW' }],
    )
    withPrinter('StartPagePrinter')
    withPrinter('WritePrinter', ['void *', 'uint32', koffi.out('uint32 *')], [bytes, bytes.length, written])
    withPrinter('EndPagePrinter')
    withPrinter('EndDocPrinter')
    if (written[0] !== bytes.length) throw new Error('The spooler took only a part of the print')
  } finally {
    withPrinter('ClosePrinter')
  }
}

/** What is used of the package `koffi`, which is installed only with the host. */
interface Koffi {
  load(library: string): {
    func(convention: string, name: string, result: string, types: unknown[]): (...values: unknown[]) => number
  }
  struct(fields: Record<string, string>): unknown
  pointer(type: unknown): unknown
  out(type: string): unknown
}
