/*
 * Names the reasons a print can fail and gives each a text for the user. Code that prints throws a
 * PrinterError with a reason, and PRINTER_REFUSALS finds the translation key for it.
 */
import { can } from '../../core/access/permissions'
import { useAppStore } from '../../core/shop/app-store'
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

/**
 * The role is looked up when the text is made, not when the error is thrown, so the advice suits
 * whoever is signed in then.
 */
export const PRINTER_REFUSALS = refusalTexts(PrinterError, {
  // The menu has the printer's page only for whoever may choose one.
  'not-configured': (_error, t) =>
    t(
      can(useAppStore.getState().currentUser?.role, 'manageSettings')
        ? 'printer.error.not-configured'
        : 'printer.error.askOwner',
    ),
  permission: 'printer.error.permission',
  'bluetooth-off': 'printer.error.bluetooth-off',
  'connect-failed': 'printer.error.connect-failed',
  'write-failed': 'printer.error.write-failed',
  unsupported: 'printer.error.unsupported',
  'not-escpos': 'printer.error.not-escpos',
})
