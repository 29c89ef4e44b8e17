import type { OrderDetail } from './order-detail'

/** Whether the screens offer to cancel; the cancel itself looks again. */
export function canCancel(
  order: Pick<
    OrderDetail,
    'status' | 'refundedAmount' | 'kasbonPaid' | 'containersReturned' | 'fromTenantDeposit'
  >,
): boolean {
  const { status, refundedAmount, kasbonPaid, containersReturned, fromTenantDeposit } = order
  return (
    status === 'PAID' &&
    refundedAmount === 0 &&
    kasbonPaid === 0 &&
    containersReturned === 0 &&
    fromTenantDeposit === 0
  )
}

export function canRefund({ status, refundStatus }: Pick<OrderDetail, 'status' | 'refundStatus'>): boolean {
  return status === 'PAID' && refundStatus !== 'FULL'
}
