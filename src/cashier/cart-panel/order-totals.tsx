/*
 * Prints the closing figures of an order from the subtotal down to the grand total. The amounts
 * arrive already worked out in `totals` and from `cartDiscount`; the one sum made here is the cash
 * total of a preview. Rows whose amount is zero are left out. The rows for added tax and for
 * rounding are exported, so they can also be used without the rest.
 */
import { formatRupiah } from '../../core/format/money'
import { withComma } from '../../core/format/numbers'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { KeyValueRow } from '../../ui/cards/key-value-row'
import { Box, Row } from '../../ui/layout/box'
import { AnimatedNumber } from '../../ui/motion/animated-number'
import { AppText } from '../../ui/text/app-text'
import { cartDiscount } from '../cart/cart-figures'
import type { Cart, CartTotals, TaxBreakdown } from '../cart/cart-types'

interface OrderTotalsProps {
  /** The cart that the totals are of: it tells where the discount comes from. */
  cart: Cart
  totals: CartTotals
  /**
   * Signed, and 0 when not given. Without `preview` it is taken as already in the grand total and
   * shows above it. With `preview`, a total of 10,250 and a rounding of -50 show a cash total of
   * 10,200 below.
   */
  rounding?: number
  /** The rounding is not in the total yet: it shows below, with what cash would come to. */
  preview?: boolean
}

/** The rows of money that close the cart and the payment. */
export function OrderTotals({ cart, totals, rounding = 0, preview = false }: OrderTotalsProps) {
  const t = useT()
  // `base` and the points are two separate reductions, so an order can show a row for each.
  const { source, base, pointsUsed, pointsDiscount } = cartDiscount(cart)
  const { taxInclusive, taxAmount } = totals.tax
  // A coupon is named only if the cart still has it to read the code from; otherwise the plain
  // discount label stands in.
  const discountLabel =
    source === 'COUPON' && cart.coupon
      ? t('coupon.total.coupon', { code: cart.coupon.code })
      : t(source === 'MEMBER' ? 'coupon.total.member' : 'total.discount')

  return (
    <Box style={ROWS}>
      <KeyValueRow label={t('total.subtotal')} value={formatRupiah(totals.subtotal)} />
      {base > 0 && <KeyValueRow label={discountLabel} value={`-${formatRupiah(base)}`} tone="success" />}
      {pointsDiscount > 0 && (
        <KeyValueRow
          label={t('coupon.total.points', { count: pointsUsed })}
          value={`-${formatRupiah(pointsDiscount)}`}
          tone="success"
        />
      )}
      <AddedTaxRows tax={totals.tax} />
      {!preview && <RoundingRow rounding={rounding} />}
      <Row style={GRAND}>
        <AppText variant="heading">{t('total.grand')}</AppText>
        <AnimatedNumber variant="title" value={totals.grandTotal} format={formatRupiah} />
      </Row>
      {preview && rounding !== 0 && (
        <>
          <RoundingRow rounding={rounding} />
          <KeyValueRow label={t('total.cashTotal')} value={formatRupiah(totals.grandTotal + rounding)} />
        </>
      )}
      {taxInclusive && taxAmount > 0 && (
        <AppText variant="caption" tone="muted">
          {t('total.included', { amount: formatRupiah(taxAmount) })}
        </AppText>
      )}
    </Box>
  )
}

/** What is added to the prices; nothing where they hold it already. */
export function AddedTaxRows({ tax }: { tax: Omit<TaxBreakdown, 'taxableBase'> }) {
  const t = useT()
  const { taxInclusive, taxAmount, taxRate, serviceChargeAmount, serviceChargeRate } = tax
  // Stands after the hook, which has to run at every render. For inclusive prices, `OrderTotals`
  // mentions the tax in a caption under the total instead.
  if (taxInclusive) return null
  return (
    <>
      {serviceChargeAmount > 0 && (
        <KeyValueRow
          label={t('total.service', { rate: withComma(serviceChargeRate) })}
          value={formatRupiah(serviceChargeAmount)}
        />
      )}
      {taxAmount > 0 && (
        <KeyValueRow label={t('total.tax', { rate: withComma(taxRate) })} value={formatRupiah(taxAmount)} />
      )}
    </>
  )
}

/** Draws nothing for a rounding of 0. */
export function RoundingRow({ rounding }: { rounding: number }) {
  const t = useT()
  if (rounding === 0) return null
  // The sign is set by hand and the amount formatted without one, so -50 gives a minus in front of
  // the formatted 50 and a positive rounding gets a visible plus.
  const sign = rounding > 0 ? '+' : '-'
  return <KeyValueRow label={t('total.rounding')} value={sign + formatRupiah(Math.abs(rounding))} />
}

const ROWS: Style = { gap: 6 }
/**
 * A total too wide to stand beside its label moves to a line of its own.
 */
const GRAND: Style = {
  justifyContent: 'space-between',
  alignItems: 'baseline',
  flexWrap: 'wrap',
  columnGap: 12,
}
