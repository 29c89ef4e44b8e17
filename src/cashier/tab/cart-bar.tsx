import { formatQty } from '../../catalog/products/quantities'
import { formatRupiah } from '../../core/format/money'
import { useAppStore } from '../../core/shop/app-store'
import { taxConfigFrom } from '../../core/shop/settings-store'
import { useLocale, useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { gradientStyle, shadowOf } from '../../theme/style-builders'
import { makeStyles, usePosTheme } from '../../theme/tokens'
import { DescribedPressable } from '../../ui/controls/described-pressable'
import { Box, Row } from '../../ui/layout/box'
import { useFieldTypedLow } from '../../ui/layout/use-is-typing-low'
import { FadeIn } from '../../ui/motion/entrances'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import { cartTotals, itemCount } from '../cart/cart-figures'
import { useCartStore } from '../cart/cart-store'
import { UndoRemoval } from '../cart-panel/undo-removal'

/** What the cart holds and costs, over the foot of the products of a narrow window. */
export function CartBar({ onPress }: { onPress: () => void }) {
  const t = useT()
  const styles = useStyles()
  const locale = useLocale()
  const { cartBar } = usePosTheme().cashier
  const cart = useCartStore((state) => state.cart)
  const settings = useAppStore((state) => state.settings)
  const count = itemCount(cart)
  // A tall phone, too, shows a single row of tiles above its keyboard, and the bar would hide their names.
  const isTyping = useFieldTypedLow(570) !== null
  // An emptied cart has no page to go to: what went with its last line comes back from here.
  if (count <= 0) return <UndoRemoval />
  if (isTyping) return null

  const total = formatRupiah(cartTotals(cart, taxConfigFrom(settings)).grandTotal)
  return (
    <FadeIn duration={420} style={[PLACE, cartBar === 'floating' && INSET]}>
      <DescribedPressable
        label={t('cashier.viewCart')}
        onPress={onPress}
        style={[styles.bar, cartBar === 'floating' && styles.floating]}
        pressedStyle={HELD}
      >
        <AppText variant="label" style={styles.count}>
          {formatQty(count, locale)}
        </AppText>
        <Row style={WORDS}>
          <AppText variant="label" style={styles.label}>
            {t('cashier.viewCart')}
          </AppText>
          <AppText variant="heading" style={TOTAL}>
            {cartBar === 'printed' ? `▸ ${total}` : total}
          </AppText>
        </Row>
        <Icon name="chevron-forward" size={20} />
      </DescribedPressable>
      {cartBar === 'printed' && <TornEdge />}
    </FadeIn>
  )
}

/** Teeth in the colour of the page, which make the bar look torn off a roll. */
function TornEdge() {
  const styles = useStyles()
  return (
    <Row style={EDGE}>
      {TEETH.map((tooth) => (
        <Box key={tooth} style={styles.tooth} />
      ))}
    </Row>
  )
}

// Enough for the widest window that has the bar.
const TEETH = Array.from({ length: 60 }, (_, tooth) => tooth)

const PLACE: Style = { position: 'absolute', zIndex: 3, insetInline: 0, bottom: 0 }
const INSET: Style = { insetInline: 16, bottom: 12 }
// Never see-through: the tiles below would show.
const HELD: Style = { opacity: 1, scale: 0.985, filter: 'brightness(0.92)' }
// A total too long to stand beside the label goes below it.
const WORDS: Style = { flex: 1, flexWrap: 'wrap', justifyContent: 'space-between', gap: '0 8px' }
const TOTAL: Style = { color: 'inherit', flexShrink: 0 }
const EDGE: Style = {
  position: 'absolute',
  insetInline: 0,
  top: -6,
  height: 12,
  gap: 4,
  overflowX: 'clip',
  pointerEvents: 'none',
}

const useStyles = makeStyles(({ c, r, look }) => ({
  bar: {
    ...gradientStyle(c.gradient),
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 64,
    paddingInline: '16px 12px',
    opacity: 1,
    color: c.strongText,
    backgroundColor: c.strongFill,
    transition: 'scale 120ms',
  },
  floating: {
    ...shadowOf(look, c, 2),
    minHeight: 62,
    borderRadius: r.lg >= 14 ? r.pill : r.lg,
    // Parts it from a line of the same fill that scrolls below.
    border: `2px solid ${c.background}`,
    backgroundClip: 'padding-box',
  },
  count: {
    minWidth: 32,
    padding: '6px 8px',
    flexShrink: 0,
    borderRadius: 999,
    textAlign: 'center',
    ...(c.highlight === c.strongFill
      ? { color: c.strongFill, backgroundColor: c.strongText }
      : { color: c.onHighlight, backgroundColor: c.highlight }),
  },
  label: { color: 'inherit', textTransform: look.font.upper ? 'uppercase' : 'none' },
  tooth: { width: 12, height: 12, flexShrink: 0, rotate: '45deg', backgroundColor: c.background },
}))
