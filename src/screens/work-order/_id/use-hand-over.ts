/*
 * Decides which buttons a work order gets once its work is done, and returns them as props for the
 * page to render. An order that already has a sale gets just its receipt, one that cannot be
 * picked up yet gets none, and the rest get payment and messages to the customer. The hooks all
 * run before the first return, which keeps their order the same in each case.
 */
import { untilLock } from '../../../core/access/until-lock'
import { useDatabase } from '../../../core/database/database-context'
import { WORK_ORDER_WORDING } from '../../../core/edition/edition-wording'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { openChatAfterWork } from '../../../customers/open-chat'
import { useServiceCheckout } from '../../../editions/booking/services/use-service-checkout'
import { workOrderBill } from '../../../editions/workorder/orders/work-lines'
import type { BilledWorkOrder } from '../../../editions/workorder/orders/work-order-bill'
import { readyMessage, unclaimedMessage } from '../../../editions/workorder/orders/work-order-messages'
import { canPickUp, daysWaiting, isUnclaimed } from '../../../editions/workorder/orders/work-order-rules'
import { markWorkOrderNotified, workOrderCart } from '../../../editions/workorder/orders/work-order-store'
import { useTermT } from '../../../i18n/use-t'
import type { ButtonProps } from '../../../ui/controls/button'

/** The buttons of a work order that is done: to call the customer, to take the payment, to see its receipt. */
export function useHandOver(order: BilledWorkOrder, now: number, reload: () => Promise<void>): ButtonProps[] {
  const t = useTermT()
  const db = useDatabase()
  const { push } = useNavigate()
  const checkout = useServiceCheckout()
  const settings = useAppStore((state) => state.settings)
  // Tested before the status, so a paid order shows its receipt whatever its status says.
  const { orderId } = order
  if (orderId)
    return [
      {
        label: t('receipt.view'),
        variant: 'secondary',
        onPress: () => push('receipt/[id]', { id: orderId }),
      },
    ]
  if (!canPickUp(order.status)) return []

  // Everything the message texts may need, gathered once for both kinds. The total is the grand
  // total with the shop's tax settings, and a daysWaiting of null becomes 0 so that the texts have
  // a number.
  const facts = {
    ...order,
    shopName: settings.shopName,
    total: workOrderBill(order, taxConfigFrom(settings)).grandTotal,
    days: daysWaiting(order, now) ?? 0,
    wording: WORK_ORDER_WORDING,
  }
  // Builds the button for one kind of message. The kind selects label and text from NOTICES and is
  // also what gets marked on the order.
  const notice = (kind: keyof typeof NOTICES): ButtonProps => ({
    label: t(NOTICES[kind].label),
    variant: 'secondary',
    icon: 'logo-whatsapp',
    async onPress() {
      // Marked before the chat opens, so the mark stands even if the user then sends nothing. The
      // reload afterwards brings the mark onto the page.
      await untilLock(markWorkOrderNotified(db, order.id, kind))
      await openChatAfterWork(order.customerPhone, NOTICES[kind].message(facts))
      await reload()
    },
  })
  // Payment and the ready message are offered for every order that gets this far. The unclaimed
  // reminder joins them, as a third button, when isUnclaimed says so for the days set in the
  // settings.
  return [
    { label: t('wo.pickUp'), onPress: () => checkout(workOrderCart(order)) },
    notice('ready'),
    ...(isUnclaimed(order, now, settings.unclaimedDays) ? [notice('unclaimed')] : []),
  ]
}

const NOTICES = {
  ready: { label: 'wo.notify', message: readyMessage },
  unclaimed: { label: 'wo.remindUnclaimed', message: unclaimedMessage },
} as const
