/*
 * Lists the steps of a profit calculation, each as a text row above a horizontal bar.
 * `waterfallLayout` gives every row a `from` and a `to` along with a `min` and `max` for them all,
 * and `percentAt` turns those amounts into places on the track. As all tracks share that scale,
 * bars can be compared from row to row.
 */
import type { Style } from '../../theme/style'
import { Box, Row } from '../../ui/layout/box'
import { colorStyle } from '../../ui/layout/color-style'
import { AppText } from '../../ui/text/app-text'
import { type ProfitLossStep, stepText, waterfallLayout } from '../maths/profit-loss'
import { useChartColors } from './chart-colors'

interface WaterfallChartProps {
  steps: readonly (ProfitLossStep & { label: string })[]
  format: (value: number) => string
}

/** How sales turn into profit: results are bars from zero, the changes between them float. */
export function WaterfallChart({ steps, format }: WaterfallChartProps) {
  const colors = useChartColors()
  const { rows, min, max } = waterfallLayout(steps)
  // With a `min` of -20 and a `max` of 80, zero lies at 20%. When both are equal the span counts
  // as 1, which avoids a division by zero.
  const percentAt = (value: number) => ((value - min) / (max - min || 1)) * 100
  return (
    <Box role="list" style={ROWS}>
      {rows.map((row) => {
        const { key, label, amount, total, from, to } = row
        // The sign comes first: a total below zero gets the negative colour, not that of a total.
        const color = amount < 0 ? colors.negative : total ? colors.line : colors.positive
        // `from` may be above or below `to`, hence the absolute difference. A step from 99.5% to
        // 100% is widened from 0.5 to 1.2 and then starts at 98.8%.
        const width = Math.max(Math.abs(percentAt(to) - percentAt(from)), LEAST_PERCENT)
        // The stub of a small step at the far end would lie outside the track.
        const left = Math.min(percentAt(Math.min(from, to)), 100 - width)
        return (
          <Box key={key} role="listitem" aria-label={`${label}: ${format(amount)}`} style={STEP}>
            <Row style={HEAD}>
              <AppText
                variant={total ? 'label' : 'caption'}
                tone={total ? 'default' : 'secondary'}
                numberOfLines={2}
                style={NAME}
              >
                {label}
              </AppText>
              <AppText variant="label" style={!total && colorStyle(color)}>
                {stepText(row, format)}
              </AppText>
            </Row>
            <Box style={TRACK} frame={{ backgroundColor: colors.track }}>
              {min < 0 && (
                <Box style={ZERO} frame={{ left: `${percentAt(0)}%`, backgroundColor: colors.axis }} />
              )}
              <Box
                style={BAR}
                frame={{
                  left: `${left}%`,
                  width: `${width}%`,
                  backgroundColor: color,
                  opacity: total ? 1 : 0.85,
                }}
              />
            </Box>
          </Box>
        )
      })}
    </Box>
  )
}

/**
 * In percent of the track, so that a tiny or zero amount still shows.
 */
const LEAST_PERCENT = 1.2

const ROWS: Style = { gap: 12 }
const STEP: Style = { gap: 6 }
const HEAD: Style = { gap: 8 }
const NAME: Style = { flex: 1 }
/**
 * The bars are placed against this box, and its rounded ends clip them.
 */
const TRACK: Style = { position: 'relative', height: 12, borderRadius: 6, overflow: 'hidden' }
/**
 * Comes before the bar in the markup, so a bar that crosses zero covers it.
 */
const ZERO: Style = { position: 'absolute', insetBlock: 0, width: 1 }
const BAR: Style = { position: 'absolute', insetBlock: 0, borderRadius: 6 }
