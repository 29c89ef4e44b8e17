export type SaleReason =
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
  /** The service record to settle was closed or changed meanwhile. */
  | 'service-closed'
  | 'container-needs-customer'

/** A sale, or an order to hold, that was refused; nothing of it was written. */
export class SaleError extends Error {
  override name = 'SaleError'
  constructor(readonly reason: SaleReason) {
    super(reason)
  }
}
