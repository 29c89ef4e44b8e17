/*
 * Shows the cart's customer with tier and balance, lets points be spent on the sale and tells how
 * many it earns. The chosen points live in the cart store: a chip writes them there, and the cart
 * in figures brings them back for working out the discount. An effect lowers the choice when it is
 * more than the sale can take. Without a customer, a link for picking one takes the place of the
 * card, provided that points can be earned at all.
 */
import { useEffect, useState } from 'react'
import { cartDiscount } from '../../cashier/cart/cart-figures'
import { useCartStore } from '../../cashier/cart/cart-store'
import { formatRupiah } from '../../core/format/money'
import {
  type MembershipTier,
  maxRedeemablePoints,
  pointsEarned,
} from '../../customers/membership/loyalty-rules'
import { MemberAvatar, TierChip } from '../../customers/membership/member-badges'
import type { MembershipConfig } from '../../customers/membership/membership-rules'
import type { MemberSummary } from '../../customers/membership/membership-store'
import { useT } from '../../i18n/use-t'
import { useIsLowPhone, useIsTightPhone } from '../../sales/payment/low-phone'
import type { PaymentFigures } from '../../sales/payment/payment-figures'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { ChipGroup } from '../../ui/controls/chips'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { TextLink } from '../../ui/controls/text-link'
import { Box, Row } from '../../ui/layout/box'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'

interface MembershipBlockProps {
  /** Of the cart's customer, once it is read. */
  member: MemberSummary | null | undefined
  figures: PaymentFigures
  membership: MembershipConfig
  onPickCustomer: () => void
}

/** The points that the customer can spend on this sale, and those that it earns. */
export function MembershipBlock({
  member,
  figures,
  membership: { earnPer, pointValue },
  onPickCustomer,
}: MembershipBlockProps) {
  const t = useT()
  const isLow = useIsLowPhone()
  const isTight = useIsTightPhone()
  const [isOpen, setOpen] = useState(false)
  const { paidCart: cart, totals, saleMethod } = figures
  const setRedeemPoints = useCartStore((store) => store.setRedeemPoints)
  const { base, pointsUsed } = cartDiscount(cart)
  // base comes off the subtotal first, so points can cover only what is left: a subtotal of
  // 100,000 with a base of 10,000 leaves 90,000 for them.
  const max = member ? maxRedeemablePoints(member.balance, totals.subtotal - base, pointValue) : 0
  // Waits for the member. Until it is read max is 0, and without this test the effect would wipe
  // points that had already been chosen.
  const isOver = Boolean(member) && cart.redeemPoints > max
  // A cart that becomes cheaper can lower max. With 100 points chosen and 60 allowed, 60 is
  // written; the choice then equals max, isOver turns false and the effect rests.
  useEffect(() => {
    if (isOver) setRedeemPoints(max, pointValue)
  }, [isOver, max, pointValue, setRedeemPoints])

  // Credit earns none, but leaves the line its room: the methods under it must not move when one is chosen.
  const onlyIfEarned = saleMethod === 'KASBON' && UNSEEN
  // With earnPer at 0 the expression gives false, and React draws nothing.
  if (!cart.customerId || !cart.customerName) {
    return (
      earnPer > 0 && (
        <TextLink
          icon="ribbon-outline"
          label={t('pm.pickForPoints')}
          onPress={onPickCustomer}
          style={[LINK, onlyIfEarned]}
        />
      )
    )
  }
  // Of the rounded total, as the sale will store them.
  const earned = earnPer > 0 ? pointsEarned(totals.grandTotal, earnPer) : 0
  // Stands below the head, on a tight phone only once the card is unfolded. The clamping effect
  // above runs either way, so a folded card does not keep too many points.
  const details = (
    <>
      {max > 0 && (
        <PointChoice
          max={max}
          redeemed={pointsUsed}
          pointValue={pointValue}
          onChange={(points) => setRedeemPoints(points, pointValue)}
        />
      )}
      {earned > 0 && (
        <AppText variant="label" tone="success" style={onlyIfEarned}>
          {t('pm.earn', { points: earned })}
        </AppText>
      )}
    </>
  )
  // Until the member is read, the name from the cart is shown with no tier and a balance of 0.
  const head = (
    <MemberLine name={cart.customerName} tier={member?.tier ?? null} balance={member?.balance ?? 0} />
  )
  return (
    <Card style={isLow && LOW}>
      {isTight ? (
        <PressableScale aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={FOLDING}>
          {head}
          <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} />
        </PressableScale>
      ) : (
        head
      )}
      {(isOpen || !isTight) && details}
    </Card>
  )
}

interface MemberLineProps {
  name: string
  tier: MembershipTier | null
  balance: number
}

function MemberLine({ name, tier, balance }: MemberLineProps) {
  const t = useT()
  const isLow = useIsLowPhone()
  const isTight = useIsTightPhone()
  return (
    <Row style={[MEMBER, isTight && BESIDE_THE_ARROW]}>
      <MemberAvatar name={name} color={tier?.color ?? null} size={isLow ? 28 : 40} />
      <Box style={[NAME, isTight && BESIDE_ITS_TIER]}>
        <AppText variant="label" numberOfLines={isTight ? 1 : 2}>
          {name}
        </AppText>
        {tier && <TierChip name={tier.name} color={tier.color} />}
      </Box>
      <AppText variant="label" tone="accent" style={BALANCE}>
        {t('members.points', { points: balance })}
      </AppText>
    </Row>
  )
}

interface PointChoiceProps {
  /** The most points that this sale can take. */
  max: number
  /**
   * Gets pointsUsed, the points that cartDiscount counts, and not the number asked for in the
   * cart.
   */
  redeemed: number
  pointValue: number
  onChange: (points: number) => void
}

/**
 * Steps below max stand between none and all. With a max of 60 the chips are 0, 10, 25, 50 and 60.
 * With 50 the step of 50 drops out, as the last chip already has that value, and with 8 just 0 and
 * 8 remain.
 */
const REDEEM_STEPS = [10, 25, 50, 100, 250]

function PointChoice({ max, redeemed, pointValue, onChange }: PointChoiceProps) {
  const t = useT()
  const worth = (points: number) => ({ points, value: formatRupiah(points * pointValue) })
  return (
    <>
      <ChipGroup
        scroll
        bleed={16}
        label={t('pm.redeemHint', worth(max))}
        options={[
          { value: 0, label: t('pm.redeemNone') },
          ...REDEEM_STEPS.filter((points) => points < max).map((points) => ({
            value: points,
            label: t('pm.redeemStep', { points }),
          })),
          { value: max, label: t('pm.redeemAll') },
        ]}
        value={redeemed}
        onChange={onChange}
      />
      <AppText variant="caption" tone={redeemed > 0 ? 'success' : 'secondary'}>
        {redeemed > 0 ? t('pm.redeemUsing', worth(redeemed)) : t('pm.redeemHint', worth(max))}
      </AppText>
    </>
  )
}

/**
 * FOLDING reaches outwards by the same 8 and 16 pixels, so a change to this padding calls for one
 * there.
 */
const LOW: Style = { padding: '8px 16px', gap: 6 }
const LINK: Style = { marginBlock: -8 }
/**
 * Hiding by visibility keeps the element's place in the layout, which leaving it out would not.
 */
const UNSEEN: Style = { visibility: 'hidden' }
const MEMBER: Style = { gap: 12 }
const BESIDE_THE_ARROW: Style = { flex: 1 }
// It reaches to the edges of the card, so that all of a closed one takes the tap.
const FOLDING: Style = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 8,
  margin: '-8px -16px',
  padding: '4px 16px',
  borderRadius: 'inherit',
}
const NAME: Style = { flex: 1, gap: 2, alignItems: 'flex-start' }
const BESIDE_ITS_TIER: Style = { flexDirection: 'row', alignItems: 'center', gap: 8 }
const BALANCE: Style = { flexShrink: 0 }
