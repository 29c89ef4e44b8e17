/*
 * Lets the cashier set old gold against the sale in the cart. Without a trade it is a button that
 * leads to the buyback form, opened with a `trade` parameter; with one it is a card that shows the
 * gold, its value and what is left to settle. The trade lives in the cart and not here, so
 * removing it there brings the button back.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import { makeStyles } from '../../../theme/tokens'
import { Button } from '../../../ui/controls/button'
import { Box, Row } from '../../../ui/layout/box'
import { Icon } from '../../../ui/pictures/icon'
import { AppText } from '../../../ui/text/app-text'
import { formatGrams } from '../sale/gold-weights'
import { setTradeIn, settlementText } from './trade-in'

/** Starts a trade-in, or shows the one that is on the cart. */
export function GoldTradeCard({ cart, grandTotal }: { cart: Cart; grandTotal: number }) {
  const t = useT()
  const styles = useStyles()
  const navigate = useNavigate()
  const trade = cart.goldTrade
  // This comes before the look at the trade, so an empty cart shows neither button nor card.
  if (cart.lines.length === 0) return null
  if (!trade) {
    return (
      <Button
        label={t('emas.tradeStart')}
        variant="secondary"
        icon="swap-horizontal-outline"
        onPress={() => navigate.push('gold/buyback-new', { trade: '1' })}
      />
    )
  }
  // The value is stored as a positive amount; the minus sign is added for display, as it comes off
  // the sale.
  const { description: desc, kadarName: kadar, weightMg, value } = trade
  return (
    <Box style={styles.card}>
      <Row style={styles.line}>
        <Icon name="swap-horizontal-outline" size={20} style={styles.icon} />
        <AppText variant="label" style={styles.name}>
          {t('emas.tradeLine', { desc, kadar, weight: formatGrams(weightMg) })}
        </AppText>
        <AppText variant="label" style={styles.amount}>
          -{formatRupiah(value)}
        </AppText>
      </Row>
      <AppText variant="caption" tone="secondary">
        {settlementText(t, grandTotal, value)}
      </AppText>
      <Button label={t('emas.tradeRemove')} variant="ghost" onPress={() => setTradeIn(null)} />
    </Box>
  )
}

/**
 * The description takes the width that is left, while the icon and the amount keep theirs, so a
 * long name does not squeeze the figure.
 */
const useStyles = makeStyles(({ c, r }) => ({
  card: {
    gap: 4,
    padding: '12px 12px 4px',
    borderRadius: r.md,
    backgroundColor: c.accentSoft,
    flexShrink: 0,
  },
  line: { gap: 8 },
  icon: { color: c.accent, flexShrink: 0 },
  name: { flex: 1 },
  amount: { flexShrink: 0 },
}))
