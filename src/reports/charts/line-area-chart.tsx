/*
 * Draws a series as a smoothed line over a fading area, with an optional second series dashed
 * along the same scale, and shows the figures of a picked point. The measured width, less a gap at
 * both sides, is the space in which points and labels are laid out, and pointer positions are
 * turned back into an index through that same space. The pick lives in `useSelection`; pointer and
 * keys both change it, and the readout and the marker both follow from it. The svg is left out
 * until a width is known.
 */
import { useId, useRef } from 'react'
import type { Style } from '../../theme/style'
import { Box } from '../../ui/layout/box'
import { useMeasuredWidth } from '../../ui/layout/use-measured-width'
import { EASE_OUT } from '../../ui/motion/motion'
import { LABEL_ROW_HEIGHT, ScaledPlot, TOP_GAP } from './axes'
import { useChartColors } from './chart-colors'
import { ChartReadout } from './chart-readout'
import { areaPath, type PlotPoint, pointX, smoothPath, toPoints } from './paths'
import { indexAtX, labelIndexes, largestOf, niceMax } from './scales'
import { useDrawIn } from './use-draw-in'
import { SCRUBBED, useScrub } from './use-scrub'
import { useSelection } from './use-selection'

interface LinePoint {
  label: string
  /** Its long name in the readout. */
  detail: string
  /**
   * A negative one is drawn on the baseline, but the readout still formats it as it is.
   */
  value: number
}

interface LineAreaChartProps {
  points: readonly LinePoint[]
  /** The period before; drawn only when it has a value for each point. */
  compare?: readonly number[] | undefined
  /**
   * Without it the readout leaves out the earlier figure, though the dashed line is still drawn.
   */
  compareText?: string
  format: (value: number) => string
  accessibilityLabel: string
  idle?: string
  /** Of the plot. */
  height?: number
  /**
   * Set on the svg, so the line, its area and the marker take it up through `currentColor`.
   */
  color?: string
}

/** A trend as a line over a scale; a tap or a drag along it tells the figure of a point. */
export function LineAreaChart({
  points,
  compare = [],
  compareText,
  format,
  accessibilityLabel,
  idle,
  height = 180,
  color,
}: LineAreaChartProps) {
  const colors = useChartColors()
  const [width, measure] = useMeasuredWidth()
  const { picked, pick, onKeyDown } = useSelection(points)
  // At a width of 0 this would be -16, and the division for the label places below would be by
  // zero; hence at least 1.
  const innerWidth = Math.max(1, width - 2 * SIDE_GAP)
  const innerHeight = height - TOP_GAP - BOTTOM_GAP
  // The points begin `SIDE_GAP` in from the edge that `x` is measured from. With 4 points over 300
  // pixels, a tap at 120 gives 112 / 300 * 3 = 1.12, so point 1; taps in the gaps go to the end
  // points.
  const scrub = useScrub((x) => pick(indexAtX(x - SIDE_GAP, innerWidth, points.length)))

  const values = points.map(({ value }) => value)
  // One scale for both series keeps their heights comparable: 80 now and 130 before give a top of
  // 200.
  const top = niceMax(largestOf([...values, ...compare]))
  // The series are paired by index. An empty one yields an empty path and no earlier figure in the
  // readout.
  const compared = compare.length === points.length ? compare : []
  const plotted = toPoints(values, innerWidth, innerHeight, top)
  // Compared with null because 0 is a valid pick; without a pick all three are undefined.
  const [point, before, marked] = picked === null ? [] : [points[picked], compared[picked], plotted[picked]]
  // `at` is a fraction of the full width, gaps included: for index 1 of 4 over 300 pixels, (8 +
  // 100) / 316, about 0.34.
  const labels = labelIndexes(points.length).map((index) => ({
    text: points[index]?.label ?? '',
    at: (SIDE_GAP + pointX(index, points.length, innerWidth)) / (innerWidth + 2 * SIDE_GAP),
  }))

  return (
    <Box>
      <ChartReadout
        title={point?.detail}
        value={point && format(point.value)}
        sub={compareText && before !== undefined ? `${compareText}: ${format(before)}` : undefined}
        idle={idle}
      />
      {points.length === 0 ? (
        <Box frame={{ height: height + LABEL_ROW_HEIGHT }} />
      ) : (
        <ScaledPlot
          top={top}
          height={height}
          bottomGap={BOTTOM_GAP}
          labels={labels}
          accessibilityLabel={accessibilityLabel}
          onKeyDown={onKeyDown}
        >
          <Box ref={measure} {...scrub} style={[PLOT, SCRUBBED]}>
            {width > 0 && (
              <svg
                aria-hidden="true"
                width="100%"
                height={height}
                overflow="visible"
                color={color ?? colors.line}
              >
                <g transform={`translate(${SIDE_GAP} ${TOP_GAP})`} fill="none">
                  <Trend
                    values={values}
                    points={plotted}
                    compared={toPoints(compared, innerWidth, innerHeight, top)}
                    baseY={innerHeight}
                  />
                  {marked && <Marker point={marked} baseY={innerHeight} />}
                </g>
              </svg>
            )}
          </Box>
        </ScaledPlot>
      )}
    </Box>
  )
}

interface TrendProps {
  /** New ones draw the line in again; a new width does not. */
  values: readonly number[]
  /**
   * Already in pixels of the inner plot, one for each of `values`.
   */
  points: readonly PlotPoint[]
  compared: readonly PlotPoint[]
  /**
   * Pixels grow downwards, so the baseline is the inner height, not 0.
   */
  baseY: number
}

function Trend({ values, points, compared, baseY }: TrendProps) {
  const colors = useChartColors()
  // Keeps the `url(#…)` of this chart pointing at its own gradient when several charts share a
  // page.
  const gradient = useId()
  const area = useRef<SVGPathElement>(null)
  const line = useRef<SVGPathElement>(null)
  // Runs in a layout effect, before the browser paints, so the finished line does not flash up
  // first. With a single point there are no paths, and the empty refs are passed over.
  useDrawIn(values, () => {
    const timing = { duration: DRAW_MS, easing: EASE_OUT }
    area.current?.animate({ opacity: [0, 1] }, timing)
    line.current?.animate({ strokeDasharray: ['0 1', '1 1'] }, timing)
  })
  const [first] = points
  // One point gives a path without a stretch, which would show nothing, so it becomes a dot. This
  // has to stay below the hooks, which must run in the same order at every render.
  if (first && points.length === 1) return <circle cx={first.x} cy={first.y} r={4} fill="currentColor" />
  const path = smoothPath(points)
  return (
    <>
      <linearGradient id={gradient} x2={0} y2={1}>
        <stop stopColor="currentColor" stopOpacity={0.3} />
        <stop offset={1} stopColor="currentColor" stopOpacity={0} />
      </linearGradient>
      <path ref={area} d={areaPath(path, points, baseY)} fill={`url(#${gradient})`} />
      <path
        d={smoothPath(compared)}
        stroke={colors.label}
        opacity={0.7}
        strokeWidth={1.5}
        strokeDasharray="4 4"
      />
      <path
        ref={line}
        d={path}
        pathLength={1}
        stroke="currentColor"
        strokeWidth={2.5}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </>
  )
}

/**
 * The upright line has no `y1`, so it starts at 0, the top of the scale, and runs through the
 * point down to the baseline.
 */
function Marker({ point: { x, y }, baseY }: { point: PlotPoint; baseY: number }) {
  return (
    <g fill="currentColor">
      <line x1={x} x2={x} y2={baseY} stroke="currentColor" opacity={0.5} strokeDasharray="3 3" />
      <circle cx={x} cy={y} r={9} opacity={0.18} />
      <circle cx={x} cy={y} r={5} />
    </g>
  )
}

const DRAW_MS = 500
/**
 * Shifts the drawing, the labels and the pointer positions alike; a gap changed in just one of
 * them would make taps miss their points.
 */
const SIDE_GAP = 8
const BOTTOM_GAP = 6
const PLOT: Style = { flex: 1 }
