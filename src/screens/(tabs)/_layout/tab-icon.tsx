/*
 * Draws one tab's symbol, filled when focused and outlined otherwise, with a mark that depends on
 * the theme. In the rail the bare symbol is returned; in the bar, the theme's tabBar value chooses
 * between a line above the symbol and a circle behind it. A resting tab keeps its mark in the tree
 * at zero opacity, so that the change can be animated.
 */
import type { Style } from '../../../theme/style'
import { makeStyles, usePosTheme } from '../../../theme/tokens'
import { Box } from '../../../ui/layout/box'
import { Icon, type IconName } from '../../../ui/pictures/icon'

const SIZE = 24

interface TabIconProps {
  /** The outlined symbol; the selected tab shows the filled one. */
  name: IconName
  focused: boolean
  rail: boolean
}

/** A tab's symbol with the mark of the chosen one, which the look decides. */
export function TabIcon({ name, focused, rail }: TabIconProps) {
  const styles = useStyles()
  const { tabBar } = usePosTheme()
  const symbol = <Icon name={focused ? filled(name) : name} size={SIZE} />
  // The hooks have run by now, so their order stays the same when the window changes between bar
  // and rail.
  if (rail) return symbol

  if (tabBar === 'line') {
    return (
      <Box style={LINE_BOX}>
        <Box style={[styles.line, focused ? SHOWN : LINE_HIDDEN]} />
        {symbol}
      </Box>
    )
  }
  return (
    <Box style={[CIRCLE_BOX, focused && styles.selectedSymbol]}>
      <Box style={[styles.circle, focused ? SHOWN : HIDDEN]} />
      <Box style={ABOVE}>{symbol}</Box>
    </Box>
  )
}

// Every outlined symbol has a filled one under the same name without the ending.
const filled = (name: IconName) => name.replace('-outline', '') as IconName

const CHANGE = 'opacity 140ms cubic-bezier(0.16, 1, 0.3, 1), transform 140ms cubic-bezier(0.16, 1, 0.3, 1)'
const SHOWN: Style = { opacity: 1 }
const HIDDEN: Style = { opacity: 0 }
/**
 * Collapsed to no width, so that the line grows from its middle while it fades in.
 */
const LINE_HIDDEN: Style = { opacity: 0, transform: 'scaleX(0)' }
const LINE_BOX: Style = {
  width: SIZE + 8,
  height: SIZE,
  alignItems: 'center',
  position: 'relative',
  marginBottom: 4,
}
const CIRCLE_BOX: Style = {
  position: 'relative',
  width: SIZE + 14,
  height: SIZE + 14,
  marginBottom: 6,
  flexShrink: 0,
  alignItems: 'center',
  justifyContent: 'center',
}
/**
 * Positioned, so that the symbol is painted over the absolutely placed circle before it; without
 * this the circle would cover it.
 */
const ABOVE: Style = { position: 'relative' }

const useStyles = makeStyles(({ c, r }) => ({
  line: {
    position: 'absolute',
    top: -8,
    width: 28,
    height: 3,
    borderRadius: Math.min(r.sm, 2),
    backgroundColor: c.accent,
    transition: CHANGE,
  },
  circle: {
    position: 'absolute',
    inset: 0,
    borderRadius: '50%',
    backgroundColor: c.select,
    transition: CHANGE,
  },
  selectedSymbol: { color: c.selectText },
}))
