import { roundQty } from '../../../catalog/products/quantities'
import type { Letterhead } from '../../../print/receipt/slip'
import { datedNumber, dateKey } from '../../../sales/checkout/document-numbers'
import { COURIER_MAX, cleanDeliveryText, DELIVERY_FEE_NAME } from '../sale/delivery-rules'
import type { ShippedItem } from '../shipping-paper'

/** What a surat jalan says, on paper and in a chat. */
export interface SuratJalanData {
  shop: Letterhead
  number: string
  issuedAt: number
  orderNumber: string
  customerName: string | null
  customerPhone: string | null
  address: string
  driver: string | null
  vehiclePlate: string | null
  /** The note of the sale. */
  project: string | null
  /** For the receiver. */
  note: string | null
  items: ShippedItem[]
  reprint: boolean
  /** The sale was canceled after its note was made. */
  isCanceled: boolean
}

/** What is typed on the page of a surat jalan. */
export type SuratJalanDetails = Record<'driver' | 'vehiclePlate' | 'note', string>

export interface SoldLine {
  name: string
  qty: number
  refundedQty: number
  unit: string | null
  productId: string | null
}

const PLATE_MAX = 15

export const deliveryNoteSequenceName = (date: Date) => `sj-${dateKey(date)}`

/** "SJ-20260305-007" */
export function formatDeliveryNoteNumber(date: Date, count: number): string {
  return datedNumber('SJ', date, count)
}

/** What goes on the truck: neither the delivery fee nor what was refunded. */
export function deliveryNoteItems(lines: readonly SoldLine[]): ShippedItem[] {
  return lines
    .filter(({ productId, name }) => productId !== null || name !== DELIVERY_FEE_NAME)
    .map(({ name, qty, refundedQty, unit }) => ({
      name,
      qty: roundQty(qty - refundedQty),
      unit: unit || 'pcs',
    }))
    .filter(({ qty }) => qty > 0)
}

/** As they are stored and printed. */
export function cleanDetails({
  driver,
  vehiclePlate,
  note,
}: SuratJalanDetails): Pick<SuratJalanData, keyof SuratJalanDetails> {
  return {
    driver: cleanDeliveryText(driver, COURIER_MAX),
    vehiclePlate: cleanDeliveryText(vehiclePlate.toUpperCase(), PLATE_MAX),
    note: cleanDeliveryText(note),
  }
}
