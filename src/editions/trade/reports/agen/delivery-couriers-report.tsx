/*
 * Compares couriers over the chosen period by deliveries, failures, open ones, fees and tries.
 * `loadDeliveryRows` gives one row for each sale; `byCourier` groups them for the list and the
 * table, while `deliveryTotals` goes over the same rows for the tiles and the last line. Screen
 * and CSV share their columns and counts and differ in how fees and missing averages are written.
 */
import { formatRupiah } from '../../../../core/format/money'
import { useLocale, useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportSection } from '../../../../reports/cards/report-section'
import { HBarList } from '../../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { useReportData } from '../../../../reports/frame/use-report-data'
import { shareText } from '../../../../reports/maths/number-texts'
import { byCourier, deliveryTotals } from './delivery-figures'
import { loadDeliveryRows } from './sales-report-store'

/** What each courier delivered, failed to deliver and still has to. */
export function DeliveryCouriersReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(({ db, range }) => loadDeliveryRows(db, range))

  return (
    <ReportScaffold
      report={report}
      title={t('ra.cour.title')}
      description={t('ra.cour.intro')}
      emptyText={t('ra.cour.empty')}
    >
      {(rows, { range }) => {
        if (rows.length === 0) return null
        // Sales without a courier form a group of their own, with an empty key and a translated
        // name. `byCourier` puts that group last, and the order is kept here.
        const couriers = byCourier(rows).map((group) => ({
          ...group,
          key: group.courier ?? '',
          name: group.courier ?? t('ra.cour.noCourier'),
        }))
        // Counted from the sales themselves, since averages of couriers can't be averaged. One
        // courier with 1 delivery in 3 tries and another with 3 deliveries in 1 try each make 6
        // tries for 4 deliveries, so 1.5 and not 2. The name is added so that the total has the
        // shape of a courier row.
        const totals = { ...deliveryTotals(rows), name: t('rs.total') }
        // Fixes the order of the first five cells, which must follow `columns`.
        const countsOf = ({ name, total, delivered, failed, pending }: typeof totals) => [
          name,
          total,
          delivered,
          failed,
          pending,
        ]
        // For the screen: fees as rupiah text, and a dash where nothing was delivered and so no
        // average exists.
        const shown = (row: typeof totals) => [
          ...countsOf(row),
          formatRupiah(row.fees),
          row.avgAttempts ?? '-',
        ]
        // For the CSV: fees stay numbers and a missing average stays null.
        const exported = (row: typeof totals) => [...countsOf(row), row.fees, row.avgAttempts]
        // The `done` tile is written out by hand further down because its sub text takes the share
        // delivered, which this helper can't pass on.
        const kpi = (key: 'total' | 'failed' | 'fees' | 'tries', value: string | number) => ({
          key,
          label: t(`ra.cour.kpi.${key}`),
          value: String(value),
          sub: t(`ra.cour.kpi.${key}Sub`),
        })
        // The column key `done` holds the `delivered` count; the cells are matched by position, so
        // the differing names do no harm.
        const columns = [
          { key: 'name', label: t('ra.cour.col.name'), flex: 1.6 },
          ...(['total', 'done', 'failed', 'pending'] as const).map((key) => ({
            key,
            label: t(`ra.cour.col.${key}`),
          })),
          { key: 'fees', label: t('ra.cour.col.fees'), flex: 1.4 },
          { key: 'tries', label: t('ra.cour.col.tries') },
        ]
        // Failed turns to the danger tone from the first failure on, and has no tone at zero.
        return {
          kpis: [
            kpi('total', totals.total),
            {
              key: 'done',
              label: t('ra.cour.kpi.done'),
              value: String(totals.delivered),
              sub: t('ra.cour.kpi.doneSub', { share: shareText(totals.delivered, totals.total, locale) }),
              tone: 'success',
            },
            { ...kpi('failed', totals.failed), tone: totals.failed > 0 ? 'danger' : undefined },
            kpi('fees', formatRupiah(totals.fees)),
            { ...kpi('tries', totals.avgAttempts ?? '-'), wide: true },
          ],
          sections: (
            <>
              <ReportSection title={t('ra.cour.chartTitle')}>
                <HBarList
                  items={couriers.map(({ key, name, total, delivered, failed, pending }) => ({
                    key,
                    label: name,
                    sub: t('ra.cour.itemSub', { done: delivered, failed, pending }),
                    value: total,
                  }))}
                  format={(count) => t('ra.cour.itemValue', { count })}
                />
              </ReportSection>
              <ReportSection title={t('ra.cour.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={couriers.map((courier) => ({ key: courier.key, cells: shown(courier) }))}
                  total={shown(totals)}
                />
              </ReportSection>
            </>
          ),
          // Headings, rows and total all have seven entries; a new column has to be added to
          // `columns`, `shown` and `exported` together.
          exportCsv: () => ({
            filename: reportFileName('antaran-kurir', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              couriers.map(exported),
              exported(totals),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
