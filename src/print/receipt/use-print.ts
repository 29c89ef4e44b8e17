import { useTermT } from '../../i18n/use-t'
import { type PrintJob, usePrintJob } from '../printer/use-print-job'
import { printOrderReceipt, printTestPage } from './print-loaders'

/** Prints the receipt of an order, and the test page without one. */
export function usePrint(orderId?: string, number?: string | null): PrintJob {
  const t = useTermT()
  return usePrintJob(
    (db, settings) =>
      orderId === undefined ? printTestPage(settings) : printOrderReceipt(db, orderId, settings),
    orderId === undefined
      ? { name: t('printer.test') }
      : { name: t('receipt.title'), of: number, id: `receipt ${orderId}` },
  )
}
