/*
 * Draws the foot of the cart: a square button that holds the cart and a wide one that goes on to
 * payment. Both actions come in as props, and the component keeps no state: a press calls
 * `hold.start()` or `onPay`, and `hold.busy` comes back to show the hold button as loading and
 * half faded. The total is spoken in the pay button's label and drawn beside the word as an
 * animated number.
 */
import { hasFeature } from '../../core/edition/features'
import { formatRupiah } from '../../core/format/money'
import { useTermT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { gradientStyle } from '../../theme/style-builders'
import { makeStyles, usePosTheme } from '../../theme/tokens'
import { IconButton } from '../../ui/controls/icon-button'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { Row } from '../../ui/layout/box'
import { AnimatedNumber } from '../../ui/motion/animated-number'
import { AppText } from '../../ui/text/app-text'
import type { CartHold } from './cart-slots'

interface HoldAndPayProps {
  tableLabel: string | null
  grandTotal: number
  hold: CartHold
  onPay: () => void
}

/** The two ways out of a cart. */
export function HoldAndPay({ tableLabel, grandTotal, hold, onPay }: HoldAndPayProps) {
  const t = useTermT()
  const styles = useStyles()
  const { upper } = usePosTheme().font
  // Without the tables feature a table label in the cart is ignored, so the button keeps the
  // bookmark and the plain hold wording.
  const table = hasFeature('tables') ? tableLabel : null
  const charge = t('cashier.charge')
  return (
    <Row style={BUTTONS}>
      <IconButton
        variant="outlined"
        icon={table ? 'restaurant-outline' : 'bookmark-outline'}
        label={table ? t('fnb.saveTable', { label: table }) : t('cart.hold')}
        loading={hold.busy}
        onPress={() => hold.start()}
        style={[styles.hold, hold.busy && HOLDING]}
      />
      <PressableScale
        aria-label={t('cart.pay', { total: formatRupiah(grandTotal) })}
        onPress={onPay}
        style={styles.pay}
      >
        <AppText variant="heading" style={CHARGE}>
          {upper ? charge.toUpperCase() : charge}
        </AppText>{' '}
        <AnimatedNumber
          variant="heading"
          value={grandTotal}
          format={formatRupiah}
          minScale={0.6}
          style={TOTAL}
        />
      </PressableScale>
    </Row>
  )
}

const BUTTONS: Style = { gap: 8, alignItems: 'stretch' }
const HOLDING: Style = { opacity: 0.5 }
/**
 * The word keeps its full width; when room runs short, the total is what may scale down, to 0.6 at
 * the least.
 */
const CHARGE: Style = { color: 'inherit', flexShrink: 0 }
const TOTAL: Style = { color: 'inherit', textAlign: 'end', fontWeight: '800' }

const useStyles = makeStyles(({ c, r, look }) => {
  // The larger of the two wins: a touch size of 48 gives a square of 56, one of 64 gives 64.
  const side = Math.max(56, look.touch)
  return {
    hold: { width: side, height: side },
    pay: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingInline: 20,
      borderRadius: look.button === 'pill' ? r.pill : r.md,
      color: c.strongText,
      backgroundColor: c.strongFill,
      ...gradientStyle(c.gradient),
    },
  }
})
