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

/**
 * The cash of a sale that the open shift did not take itself, as `total`. Parameters: order, open shift or
 * null. Payments with a note are deposits, which were taken before the sale.
 */
export const CANCEL_PAYOUT_SQL = `
  SELECT COALESCE(SUM(amount), 0) AS total FROM payments
  WHERE order_id = ?1 AND type = 'SALE' AND method = 'CASH' AND note IS NULL AND shift_id IS NOT ?2`
