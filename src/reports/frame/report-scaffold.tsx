import type { ReactNode } from 'react'
import type { Load } from '../../core/database/use-focus-load'
import { useLocale, useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { EmptyState } from '../../ui/feedback/empty-state'
import { Box } from '../../ui/layout/box'
import { CONTENT_MAX_WIDTH } from '../../ui/layout/layout'
import { FadeIn } from '../../ui/motion/entrances'
import { usePageSubtitle } from '../../ui/page/page-header-store'
import { Screen } from '../../ui/page/screen'
import { usePageHeader } from '../../ui/page/use-page-header'
import { AppText } from '../../ui/text/app-text'
import { KpiGrid, type KpiItem } from '../cards/kpi-grid'
import { ReportColumns } from '../cards/report-section'
import { ReportSkeleton } from '../cards/report-skeleton'
import { rangeText } from '../maths/date-texts'
import { type CsvExport, ExportButton } from './export-button'
import { PeriodSelector } from './period-selector'
import type { Moment, PeriodMoment, Reading, ReportDataState, SnapshotState } from './use-report-data'

/** What a report makes of its figures. */
interface ReportContent {
  kpis?: readonly KpiItem[]
  sections?: ReactNode
  exportCsv?: () => CsvExport | Promise<CsvExport>
}

interface ScaffoldProps<Data, When> {
  title: string
  description?: string
  emptyText?: string | undefined
  /** Null when there is nothing to show. It is no component: hooks belong above it. */
  children: (data: Data, when: When) => ReportContent | null
}

interface ReportScaffoldProps<Data> extends ScaffoldProps<Data, PeriodMoment> {
  report: ReportDataState<Data>
  /** Of the first block that stands there while it loads. */
  skeletonHeight?: number
}

/** The page of a report of a period. */
export function ReportScaffold<Data>({ report, skeletonHeight = 220, ...props }: ReportScaffoldProps<Data>) {
  const t = useT()
  const locale = useLocale()
  const { period } = report
  // While another period loads, the figures in sight keep their own dates.
  const range = period.range && ((report.data ?? report.earlier)?.when.range ?? period.range)
  const dates = range && rangeText(range, locale)
  return (
    <ReportPage title={props.title} description={props.description}>
      <PeriodSelector period={period} />
      {dates && (
        <>
          <AppText
            role="status"
            aria-label={t('rs.periodA11y', { period: dates })}
            variant="caption"
            tone="muted"
          >
            {dates}
          </AppText>
          <ReportBody {...props} load={report} skeleton={<ReportSkeleton blocks={[skeletonHeight, 140]} />} />
        </>
      )}
    </ReportPage>
  )
}

interface SnapshotScaffoldProps<Data> extends ScaffoldProps<Data, Moment> {
  report: SnapshotState<Data>
  /** The report's own choices, where another has its period. */
  controls?: ReactNode
  /** For a list of things to do: the title under which an empty one is good news. */
  emptyTitle?: string
}

/** The page of a report of how things stand now. */
export function SnapshotScaffold<Data>({ report, controls, ...props }: SnapshotScaffoldProps<Data>) {
  usePageSubtitle(useT()('sub.report.now.desc'))
  const skeleton = props.emptyTitle ? <ReportSkeleton kpis={2} blocks={[200]} /> : <ReportSkeleton />
  return (
    <ReportPage title={props.title} description={props.description}>
      {controls}
      <ReportBody {...props} load={report} skeleton={skeleton} />
    </ReportPage>
  )
}

/** Stands in the place of figures that could not be read. */
export function ReportFailure({ onRetry }: { onRetry: () => Promise<void> }) {
  const t = useT()
  return (
    <EmptyState
      art="error"
      tone="orange"
      title={t('rs.error.title')}
      body={t('rs.error.body')}
      action={<Button label={t('rs.error.retry')} variant="secondary" onPress={onRetry} />}
    />
  )
}

interface ReportPageProps {
  title: string
  description: string | undefined
  children: ReactNode
}

function ReportPage({ title, description, children }: ReportPageProps) {
  usePageHeader({ title })
  return (
    <Screen scroll edges={['bottom']}>
      {description && (
        <AppText as="p" tone="secondary" style={DESCRIPTION}>
          {description}
        </AppText>
      )}
      {children}
    </Screen>
  )
}

interface ReportBodyProps<Data, When> extends ScaffoldProps<Data, When> {
  load: Load<Reading<Data, When> | null>
  skeleton: ReactNode
  emptyTitle?: string
}

function ReportBody<Data, When>({
  load,
  skeleton,
  title,
  emptyTitle,
  emptyText,
  children,
}: ReportBodyProps<Data, When>) {
  const t = useT()
  if (load.failed) return <ReportFailure onRetry={load.reload} />
  const reading = load.data ?? load.earlier
  const content = reading && children(reading.data, reading.when)
  const isEarlier = !load.data
  if (!content && isEarlier) return skeleton
  if (!content) {
    const body = emptyText ?? t('rs.empty.body')
    return emptyTitle ? (
      <EmptyState art="done" tone="green" title={emptyTitle} body={body} />
    ) : (
      <EmptyState art="reports" tone="violet" title={t('rs.empty.title')} body={body} />
    )
  }
  const { kpis = [], sections, exportCsv } = content
  return (
    <FadeIn>
      <Box aria-busy={isEarlier} style={[CONTENT, isEarlier && AWAITING_OTHER_FIGURES]}>
        {kpis.length > 0 && <KpiGrid items={kpis} />}
        <ReportColumns>{sections}</ReportColumns>
        {exportCsv && <ExportButton title={title} exportCsv={exportCsv} disabled={isEarlier} />}
      </Box>
    </FadeIn>
  )
}

const DESCRIPTION: Style = { maxWidth: CONTENT_MAX_WIDTH }
const CONTENT: Style = { gap: 12 }
// After a moment only, so that a quick answer does not flicker.
export const AWAITING_OTHER_FIGURES: Style = { opacity: 0.35, transition: 'opacity 120ms 100ms' }
