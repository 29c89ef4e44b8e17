/*
 * Arranges the report for the width it really has: a skeleton until there is an overview, an empty
 * state for a period in which nothing happened, and otherwise the headline with the cards below.
 * The width is measured on the outer box, which stays mounted through these changes, and is passed
 * down to choose the columns. Earlier figures stay in view, marked as busy, while another period
 * loads.
 */
import { hasFeature } from '../../../core/edition/features'
import { useT } from '../../../i18n/use-t'
import { AWAITING_OTHER_FIGURES } from '../../../reports/frame/report-scaffold'
import type { Overview } from '../../../reports/overview/load-overview'
import { hasPlExtras } from '../../../reports/overview/profit-extras'
import type { Style } from '../../../theme/style'
import { EmptyState } from '../../../ui/feedback/empty-state'
import { Box, Row } from '../../../ui/layout/box'
import { columnsFor } from '../../../ui/layout/layout'
import { useMeasuredWidth } from '../../../ui/layout/use-measured-width'
import { FadeIn } from '../../../ui/motion/entrances'
import { ActionCards } from './action-cards'
import { AnalysisCards } from './analysis-cards'
import { Headline, HeadlineSkeleton } from './headline'
import { KasbonReceivablesSection } from './kasbon-receivables-section'
import { ExpiryAlertCard, StockWatchSection } from './stock-cards'

interface OverviewBodyProps {
  overview: Overview | undefined
  /** Another period is on its way. */
  isEarlier: boolean
}

export function OverviewBody({ overview, isEarlier }: OverviewBodyProps) {
  const [width, measure] = useMeasuredWidth()
  return (
    <Box ref={measure} aria-busy={isEarlier} style={[STACK, overview && isEarlier && AWAITING_OTHER_FIGURES]}>
      {overview ? <Figures overview={overview} width={width} /> : <HeadlineSkeleton width={width} />}
    </Box>
  )
}

function Figures({ overview, width }: { overview: Overview; width: number }) {
  const t = useT()
  const { report, extras } = overview
  // Goods that were given away, or refunded and not put back, are a loss without a sale.
  if (report.orders === 0 && report.expenses === 0 && report.cogs === 0 && !hasPlExtras(extras)) {
    return (
      <>
        <EmptyState compact art="reports" title={t('report.empty')} body={t('report.emptyBody')} />
        <ActionCards overview={overview} canShare={false} />
      </>
    )
  }
  // The three groups are created once and placed in either arrangement. On a narrow screen the
  // things to watch come before the analysis; with two columns they head the second one. Crossing
  // that width mounts the cards anew, since their parents differ.
  const watch = (
    <>
      <KasbonReceivablesSection />
      <StockWatchSection />
      {hasFeature('expiry') && <ExpiryAlertCard />}
    </>
  )
  const analysis = <AnalysisCards overview={overview} />
  const actions = <ActionCards overview={overview} canShare />
  return (
    <FadeIn style={STACK}>
      <Headline overview={overview} width={width} />
      {columnsFor(width, 360, 2, GAP) === 2 ? (
        <Row style={COLUMNS}>
          <Box style={COLUMN}>{analysis}</Box>
          <Box style={COLUMN}>
            {watch}
            {actions}
          </Box>
        </Row>
      ) : (
        <>
          {watch}
          {analysis}
          {actions}
        </>
      )}
    </FadeIn>
  )
}

/**
 * The gap also goes into the column count, so the two columns are reckoned with the space that
 * really lies between them.
 */
const GAP = 16
const STACK: Style = { gap: GAP }
/**
 * Aligned to the start, the shorter column keeps its own height instead of stretching to match the
 * other.
 */
const COLUMNS: Style = { gap: GAP, alignItems: 'flex-start' }
const COLUMN: Style = { flex: 1, gap: GAP }
