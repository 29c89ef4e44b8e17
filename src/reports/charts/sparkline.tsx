/*
 * Scales a short series to a small box, draws it as one smooth line and ends it in a dot on the
 * latest value.
 */
import { useChartColors } from './chart-colors'
import { smoothPath, toPoints } from './paths'
import { largestOf } from './scales'

interface SparklineProps {
  values: readonly number[]
  /**
   * The outer size: at the default 84 by 28 the line itself has 78 by 22.
   */
  width?: number
  height?: number
  color?: string
  /** Without it a screen reader passes over the line. */
  accessibilityLabel?: string
}

/** A small trend without axes, beside a figure. */
export function Sparkline({ values, width = 84, height = 28, color, accessibilityLabel }: SparklineProps) {
  const colors = useChartColors()
  // A line needs two points, so an empty series and a single value both become a flat line at the
  // bottom.
  const drawn = values.length < 2 ? [0, 0] : values
  // The largest value itself is the top, not a rounded one, so the peak uses the full height.
  const points = toPoints(drawn, width - 2 * INSET, height - 2 * INSET, largestOf(drawn))
  const last = points.at(-1)
  return (
    <svg
      role="img"
      aria-label={accessibilityLabel}
      aria-hidden={!accessibilityLabel}
      width={width}
      height={height}
      color={color ?? colors.line}
    >
      <g transform={`translate(${INSET} ${INSET})`}>
        <path
          d={smoothPath(points)}
          fill="none"
          stroke="currentColor"
          strokeWidth={2}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
        <circle cx={last?.x} cy={last?.y} r={2.5} fill="currentColor" />
      </g>
    </svg>
  )
}

/**
 * Room for the dot, whose radius is 2.5, at the very edge of the plot.
 */
const INSET = 3
