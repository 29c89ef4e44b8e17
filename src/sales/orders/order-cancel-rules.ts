import { isGoldTraded } from '../../editions/emas/sale/gold-receipt'
import type { TextKey } from '../../i18n/dictionaries'
import type { SoldOrder } from './order-detail'

/** The text that says why a sale cannot be canceled any more; null while it can. */
export function cancelObstacle(
  order: Pick<SoldOrder, 'status' | 'refundStatus' | 'kasbonPaid' | 'containers' | 'deposit' | 'gold'>,
): TextKey | null {
  // A return of goods brings containers back too.
  if (order.status !== 'PAID' || order.refundStatus) return 'detail.cancelBlocked'
  const { returned = 0, lost = 0 } = order.containers ?? {}
  if (returned > 0) return 'agen.cancelBlockedReturned'
  if (lost > 0) return 'agen.cancelBlockedLost'
  if (isGoldTraded(order.gold)) return 'emas.cancelBlocked'
  if (order.deposit) return 'detail.cancelBlockedDeposit'
  return order.kasbonPaid > 0 ? 'detail.cancelBlocked' : null
}

export function canRefund({ status, refundStatus }: Pick<SoldOrder, 'status' | 'refundStatus'>): boolean {
  return status === 'PAID' && refundStatus !== 'FULL'
}
