import type { ShopSettings } from '../../core/shop/settings-store'
import { type EncodingOptions, encodeReceipt } from '../printer/escpos-encoder'
import { PrinterError } from '../printer/printer-error'
import { printBytes } from '../printer/printer-transport'
import type { ReceiptLine } from './receipt-lines'

export interface PrintDocument {
  lines: readonly ReceiptLine[]
  encoding?: EncodingOptions
}

/** Prints what `load` gives. Without a printer nothing is read; a missing record counts as a failed print. */
export async function printDocument(
  { printerAddress }: Pick<ShopSettings, 'printerAddress'>,
  load: () => Promise<PrintDocument | null>,
): Promise<void> {
  if (!printerAddress) throw new PrinterError('not-configured')
  const document = await load()
  if (!document) throw new PrinterError('write-failed')
  await printBytes(printerAddress, encodeReceipt(document.lines, document.encoding))
}
