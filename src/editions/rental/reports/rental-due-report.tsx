/*
 * Shows the rentals that are due and how late each one is, as key figures, a chart of the late
 * ones, a table and a CSV export. All open rentals are loaded, and `dueRentals` picks and measures
 * them against the `now` that the scaffold passes in. From there `lateMs` decides how a rental is
 * shown: above 0 it is late, otherwise it is due today.
 */
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { dateTimeText } from '../../../reports/maths/date-texts'
import { useTones } from '../../../theme/tokens'
import { isOut } from '../rentals/due-list'
import { dueRentals } from './rental-figures'
import { loadOpenRentals } from './rental-report-store'
import { MAX_BARS, spanText } from './rental-report-texts'

/** What has to come back today or is overdue. The period only names the file. */
export function RentalDueReport() {
  const t = useT()
  const locale = useLocale()
  const orange = useTones()('orange').fg
  const report = useReportData(loadOpen)
  const when = (time: number) => dateTimeText(time, locale)
  // Used for the table and the CSV, so both describe a rental in the same words. A rental exactly
  // at its end has a `lateMs` of 0 and still reads as due today.
  const stateText = (lateMs: number) =>
    lateMs > 0 ? t('rr.due.lateBy', { span: spanText(t, lateMs) }) : t('rr.due.status.today')
  return (
    <ReportScaffold
      report={report}
      title={t('rr.due.title')}
      description={t('rr.due.intro')}
      emptyText={t('rr.due.empty')}
      skeletonHeight={180}
    >
      {(open, { range, now }) => {
        // `open` is kept beside `due`, because the `out` figure also counts rentals that are with
        // a customer but not due yet.
        const due = dueRentals(open, now)
        // Rentals that are merely out do not make a report: with five out and none due, this gives
        // null.
        if (due.length === 0) return null
        // Filtering keeps the order of `due`, so the chart's cut at `MAX_BARS` takes the first
        // late rentals in that order.
        const late = due.filter(({ lateMs }) => lateMs > 0)
        const counted = (key: 'late' | 'today' | 'out', count: number) => ({
          key,
          label: t(`rr.due.${key}`),
          value: String(count),
          sub: t(`rr.due.${key}Sub`),
        })
        // Headings for the table and the CSV alike; the cells of both follow this order.
        const columns = [
          { key: 'item', label: t('rr.col.item') },
          { key: 'customer', label: t('rr.col.customer'), flex: 1.4, align: 'left' as const },
          { key: 'due', label: t('rr.due.col.due'), flex: 1.4 },
          { key: 'status', label: t('rr.due.col.status'), flex: 1.4 },
        ]
        // Late and today split the due rentals between them: of 5 due with 2 late, 3 are for
        // today. The out figure overlaps with both, so the three do not add up to a total.
        return {
          kpis: [
            { ...counted('late', late.length), tone: late.length > 0 ? 'danger' : undefined },
            counted('today', due.length - late.length),
            { ...counted('out', open.filter(({ status }) => isOut(status)).length), wide: true },
          ],
          sections: (
            <>
              {late.length > 0 && (
                <ReportSection title={t('rr.due.chartTitle')} note={t('rr.due.chartNote')}>
                  <HBarList
                    showRank
                    showShare={false}
                    color={orange}
                    format={(lateMs) => spanText(t, lateMs)}
                    items={late.slice(0, MAX_BARS).map(({ id, name, customerName, endAt, lateMs }) => ({
                      key: id,
                      label: `${name} · ${customerName ?? t('rr.walkIn')}`,
                      sub: when(endAt),
                      value: lateMs,
                    }))}
                  />
                </ReportSection>
              )}
              <ReportSection title={t('rr.due.listTitle')} note={t('rr.due.listNote')}>
                <DataTable
                  columns={columns}
                  rows={due.map(({ id, name, customerName, endAt, lateMs }) => ({
                    key: id,
                    cells: [name, customerName ?? t('rr.walkIn'), when(endAt), stateText(lateMs)],
                    tone: lateMs > 0 ? 'danger' : undefined,
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Holds each due rental, also the late ones that the chart cuts off. The lateness goes
          // out as text, not as milliseconds, and there is no total row because no column holds
          // amounts. Unlike the table, it leaves a missing customer name without the walk-in text.
          exportCsv: () => ({
            filename: reportFileName('sewa-jatuh-tempo', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              due.map(({ name, customerName, endAt, lateMs }) => [
                name,
                customerName,
                when(endAt),
                stateText(lateMs),
              ]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Takes only the database from the context, so a rental that has been overdue since before the
 * period is still found.
 */
const loadOpen = ({ db }: ReportLoaderContext) => loadOpenRentals(db)
