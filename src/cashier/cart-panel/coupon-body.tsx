/*
 * Shows the coupon in the cart, a field for a code, and the coupons on offer to the cart's
 * customer. A typed code and a tapped offer both go through `apply.run` of the entry, so that
 * their refusals and errors come out in one place; taking a coupon off goes straight to the cart
 * store. The offered coupons are judged against the current cart on every render, and those with a
 * problem move down the list and are dimmed.
 */
import type { Statements } from '../../core/database/database'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import {
  type CartCoupon,
  type Coupon,
  type CouponProblem,
  couponProblem,
  normalizeCouponCode,
} from '../../customers/coupons/coupon-rules'
import { listUsableCoupons } from '../../customers/coupons/coupon-store'
import { conditionParts, discountText } from '../../customers/coupons/coupon-texts'
import type { Translator } from '../../i18n/translate'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Button } from '../../ui/controls/button'
import { DescribedPressable } from '../../ui/controls/described-pressable'
import { TextField } from '../../ui/fields/text-field'
import { Box, Row } from '../../ui/layout/box'
import { Rise } from '../../ui/motion/entrances'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'
import { cartDiscount, cartSubtotal } from '../cart/cart-figures'
import { useCartStore } from '../cart/cart-store'
import type { Cart } from '../cart/cart-types'
import type { CouponEntry } from './use-coupon-entry'

/** Puts a coupon into the cart, by its code or from those on offer. */
export function CouponBody({ cart, entry }: { cart: Cart; entry: CouponEntry }) {
  const t = useT()
  const { code, apply, refusal } = entry
  const { customerId, coupon } = cart
  const subtotal = cartSubtotal(cart)
  // The customer is an input of the query, the subtotal is not: a change of the lines only changes
  // `problem`, which is worked out below without the database.
  const offer = useFocusLoad(loadOffer, customerId)

  // Serves both the button and Enter. The button is disabled without a code, but Enter is not, so
  // the check has to be here as well.
  const applyCode = () => void (code && apply.run({ code }))

  // Before the load is done there are no coupons, so the `at` of 0 is not used to judge one.
  const { coupons = [], at = 0 } = offer.data ?? {}
  // False counts as 0 and true as 1, so coupons without a problem come first; the sort is stable
  // and keeps the loaded order within both parts. It works on the new array from `map`, which
  // leaves the loaded list as it was. A coupon with a minimum of 50,000 stands low at a subtotal
  // of 40,000 and moves up once the cart reaches it.
  const rows = coupons
    .map((offered) => ({
      coupon: offered,
      // The limits of use have already kept the others off the list.
      problem: couponProblem(offered, { now: at, subtotal, customerId, used: 0, usedByCustomer: 0 }),
    }))
    .sort((a, b) => Number(a.problem !== null) - Number(b.problem !== null))

  // A coupon can stay in the cart without giving the discount: `cartDiscount` then names another
  // source, and the text about the minimum shows under the banner. Of the errors one shows at a
  // time, the refusal first, then that of `apply`, then a failed load.
  return (
    <>
      {coupon && <AppliedCoupon coupon={coupon} />}
      {coupon && cartDiscount(cart).source !== 'COUPON' && (
        <AppText variant="caption" tone="danger">
          {t('coupon.cart.belowMin', { amount: formatRupiah(coupon.minPurchase) })}
        </AppText>
      )}
      <Row style={ENTRY}>
        <Box style={FILLING}>
          <TextField
            label={t('coupon.cart.code')}
            data-takes-codes
            autoCapitalize="characters"
            autoCorrect="off"
            autoComplete="off"
            spellCheck={false}
            enterKeyHint="done"
            value={code}
            onChangeText={(text) => entry.type(normalizeCouponCode(text))}
            onSubmitEditing={applyCode}
          />
        </Box>
        <Button label={t('coupon.cart.apply')} disabled={!code} loading={apply.busy} onPress={applyCode} />
      </Row>
      <ErrorText text={refusal ?? apply.error ?? (offer.failed ? t('common.error') : null)} />
      {rows.length > 0 && (
        <Box style={OFFER}>
          <AppText variant="caption" tone="secondary">
            {t('coupon.cart.available')}
          </AppText>
          {rows.map((row) => (
            <OfferedCoupon
              key={row.coupon.id}
              {...row}
              isApplied={row.coupon.id === coupon?.id}
              onPress={() => apply.run({ id: row.coupon.id })}
            />
          ))}
        </Box>
      )}
      <AppText variant="caption" tone="muted">
        {t('coupon.cart.exclusive')}
      </AppText>
    </>
  )
}

/**
 * The time is taken once and returned with the list, so that the query and `couponProblem` judge
 * by the same moment. Read anew in each render, it could make a listed coupon run out between two
 * of them.
 */
async function loadOffer(db: Statements, customerId: string | null) {
  const at = Date.now()
  return { at, coupons: await listUsableCoupons(db, customerId, at) }
}

function AppliedCoupon({ coupon }: { coupon: CartCoupon }) {
  const t = useT()
  const styles = useStyles()
  const setCoupon = useCartStore((store) => store.setCoupon)
  return (
    <Rise style={styles.banner}>
      <Icon name="pricetag" size={20} />
      <Box style={FILLING}>
        <AppText variant="label" tone="success">
          {coupon.code}
        </AppText>
        <AppText variant="caption" tone="secondary" numberOfLines={2}>
          {coupon.name} · {discountText(coupon, t)}
        </AppText>
      </Box>
      <Button
        label={t('coupon.cart.remove')}
        variant="ghost"
        style={NARROW}
        onPress={() => setCoupon(null)}
      />
    </Rise>
  )
}

interface OfferedCouponProps {
  coupon: Coupon
  problem: CouponProblem | null
  /**
   * Matched by id against the coupon in the cart, so it is false on every row while the cart has
   * none.
   */
  isApplied: boolean
  onPress: () => void
}

/** One with a problem still takes a tap, and then says what is missing. */
function OfferedCoupon({ coupon, problem, isApplied, onPress }: OfferedCouponProps) {
  const t = useT()
  const styles = useStyles()
  // `aria-disabled` only announces the state and blocks no tap by itself, unlike `disabled`. `||
  // undefined` leaves the attribute out where there is no problem.
  return (
    <DescribedPressable
      label={coupon.code}
      aria-disabled={problem !== null || undefined}
      aria-pressed={isApplied}
      onPress={onPress}
      style={[styles.offered, isApplied && styles.applied, problem && DIMMED]}
    >
      <AppText variant="label">{coupon.code}</AppText>
      <AppText variant="caption" tone="success">
        {discountText(coupon, t)}
      </AppText>
      <AppText variant="caption" tone={problem ? 'danger' : 'secondary'}>
        {conditionsOf(coupon, problem, t)}
      </AppText>
    </DescribedPressable>
  )
}

/**
 * Names what is missing for the two problems the cashier can solve, by selling more or choosing a
 * customer. Any other problem, and none at all, falls through to the coupon's general conditions.
 */
function conditionsOf(coupon: Coupon, problem: CouponProblem | null, t: Translator): string {
  if (problem === 'min-purchase')
    return t('coupon.row.min-purchase', { amount: formatRupiah(coupon.minPurchase) })
  if (problem === 'needs-customer') return t('coupon.row.needs-customer')
  // A coupon without conditions joins to a text without characters. `||` replaces that by the
  // name, where `??` would leave the line blank.
  return conditionParts(coupon, t, false).join(' · ') || coupon.name
}

const ENTRY: Style = { gap: 8, alignItems: 'flex-end' }
const FILLING: Style = { flex: 1 }
const OFFER: Style = { gap: 8 }
const NARROW: Style = { padding: '0 8px' }
/**
 * Sets the opacity alone, so it can be combined with `applied` on the same row.
 */
const DIMMED: Style = { opacity: 0.55 }

/**
 * `applied` is laid over `offered` and changes only colours. The border is there from the start,
 * so a row keeps its size when its coupon is taken.
 */
const useStyles = makeStyles(({ c, r }) => ({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: '8px 4px 8px 12px',
    borderRadius: r.md,
    color: c.success,
    backgroundColor: c.successSoft,
  },
  offered: { padding: '10px 12px', borderRadius: r.md, borderWidth: 1, borderColor: c.border },
  applied: { borderColor: c.accent, backgroundColor: c.accentSoft },
}))
