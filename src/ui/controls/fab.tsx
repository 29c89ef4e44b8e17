/*
 * Draws a plus sign and a text as one pressable, taken out of the flow and pinned 16px from the
 * right and bottom edges of the positioned element around it.
 */
import type { Style } from '../../theme/style'
import { shadowOf } from '../../theme/style-builders'
import { makeStyles } from '../../theme/tokens'
import { Icon } from '../pictures/icon'
import { AppText } from '../text/app-text'
import { PressableScale } from './pressable-scale'

interface FabProps {
  label: string
  onPress: () => void
}

/** Floats over a list and adds a record to it. Leave `FAB_SPACE` below the last row. */
export function Fab({ label, onPress }: FabProps) {
  const styles = useStyles()
  return (
    <PressableScale aria-label={label} onPress={onPress} style={styles.button} pressedStyle={HELD}>
      <Icon name="add" size={24} />
      <AppText variant="label" style={LABEL}>
        {label}
      </AppText>
    </PressableScale>
  )
}

/** What the button covers at the end of its list. */
export const FAB_SPACE = 88

const HELD: Style = { opacity: 0.9 }
const LABEL: Style = { color: 'inherit' }

/**
 * At its least height of 56 the button reaches 72px up from the bottom edge, so `FAB_SPACE` leaves
 * 16px free above it. The maximum width keeps 16px on both sides for a long label. A look without
 * shadows still gets one here, to set the button off from the rows beneath.
 */
const useStyles = makeStyles(({ c, look, r }) => ({
  button: {
    position: 'absolute',
    right: 16,
    bottom: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 56,
    maxWidth: 'calc(100% - 32px)',
    paddingInline: 24,
    borderRadius: Math.min(28, r.pill),
    color: c.strongText,
    backgroundColor: c.strongFill,
    ...(look.shadow === 'none'
      ? { boxShadow: '0px 1px 2px rgba(0,0,0,0.12), 0px 6px 16px rgba(0,0,0,0.2)' }
      : shadowOf(look, c, 2)),
  },
}))
