/*
 * Lists the held orders and lets the user resume one into the cart or delete it. Resuming may end
 * in a question instead: the answer either runs the same resume again with the loss accepted, or
 * leads to the gold rates page. One chosen id ties the buttons, the error text and the dialogs to
 * a single order. Resuming and deleting both run under the cart lock, because both change the cart
 * store.
 */
import { useState } from 'react'
import { withCartLock } from '../cashier/cart/cart-lock'
import { useCartStore } from '../cashier/cart/cart-store'
import { formatQty } from '../catalog/products/quantities'
import { useDatabase } from '../core/database/database-context'
import { useFocusLoad } from '../core/database/use-focus-load'
import { formatRupiah } from '../core/format/money'
import { joinPresent } from '../core/format/words'
import { useNavigate } from '../core/routes/navigate'
import { useAppStore } from '../core/shop/app-store'
import { taxConfigFrom } from '../core/shop/settings-store'
import { membershipFrom } from '../customers/membership/membership-rules'
import { useDates } from '../i18n/use-dates'
import { useLocale, useT, useTermT } from '../i18n/use-t'
import { SALE_REFUSALS } from '../sales/checkout/sale-error'
import { deleteHeldOrder, type HeldOrderSummary, listHeldOrders } from '../sales/held/held-order-store'
import { besideNote, HoldingLossDialog } from '../sales/held/holding-questions'
import { resumeHeldOrder } from '../sales/held/resume-held-order'
import type { Style } from '../theme/style'
import { Card } from '../ui/cards/card'
import { Button } from '../ui/controls/button'
import { useAction } from '../ui/controls/use-action'
import { StatusChip } from '../ui/feedback/status-chip'
import { Box, Row } from '../ui/layout/box'
import { ConfirmDialog } from '../ui/overlays/confirm-dialog'
import { ListPage } from '../ui/page/list-page'
import { AppText } from '../ui/text/app-text'
import { ErrorText } from '../ui/text/error-text'

/** The carts that were put aside. */
export function HeldOrdersScreen() {
  const t = useTermT()
  const db = useDatabase()
  const navigate = useNavigate()
  const orders = useFocusLoad(listHeldOrders)
  // Stays set after a dialog closes, since the loading sign and the error text find their card by
  // it.
  const [chosenId, setChosenId] = useState('')
  // At most one dialog can be open. The last two values are outcomes of resumeHeldOrder and must
  // keep the same spelling.
  const [question, setQuestion] = useState<'delete' | 'ask-first' | 'needs-rate' | null>(null)
  const close = () => setQuestion(null)

  // Called first with acceptsLoss false; only the user's yes in the loss dialog calls it again
  // with true.
  async function resumeOrder(id: string, acceptsLoss: boolean) {
    setChosenId(id)
    // Closes the dialog that led here before the work starts, so a question raised by this run
    // opens afresh.
    close()
    // Read from the stores at this point, inside the lock, and not through hooks: the values of
    // the last render could be older than the cart that is about to be replaced.
    const { cart, heldOrderId, load } = useCartStore.getState()
    const { settings, currentUser } = useAppStore.getState()
    const result = await resumeHeldOrder(db, id, {
      cart,
      heldOrderId,
      acceptsLoss,
      tax: taxConfigFrom(settings),
      userId: currentUser?.id ?? null,
      besideNote: besideNote(t, cart),
      membership: membershipFrom(settings),
    })
    // The order is no longer there, so the list is out of date; loading it again is all that's
    // left to do.
    if (result.outcome === 'gone') return orders.reload()
    // Here the outcome can only be one of the questions, so it goes straight into the state that
    // picks the dialog.
    if (result.outcome !== 'resumed') return setQuestion(result.outcome)
    // The last argument tells whether the cart being replaced had lines and was a different order.
    // Resuming 'b' over a cart with two lines that came from 'a' gives true; an empty cart, or
    // resuming 'a' again, gives false. It relies on the values read before the await.
    load(result.cart, result.heldOrderId, cart.lines.length > 0 && heldOrderId !== id)
    navigate.replace('cart')
  }
  // The lock covers the whole run, so nothing else that takes it can change the cart between
  // reading it and loading the new one.
  const resume = useAction(
    (id: string, acceptsLoss: boolean) => withCartLock(() => resumeOrder(id, acceptsLoss)),
    {
      refusals: [SALE_REFUSALS],
    },
  )

  async function deleteChosen() {
    // Deleting comes first: if it throws, the cart's link to the order, the open dialog and the
    // list are all left as they were.
    await deleteHeldOrder(db, chosenId)
    // A cart that came from it is a new one now, and can still be held or paid. Nor may the cart tell of it as parked.
    const { heldOrderId } = useCartStore.getState()
    // Deleting 'a' while the cart came from 'b' keeps the link to 'b'.
    useCartStore.setState({ heldOrderId: heldOrderId === chosenId ? null : heldOrderId, hasParked: false })
    close()
    await orders.reload()
  }

  return (
    <>
      <ListPage
        load={orders}
        skeleton={[140, 140]}
        renderRow={(order) => (
          <Card style={CARD}>
            <OrderFacts order={order} />
            <Row style={BUTTONS}>
              <Button
                label={t('held.resume')}
                loading={resume.busy && order.id === chosenId}
                onPress={() => void resume.run(order.id, false)}
                style={FILLING}
              />
              <Button
                label={t('held.delete')}
                variant="danger"
                disabled={resume.busy}
                onPress={() => {
                  // The error belongs to the last resume but is drawn on the chosen card. Without
                  // clearing it, choosing this order would show another order's error here.
                  resume.clearError()
                  setChosenId(order.id)
                  setQuestion('delete')
                }}
              />
            </Row>
            {order.id === chosenId && <ErrorText text={resume.error} />}
          </Card>
        )}
        empty={{ art: 'clock', icon: 'time-outline', title: t('held.empty') }}
      />
      <ConfirmDialog
        visible={question === 'delete'}
        destructive
        title={t('held.delete')}
        message={t('held.deleteConfirm')}
        confirmLabel={t('held.delete')}
        onConfirm={() => withCartLock(deleteChosen)}
        onCancel={close}
      />
      <HoldingLossDialog
        visible={question === 'ask-first'}
        onConfirm={() => void resume.run(chosenId, true)}
        onCancel={close}
      />
      <ConfirmDialog
        visible={question === 'needs-rate'}
        title={t('emas.gateTitle')}
        message={t('emas.gateBody')}
        confirmLabel={t('emas.gateEnter')}
        onConfirm={() => {
          // Closed before leaving, so the question isn't still open if the user comes back to this
          // page.
          close()
          navigate.push('gold/rates')
        }}
        onCancel={close}
      />
    </>
  )
}

function OrderFacts({ order }: { order: HeldOrderSummary }) {
  const t = useT()
  const locale = useLocale()
  const time = useDates().dayMonthTime(order.createdAt)
  // The time moves, it doesn't repeat: with a customer name the name is the heading and the time
  // joins the note below; without one the time is the heading and only the note is left for the
  // details.
  const details = joinPresent([order.customerName && time, order.note])
  return (
    <Row style={FACTS}>
      <Box style={FILLING}>
        <AppText variant="label" numberOfLines={2}>
          {order.customerName ?? time}
        </AppText>
        {details && (
          <AppText variant="caption" tone="secondary" numberOfLines={2}>
            {details}
          </AppText>
        )}
      </Box>
      <Box style={FIGURES}>
        <AppText variant="label">{formatRupiah(order.grandTotal)}</AppText>
        <StatusChip
          tone="warning"
          icon="time-outline"
          label={t('held.items', { count: formatQty(order.itemCount, locale) })}
        />
      </Box>
    </Row>
  )
}

const CARD: Style = { flexGrow: 1, justifyContent: 'space-between' }
const FILLING: Style = { flex: 1 }
const FACTS: Style = { gap: 12, alignItems: 'flex-start' }
/**
 * Refuses to shrink, so a long name or note wraps within its own side and the amount stays whole.
 */
const FIGURES: Style = { gap: 4, alignItems: 'flex-end', flexShrink: 0 }
const BUTTONS: Style = { gap: 8 }
