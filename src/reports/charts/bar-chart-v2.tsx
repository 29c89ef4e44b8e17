import { type MouseEvent, useRef } from 'react'
import type { Style } from '../../theme/style'
import { Box, Row } from '../../ui/layout/box'
import { EASE_OUT } from '../../ui/motion/motion'
import { ScaledPlot, TOP_GAP } from './axes'
import { useChartColors } from './chart-colors'
import { ChartReadout } from './chart-readout'
import { columnAtX, labelIndexes, largestOf, niceMax } from './scales'
import { useDrawIn } from './use-draw-in'
import { useSelection } from './use-selection'

interface ChartBar {
  label: string
  value: number
  /** Its long name in the readout; without one, its figure is never shown. */
  detail?: string | undefined
  sub?: string | undefined
}

interface BarChartProps {
  bars: readonly ChartBar[]
  format: (value: number) => string
  accessibilityLabel: string
  idle?: string
  /** Of the plot. */
  height?: number
  color?: string
  /** The place of a bar that stands out while none is picked. */
  highlight?: number | null | undefined
}

/** One series as bars over a scale; a tap on a bar tells its figure. */
export function BarChartV2({
  bars,
  format,
  accessibilityLabel,
  idle,
  height = 160,
  color,
  highlight,
}: BarChartProps) {
  const colors = useChartColors()
  const { picked, toggle, onKeyDown } = useSelection(bars)
  const bar = picked === null ? undefined : bars[picked]
  const top = niceMax(largestOf(bars.map(({ value }) => value)))
  const labels = labelIndexes(bars.length, bars.length <= 7 ? 7 : 5).map((index) => ({
    text: bars[index]?.label ?? '',
    at: (index + 0.5) / bars.length,
  }))
  const onTap = ({ currentTarget, clientX }: MouseEvent) => {
    const { left, width } = currentTarget.getBoundingClientRect()
    toggle(columnAtX(clientX - left, width, bars.length))
  }

  return (
    <Box>
      <ChartReadout title={bar?.detail} value={bar && format(bar.value)} sub={bar?.sub} idle={idle} />
      <ScaledPlot
        top={top}
        height={height}
        labels={labels}
        accessibilityLabel={accessibilityLabel}
        onKeyDown={onKeyDown}
      >
        <Row
          onClick={onTap}
          style={COLUMNS}
          frame={{ gridTemplateColumns: `repeat(${bars.length}, minmax(0, 1fr))` }}
        >
          {[...bars.entries()].map(([place, { value }]) => {
            const standsOut = place === (picked ?? highlight)
            return (
              <Bar
                key={place}
                place={place}
                height={value > 0 ? Math.max(value / top, LEAST_SHARE) * (height - TOP_GAP) : 0}
                color={standsOut ? colors.lineStrong : (color ?? colors.line)}
                opacity={standsOut ? 1 : picked === null ? 0.85 : 0.4}
              />
            )
          })}
        </Row>
      </ScaledPlot>
    </Box>
  )
}

function Bar({
  place,
  height,
  color,
  opacity,
}: {
  place: number
  height: number
  color: string
  opacity: number
}) {
  const ref = useRef<HTMLDivElement>(null)
  const delay = Math.min(place, 14) * 18
  // Only the first growth; later heights are a transition.
  useDrawIn(true, () =>
    ref.current?.animate(
      { scale: ['1 0', '1 1'] },
      { duration: GROW_MS, delay, easing: EASE_OUT, fill: 'backwards' },
    ),
  )
  return (
    <Box
      ref={ref}
      style={BAR}
      frame={{ height, backgroundColor: color, opacity, transitionDelay: `${delay}ms` }}
    />
  )
}

const LEAST_SHARE = 0.015
const GROW_MS = 420

const COLUMNS: Style = {
  display: 'grid',
  flex: 1,
  alignItems: 'end',
  justifyItems: 'center',
  cursor: 'pointer',
}
const BAR: Style = {
  // Never thinner than a pixel, or some of very many bars would not be drawn at all.
  width: 'clamp(1px, 78%, 34px)',
  borderRadius: '4px 4px 0 0',
  transformOrigin: 'bottom',
  transition: `height ${GROW_MS}ms ${EASE_OUT}`,
}
