import type { ShopSettings } from '../../core/shop/settings-store'
import { type EncodingOptions, encodeReceipt } from '../printer/escpos-encoder'
import { PrinterError } from '../printer/printer-error'
import { printBytes } from '../printer/printer-transport'
import type { ReceiptLine } from './receipt-lines'

interface PrintDocument {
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
  await printBytes(printerAddress, encodeReceipt(document.lines.map(withPlainSigns), document.encoding))
}

/** The printer has neither sign and would print "?". One character for one, so that the columns hold. */
function withPlainSigns(line: ReceiptLine): ReceiptLine {
  return { ...line, text: line.text.replaceAll('×', 'x').replaceAll('→', '>') }
}
