import type { OrderDetail } from './order-detail'

/** Whether the screens offer to cancel; the cancel itself looks again. */
export function canCancel(
  order: Pick<
    OrderDetail,
    | 'status'
    | 'refundedAmount'
    | 'kasbonPaid'
    | 'containersReturned'
    | 'containersLost'
    | 'deposit'
    | 'isGoldTraded'
  >,
): boolean {
  const { status, refundedAmount, kasbonPaid, containersReturned, containersLost, deposit, isGoldTraded } =
    order
  return (
    status === 'PAID' &&
    refundedAmount === 0 &&
    kasbonPaid === 0 &&
    containersReturned === 0 &&
    containersLost === 0 &&
    deposit === null &&
    !isGoldTraded
  )
}

export function canRefund({ status, refundStatus }: Pick<OrderDetail, 'status' | 'refundStatus'>): boolean {
  return status === 'PAID' && refundStatus !== 'FULL'
}
