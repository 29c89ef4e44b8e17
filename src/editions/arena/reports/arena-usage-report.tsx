/*
 * Shows how long each station was used in a date range, as hours and as a share of the window. The
 * load callback gives stations and play segments to stationUsage, which returns the rows together
 * with the overall figures. Times stay in milliseconds until they are shown or exported, and
 * shares stay fractions until then.
 */
import { MINUTE } from '../../../core/format/day'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportNote, ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { useReportData } from '../../../reports/frame/use-report-data'
import { pctText, percentOf } from '../../../reports/maths/number-texts'
import { listStations } from '../stations/station-store'
import { hoursText, stationUsage } from './arena-figures'
import { loadPlaySegments } from './arena-report-store'

/** How long each station was used, against the hours in which the shop was active. */
export function ArenaUsageReport() {
  const t = useT()
  // The range, the offset and the present moment come from the report context instead of being
  // read here, so one load works with one clock reading.
  const report = useReportData(async ({ db, range, offsetMs, now }) =>
    stationUsage(
      await listStations(db),
      await loadPlaySegments(db, range.from, range.to, now),
      range,
      offsetMs,
    ),
  )
  return (
    <ReportScaffold
      report={report}
      title={t('rarena.usage.title')}
      description={t('rarena.usage.intro')}
      emptyText={t('rarena.empty')}
    >
      {({ rows, usedMs, windowMs, pct }, { range }) => {
        // The first row is shown as the busiest, so this counts on stationUsage putting the most
        // used station first. An empty list leaves busiest undefined, and stations without any
        // play give a usedMs of 0: both end without a report.
        const [busiest] = rows
        if (!busiest || usedMs === 0) return null
        // A row's pct may be null. The bar list then takes 0, while the table hands the value to
        // pctText as it is. Bars hold whole percents: a pct of 0.456 becomes 46 and is written as
        // 46%.
        return {
          kpis: [
            {
              key: 'pct',
              label: t('rarena.usage.overall'),
              value: pctText(pct),
              sub: t('rarena.usage.window', { hours: hoursText(windowMs) }),
              wide: true,
            },
            { key: 'used', label: t('rarena.usage.used'), value: hoursText(usedMs) },
            {
              key: 'busiest',
              label: t('rarena.usage.busiest'),
              value: busiest.name,
              sub: pctText(busiest.pct),
            },
          ],
          sections: (
            <>
              <ReportNote text={t('rarena.usage.helper')} />
              <ReportSection title={t('rarena.usage.listTitle')}>
                <HBarList
                  items={rows.map((row) => ({
                    key: row.id,
                    label: row.name,
                    sub: t('rarena.usage.sub', { hours: hoursText(row.usedMs), count: row.sessions }),
                    value: Math.round((row.pct ?? 0) * 100),
                  }))}
                  format={(percent) => `${percent}%`}
                  showShare={false}
                />
              </ReportSection>
              <ReportSection>
                <DataTable
                  columns={(['station', 'sessions', 'hours', 'pct'] as const).map((key) => ({
                    key,
                    label: t(`rarena.col.${key}`),
                  }))}
                  rows={rows.map((row) => ({
                    key: row.id,
                    cells: [row.name, row.sessions, hoursText(row.usedMs), pctText(row.pct)],
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Writes whole minutes where the table has a text of hours, so that a spreadsheet can
          // calculate with them: 90.5 minutes of use become 91. A null pct is exported as a share
          // of 0.
          exportCsv: () => ({
            filename: reportFileName('pemakaian-stasiun', range),
            csv: tableToCsv(
              (['station', 'sessions', 'minutes', 'pct'] as const).map((key) => t(`rarena.col.${key}`)),
              rows.map((row) => [
                row.name,
                row.sessions,
                Math.round(row.usedMs / MINUTE),
                percentOf(row.pct ?? 0),
              ]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
