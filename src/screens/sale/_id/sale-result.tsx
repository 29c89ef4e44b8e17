/*
 * Draws the result of a sale as a column: heading, queue number, summary card and then blocks for
 * money to hand back, points and debt. `SaleResult` derives a few flags from the order and uses
 * them to choose rows and blocks. `RefundBlock` and `Points` prepare their texts and leave the
 * drawing to `Block`, which gives every highlighted part the same look and a spoken name. Nothing
 * is loaded or stored here.
 */
import type { ReactNode } from 'react'
import { RoundingRow } from '../../../cashier/cart-panel/order-totals'
import { formatRupiah } from '../../../core/format/money'
import { givenBack, givenBackLabel } from '../../../editions/booking/deposits/given-back'
import type { DepositRefund } from '../../../editions/booking/sale/deposit-refund-store'
import type { TextKey } from '../../../i18n/dictionaries'
import { useTermT } from '../../../i18n/use-t'
import { useMediaQuery } from '../../../platform/media-query'
import type { SoldOrder } from '../../../sales/orders/order-detail'
import { isPaidBefore } from '../../../sales/orders/order-payments'
import { methodName } from '../../../sales/payment/method-name'
import type { SalePoints } from '../../../sales/payment/sale-points-store'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { Card } from '../../../ui/cards/card'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { Box, Row } from '../../../ui/layout/box'
import { type Tone, useTonePair } from '../../../ui/layout/tone'
import { FadeIn } from '../../../ui/motion/entrances'
import { Icon, type IconName } from '../../../ui/pictures/icon'
import { Illustration } from '../../../ui/pictures/illustration'
import { AppText } from '../../../ui/text/app-text'
import { FitText } from '../../../ui/text/fit-text'

/** The sale that was just made: its number, how it was paid, and what to hand back. */
export function SaleResult({ order, points }: { order: SoldOrder; points: SalePoints | null }) {
  const t = useTermT()
  const styles = useStyles()
  const { payments, paymentMethod, cashReceived, changeAmount, queueNo } = order
  const { rental, deposit, depositRefund, gold, containers, deliveryAddress } = order
  // A sale without gold or without a trade-in counts as 0, which hides the trade-in row; the line
  // below does the same for its payout.
  const tradeIn = gold?.trade?.amount ?? 0
  const tradeChange = gold?.trade?.cashOut ?? 0
  // With both the picture and a queue number, the change to hand out would lie under the buttons.
  const isTall = useMediaQuery('(min-height: 960px)')
  // On a low phone there is room for what to hand over, and the rest scrolls.
  const isLow = useMediaQuery('(max-height: 740px)')
  // A split sale gets one row per payment instead of a single method row. The rows use the method
  // as their React key, so a method may appear only once in `payments`.
  const isSplit = payments.length > 1
  // The flag includes the null check, so TypeScript lets the markup read `rental.depositRefund`
  // wherever `isReturned` is true.
  const isReturned = rental !== null && rental.depositRefund > 0
  const isCash = paymentMethod === 'CASH'
  // For an order that was paid before, the single method row and the cash received are left out,
  // since they do not describe money taken now.
  const isPaidNow = !isPaidBefore(order)
  // Decides whether to say that the cash was exact, and matters only when there is no change. A
  // split sale with a cash part, `cashReceived` of 30,000 and a change of 0 gets the note. With a
  // deposit refund it stays away, because money still has to be handed back.
  const tookCash =
    !depositRefund &&
    isPaidNow &&
    (isCash || (cashReceived !== null && payments.some(({ method }) => method === 'CASH')))

  // The picture needs a screen that is not low and, if there is a queue number, one that is tall.
  // With a queue number it is hidden at 800 px of height and shown at 960; at 740 it is hidden in
  // any case. Change, trade-in payout, deposit refund and rental refund are tested separately, so
  // several blocks can stand together, each with its own amount rather than a sum.
  return (
    <FadeIn style={COLUMN}>
      <Box style={styles.hero}>
        {!isLow && (queueNo === null || isTall) && (
          <Illustration art={isReturned ? 'returned' : 'paid'} tone="green" label={t('sale.title')} />
        )}
        <AppText as="h1" variant="title" style={INK}>
          {t('sale.title')}
        </AppText>
        <AppText selectable style={INK}>
          {t('sale.number', { number: order.number })}
        </AppText>
      </Box>
      {queueNo !== null && (
        <Block tone="accent" label={t('fnb.queue')} spoken={t('fnb.queueBig', { number: queueNo })}>
          <AppText variant="display" style={[INK, QUEUE_NUMBER]}>
            {queueNo}
          </AppText>
        </Block>
      )}
      <Card style={[SUMMARY, isLow && LAST]}>
        <KeyValueRow strong label={t('sale.total')} value={formatRupiah(order.grandTotal)} />
        <RoundingRow rounding={order.rounding} />
        {containers && containers.deposit > 0 && (
          <KeyValueRow label={t('agen.saleDeposit')} value={formatRupiah(containers.deposit)} />
        )}
        {tradeIn > 0 && <KeyValueRow label={methodName('OTHER', t)} value={formatRupiah(tradeIn)} />}
        {deposit && (
          <KeyValueRow
            label={`${t(deposit.label)} · ${methodName(deposit.method, t)}`}
            value={formatRupiah(deposit.amount)}
          />
        )}
        {isSplit
          ? payments.map(({ method, amount }) => (
              <KeyValueRow key={method} label={methodName(method, t)} value={formatRupiah(amount)} />
            ))
          : isPaidNow &&
            paymentMethod && <KeyValueRow label={t('sale.method')} value={methodName(paymentMethod, t)} />}
        {order.tableLabel && <KeyValueRow label={t('fnb.table')} value={order.tableLabel} />}
        {order.orderType && (
          <KeyValueRow label={t('fnb.orderType')} value={t(`fnb.orderType.${order.orderType}`)} />
        )}
        {isPaidNow && (isCash || isSplit) && cashReceived !== null && (
          <KeyValueRow label={t('payment.received')} value={formatRupiah(cashReceived)} />
        )}
        {deliveryAddress && (
          <AppText variant="caption" tone="secondary">
            {t('agen.saleDeliver')}: {deliveryAddress}
          </AppText>
        )}
      </Card>
      {changeAmount > 0 ? (
        <Block tone="success" label={t('sale.change')} amount={changeAmount} />
      ) : (
        tookCash && <Block tone="success" icon="checkmark-circle" label={t('payment.exact')} />
      )}
      {tradeChange > 0 && <Block tone="success" label={t('shift.gold.tradeChange')} amount={tradeChange} />}
      {depositRefund && (
        <RefundBlock refund={depositRefund} label="booking.depositRest" spoken="booking.depositRefund" />
      )}
      {isReturned && (
        <RefundBlock
          refund={{ amount: rental.depositRefund, method: rental.depositMethod }}
          label="rental.refundTitle"
          spoken="rental.refundLabel"
        />
      )}
      {points && (
        <Box style={isLow && LAST}>
          <Points points={points} />
        </Box>
      )}
      {order.balanceDue > 0 && (
        <Block
          tone="warning"
          icon="time-outline"
          label={t('sale.debt', { name: order.customerName ?? '' })}
          amount={order.balanceDue}
        />
      )}
    </FadeIn>
  )
}

/**
 * Shared by the rest of a booking deposit and the deposit returned after a rental. The visible
 * label and the spoken text come from different keys, and both take the amount and the method into
 * account.
 */
function RefundBlock({
  refund: { amount, method },
  label,
  spoken,
}: {
  refund: DepositRefund
  /**
   * Text keys, not finished words: they are translated here, and the spoken one is filled with the
   * amount.
   */
  label: TextKey
  spoken: TextKey
}) {
  const t = useTermT()
  return (
    <Block
      tone="info"
      label={givenBackLabel(t(label), amount, method, t)}
      spoken={t(spoken, { amount: givenBack(amount, method, t) })}
      amount={amount}
    />
  )
}

/**
 * Shows the points a sale earned, the new balance and a tier that was reached.
 */
function Points({ points: { earned, balance, tierReached } }: { points: SalePoints }) {
  const t = useTermT()
  const tierUp = tierReached === null ? '' : t('smember.tierUp', { tier: tierReached })
  // With nothing earned the tier text moves up to be the label, and the balance is left out.
  if (earned <= 0) return <Block tone="violet" icon="ribbon-outline" label={tierUp} />
  return (
    <Block tone="violet" icon="ribbon-outline" label={t('smember.earned', { points: earned })}>
      <AppText variant="caption" style={INK}>
        {t('smember.balance', { points: balance })}
      </AppText>
      {tierUp && (
        <AppText variant="label" style={INK}>
          {tierUp}
        </AppText>
      )}
    </Block>
  )
}

/**
 * `amount` draws a large figure, while `children` follow below it for content that is not money,
 * such as the queue number or the points balance.
 */
interface BlockProps {
  tone: Tone
  icon?: IconName
  label: string
  /** What a screen reader calls the whole. */
  spoken?: string
  /**
   * Compared with `undefined`, so a 0 would still be drawn as an amount. Leave it out for a block
   * without a figure.
   */
  amount?: number
  children?: ReactNode
}

/** Something that must be seen from arm's length. */
function Block({ tone, icon, label, spoken = label, amount, children }: BlockProps) {
  const styles = useStyles()
  // `fg` colours the whole block, and its texts and icon label take it over through `INK`.
  const { fg, bg } = useTonePair(tone)
  // The tone is drawn as a gradient between two equal colours, which is a flat layer. CSS paints a
  // background image above the background colour, so a translucent tone lies on the opaque colour
  // from `styles.block` and the band cannot show through. The group role and label give the block
  // one spoken name, which falls back to the visible label.
  return (
    <Box
      role="group"
      aria-label={spoken}
      style={styles.block}
      frame={{ color: fg, backgroundImage: `linear-gradient(${bg}, ${bg})` }}
    >
      <Row style={LABEL}>
        {icon && <Icon name={icon} size={20} />}
        <AppText variant="label" style={INK}>
          {label}
        </AppText>
      </Row>
      {amount !== undefined && (
        <FitText variant="display" minScale={0.5} text={formatRupiah(amount)} style={INK} />
      )}
      {children}
    </Box>
  )
}

const COLUMN: Style = { width: '100%', maxWidth: 420, marginInline: 'auto', gap: 12 }
/**
 * `inherit` lets one style serve both places: the hero passes down `c.onHero`, and a block passes
 * down the foreground of its tone.
 */
const INK: Style = { color: 'inherit', textAlign: 'center' }
const SUMMARY: Style = { gap: 6 }
/**
 * Siblings have order 0 by default, so on a low screen the summary and the points move below the
 * other blocks. Only the visual order changes; the markup, and with it the reading order, stays
 * the same.
 */
const LAST: Style = { order: 1 }
const LABEL: Style = { gap: 6 }
const QUEUE_NUMBER: Style = { fontSize: 64, lineHeight: 1.1 }

/**
 * Only styles that need theme values are made here; the fixed ones are the constants above.
 */
const useStyles = makeStyles(({ c, r }) => ({
  hero: { alignItems: 'center', gap: 2, color: c.onHero },
  // A tone's pale shade may be translucent, and a block may lie on the band.
  block: { alignItems: 'center', padding: '12px 16px', borderRadius: r.lg, backgroundColor: c.background },
}))
