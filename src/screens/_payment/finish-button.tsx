/*
 * Turns the cart and the payment draft into a stored sale and moves on to that sale's screen. A
 * press, or a call through ref, runs sell under the cart lock; it checks delivery and stock,
 * builds the input, calls createSale and only then lets go of cart and draft. A shortage stops it
 * and opens a dialog, whose confirmation runs it again without the stock check. After a refusal,
 * the reason decides whether the button stays or gives way to clearing the cart or entering a gold
 * rate.
 */
import { type Ref, useEffect, useImperativeHandle, useState } from 'react'
import { releaseCart, withCartLock } from '../../cashier/cart/cart-lock'
import { useCartStore } from '../../cashier/cart/cart-store'
import { refreshCart } from '../../cashier/cart/refresh-cart'
import { useDatabase } from '../../core/database/database-context'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { BUYBACK_REFUSALS } from '../../editions/emas/sale/buyback-error'
import { refuseSoldPieces, SOLD_PIECE_REFUSALS } from '../../editions/emas/sale/sold-piece'
import { billStockShortfalls } from '../../editions/fnb/sale/bill-stock-store'
import type { StockShortfall } from '../../editions/fnb/sale/stock-shortfalls'
import { TABLE_BILL_REFUSALS } from '../../editions/fnb/sale/table-bill-error'
import { validateDelivery } from '../../editions/trade/sale/delivery-rules'
import { useTermT } from '../../i18n/use-t'
import { createSale } from '../../sales/checkout/create-sale'
import { SALE_REFUSALS, SaleError } from '../../sales/checkout/sale-error'
import { StockDialog } from '../../sales/held/holding-questions'
import { readSaleAhead } from '../../sales/payment/just-sold'
import { useIsLowPhone } from '../../sales/payment/low-phone'
import { changeDraft, forgetDraft, usePaymentDraft } from '../../sales/payment/payment-draft'
import { isDelivered, paymentFigures } from '../../sales/payment/payment-figures'
import { paymentSaleInput } from '../../sales/payment/payment-sale-input'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { useAction } from '../../ui/controls/use-action'
import { ErrorText } from '../../ui/text/error-text'

interface FinishButtonProps {
  disabled: boolean
  /** Why, unless it is for a moment only. */
  disabledReason: string | null
  /** Where the sale goes, if it is delivered. */
  address: string
  /** Does what the button would. */
  ref: Ref<() => void>
}

/** Stores the sale, once. After a failure the cart and all that was typed are as they were. */
export function FinishButton({ disabled, disabledReason, address, ref }: FinishButtonProps) {
  const t = useTermT()
  const db = useDatabase()
  const navigate = useNavigate()
  const size = useIsLowPhone() ? LOW : TALL
  const [shortfalls, setShortfalls] = useState<StockShortfall[]>([])

  // Cart, settings and draft are read from the stores when this runs, inside the lock, and not
  // from the last render. Two early returns raise no error: an empty cart does nothing, and a
  // delivery that is not valid writes its errors to the draft.
  async function sell(isStockConfirmed: boolean) {
    const { cart, heldOrderId, split } = useCartStore.getState()
    const { settings, currentUser } = useAppStore.getState()
    const draft = usePaymentDraft.getState()
    if (cart.lines.length === 0) return
    const delivery = validateDelivery({ on: isDelivered(draft), address, fee: draft.fee })
    if (!delivery.ok) return changeDraft({ deliveryErrors: delivery.errors })

    // A split names the bill that it belongs to; otherwise the cart's own held order counts. With
    // neither, no stock is looked up here and missing stays empty.
    const billId = split?.heldOrderId ?? heldOrderId
    const missing = billId && !isStockConfirmed ? await billStockShortfalls(db, cart.lines, billId) : []
    if (missing.length > 0) {
      // No use asking whether to pay anyway for what the sale would refuse.
      await refuseSoldPieces(db, cart.lines)
      return setShortfalls(missing)
    }

    const input = paymentSaleInput({
      figures: paymentFigures(cart, draft, settings),
      settings,
      userId: currentUser?.id ?? null,
      heldOrderId,
      split,
      delivery: delivery.value,
      tempoDays: draft.tempoDays,
    })
    // A failure is thrown on to useAction, which turns it into the message; for the reasons in
    // OUTDATED the cart is refreshed first. The throw skips the lines below, so cart and draft are
    // let go only after the sale is stored.
    const { id } = await createSale(db, input).catch(async (error) => {
      // The cashier looks at what the sale would come to now, and presses again.
      if (error instanceof SaleError && OUTDATED.includes(error.reason)) await refreshCart(db)
      throw error
    })
    await readSaleAhead(db, id)
    releaseCart(cart)
    forgetDraft()
    navigate.replace('sale/[id]', { id })
    // Whoever went back while it was stored must still learn that it was sold, and the change.
    navigate.push('sale/[id]', { id })
    // If the cart still has lines after the release, the cart and payment screens stay open
    // beneath the sale.
    if (useCartStore.getState().cart.lines.length === 0) navigate.closeCovered('cart', 'payment')
  }

  const finish = useAction((isStockConfirmed: boolean) => withCartLock(() => sell(isStockConfirmed)), {
    refusals: REFUSALS,
    failureText: 'payment.failed',
  })
  const reason = finish.refusal?.reason
  const needsRate = useCartStore(({ cart }) => cart.needsGoldRate === true)
  const wasRateMissing = reason === 'gold-rate-missing'
  // Both follow a refusal for a missing gold rate. While the cart still needs one, the finish
  // button gives way to a button that leads to the rates. Once it does not, the old error is
  // hidden and finishing is offered again.
  const [lacksRate, isRateEntered] = [wasRateMissing && needsRate, wasRateMissing && !needsRate]
  // What the cart was to settle has been closed elsewhere: no second try can succeed.
  const isClosed = reason === 'service-closed' || reason === 'held-gone'
  // A change to the draft clears the last error, but not once the matter is closed: clearing it
  // would bring the finish button back. What subscribe returns serves as the cleanup.
  useEffect(
    () => (isClosed ? undefined : usePaymentDraft.subscribe(finish.clearError)),
    [isClosed, finish.clearError],
  )

  const isOffered = !isClosed && !lacksRate
  // Goes by the same conditions as the button, so a call from outside does nothing while that is
  // disabled or replaced.
  useImperativeHandle(ref, () => () => void (isOffered && !disabled && finish.run(false)))

  function clearAll() {
    useCartStore.getState().clear()
    navigate.dismissAll()
  }

  return (
    <>
      <ErrorText text={isRateEntered ? null : finish.error} />
      {isClosed && <Button label={t('cart.clearAll')} variant="danger" style={size} onPress={clearAll} />}
      {lacksRate && (
        <Button label={t('emas.gateEnter')} style={size} onPress={() => navigate.push('gold/rates')} />
      )}
      {isOffered && (
        <Button
          label={t('payment.finish')}
          disabled={disabled}
          disabledReason={disabledReason}
          loading={finish.busy}
          style={size}
          onPress={() => void finish.run(false)}
        />
      )}
      <StockDialog
        shortfalls={shortfalls}
        confirmLabel={t('tb.stockPay')}
        onCancel={() => setShortfalls([])}
        onConfirm={() => {
          setShortfalls([])
          void finish.run(true)
        }}
      />
    </>
  )
}

const REFUSALS = [
  SALE_REFUSALS.with({ 'table-taken': 'payment.failed' }),
  TABLE_BILL_REFUSALS,
  BUYBACK_REFUSALS,
  SOLD_PIECE_REFUSALS,
]
const OUTDATED: readonly string[] = ['cart-changed', 'gold-rate-missing']
const TALL: Style = { minHeight: 56 }
const LOW: Style = { minHeight: 48, marginBlock: -4 }
