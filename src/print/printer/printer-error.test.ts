/*
 * Checks that the text for a missing printer follows the role of the user who is signed in.
 */
import { expect, test } from 'vitest'
import { useAppStore } from '../../core/shop/app-store'
import { PRINTER_REFUSALS, PrinterError } from './printer-error'

test.each([
  { role: 'OWNER', text: 'printer.error.not-configured' },
  { role: 'CASHIER', text: 'printer.error.askOwner' },
] as const)('without a printer the $role reads $text', ({ role, text }) => {
  useAppStore.getState().unlock({ id: 'u', name: 'Rina', role })
  expect(PRINTER_REFUSALS.textOf(new PrinterError('not-configured'), (key) => key)).toBe(text)
})
