/*
 * Shows what is to be paid for the cart, lets the method be chosen and offers the button that
 * finishes the sale. `paymentFigures` derives the amounts from cart, draft and settings on each
 * render, and the blocks below are fed from that one result, so they agree with each other.
 * Credit, expiry, membership and address are loaded beside it, and may add a reason why the sale
 * cannot be finished. When the page goes away, a part split off a bill that is still unpaid is put
 * back into the whole.
 */
import { useInsertionEffect, useRef, useState } from 'react'
import { useAttachCustomer } from '../cashier/cart/attach-customer'
import { whenCartIsFree } from '../cashier/cart/cart-lock'
import { useCartStore } from '../cashier/cart/cart-store'
import type { CartLine } from '../cashier/cart/cart-types'
import { refreshCart } from '../cashier/cart/refresh-cart'
import { OrderTotals } from '../cashier/cart-panel/order-totals'
import { resolveExpiredSaleMode } from '../catalog/batches/batch-rules'
import { checkCartForExpiry } from '../catalog/batches/expiry-check'
import { useScannedCodes } from '../catalog/codes/scanned-codes'
import type { Statements } from '../core/database/database'
import { useFocusLoad } from '../core/database/use-focus-load'
import { hasFeature } from '../core/edition/features'
import { formatRupiah } from '../core/format/money'
import { useAppStore } from '../core/shop/app-store'
import type { MoneyMethod } from '../core/shop/payment-methods'
import { CustomerPicker } from '../customers/customer-picker'
import { type CreditMode, resolveCreditMode } from '../customers/kasbon/credit-rules'
import { kasbonCreditCheck } from '../customers/kasbon/kasbon-store'
import { membershipFrom } from '../customers/membership/membership-rules'
import { getMemberSummary } from '../customers/membership/membership-store'
import { getCustomerAddress } from '../editions/trade/sale/delivery-address-store'
import type { Translator } from '../i18n/translate'
import { useTermT } from '../i18n/use-t'
import { PaymentFitContext, usePaymentFit } from '../sales/payment/low-phone'
import { usePaymentDraft } from '../sales/payment/payment-draft'
import {
  deliveryAddress,
  isDelivered,
  type PaymentProblem,
  paymentFigures,
  restOfSplit,
} from '../sales/payment/payment-figures'
import type { PaymentSlots } from '../sales/payment/payment-slots'
import { QrisPanel } from '../sales/payment/qris-panel'
import { partAmount } from '../sales/payment/tendering'
import { TransferPanel } from '../sales/payment/transfer-panel'
import type { Style } from '../theme/style'
import { Card } from '../ui/cards/card'
import { useAction } from '../ui/controls/use-action'
import { EmptyState } from '../ui/feedback/empty-state'
import { Box } from '../ui/layout/box'
import { Grid } from '../ui/layout/grid'
import { Sections } from '../ui/layout/sections'
import { Screen } from '../ui/page/screen'
import { ErrorText } from '../ui/text/error-text'
import { CashTender } from './_payment/cash-tender'
import { FinishButton } from './_payment/finish-button'
import { KasbonBlock } from './_payment/kasbon-block'
import { MembershipBlock } from './_payment/membership-block'
import { MethodBlock } from './_payment/method-block'
import { ObatCheckoutNotice } from './_payment/obat-checkout-notice'
import { PaymentHero } from './_payment/payment-hero'
import { SplitEditor } from './_payment/split-editor'
import { useSaleAtHand } from './frame/sale-at-hand'
import { useSlots } from './frame/slots'

/** Takes the money for the cart. */
export function PaymentScreen() {
  const t = useTermT()
  const slots = useSlots('payment')
  const hasLines = useCartStore(({ cart }) => cart.lines.length > 0)
  // What is scanned now is not paid with this: it is said to be unsold.
  useScannedCodes(() => false, { isTill: true })
  // Of all effects only this kind lasts while the page is merely covered.
  useInsertionEffect(() => () => void returnToWholeBill(), [])
  // Called before the check for lines, as are the other hooks here, so they also run for an empty
  // cart.
  useFocusLoad(refreshCart)
  useSaleAtHand()

  if (hasLines) return <Payment slots={slots} />
  return (
    <Screen>
      <EmptyState art="cart" title={t('cart.empty')} body={t('cart.emptyBody')} />
    </Screen>
  )
}

function Payment({ slots }: { slots: PaymentSlots }) {
  const t = useTermT()
  const settings = useAppStore((store) => store.settings)
  const cart = useCartStore((store) => store.cart)
  const draft = usePaymentDraft()
  const attach = useAction(useAttachCustomer())
  const [isPicking, setPicking] = useState(false)
  // Shared by the membership block, the slot blocks and the credit block, which all open the one
  // picker at the end of the page.
  const onPickCustomer = () => setPicking(true)
  // Lets the enter key of the cash pad set off the footer's button. The button fills the ref;
  // until then a press does nothing.
  const finish = useRef<() => void>(null)

  const figures = paymentFigures(cart, draft, settings)
  const { paidCart, totals, rounding, amountDue, dueNow } = figures
  const { customerId, customerName } = cart
  const { shopName } = settings
  const membership = membershipFrom(settings)
  // Null for a split payment, so blocks meant for one whole method stay away: cash tendering and
  // the credit block test this value. QRIS and transfer can also show for a part of a split.
  const single = draft.isSplit ? null : draft.method

  const creditMode = resolveCreditMode(settings.creditLimitMode)
  // A loader that gets null as customer answers null without asking the database. The customer is
  // therefore passed only where the answer matters: here for KASBON, below for memberships that
  // are on and for sales that are delivered.
  const credit = useFocusLoad(loadCredit, single === 'KASBON' ? customerId : null, dueNow, creditMode)
  const expiry = useFocusLoad(loadExpiry, cart.lines)
  const member = useFocusLoad(loadMember, membership.enabled ? customerId : null)
  const stored = useFocusLoad(loadAddress, isDelivered(draft) ? customerId : null)
  const address = deliveryAddress(draft, customerId, stored.data ?? null)
  // Expired goods stop the sale only in the 'BLOCK' mode. In other modes the notice is still
  // shown, but unblocked.
  const isExpired =
    resolveExpiredSaleMode(settings.expiredSaleMode) === 'BLOCK' && Boolean(expiry.data?.expired.length)
  // Only one reason is given at a time. Expired goods come first, then what the figures themselves
  // find, such as a problem with the draft, and last a credit check that says 'block'. If goods
  // are expired and the limit is exceeded too, the limit shows up once the goods are dealt with.
  const problem = isExpired
    ? { label: 'obat.expiredBlockTitle' as const }
    : (figures.problem ?? (credit.data?.state === 'block' ? { label: 'payment.overLimit' as const } : null))
  const { isOneColumn, fit, above } = usePaymentFit(single === 'CASH')
  const isLow = fit !== 'ample'
  // The loads share one general message, and the error of attaching a customer is shown before it.
  const hasFailed = credit.failed || expiry.failed || member.failed || stored.failed

  /** Null where the method takes no part. */
  const askedBy = (method: MoneyMethod) =>
    single === method ? amountDue : partAmount(figures.parts ?? [], method) || null
  // With 50000 due and QRIS as the single method this gives 50000 and null, so only the QRIS panel
  // appears. Split into 30000 by QRIS and 20000 by transfer, both panels appear, each with its own
  // part. A part of 0 becomes null, which keeps an empty panel away. The transfer panel is told
  // that it is a part when its amount is below the grand total plus the container deposit.
  const [qris, transfer] = [askedBy('QRIS_STATIC'), askedBy('TRANSFER')]
  // 'tight' counts as low too, so its column gets all three styles, with gaps of 12, 8 and 4. The
  // narrowest has to stand last.
  const column = [COLUMN, isLow && CLOSE, fit === 'tight' && CLOSEST]
  // False when the grand total equals the subtotal, as there is nothing to break down. It is made
  // once and placed in one of two spots: under the methods with two columns, at the very end with
  // one.
  const breakdown = totals.grandTotal !== totals.subtotal && (
    <Card>
      <OrderTotals cart={paidCart} totals={totals} rounding={rounding} />
    </Card>
  )

  return (
    <PaymentFitContext value={fit}>
      <Screen
        scroll
        defer
        footer={
          <FinishButton
            ref={finish}
            disabled={problem !== null || attach.busy}
            disabledReason={problem && problemText(t, problem)}
            address={address}
          />
        }
      >
        <Grid
          min={340}
          max={2}
          gap={isLow ? 6 : 12}
          style={[COLUMNS, isOneColumn && ONE_COLUMN, isLow && RAISED, fit === 'tight' && HIGHER]}
        >
          <Box ref={above} style={column}>
            <PaymentHero figures={figures} hasMembers={membership.enabled} />
            <ErrorText text={attach.error ?? (hasFailed ? t('common.error') : null)} />
            {expiry.data && <ObatCheckoutNotice check={expiry.data} isBlocked={isExpired} />}
            {membership.enabled && (
              <MembershipBlock
                member={member.data}
                figures={figures}
                membership={membership}
                onPickCustomer={onPickCustomer}
              />
            )}
            <Sections of={slots.blocks} props={{ cart: paidCart, address, onPickCustomer }} />
            <MethodBlock method={draft.method} isSplit={draft.isSplit} />
            {/* Only cash is rounded: above the methods it would come and go under the finger. */}
            {!isOneColumn && breakdown}
          </Box>
          <Box style={column}>
            {draft.isSplit && (
              <SplitEditor
                draft={draft}
                figures={figures}
                restFor={(method) => restOfSplit(cart, draft, settings, method)}
              />
            )}
            {single === 'CASH' && <CashTender figures={figures} onEnter={() => finish.current?.()} />}
            {qris !== null && (
              <QrisPanel
                image={settings.qrisImage}
                total={qris}
                shopName={shopName}
                comesIntoView={isOneColumn && !draft.isSplit}
              />
            )}
            {transfer !== null && (
              <TransferPanel
                total={transfer}
                isPart={transfer < totals.grandTotal + figures.containerDeposit}
                shopName={shopName}
                customerId={customerId}
                customerName={customerName}
              />
            )}
            {single === 'KASBON' && (
              <KasbonBlock
                figures={figures}
                credit={credit.data}
                terms={slots.kasbonTerms}
                onPickCustomer={onPickCustomer}
              />
            )}
            {isOneColumn && breakdown && (
              // The keys leave it no more room than shows that it is there.
              <Box style={single === 'CASH' && PEEPING}>
                <Box style={BREAKDOWN}>{breakdown}</Box>
              </Box>
            )}
          </Box>
        </Grid>
        <CustomerPicker
          visible={isPicking}
          named={customerId ? null : customerName}
          onClose={() => setPicking(false)}
          onPick={(customer) => {
            setPicking(false)
            // The picker is closed without waiting for this. While it runs, `attach.busy` keeps
            // the finish button disabled, so the sale is not finished before the customer is on
            // it; an error appears under the hero.
            void attach.run(customer)
          }}
        />
      </Screen>
    </PaymentFitContext>
  )
}

/**
 * The amount is compared with undefined, not tested for truth, so an amount of 0 is still written
 * out. Without an amount only the label remains.
 */
const problemText = (t: Translator, { label, amount }: PaymentProblem) =>
  [t(label), amount !== undefined && formatRupiah(amount)].filter(Boolean).join(' ')

/** A part of a table's bill that was not paid after all joins the rest again. */
async function returnToWholeBill() {
  // Noted before the wait, to know afterwards whether the cart still holds the same part.
  const { split } = useCartStore.getState()
  await whenCartIsFree()
  // The state is read again, since the cart may have changed while it was locked. Only if the very
  // same split object is still there is the original loaded, under its held order; if the split
  // was cleared or replaced meanwhile, the cart is left as it is.
  const store = useCartStore.getState()
  if (split && store.split === split) store.load(split.original, split.heldOrderId)
}

const loadCredit = async (db: Statements, customerId: string | null, amount: number, mode: CreditMode) =>
  customerId ? kasbonCreditCheck(db, customerId, amount, mode) : null

/**
 * Null in editions without expiry dates, which means no notice and no block.
 */
const loadExpiry = async (db: Statements, lines: readonly CartLine[]) =>
  hasFeature('expiry') ? checkCartForExpiry(db, lines) : null

const loadMember = async (db: Statements, customerId: string | null) =>
  customerId ? getMemberSummary(db, customerId) : null

const loadAddress = async (db: Statements, customerId: string | null) =>
  customerId ? getCustomerAddress(db, customerId) : null

const COLUMNS: Style = { flex: '1 0 auto' }
/**
 * The first box takes the height of its content and the second takes what is left of the page.
 */
const ONE_COLUMN: Style = { gridTemplateRows: 'auto 1fr' }
/**
 * Cuts the breakdown to a strip 24 high under the cash keys. `BREAKDOWN` does not shrink along
 * with it, so its content keeps its size and is reached by scrolling.
 */
const PEEPING: Style = { height: 24 }
const BREAKDOWN: Style = { flexShrink: 0, paddingBottom: 16 }
const COLUMN: Style = { gap: 12 }
const CLOSE: Style = { gap: 8 }
const CLOSEST: Style = { gap: 4 }
/**
 * Pulls the grid up where height is scarce: by 8 on a low page, by 11 on a tight one.
 */
const RAISED: Style = { marginTop: -8 }
const HIGHER: Style = { marginTop: -11 }
