/*
 * Lays out headline figures as cards in a wrapping row. The grid measures its own width and asks
 * `kpiCell` for the size of each card, which depends on the number of items and on whether the
 * card counts as wide. The card then shows label, value and a footer, where a change, a small
 * print and a sparkline appear only if there is something to show.
 */
import type { CSSProperties } from 'react'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { useCardStyles } from '../../ui/cards/card'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Box, Row } from '../../ui/layout/box'
import { useMeasuredWidth } from '../../ui/layout/use-measured-width'
import { AppText } from '../../ui/text/app-text'
import { FitText } from '../../ui/text/fit-text'
import { Sparkline } from '../charts/sparkline'
import type { Change } from '../maths/change'
import { type FigureTone, useFigureTones } from './figure-tone'
import { KPI_GAP, KPI_HEIGHT, kpiCell } from './kpi-cells'

export interface KpiItem {
  key: string
  label: string
  value: string
  sub?: string | undefined
  tone?: FigureTone | undefined
  /** Takes a whole row on a phone. */
  wide?: boolean
  change?: Change | undefined
  /** For figures that had better fall: refunds, losses, waiting time. */
  invert?: boolean
  /**
   * Drawn from two values on; a single one makes no line.
   */
  spark?: readonly number[] | undefined
}

/** The headline figures of a report. */
export function KpiGrid({ items }: { items: readonly KpiItem[] }) {
  const [width, measure] = useMeasuredWidth()
  return (
    <Row ref={measure} style={GRID}>
      {items.map((kpi) => (
        <KpiCard
          key={kpi.key}
          kpi={kpi}
          cell={kpiCell(width, items.length, kpi.wide || kpi.value.length > HALF_ROW_LETTERS)}
        />
      ))}
    </Row>
  )
}

function KpiCard({ kpi, cell }: { kpi: KpiItem; cell: CSSProperties }) {
  const { label, value, sub, tone = 'default', change, invert = false, spark } = kpi
  const { card } = useCardStyles()
  const tones = useFigureTones()
  // The group's label joins label, value and small print into one phrase for screen readers.
  return (
    <Box
      role="group"
      aria-label={`${label}: ${value}${sub ? `, ${sub}` : ''}`}
      style={[card, CARD]}
      frame={cell}
    >
      <AppText variant="caption" tone="secondary" numberOfLines={2}>
        {label}
      </AppText>
      <FitText text={value} minScale={0.7} variant="heading" style={tones[tone]} />
      <Row style={FOOT}>
        {change && <ChangeChip change={change} invert={invert} />}
        {sub && (
          <AppText variant="caption" tone="muted">
            {sub}
          </AppText>
        )}
        {spark && spark.length > 1 && (
          <Box style={AT_THE_END}>
            <Sparkline values={spark} />
          </Box>
        )}
      </Row>
    </Box>
  )
}

/**
 * The direction is part of the translation key and, for a rise or fall, of the icon name, so a new
 * direction needs both.
 */
function ChangeChip({ change: { pct, direction }, invert }: { change: Change; invert: boolean }) {
  const t = useT()
  // The sign is dropped because the arrow tells it; a missing percentage becomes 0.
  const percent = Math.abs(pct ?? 0)
  // A rise is good unless inverted, and a fall is good only if inverted: refunds going down give
  // false !== true, hence 'success'.
  const isGood = (direction === 'up') !== invert
  return (
    <Box role="img" aria-label={t(`rs.change.${direction}A11y`, { percent })}>
      {direction === 'new' ? (
        <StatusChip label={t('rs.change.new')} tone="info" dot={false} />
      ) : direction === 'flat' ? (
        <StatusChip label={t('rs.change.flat')} icon="remove" />
      ) : (
        <StatusChip label={`${percent}%`} tone={isGood ? 'success' : 'warning'} icon={`arrow-${direction}`} />
      )}
    </Box>
  )
}

// Up to hundreds of millions of rupiah; more would shrink out of sight in half a phone's row, or be cut.
const HALF_ROW_LETTERS = 15

/**
 * The gap must be the one `kpiCell` reckons with, or the cards of a full row would no longer fit
 * and wrap early.
 */
const GRID: Style = { flexWrap: 'wrap', alignItems: 'stretch', gap: KPI_GAP }
/**
 * A minimum only, so a card can grow when its footer wraps.
 */
const CARD: Style = { minHeight: KPI_HEIGHT, gap: 4 }
const FOOT: Style = { flexWrap: 'wrap', gap: 8, marginTop: 2 }
const AT_THE_END: Style = { marginInlineStart: 'auto' }
