/*
 * Shows a round filter button with a count badge and owns the sheet it opens. The chosen view
 * belongs to the parent: it comes in as a prop, and the sheet's changes go straight to onChange.
 * Only whether the sheet is open is kept here.
 */
import { useState } from 'react'
import { useT } from '../../../i18n/use-t'
import {
  ORDER_FILTERS,
  ORDER_SORTS,
  type OrderView,
  PLAIN_ORDER_VIEW,
} from '../../../sales/orders/order-view'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { IconButton } from '../../../ui/controls/icon-button'
import { Box } from '../../../ui/layout/box'
import { SortFilterSheet } from '../../../ui/overlays/sort-filter-sheet'
import { AppText } from '../../../ui/text/app-text'

/** Opens the sheet that sorts and narrows the sales, and counts the choices made there. */
export function OrderViewButton({
  view,
  onChange,
}: {
  view: OrderView
  onChange: (view: OrderView) => void
}) {
  const t = useT()
  const styles = useStyles()
  const [isOpen, setOpen] = useState(false)
  // Compares sort and filter with the plain view and adds the two results as 0 or 1. A changed
  // sort with the plain filter gives 1, both changed give 2, and 0 hides the badge and the accent
  // colour.
  const choices =
    Number(view.sort !== PLAIN_ORDER_VIEW.sort) + Number(view.filter !== PLAIN_ORDER_VIEW.filter)
  return (
    <Box style={ANCHOR}>
      <IconButton
        icon="funnel-outline"
        variant="outlined"
        label={t('cashier.sortFilter')}
        onPress={() => setOpen(true)}
        style={[ROUND, choices > 0 && styles.active]}
      />
      {choices > 0 && (
        <AppText variant="caption" tone="onAccent" style={styles.badge}>
          {choices}
        </AppText>
      )}
      <SortFilterSheet
        visible={isOpen}
        onClose={() => setOpen(false)}
        sorts={ORDER_SORTS.map((value) => ({ value, label: t(`sort.${value}`) }))}
        filters={ORDER_FILTERS.map((value) => ({
          value,
          label: t(value === 'all' ? 'filter.allTx' : `filter.${value}`),
        }))}
        value={view}
        plain={PLAIN_ORDER_VIEW}
        onChange={onChange}
      />
    </Box>
  )
}

/**
 * The relative position makes this box the frame for the badge, whose top and right offsets of -2
 * let it stick out over the button's corner.
 */
const ANCHOR: Style = { position: 'relative', flexShrink: 0 }
const ROUND: Style = { width: 48, height: 48, borderRadius: 24 }

/**
 * The badge lies on top of the button, so it lets pointer events through; otherwise a tap on the
 * number would not open the sheet.
 */
const useStyles = makeStyles(({ c }) => ({
  active: { color: c.accent, borderColor: c.accent },
  badge: {
    position: 'absolute',
    top: -2,
    right: -2,
    minWidth: 18,
    borderRadius: 9,
    textAlign: 'center',
    fontWeight: '700',
    backgroundColor: c.accent,
    pointerEvents: 'none',
  },
}))
