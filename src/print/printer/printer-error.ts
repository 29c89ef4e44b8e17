import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'

export type PrinterReason =
  | 'not-configured'
  | 'permission'
  | 'bluetooth-off'
  | 'connect-failed'
  | 'write-failed'
  | 'unsupported'
  | 'not-escpos'

/** Why something was not printed. */
export class PrinterError extends Refusal<PrinterReason> {
  override name = 'PrinterError'
}

export const PRINTER_REFUSALS = refusalTexts(PrinterError, {
  'not-configured': 'printer.error.not-configured',
  permission: 'printer.error.permission',
  'bluetooth-off': 'printer.error.bluetooth-off',
  'connect-failed': 'printer.error.connect-failed',
  'write-failed': 'printer.error.write-failed',
  unsupported: 'printer.error.unsupported',
  'not-escpos': 'printer.error.not-escpos',
})
