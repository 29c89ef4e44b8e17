import { useEffect, useRef } from 'react'
import { useStore } from 'zustand'
import type { PanelControls } from '../../../cashier/cart-panel/cart-slots'
import { useEveryFocusLoad } from '../../../core/database/use-focus-load'
import { hasFeature } from '../../../core/edition/features'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { useT } from '../../../i18n/use-t'
import { PrintStatus } from '../../../print/printer/print-status'
import type { OrderDetail } from '../../../sales/orders/order-detail'
import { Button } from '../../../ui/controls/button'
import { ticketRuns } from '../sale/ticket-portions'
import { hasUnsent, isFollowUp } from './ticket-items'
import { usePrintTicket } from './ticket-printing'
import { getTicketData } from './ticket-store'

/** In the cart: saves the table's bill and opens its ticket. */
export function CartKitchenButton({ cart, heldOrderId, embedded, hold }: PanelControls) {
  const navigate = useNavigate()
  // What is at the printer counts as sent until it has failed.
  useStore(ticketRuns)
  const unsent = hasUnsent(cart.lines)
  const canReprint = heldOrderId !== null && isFollowUp(cart.lines)
  if (!hasFeature('tables') || !cart.tableLabel || !(unsent || canReprint)) return null
  const sendToKitchen = () =>
    hold.start((id) => (embedded ? navigate.push : navigate.replace)('ticket', { id }))
  return <KitchenButton unsent={unsent} loading={hold.busy} onPress={sendToKitchen} />
}

/** After a sale: opens its ticket, or prints it by itself behind the receipt where the shop wants that. */
export function SaleKitchenButton({
  orderId,
  autoPrint,
}: {
  orderId: string
  autoPrint: Promise<void> | null
}) {
  const navigate = useNavigate()
  const { data: ticket, reload } = useEveryFocusLoad(getTicketData, orderId)
  const { state, print } = usePrintTicket(orderId, ticket)

  // The effect runs again whenever the page is uncovered.
  const hasTried = useRef(false)
  useEffect(() => {
    if (!autoPrint || hasTried.current) return
    hasTried.current = true
    if (useAppStore.getState().settings.autoPrintKitchen === 1) void autoPrint.then(print).then(reload)
  }, [autoPrint, print, reload])

  const unsent = ticket?.items.length !== 0
  return (
    <>
      {unsent && state.kind === 'error' && <PrintStatus state={state} />}
      <KitchenButton
        unsent={unsent}
        loading={state.kind === 'printing'}
        onPress={() => navigate.push('ticket', { id: orderId })}
      />
    </>
  )
}

/** On the page of a past sale: only for what was paid before the kitchen heard of it. */
export function OrderKitchenButton({ order: { id } }: { order: OrderDetail }) {
  const t = useT()
  const navigate = useNavigate()
  const { data: ticket } = useEveryFocusLoad(getTicketData, id)
  if (!ticket?.items.length) return null
  return (
    <Button
      label={t('fnb.sendKitchen')}
      variant="secondary"
      icon="restaurant-outline"
      onPress={() => navigate.push('ticket', { id })}
    />
  )
}

function KitchenButton({ unsent, ...press }: { unsent: boolean; loading: boolean; onPress: () => void }) {
  const t = useT()
  return (
    <Button
      {...press}
      label={t(unsent ? 'fnb.sendKitchen' : 'ticket.reprintKitchen')}
      variant={unsent ? 'secondary' : 'ghost'}
    />
  )
}
