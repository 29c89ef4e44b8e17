/*
 * Asks for confirmation, then deletes the table's held order and empties the cart, all under the
 * cart lock. The question is worded differently when dishes of the cart were already sent to the
 * kitchen.
 */
import { withCartLock } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { PanelControls } from '../../../cashier/cart-panel/cart-slots'
import { useDatabase } from '../../../core/database/database-context'
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import { deleteHeldOrder } from '../../../sales/held/held-order-store'
import { DeleteButton } from '../../../ui/overlays/delete-button'
import { isFollowUp } from '../kitchen/ticket-items'
import { forgetSettledFailures } from '../kitchen/ticket-printing'

/** Ends a table's bill unpaid. */
export function CloseTableButton({
  orderId,
  cart,
  embedded,
  onTablesChanged,
}: PanelControls & { orderId: string }) {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  const closeTable = () =>
    withCartLock(async () => {
      // The order matters: when the delete fails, the steps below are skipped and the cart still
      // holds its bill.
      await deleteHeldOrder(db, orderId)
      await forgetSettledFailures(db)
      useCartStore.getState().clear()
      onTablesChanged()
      // An embedded panel has no screens of its own to dismiss.
      if (!embedded) navigate.dismissAll()
    })
  return (
    <DeleteButton
      label={t('fnb.closeTable')}
      confirmLabel={t('fnb.closeTable')}
      message={t(isFollowUp(cart.lines) ? 'fnb.closeTableSent' : 'fnb.closeTableBody', {
        label: cart.tableLabel ?? '',
      })}
      onDelete={closeTable}
    />
  )
}
