/*
 * Draws one coupon as a card that opens on a press and has a switch of its own. The status is
 * worked out from the coupon and `now`, and picks the colour of both the stripe and the badge, so
 * the two agree. The card keeps no copy of the on/off state: it asks through `onToggle` and goes
 * on showing what `coupon` says.
 */
import { useT } from '../../i18n/use-t'
import type { StatusTone } from '../../theme/colors/tones'
import type { Style } from '../../theme/style'
import { useCardStyles } from '../../ui/cards/card'
import { STRIPED, Stripe } from '../../ui/cards/stripe'
import { PressableCard } from '../../ui/controls/pressable-card'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { Toggle } from '../../ui/controls/switch-row'
import { useAction } from '../../ui/controls/use-action'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Box, Row } from '../../ui/layout/box'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'
import type { Coupon } from './coupon-rules'
import { type CouponStatus, couponStatus, describeCoupon } from './coupon-texts'

interface CouponCardProps {
  coupon: Coupon
  /** The moment that its status is told for. */
  now: number
  onPress: () => void
  /**
   * Gets the state that is wanted, not the present one.
   */
  onToggle: (isActive: boolean) => Promise<void>
}

/** A coupon with its terms, and the switch that turns it on and off. */
export function CouponCard({ coupon, now, onPress, onToggle }: CouponCardProps) {
  const t = useT()
  const cards = useCardStyles()
  // The wanted state is the opposite of the coupon as last drawn. Until a new `coupon` comes in,
  // another run asks for the same state again instead of turning it back.
  const toggle = useAction(() => onToggle(!coupon.isActive))
  // An active coupon can still be expired, upcoming or used up, so the badge may differ from the
  // switch.
  const status = couponStatus(coupon, now)
  // `conditions` may be empty, and then its line is left out.
  const { discount, conditions } = describeCoupon(coupon, t)
  return (
    <PressableCard label={coupon.code} onPress={onPress} style={[cards.card, STRIPED, CARD]}>
      <Stripe tone={COUPON_TONE[status]} />
      <Box style={TEXTS}>
        <Row style={TOP}>
          <AppText variant="heading" tone="accent" numberOfLines={1} style={CODE}>
            {coupon.code}
          </AppText>
          <CouponBadge status={status} />
        </Row>
        <AppText numberOfLines={1}>{coupon.name}</AppText>
        <AppText variant="label" tone="success">
          {discount}
        </AppText>
        {conditions && (
          <AppText variant="caption" tone="secondary">
            {conditions}
          </AppText>
        )}
        <ErrorText text={toggle.error} />
      </Box>
      <PressableScale
        role="switch"
        aria-checked={coupon.isActive}
        aria-label={t('coupon.toggle', { code: coupon.code })}
        hitSlop={8}
        onPress={toggle.run}
        style={SWITCH}
      >
        <Toggle value={coupon.isActive} />
      </PressableScale>
    </PressableCard>
  )
}

/**
 * The text key is built from the status, as in `coupon.status.usedUp`, so a new status needs a
 * text under its own name.
 */
function CouponBadge({ status }: { status: CouponStatus }) {
  const t = useT()
  return <StatusChip tone={COUPON_TONE[status]} label={t(`coupon.status.${status}`)} />
}

/**
 * The `Record` type makes the type checker ask for a tone as soon as `CouponStatus` gets another
 * member.
 */
const COUPON_TONE: Readonly<Record<CouponStatus, StatusTone>> = {
  active: 'success',
  inactive: 'neutral',
  expired: 'danger',
  upcoming: 'info',
  usedUp: 'warning',
}

const CARD: Style = { flexDirection: 'row', alignItems: 'center', gap: 12 }
/**
 * Takes the width that the stripe and the switch leave over.
 */
const TEXTS: Style = { flex: 1, gap: 2 }
/**
 * A badge that does not fit beside a long code moves to the next line: 2px between lines, 8px
 * between neighbours.
 */
const TOP: Style = { flexWrap: 'wrap', gap: '2px 8px' }
const CODE: Style = { letterSpacing: 1 }
/**
 * Keeps the switch at its full width when the texts are long.
 */
const SWITCH: Style = { flexShrink: 0, borderRadius: 16 }
