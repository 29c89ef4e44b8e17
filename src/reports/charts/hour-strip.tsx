/*
 * Shows the hours of a day as one strip of equal cells, shaded by orders or revenue. Scrubbing
 * over the strip picks a cell through `columnAtX`, and the keyboard works on the same selection.
 * The readout above then shows the range, revenue and orders of the picked hour, whichever of the
 * two shades the cells. Picks are places in `slots` but are compared with `index`, so each slot
 * must stand at the place its `index` names.
 */
import { twoDigits } from '../../core/format/dates'
import type { Style } from '../../theme/style'
import { Box, Row } from '../../ui/layout/box'
import { hourRange } from '../maths/date-texts'
import type { HourSlot } from '../maths/hours'
import { AxisLabels } from './axes'
import { useChartColors } from './chart-colors'
import { ChartReadout } from './chart-readout'
import { columnAtX, intensityLevel, largestOf } from './scales'
import { SCRUBBED, useScrub } from './use-scrub'
import { useSelection } from './use-selection'

interface HourStripProps {
  /** The 24 of `byHour`. */
  slots: readonly HourSlot[]
  /** What shades the cells. */
  metric?: 'orders' | 'revenue'
  /** Of the revenue. */
  format: (value: number) => string
  ordersText: (count: number) => string
  accessibilityLabel: string
  idle?: string
}

/** A day as a cell for each hour, the darker the busier; the busiest one is outlined. */
export function HourStrip({
  slots,
  metric = 'orders',
  format,
  ordersText,
  accessibilityLabel,
  idle,
}: HourStripProps) {
  const colors = useChartColors()
  const { picked, pick, onKeyDown } = useSelection(slots)
  // A position beyond either end picks the first or last hour. On a strip 240 wide each hour takes
  // 10, so x = 65 picks hour 6.
  const scrub = useScrub((x, width) => pick(columnAtX(x, width, slots.length)))
  const slot = picked === null ? undefined : slots[picked]
  const measures = slots.map((hour) => hour[metric])
  const most = largestOf(measures)
  // Among equal hours the earliest is the peak. A day with nothing in it has none, so no cell is
  // outlined.
  const peak = most > 0 ? measures.indexOf(most) : null
  return (
    <Box>
      <ChartReadout
        title={slot && hourRange(slot.index)}
        value={slot && format(slot.revenue)}
        sub={slot && ordersText(slot.orders)}
        idle={idle}
      />
      <Box role="img" aria-label={accessibilityLabel} tabIndex={0} onKeyDown={onKeyDown} style={PICTURE}>
        <Row {...scrub} style={[STRIP, SCRUBBED]}>
          {slots.map((hour) => {
            const level = intensityLevel(hour[metric], most)
            const isPicked = hour.index === picked
            // The pick comes before the peak, so a picked peak takes the outline of a pick. For
            // other cells this is `false` and no shadow is set.
            const edge = isPicked ? colors.lineStrong : hour.index === peak && colors.text
            return (
              <Box
                key={hour.index}
                style={CELL}
                frame={{
                  backgroundColor: level === 0 ? colors.track : colors.line,
                  opacity: isPicked ? 1 : LEVEL_OPACITIES[level],
                  boxShadow: edge ? `inset 0 0 0 2px ${edge}` : undefined,
                }}
              />
            )
          })}
        </Row>
        <AxisLabels labels={LABELS} overhang={8} textStyle={LABEL} />
      </Box>
    </Box>
  )
}

/**
 * By intensity level. Level 0 is fully opaque because it uses the track colour; levels 1 to 4
 * deepen the line colour, so 25 of 100 is drawn at 0.28 and 26 at 0.5.
 */
const LEVEL_OPACITIES = [1, 0.28, 0.5, 0.75, 1]
/**
 * Each label is centred under its cell: hour 6 stands at 6.5 / 24, about 0.27. The places assume
 * 24 slots.
 */
const LABELS = [0, 6, 12, 18, 23].map((hour) => ({ text: twoDigits(hour), at: (hour + 0.5) / 24 }))

const PICTURE: Style = { borderRadius: 4 }
const STRIP: Style = { height: 56, alignItems: 'stretch' }
/**
 * Equal widths keep the cells in step with `columnAtX`. The margins lie within each cell's share,
 * so a touch between two cells still finds an hour.
 */
const CELL: Style = { flex: 1, marginInline: 1, borderRadius: 4 }
const LABEL: Style = { fontSize: 11 }
