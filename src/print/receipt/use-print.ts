import { type PrintJob, usePrintJob } from '../printer/use-print-job'
import { printOrderReceipt, printTestPage } from './print-loaders'

/** Prints the receipt of an order, and the test page without one. */
export function usePrint(orderId?: string): PrintJob {
  return usePrintJob((db, settings) =>
    orderId === undefined ? printTestPage(settings) : printOrderReceipt(db, orderId, settings),
  )
}
