export type OrderActionReason = 'not-found' | 'not-cancelable' | 'not-refundable' | 'invalid-refund'

/** A cancel or refund that was refused; nothing of it was written. */
export class OrderActionError extends Error {
  override name = 'OrderActionError'
  constructor(readonly reason: OrderActionReason) {
    super(reason)
  }
}
