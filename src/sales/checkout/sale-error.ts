import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'

type SaleReason =
  | 'empty'
  /** A quantity of nothing, or an amount that no shop takes. */
  | 'invalid-amount'
  | 'split-invalid'
  | 'kasbon-needs-customer'
  | 'cash-short'
  | 'coupon-invalid'
  | 'points-short'
  | 'credit-limit'
  | 'expired-stock'
  /** Another open bill sits at one of the tables. */
  | 'table-taken'
  /** The held order was paid, saved again or deleted meanwhile. */
  | 'held-gone'
  /** The shop asks for another amount than the cart showed. */
  | 'cart-changed'
  /** Gold is sold at the day's rate. */
  | 'gold-rate-missing'
  /** The service record to settle was closed or changed meanwhile. */
  | 'service-closed'
  | 'container-needs-customer'
  /** They were deleted since the cart was built. */
  | 'container-customer-gone'

/** A sale, or an order to hold, that was refused; nothing of it was written. */
export class SaleError extends Refusal<SaleReason> {
  override name = 'SaleError'
}

export const SALE_REFUSALS = refusalTexts(SaleError, {
  empty: 'payment.failed',
  'invalid-amount': 'payment.failed',
  'split-invalid': 'split.invalid',
  'kasbon-needs-customer': 'payment.kasbonNeedsCustomer',
  'cash-short': 'payment.cashShort',
  'coupon-invalid': 'pm.couponInvalid',
  'points-short': 'pm.pointsShort',
  'credit-limit': 'kasbon.overLimitBlock',
  'expired-stock': 'obat.expiredBlockTitle',
  'table-taken': 'fnb.tableTaken',
  'held-gone': 'booking.serviceClosed',
  'cart-changed': 'payment.cartChanged',
  'gold-rate-missing': 'emas.gateTitle',
  'service-closed': 'booking.serviceClosed',
  'container-needs-customer': 'agen.needsCustomer',
  'container-customer-gone': 'payment.customerGone',
})
