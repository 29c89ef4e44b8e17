/*
 * Builds the CSV text of the sales export, one row for each order, canceled ones included. The
 * values of a row stand in the order of HEADINGS, so a new column has to go into both at the same
 * place.
 */
import { toIsoDate, twoDigits } from '../../core/format/dates'
import { type Translator, translate } from '../../i18n/translate'
import { tableToCsv } from '../../platform/files/csv'
import { methodName } from '../../sales/payment/method-name'
import type { ExportOrder } from './export-order-store'

/** The list of sales for a spreadsheet; Indonesian in either language. */
export function ordersToCsv(orders: readonly ExportOrder[]): string {
  return tableToCsv(
    HEADINGS,
    orders.map((order) => [
      order.number,
      timeText(new Date(order.paidAt)),
      order.customerName,
      methodsOf(order)
        .map((method) => methodName(method, indonesian))
        .join(' + '),
      order.subtotal,
      order.discount,
      order.tax,
      order.serviceCharge,
      order.grandTotal,
      order.refundedAmount,
      order.balanceDue,
      statusText(order),
      order.rounding ?? 0,
    ]),
  )
}

const indonesian: Translator = (key) => translate('id', key)

const timeText = (date: Date) =>
  `${toIsoDate(date)} ${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`

/**
 * Split methods win whenever they are set. An order with neither gives an empty list, and so an
 * empty cell.
 */
function methodsOf({ splitMethods, paymentMethod }: ExportOrder): string[] {
  return splitMethods ?? (paymentMethod ? [paymentMethod] : [])
}

/**
 * The order of the checks matters: a canceled order stays canceled even if it was refunded, and a
 * refund hides an open balance.
 */
function statusText({ status, refundStatus, balanceDue }: ExportOrder): string {
  if (status === 'CANCELED') return 'Dibatalkan'
  if (refundStatus) return refundStatus === 'FULL' ? 'Diretur semua' : 'Diretur sebagian'
  return balanceDue > 0 ? 'Belum lunas' : 'Lunas'
}

/**
 * The played-shop test picks columns by position, so a heading put in between shifts what it
 * reads.
 */
const HEADINGS = [
  'nomor',
  'tanggal',
  'pelanggan',
  'cara_bayar',
  'subtotal',
  'diskon',
  'pajak',
  'layanan',
  'total',
  'diretur',
  'sisa_utang',
  'status',
  'pembulatan',
]
