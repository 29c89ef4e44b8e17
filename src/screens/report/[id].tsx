/*
 * Finds the report named in the route among those the shop's slots supply, and fetches its
 * component only if the enabled features allow it. An unknown id and an unavailable report end in
 * the same not-found notice.
 */
import { useFocusLoad } from '../../core/database/use-focus-load'
import { hasFeature } from '../../core/edition/features'
import { useRouteParams } from '../../core/routes/navigate'
import { useT } from '../../i18n/use-t'
import type { ReportDef } from '../../reports/frame/report-slots'
import { findReport, isAvailable, reportsOf } from '../../reports/report-registry'
import { EmptyState } from '../../ui/feedback/empty-state'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { useSlots } from '../frame/slots'

/** One report, if this shop has it. */
export function ReportScreen() {
  const t = useT()
  const { id } = useRouteParams('report/[id]')
  const report = findReport(id, reportsOf(useSlots('reports')))
  // The key gives each report its own instance, so a change of id starts a new load and carries no
  // state over.
  if (report && isAvailable(report, hasFeature)) return <FetchedReport key={report.id} report={report} />
  return (
    <Screen edges={['bottom']}>
      <EmptyState art="search" tone="slate" title={t('rh.notFound.title')} body={t('rh.notFound.body')} />
    </Screen>
  )
}

function FetchedReport({ report }: { report: ReportDef }) {
  // What loads is a component, not data, so the database argument goes unused and the result is
  // rendered as an element below.
  const page = useFocusLoad((_, { load }: ReportDef) => load(), report)
  return (
    <LoadedPage load={page} skeleton={[]}>
      {(Report) => <Report />}
    </LoadedPage>
  )
}
