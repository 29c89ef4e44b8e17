/*
 * Draws a ring of arcs with a text in its middle and a legend of pressable rows below. The values
 * become segments once, and both the drawing and the hit test read them. A tap on an arc and a
 * press on a row end in the same `toggle`, and `picked` then changes the ring, the middle and the
 * legend together. Picks, colours and segment indexes all count places in `slices`, including
 * slices without an arc.
 */
import { type MouseEvent, useId, useRef } from 'react'
import { useLocale } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { Box } from '../../ui/layout/box'
import { EASE_OUT } from '../../ui/motion/motion'
import { AppText } from '../../ui/text/app-text'
import { FitText } from '../../ui/text/fit-text'
import { shareText } from '../maths/number-texts'
import { useChartColors, useSeriesColors } from './chart-colors'
import { type DonutSegment, donutSegments, segmentAt } from './donut-segments'
import { NamedFigure } from './named-figure'
import { wholeOf } from './scales'
import { useDrawIn } from './use-draw-in'
import { useSelection } from './use-selection'

export interface ChartSlice {
  key: string
  label: string
  /** Only what is above 0 gets an arc. */
  value: number
  color?: string | undefined
  sub?: string | undefined
}

interface DonutChartProps {
  slices: readonly ChartSlice[]
  format: (value: number) => string
  /** Above the total in the middle. */
  centerLabel: string
  accessibilityLabel: string
  size?: number
  thickness?: number
}

/** How a whole splits into a few parts, with its legend; an arc or a row picks a part. */
export function DonutChart({
  slices,
  format,
  centerLabel,
  accessibilityLabel,
  size = 184,
  thickness = 26,
}: DonutChartProps) {
  const locale = useLocale()
  const styles = useStyles()
  const series = useSeriesColors(slices.length)
  const { picked, toggle } = useSelection(slices)
  const slice = picked === null ? undefined : slices[picked]
  const values = slices.map(({ value }) => value)
  // `donutSegments` divides by `wholeOf` the same values, so the shares in the texts and the
  // lengths of the arcs have one base.
  const total = wholeOf(values)
  const segments = donutSegments(values)
  // Slices without a colour take the one of their place in the series. The list is as long as
  // `slices`, so `colors[index]` also fits a segment whose predecessors got no arc.
  const colors = slices.map(({ color }, index) => color ?? series[index])
  // The radius runs to the middle of the stroke. With size 184 and thickness 26 it is 75; a picked
  // arc is 32 wide and reaches 91, just inside the half size of 92.
  const radius = (size - thickness - 8) / 2
  const onTap = ({ currentTarget, clientX, clientY }: MouseEvent) => {
    const { left, top } = currentTarget.getBoundingClientRect()
    // Makes the tap relative to the centre, with y growing downwards, as `segmentAt` expects.
    const [dx, dy] = [clientX - left - size / 2, clientY - top - size / 2]
    const index = segmentAt(dx, dy, radius - thickness / 2, radius + thickness / 2, segments)
    // A tap in the hole or a corner leaves the pick as it is.
    if (index !== null) toggle(index)
  }

  return (
    <Box style={CHART}>
      <Box
        role="img"
        aria-label={accessibilityLabel}
        onClick={onTap}
        style={SQUARE}
        frame={{ width: size, height: size }}
      >
        <Ring
          segments={segments}
          colors={colors}
          picked={picked}
          size={size}
          radius={radius}
          thickness={thickness}
        />
        <Box style={CENTRE}>
          <FitText text={slice?.label ?? centerLabel} minScale={0.8} variant="caption" tone="secondary" />
          <FitText text={format(slice?.value ?? total)} minScale={0.6} variant="label" />
          {slice && (
            <AppText variant="caption" tone="muted">
              {shareText(slice.value, total, locale)}
            </AppText>
          )}
        </Box>
      </Box>
      <Box style={LEGEND}>
        {slices.map(({ key, label, sub, value }, index) => (
          <PressableScale
            key={key}
            aria-pressed={index === picked}
            onPress={() => toggle(index)}
            style={[styles.row, index === picked && styles.picked]}
          >
            <Box style={SWATCH} frame={{ backgroundColor: colors[index] }} />
            <NamedFigure
              label={label}
              sub={sub}
              value={format(value)}
              share={shareText(value, total, locale)}
            />
          </PressableScale>
        ))}
      </Box>
    </Box>
  )
}

interface RingProps {
  segments: readonly DonutSegment[]
  /**
   * By the place of the slice, to be read with a segment's `index` and not with its position in
   * `segments`.
   */
  colors: readonly (string | undefined)[]
  picked: number | null
  size: number
  radius: number
  thickness: number
}

function Ring({ segments, colors, picked, size, radius, thickness }: RingProps) {
  const { track } = useChartColors()
  // An id for each ring keeps several charts on one page from using each other's mask.
  const mask = useId()
  const sweep = useRef<SVGCircleElement>(null)
  // The animation runs on the mask and not on the arcs: its dash grows from nothing to the full
  // turn and uncovers them in order. The arcs keep their own dashes for their lengths.
  useDrawIn(segments, () =>
    sweep.current?.animate({ strokeDasharray: ['0 1', '1 1'] }, { duration: SWEEP_MS, easing: EASE_OUT }),
  )
  // As the `pathLength` of the arcs, this makes their dashes count in pixels. At radius 75 it is
  // about 471, so a quarter is 118 long, less the gap of 3.
  const around = 2 * Math.PI * radius
  // Half the gap is taken from each end of an arc. A lone segment gets no gap and no dash, so it
  // closes into a full ring. The length is held at 0 or above because a negative dash is not
  // valid.
  const gap = segments.length > 1 ? 3 : 0
  // The group's origin is moved to the centre, so the mask area must begin at minus half the size.
  const square = { x: -size / 2, y: -size / 2, width: size, height: size }
  return (
    <svg aria-hidden="true" width={size} height={size} fill="none">
      <g transform={`translate(${size / 2} ${size / 2}) rotate(-90)`}>
        <circle r={radius} stroke={track} strokeWidth={thickness} />
        <mask id={mask} maskUnits="userSpaceOnUse" {...square}>
          <circle ref={sweep} r={radius} pathLength={1} stroke="white" strokeWidth={thickness + 8} />
        </mask>
        <g mask={`url(#${mask})`}>
          {segments.map(({ index, start, fraction }) => (
            <circle
              key={index}
              r={radius}
              pathLength={around}
              stroke={colors[index]}
              strokeWidth={index === picked ? thickness + 6 : thickness}
              opacity={picked === null || index === picked ? 1 : 0.3}
              strokeDasharray={gap ? `${Math.max(0, fraction * around - gap)} ${around}` : undefined}
              strokeDashoffset={-(start * around + gap / 2)}
            />
          ))}
        </g>
      </g>
    </svg>
  )
}

const SWEEP_MS = 550

const CHART: Style = { gap: 12 }
const SQUARE: Style = { position: 'relative', alignSelf: 'center', cursor: 'pointer' }
/**
 * At the default size this leaves 104 pixels for the text, within a hole of 124, or 118 beside a
 * picked arc.
 */
const CENTRE: Style = {
  position: 'absolute',
  inset: '0 40px',
  justifyContent: 'center',
  textAlign: 'center',
  pointerEvents: 'none',
}
/**
 * The negative margin cancels the rows' side padding, so swatches line up with the content around
 * them while a picked row's background reaches further out.
 */
const LEGEND: Style = { gap: 2, marginInline: -8 }
const SWATCH: Style = { width: 12, height: 12, borderRadius: 6, flexShrink: 0 }

const useStyles = makeStyles(({ c, r }) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 48,
    padding: '4px 8px',
    borderRadius: r.md,
  },
  picked: { backgroundColor: c.surfaceHigh },
}))
