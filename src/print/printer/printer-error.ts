export type PrinterReason =
  'not-configured' | 'permission' | 'bluetooth-off' | 'connect-failed' | 'write-failed' | 'unsupported'

/** Why something was not printed; every reason has its text under "printer.error.". */
export class PrinterError extends Error {
  override name = 'PrinterError'
  constructor(
    readonly reason: PrinterReason,
    options?: ErrorOptions,
  ) {
    super(reason, options)
  }
}
