/*
 * Turns what a booking record sells into a cart, with the link that ties it to the record. Both
 * prices of a line move into its pricing, without a wholesale price, and the rest of the line is
 * carried over.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import { EMPTY_CART } from '../../../cashier/cart/cart-types'
import type { ServiceLink } from '../sale/service-link'

/** What a booking record sells, before it is a line of a cart. */
export interface ServiceLine {
  /**
   * Null for a service that has left the catalogue, which sells under its booked name.
   */
  productId: string | null
  variantId: string | null
  name: string
  variantName: string | null
  unit: string
  price: number
  discountPrice: number | null
  costPrice: number | null
  trackStock: boolean
  stock: number
  /**
   * One when left out.
   */
  qty?: number
  note?: string
}

interface ServiceCartInput {
  lines: readonly ServiceLine[]
  customerId: string | null
  customerName: string | null
  staffName: string | null
  note: string | null
  link: ServiceLink
}

/** The cart that settles a service record. */
export function serviceCart(input: ServiceCartInput, newKey: () => string): Cart {
  // Spreading the empty cart first lets the fields of the record win.
  return {
    ...EMPTY_CART,
    lines: input.lines.map(({ price, discountPrice, qty = 1, note = '', ...line }) => ({
      ...line,
      key: newKey(),
      qty,
      note,
      pricing: { price, discountPrice, grosirPrice: null, grosirMinQty: null },
      image: null,
      addons: [],
    })),
    customerId: input.customerId,
    customerName: input.customerName,
    staffName: input.staffName,
    note: input.note ?? '',
    serviceLink: input.link,
  }
}
