/*
 * Ranks renters by the rent they brought in during the chosen period and shows them as key
 * figures, a bar chart, a table and a CSV export. `loadRenters` fetches the earned rentals and
 * `topRenters` turns them into the ranked list; the scaffold then hands that result and the range
 * to the render function. The figures, bars, rows and export all draw on the one list, while
 * `walkIns` is a separate number beside it.
 */
import { formatRupiah } from '../../../core/format/money'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { topRenters, totalRent } from './rental-figures'
import { loadEarnedRentals } from './rental-report-store'
import { MAX_BARS } from './rental-report-texts'

/** Who paid the most rent. */
export function RentalCustomersReport() {
  const t = useT()
  const report = useReportData(loadRenters)
  return (
    <ReportScaffold
      report={report}
      title={t('rr.customers.title')}
      description={t('rr.customers.intro')}
      emptyText={t('rr.customers.empty')}
    >
      {({ renters, walkIns }, { range }) => {
        // The list arrives ranked, so its first entry is the top renter. If it is empty there is
        // no report, even when `walkIns` is above 0.
        const [top] = renters
        if (!top) return null
        // Covers all renters, also those beyond the `MAX_BARS` that the chart draws, and serves as
        // the total of the CSV too.
        const total = totalRent(renters)
        // The key picks both texts: `repeat` reads `rr.customers.repeat` and
        // `rr.customers.repeatSub`, so a new key needs the pair.
        const counted = (key: 'count' | 'repeat' | 'walkIn', count: number) => ({
          key,
          label: t(`rr.customers.${key}`),
          value: String(count),
          sub: t(`rr.customers.${key}Sub`),
        })
        // The table and the CSV share these headings, so the cells of both must keep this order.
        const columns = [
          { key: 'customer', label: t('rr.col.customer') },
          { key: 'rentals', label: t('rr.col.rentals') },
          { key: 'total', label: t('rr.customers.col.total'), flex: 1.4 },
          { key: 'avg', label: t('rr.customers.col.avg'), flex: 1.4 },
        ]
        // A renter counts as a repeat one from the second rental in the period. The walk-in figure
        // is left out when it is 0.
        return {
          kpis: [
            counted('count', renters.length),
            counted('repeat', renters.filter(({ rentals }) => rentals > 1).length),
            {
              key: 'top',
              label: t('rr.customers.top'),
              value: top.name,
              sub: formatRupiah(top.rent),
              wide: true,
            },
            ...(walkIns > 0 ? [{ ...counted('walkIn', walkIns), wide: true }] : []),
          ],
          sections: (
            <>
              <ReportSection title={t('rr.customers.chartTitle')} note={t('rr.customers.chartNote')}>
                <HBarList
                  format={formatRupiah}
                  total={total}
                  items={renters.slice(0, MAX_BARS).map(({ key, name, rentals, rent }) => ({
                    key,
                    label: name,
                    sub: t('rr.customers.sub', { count: rentals }),
                    value: rent,
                  }))}
                />
              </ReportSection>
              <ReportSection title={t('rr.customers.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={renters.map(({ key, name, rentals, rent, avg }) => ({
                    key,
                    cells: [name, rentals, formatRupiah(rent), formatRupiah(avg)],
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Amounts are exported as plain numbers, not as the formatted text of the table, so that
          // they can be calculated with. The average stays blank in the total row, since averages
          // do not add up.
          exportCsv: () => ({
            filename: reportFileName('penyewa-terbaik', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              renters.map(({ name, rentals, rent, avg }) => [name, rentals, rent, avg]),
              [t('rs.total'), sumOf(renters, 'rentals'), total, ''],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Stands outside the component, so the hook is given the same function on each render.
 */
async function loadRenters({ db, range }: ReportLoaderContext) {
  return topRenters(await loadEarnedRentals(db, range.from, range.to))
}
