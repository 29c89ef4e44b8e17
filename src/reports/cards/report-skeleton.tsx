/*
 * Draws the outline of a report before its figures are there: a wrapping row of placeholder KPI
 * cells, then one placeholder for each height in `blocks`. The outer box is measured, and that
 * width goes with the number of cells into `kpiCell`, which gives each cell its frame.
 */
import type { Style } from '../../theme/style'
import { useTokens } from '../../theme/tokens'
import { Skeleton } from '../../ui/feedback/placeholders'
import { Box, Row } from '../../ui/layout/box'
import { useMeasuredWidth } from '../../ui/layout/use-measured-width'
import { KPI_GAP, KPI_HEIGHT, kpiCell } from './kpi-cells'
import { ReportColumns } from './report-section'

interface ReportSkeletonProps {
  kpis?: number
  /** The heights of the sections. */
  blocks?: readonly number[]
}

/** The shape of a report that is still to come. */
export function ReportSkeleton({ kpis = 4, blocks = [220, 140] }: ReportSkeletonProps) {
  const { r } = useTokens()
  const [width, measure] = useMeasuredWidth()
  return (
    <Box ref={measure} aria-busy style={COLUMN}>
      <Row style={KPIS}>
        {[...Array(kpis).keys()].map((place) => (
          <Box key={place} frame={kpiCell(width, kpis)}>
            <Skeleton height={KPI_HEIGHT} radius={r.lg} />
          </Box>
        ))}
      </Row>
      <ReportColumns>
        {[...blocks.entries()].map(([place, height]) => (
          <Box key={place} data-report-section>
            <Skeleton height={height} radius={r.lg} />
          </Box>
        ))}
      </ReportColumns>
    </Box>
  )
}

const COLUMN: Style = { gap: 12 }
/**
 * Gap, height and cell frame all come from the module of the KPI cells, so a change there reaches
 * the placeholders too.
 */
const KPIS: Style = { flexWrap: 'wrap', gap: KPI_GAP }
