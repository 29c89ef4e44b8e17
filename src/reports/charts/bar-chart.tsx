/*
 * Draws a row of equal columns with a bar at the bottom of each, and thinned labels below.
 * `barHeights` turns the revenues into pixels, with the largest filling the plot. Labels are
 * placed by fractions of the width that match the middles of the columns, and `AxisLabels` settles
 * those that still collide.
 */
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { useCardStyles } from '../../ui/cards/card'
import { Box, Row } from '../../ui/layout/box'
import { EASE_OUT, staggerDelay } from '../../ui/motion/motion'
import { AxisLabels } from './axes'
import { barHeights } from './scales'

interface BarChartProps {
  /** Oldest first. */
  bars: readonly { label: string; revenue: number }[]
  accessibilityLabel: string
}

/** The small trend of the reports tab, in its card: no scale and nothing to touch; the last bar stands out. */
export function BarChart({ bars, accessibilityLabel }: BarChartProps) {
  const { card } = useCardStyles()
  const styles = useStyles()
  const heights = barHeights(
    bars.map(({ revenue }) => revenue),
    PLOT_HEIGHT,
  )
  const last = bars.length - 1
  // About six labels are kept, plus the last: 12 bars give a step of 2, so places 0, 2, 4, 6, 8,
  // 10 and also 11.
  const step = Math.max(1, Math.ceil(bars.length / 6))
  // The fraction is worked out before the filter, while `place` and the full count still belong
  // together: the first of 12 bars is centred at 0.5 / 12, about 0.04.
  const labels = bars
    .map(({ label }, place) => ({ text: label, at: (place + 0.5) / bars.length }))
    .filter((_, place) => place % step === 0 || place === last)
  return (
    <Box role="img" aria-label={accessibilityLabel} style={card}>
      <Row style={PLOT}>
        {[...bars.entries()].map(([place, { label }]) => (
          // Only a bar that keeps its label and its place glides to a new height.
          <Box key={`${place} ${label}`} style={COLUMN}>
            <Box
              style={[BAR, place === last ? styles.last : styles.earlier]}
              frame={{ height: heights[place], transitionDelay: `${staggerDelay(place) / 2}ms` }}
            />
          </Box>
        ))}
      </Row>
      <AxisLabels labels={labels} overhang={8} textStyle={LABEL} />
    </Box>
  )
}

const PLOT_HEIGHT = 120

const PLOT: Style = { height: PLOT_HEIGHT, alignItems: 'flex-end' }
/**
 * Equal shares of the width put the middle of each column where the label fractions expect it.
 */
const COLUMN: Style = { flex: 1, alignItems: 'center' }
const BAR: Style = {
  width: 'clamp(1px, 100% - 2px, 28px)',
  borderRadius: '3px 3px 0 0',
  transition: `height 520ms ${EASE_OUT}`,
}
const LABEL: Style = { fontSize: 10 }

const useStyles = makeStyles(({ c }) => ({
  last: { backgroundColor: c.accentStrong },
  earlier: { backgroundColor: c.accent, opacity: 0.55 },
}))
