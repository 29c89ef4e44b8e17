/*
 * Gives the cart panel its two ways out, holding the bill and going on to payment. A hold runs
 * under the cart lock and may stop at a question, which is kept in state and shown as a dialog.
 * Confirming runs the same request again with a flag that skips that question, so a hold can take
 * up to three passes. Each pass reads cart and settings from the stores afresh and checks them
 * again.
 */
import { memo, useEffect, useState } from 'react'
import { isCartBusy, releaseCart, withCartLock } from '../../cashier/cart/cart-lock'
import { useCartStore } from '../../cashier/cart/cart-store'
import { CartPanel } from '../../cashier/cart-panel/cart-panel'
import type { CartSlots } from '../../cashier/cart-panel/cart-slots'
import { useDatabase } from '../../core/database/database-context'
import { hasFeature } from '../../core/edition/features'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { taxConfigFrom } from '../../core/shop/settings-store'
import { billStockShortfalls } from '../../editions/fnb/sale/bill-stock-store'
import type { StockShortfall } from '../../editions/fnb/sale/stock-shortfalls'
import { useTermT } from '../../i18n/use-t'
import { useAction } from '../../ui/controls/use-action'
import { holdOrder } from '../held/held-order-store'
import { besideNote, HoldingLossDialog, StockDialog } from '../held/holding-questions'
import { lossByHolding } from '../held/resume-held-order'
import { heldMoneyOf } from '../payment/payment-figures'
import { asRoundingStep, saleRounding } from '../payment/tendering'
import { SALE_REFUSALS } from './sale-error'

interface CheckoutPanelProps {
  slots: CartSlots
  /** Beside the products: it stays where it is after a hold. */
  embedded?: boolean
  onTablesChanged?: () => unknown
}

/** A hold on its way through the questions. */
interface HoldRequest {
  /**
   * Gets the id of the held order and then decides where to go, in place of the closing of screens
   * that otherwise follows.
   */
  goOn: ((orderId: string) => void) | undefined
  /**
   * The answers given so far. They travel with the request, so the stock question does not bring
   * the question about loss back.
   */
  acceptsLoss?: boolean
  skipStockCheck?: boolean
}

/** The cart panel with what holds and pays. */
export const CheckoutPanel = memo(function CheckoutPanel({
  slots,
  embedded = false,
  onTablesChanged,
}: CheckoutPanelProps) {
  const t = useTermT()
  const db = useDatabase()
  const navigate = useNavigate()
  // The rounding given to the panel is reckoned as for cash, with the money already held on the
  // cart as deposit, since the method is chosen later.
  const step = useAppStore(({ settings }) => asRoundingStep(settings.cashRounding))
  const [askedLoss, setAskedLoss] = useState<HoldRequest | null>(null)
  const [askedStock, setAskedStock] = useState<(HoldRequest & { shortfalls: StockShortfall[] }) | null>(null)

  // Nothing is stored until both questions are answered or do not arise: each early return leaves
  // the cart as it is.
  async function holdNow(request: HoldRequest) {
    const { cart, heldOrderId } = useCartStore.getState()
    const { settings, currentUser } = useAppStore.getState()
    if (cart.lines.length === 0) return
    if (!request.acceptsLoss && lossByHolding(cart)) return setAskedLoss(request)
    // Stock is asked about only for a bill with a table, in a shop that has tables. The id of the
    // held order goes along, as this cart may be a held bill taken up again.
    if (!request.skipStockCheck && hasFeature('tables') && cart.tableLabel) {
      const shortfalls = await billStockShortfalls(db, cart.lines, heldOrderId)
      if (shortfalls.length > 0) return setAskedStock({ ...request, shortfalls })
    }
    const userId = currentUser?.id ?? null
    const orderId = await holdOrder(db, {
      cart,
      tax: taxConfigFrom(settings),
      userId,
      replaceId: heldOrderId,
      besideNote: besideNote(t, cart),
    })
    // Comes after the hold is stored: if storing throws, the cart is still there to try again.
    releaseCart(cart)
    onTablesChanged?.()
    if (request.goOn) request.goOn(orderId)
    else if (!embedded) navigate.dismissAll()
  }

  // What remains of the action after run is passed to the panel together with a start of its own.
  const { run, ...hold } = useAction((request: HoldRequest) => withCartLock(() => holdNow(request)), {
    refusals: [SALE_REFUSALS.with({ 'invalid-amount': 'common.error' })],
  })
  // A docked panel outlives its cart, and the next one must not inherit the failure.
  useEffect(() => useCartStore.subscribe(hold.clearError), [hold.clearError])

  // A busy cart may be about to be released by a hold, so a press on pay is ignored until that is
  // over.
  function pay() {
    if (isCartBusy()) return
    useCartStore.getState().forgetRemoval()
    navigate.push('payment')
  }

  return (
    <>
      <CartPanel
        embedded={embedded}
        slots={slots}
        hold={{ ...hold, start: (goOn) => run({ goOn }) }}
        roundingOf={(cart, grandTotal) =>
          saleRounding({ step, grandTotal, cash: true, fromDeposit: heldMoneyOf(cart) })
        }
        onPay={pay}
        onTablesChanged={() => onTablesChanged?.()}
      />
      <HoldingLossDialog
        visible={askedLoss !== null}
        onCancel={() => setAskedLoss(null)}
        onConfirm={() => {
          // Closing first is fine, because askedLoss still holds the request from this render.
          setAskedLoss(null)
          if (askedLoss) void run({ ...askedLoss, acceptsLoss: true })
        }}
      />
      <StockDialog
        shortfalls={askedStock?.shortfalls ?? []}
        confirmLabel={t('tb.stockKeep')}
        onCancel={() => setAskedStock(null)}
        onConfirm={() => {
          // The old shortfalls are spread in as well, but holdNow does not read them.
          setAskedStock(null)
          if (askedStock) void run({ ...askedStock, skipStockCheck: true })
        }}
      />
    </>
  )
})
