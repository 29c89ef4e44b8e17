/*
 * Shows the status of a work order as a chip, with a second one when it is overdue or has waited
 * too long for its customer. These two exclude each other, since only unfinished work is overdue
 * and only ready work is unclaimed.
 */
import { useAppStore } from '../../../core/shop/app-store'
import { useTermT } from '../../../i18n/use-t'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { daysWaiting, isOverdue, isUnclaimed, type WorkOrder } from './work-order-rules'

/** The status, and whether it keeps the customer or the shop waiting. */
export function WorkOrderChips({ order, now }: { order: WorkOrder; now: number }) {
  const t = useTermT()
  // A setting of 0 days turns the unclaimed chip off.
  const unclaimedDays = useAppStore(({ settings }) => settings.unclaimedDays)
  return (
    <>
      <StatusChip label={t(`wo.status.${order.status}`)} tone={TONES[order.status]} />
      {isOverdue(order, now) && <StatusChip label={t('wo.overdue')} tone="danger" />}
      {isUnclaimed(order, now, unclaimedDays) && (
        <StatusChip label={t('wo.unclaimed', { days: daysWaiting(order, now) ?? 0 })} tone="danger" />
      )}
    </>
  )
}

const TONES = {
  RECEIVED: 'warning',
  IN_PROGRESS: 'warning',
  READY: 'success',
  PICKED_UP: 'warning',
  CANCELED: 'danger',
} as const
