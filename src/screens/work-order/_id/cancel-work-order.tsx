/*
 * Offers to cancel a work order and confirms it in a dialog that tells what happens to the
 * deposit. The cancellation is handed to the page's change, which also reloads the order and
 * reports one that was changed elsewhere.
 */
import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { useAppStore, useUserId } from '../../../core/shop/app-store'
import { keptOnWorkCancel, ruleOf } from '../../../editions/booking/deposits/deposit-rules'
import { useDepositOutcome } from '../../../editions/booking/deposits/use-deposit-outcome'
import { dropFromCart } from '../../../editions/booking/services/use-service-checkout'
import type { WorkOrder } from '../../../editions/workorder/orders/work-order-rules'
import { cancelWorkOrder } from '../../../editions/workorder/orders/work-order-store'
import { useTermT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { ConfirmDialog } from '../../../ui/overlays/confirm-dialog'
import type { Change } from './use-step'

/** Asks first, and says what becomes of the deposit. */
export function CancelWorkOrder({ order, change }: { order: WorkOrder; change: Change }) {
  const t = useTermT()
  const db = useDatabase()
  const outcomeOf = useDepositOutcome()
  // The same rule goes into the dialog's message and into the write, so what the user confirms and
  // what is stored rest on one setting.
  const rule = ruleOf(useAppStore((state) => state.settings))
  const userId = useUserId()
  const [isAsking, setAsking] = useState(false)
  return (
    <>
      <Button label={t('wo.cancel')} variant="ghost" onPress={() => setAsking(true)} />
      <ConfirmDialog
        destructive
        visible={isAsking}
        title={t('wo.cancel')}
        message={outcomeOf(order, keptOnWorkCancel(order.deposit, rule, order.status), 'wo.cancelBody')}
        confirmLabel={t('wo.cancel')}
        onConfirm={async () => {
          // Both calls are one write for change. If cancelWorkOrder throws, the cart is left
          // alone, so an order that was not canceled can still be paid from there.
          await change(async () => {
            await cancelWorkOrder(db, order.id, { rule, userId })
            dropFromCart('WORK_ORDER', order.id)
          })
          // Since change absorbs a WorkOrderError, the dialog closes in that case too and uncovers
          // the notice. With any other error this line is not reached and the dialog stays open.
          setAsking(false)
        }}
        onCancel={() => setAsking(false)}
      />
    </>
  )
}
