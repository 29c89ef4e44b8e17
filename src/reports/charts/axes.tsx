/*
 * Draws the frame around a chart: figures of the scale at the left, grid lines behind the caller's
 * drawing, and labels below. `ScaledPlot` turns `top` into ticks and uses the same list for the
 * figures and the lines, so the two agree. `AxisLabels` renders its texts first and then has
 * `arrange` measure and move them through their inline styles, outside React's rendering. It can
 * also be used alone, under a plot without a scale.
 */
import type { KeyboardEvent, ReactNode } from 'react'
import { formatQty } from '../../catalog/products/quantities'
import { useLocale } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Box } from '../../ui/layout/box'
import { AppText } from '../../ui/text/app-text'
import { useRefit } from '../../ui/text/use-refit'
import { compactRupiah } from '../maths/number-texts'
import { useChartColors } from './chart-colors'
import { placeLabels } from './label-places'
import { yTicks } from './scales'

export const LABEL_ROW_HEIGHT = 22
/** Between the top of a plot and the top of its scale. */
export const TOP_GAP = 8

interface AxisLabel {
  text: string
  /** Its middle, as a fraction of the width. */
  at: number
}

interface ScaledPlotProps {
  top: number
  height: number
  /** Between the zero line and the bottom of the plot. */
  bottomGap?: number
  labels: readonly AxisLabel[]
  accessibilityLabel: string | undefined
  onKeyDown: (event: KeyboardEvent) => void
  children: ReactNode
}

/** A plot over its grid, with the scale at the left and the labels below: one picture to a screen reader. */
export function ScaledPlot({
  top,
  height,
  bottomGap = 0,
  labels,
  accessibilityLabel,
  onKeyDown,
  children,
}: ScaledPlotProps) {
  const locale = useLocale()
  const colors = useChartColors()
  // Ticks come in rising order and are reversed because the boxes stack from the top: a `top` of
  // 4100 gives 5000 first and 0 last.
  const ticks = yTicks(top).reverse()
  // The gutter and the grid share this frame. With different padding the figures would slip away
  // from their lines.
  const scale = { height, paddingTop: TOP_GAP, paddingBottom: bottomGap }
  return (
    <Box role="img" aria-label={accessibilityLabel} tabIndex={0} onKeyDown={onKeyDown} style={PICTURE}>
      <Box style={[SCALE, GUTTER]} frame={scale}>
        {ticks.map((tick) => (
          <Box key={tick} style={TICK}>
            <AppText variant="caption" tone="muted" style={TICK_TEXT}>
              {tick < 1000 ? formatQty(tick, locale) : compactRupiah(tick, locale)}
            </AppText>
          </Box>
        ))}
      </Box>
      <Box style={[SCALE, PLOT]} frame={scale}>
        {ticks.map((tick) => (
          <Box
            key={tick}
            style={GRID_LINE}
            frame={{ backgroundColor: tick === 0 ? colors.axis : colors.grid }}
          />
        ))}
      </Box>
      <Box style={PLOT}>{children}</Box>
      <Box style={BELOW}>
        <AxisLabels labels={labels} overhang={4} />
      </Box>
    </Box>
  )
}

interface AxisLabelsProps {
  labels: readonly AxisLabel[]
  /** How far the outer labels may reach beyond the row. */
  overhang?: number
  textStyle?: Style
}

/** The labels under a plot. They never touch and are never cut: they shrink a little, then thin out. */
export function AxisLabels({ labels, overhang = 0, textStyle }: AxisLabelsProps) {
  // The key is the content of the labels, so a new array with equal labels gives the same key.
  const row = useRefit(JSON.stringify(labels), (box) => arrange(box, labels, overhang))
  return (
    <Box ref={row} aria-hidden style={LABEL_ROW}>
      {labels.map(({ text, at }) => (
        <AppText key={at} variant="caption" tone="muted" style={[LABEL, textStyle]}>
          {text}
        </AppText>
      ))}
    </Box>
  )
}

/**
 * Child elements and labels are paired by their order, so the row must hold nothing but the label
 * texts.
 */
function arrange(row: HTMLElement, labels: readonly AxisLabel[], overhang: number) {
  const texts = [...row.children].filter((child) => child instanceof HTMLElement)
  const width = row.clientWidth
  // `offsetWidth` ignores transforms, so a later run measures the full width again and the
  // shrinking does not add up.
  const placesAt = (scale: number) => {
    const wishes = texts.map((text, index) => ({
      centre: (labels[index]?.at ?? 0) * width,
      width: text.offsetWidth * scale,
    }))
    return placeLabels(wishes, -overhang, width + overhang)
  }
  // Takes the largest scale at which no label is dropped. If some are dropped even at 0.8, it goes
  // back to 0.9 and lets them go: once labels must thin out anyway, the rest stay easier to read.
  const scale = [1, 0.9, 0.8].find((tried) => !placesAt(tried).includes(null)) ?? 0.9
  const places = placesAt(scale)
  for (const [index, text] of texts.entries()) {
    const left = places[index] ?? null
    // The empty string clears an earlier `hidden`, so a label returns when there is room again.
    text.style.visibility = left === null ? 'hidden' : ''
    // The shift stands before the scale, so it is in unscaled pixels and `left` can be used as it
    // is.
    text.style.transform = `translateX(${left ?? 0}px) scale(${scale})`
  }
}

const PICTURE: Style = {
  display: 'grid',
  gridTemplateColumns: 'auto minmax(0, 1fr)',
  columnGap: 6,
  borderRadius: 4,
}
const SCALE: Style = { justifyContent: 'space-between' }
const GUTTER: Style = { minWidth: 40 }
/**
 * Without a height of its own, each figure is centred on its tick, and `space-between` spreads the
 * ticks evenly from the top of the scale to zero.
 */
const TICK: Style = { height: 0, justifyContent: 'center', alignItems: 'flex-end' }
const TICK_TEXT: Style = { whiteSpace: 'nowrap' }
/**
 * The grid and the children share this cell, so the children are drawn over the lines.
 */
const PLOT: Style = { gridArea: '1 / 2' }
/**
 * The negative margin takes back the one pixel of height, so a line fills no room and is spaced
 * like the figures in the gutter.
 */
const GRID_LINE: Style = { height: 1, marginBottom: -1 }
const BELOW: Style = { gridArea: '2 / 2' }
const LABEL_ROW: Style = { position: 'relative', height: `${LABEL_ROW_HEIGHT / 16}rem` }
/**
 * Scaling from the left edge keeps that edge where `translateX` put it.
 */
const LABEL: Style = { position: 'absolute', top: 4, left: 0, whiteSpace: 'nowrap', transformOrigin: 'left' }
