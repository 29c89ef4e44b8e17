/*
 * Warns the cashier when a cart linked to a work order lacks lines that the order brought into it.
 * It renders nothing for another kind of link, or while no line is missing.
 */
import { useCartStore } from '../../../cashier/cart/cart-store'
import { lineName } from '../../../catalog/products/line-name'
import { useTermT } from '../../../i18n/use-t'
import { useIsTightPhone } from '../../../sales/payment/low-phone'
import { FoldingNotice, Notice } from '../../../ui/feedback/notice'
import { takenOut } from '../../booking/services/brought-lines'
import { broughtBy } from '../../booking/services/use-service-checkout'

/** What was taken out of the cart of a work order, which its payment closes with all that it holds. */
export function LeftBehind() {
  const t = useTermT()
  const Reminder = useIsTightPhone() ? FoldingNotice : Notice
  const { serviceLink, lines } = useCartStore(({ cart }) => cart)
  if (serviceLink?.kind !== 'WORK_ORDER') return null
  // Without a record of what was brought, the list is empty and nothing counts as taken out.
  const left = takenOut(lines, broughtBy('WORK_ORDER', serviceLink.id)?.lines ?? [])
  if (left.length === 0) return null
  const label = t('booking.linkShort.WORK_ORDER', { label: serviceLink.label })
  return (
    <Reminder
      tone="warning"
      title={t('wo.leftBehind', { names: left.map(lineName).join(', ') })}
      text={t('wo.leftBehindBody', { label })}
    />
  )
}
