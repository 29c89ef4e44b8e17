/*
 * Shows the amount due in a card, followed by short notes on what was taken off, added or has to
 * be handed back. The sums arrive ready in figures; this code only chooses which of them to
 * mention and how to word them. The item count and the bill's split are read live from the cart
 * store, while names, table and order type come from the paid cart in figures. Each note is either
 * a text or something falsy, and the falsy ones are skipped when the list is drawn.
 */
import { itemCount } from '../../cashier/cart/cart-figures'
import { useCartStore } from '../../cashier/cart/cart-store'
import { formatQty } from '../../catalog/products/quantities'
import { hasFeature } from '../../core/edition/features'
import { formatRupiah } from '../../core/format/money'
import { joinPresent } from '../../core/format/words'
import { givenBack } from '../../editions/booking/deposits/given-back'
import { DEFAULT_ORDER_TYPE } from '../../editions/fnb/sale/order-types'
import { containerDepositDue } from '../../editions/trade/sale/container-sales'
import type { TextKey } from '../../i18n/dictionaries'
import { useLocale, useTermT } from '../../i18n/use-t'
import { useIsLowPhone, useIsTightPhone } from '../../sales/payment/low-phone'
import type { PaymentFigures } from '../../sales/payment/payment-figures'
import type { Style } from '../../theme/style'
import { HeroCard } from '../../ui/cards/hero-card'
import { AppText } from '../../ui/text/app-text'

interface PaymentHeroProps {
  figures: PaymentFigures
  /** The customer is named right under it too, which is enough on a low phone. */
  hasMembers: boolean
}

/** The amount due, and whatever makes it differ from the cart's total. */
export function PaymentHero({ figures, hasMembers }: PaymentHeroProps) {
  const t = useTermT()
  const locale = useLocale()
  const isLow = useIsLowPhone()
  const isTight = useIsTightPhone()
  // Without the line that a delivery fee adds.
  const count = useCartStore((store) => itemCount(store.cart))
  // This is the split held in the cart store, not the division over several payment methods that
  // the draft knows as isSplit.
  const isPartOfBill = useCartStore(({ split }) => split !== null)
  const { paidCart: cart, amountDue, fromDeposit, refund, containerDeposit, saleMethod } = figures
  // Gives false for an amount of 0 or less, which drops the note.
  const about = (key: TextKey, amount: number) => amount > 0 && t(key, { amount: formatRupiah(amount) })
  // On credit the deposit is worked out as if the sale were paid in cash. A result above 0 means
  // that cash would have brought a deposit, and so the note is shown.
  const lendsFree =
    hasFeature('containers') && saleMethod === 'KASBON' && containerDepositDue(cart, 'CASH') > 0
  // Kept in a variable of its own because the drawing below compares each note with it, to spare
  // this one the smaller text.
  const handBack =
    refund > 0 &&
    t(cart.serviceLink ? 'booking.depositRefund' : 'emas.tradeRefund', {
      amount: givenBack(refund, cart.serviceLink?.depositMethod, t),
    })
  // A low phone has no caption, where the name otherwise stands. It moves to the label, or on a
  // tight phone to the last note.
  const nameOnLow = !hasMembers && cart.customerName
  // The text of a note is also its React key, so two notes must not read the same.
  const notes = [
    about(cart.serviceLink ? 'booking.depositUsed' : 'emas.tradeUsed', fromDeposit),
    handBack,
    about('agen.depositDue', containerDeposit),
    isPartOfBill && t('tb.splitPaying', { label: cart.tableLabel ?? '' }),
    lendsFree && t('agen.depositKasbon'),
    joinPresent([
      // Beside the amount it would take up two lines more.
      isTight && nameOnLow,
      hasFeature('tables') && cart.tableLabel,
      hasFeature('orderType') && t(`fnb.orderType.${cart.orderType ?? DEFAULT_ORDER_TYPE}`),
    ]),
  ]
  const items = t('cashier.cartItems', { count: formatQty(count, locale) })
  return (
    <HeroCard
      label={joinPresent([t('payment.due'), isLow && items, isLow && !isTight && nameOnLow])}
      value={formatRupiah(amountDue)}
      caption={isLow ? undefined : joinPresent([items, cart.customerName])}
      compact={isTight ? 'line' : isLow}
      style={[CARD, isTight && TIGHT_CARD]}
    >
      {/* What the cashier has to hand over is never small. */}
      {notes.map(
        (note) =>
          note && (
            <AppText
              key={note}
              variant={isLow && note !== handBack ? 'caption' : 'label'}
              style={[NOTE, isTight && note !== handBack && TIGHT_NOTE]}
            >
              {note}
            </AppText>
          ),
      )}
    </HeroCard>
  )
}

const CARD: Style = { padding: '12px 20px', gap: 2 }
const NOTE: Style = { color: 'inherit' }
/**
 * Narrows the sides from 20 to 12 and leaves the 12 above and below as they are.
 */
const TIGHT_CARD: Style = { paddingInline: 12 }
const TIGHT_NOTE: Style = { fontSize: 12 }
