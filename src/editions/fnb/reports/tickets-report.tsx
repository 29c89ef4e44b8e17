/*
 * Turns the kitchen's tickets of a chosen period into key figures, a trend, bars per table, a
 * table of days and a CSV file. loadTickets fetches the day rows and the table rows, useReportData
 * carries them, and ReportScaffold hands them with the period to the render function. The sums at
 * the top of that function feed both the key figures and the CSV's total row, so screen and file
 * agree.
 */
import { formatQty, roundQty } from '../../../catalog/products/quantities'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { dayDetail } from '../../../reports/maths/date-texts'
import { CountTrend } from './count-trend'
import { busiestDays, perDay } from './fnb-figures'
import { loadTicketDays, loadTicketTables } from './kitchen-rows-store'

/** How much went to the kitchen, by day and by table. */
export function FnbTicketsReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(loadTickets)
  return (
    <ReportScaffold
      report={report}
      title={t('rf.tickets.title')}
      description={t('rf.tickets.intro')}
      emptyText={t('rf.tickets.empty')}
    >
      {({ days, tables }, when) => {
        const total = sumOf(days, 'n')
        // Without a ticket the scaffold gets null in place of a report, so everything below may
        // count on a total above 0.
        if (total === 0) return null
        const allFollowups = sumOf(days, 'followups')
        // Item quantities can be fractions, and adding those drifts (0.1 + 0.2 gives
        // 0.30000000000000004), so the sum is rounded once here.
        const allItems = roundQty(sumOf(days, 'items'))
        // The bars stop at the first eight tables, while the export further down writes all of
        // them. A table's label is also its key, so labels must differ.
        return {
          kpis: [
            { key: 'total', label: t('rf.tickets.total'), value: String(total) },
            { key: 'avg', label: t('rf.tickets.avg'), value: String(perDay(total, when)) },
            { key: 'fu', label: t('rf.tickets.followups'), value: String(allFollowups) },
            { key: 'items', label: t('rf.tickets.items'), value: formatQty(allItems, locale) },
          ],
          sections: (
            <>
              <CountTrend of="tickets" days={days} when={when} />
              {tables.length > 0 && (
                <ReportSection title={t('rf.tickets.tablesTitle')}>
                  <HBarList
                    items={tables.slice(0, 8).map(({ label, n }) => ({ key: label, label, value: n }))}
                    format={(count) => t('rf.tickets.count', { count })}
                  />
                </ReportSection>
              )}
              <ReportSection title={t('rf.tickets.daysTitle')}>
                <DataTable
                  columns={[
                    { key: 'day', label: t('rf.tickets.col.day'), flex: 1.6 },
                    { key: 'tickets', label: t('rf.tickets.col.tickets') },
                    { key: 'followups', label: t('rf.tickets.col.followups'), flex: 1.1 },
                    { key: 'items', label: t('rf.tickets.col.items') },
                  ]}
                  rows={busiestDays(days).map(({ day, n, followups, items }) => ({
                    key: String(day),
                    cells: [dayDetail(day, locale), n, followups, formatQty(items, locale)],
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Day rows and table rows share one grid, so each row must fill its cells in the order
          // of the header names. A table with 12 tickets leaves day, followups and items blank.
          // The total row counts the day rows alone; adding up the whole tickets column would
          // count the table rows on top.
          exportCsv: () => ({
            filename: reportFileName('tiket-dapur', when.range),
            csv: tableToCsv(
              (['kind', 'day', 'table', 'tickets', 'followups', 'items'] as const).map((name) =>
                t(`rf.tickets.col.${name}`),
              ),
              [
                ...days.map(({ day, n, followups, items }) => [
                  t('rf.tickets.kind.day'),
                  dayDetail(day, locale),
                  '',
                  n,
                  followups,
                  items,
                ]),
                ...tables.map(({ label, n }) => [t('rf.tickets.kind.table'), '', label, n, '', '']),
              ],
              [t('rs.total'), '', '', total, allFollowups, allItems],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

async function loadTickets({ db, range: { from, to }, offsetMs }: ReportLoaderContext) {
  // The table query starts once the day query is done, and a failure of either rejects the load.
  // Only the days need the offset, which decides where midnight falls.
  return { days: await loadTicketDays(db, from, to, offsetMs), tables: await loadTicketTables(db, from, to) }
}
