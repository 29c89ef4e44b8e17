/*
 * Shows the deposits held at present next to what became of those that closed in the chosen
 * period. The loader gets the two halves separately: open rentals narrowed to the ones with a held
 * deposit, and the closed deposits within the range. The held list feeds the first figure, the
 * table and the CSV, while the closed half is split into refunded and kept amounts for the other
 * figures and the donut.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { DonutChart } from '../../../reports/charts/donut-chart'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { dateTimeText } from '../../../reports/maths/date-texts'
import { depositOutcome, heldDeposits } from './rental-figures'
import { loadClosedDeposits, loadOpenRentals } from './rental-report-store'

/** The deposits that are held now, and where those went that ended in the period. */
export function RentalDepositsReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(loadDeposits)
  return (
    <ReportScaffold
      report={report}
      title={t('rr.deposits.title')}
      description={t('rr.deposits.intro')}
      emptyText={t('rr.deposits.empty')}
    >
      {({ held, closed }, { range }) => {
        // One half is enough for a report: with nothing held but 2 deposits closed, the page still
        // shows.
        if (held.length + closed.count === 0) return null
        const total = sumOf(held, 'deposit')
        const { refunded, kept } = depositOutcome(closed)
        // A part of 0 gets no slice, so 100,000 refunded and nothing kept gives a donut of one
        // slice. If both are 0 the list is empty and the chart section drops out, while the two
        // figures remain.
        const slices = [
          { key: 'refunded', label: t('rr.deposits.sliceRefunded'), value: refunded },
          { key: 'kept', label: t('rr.deposits.sliceKept'), value: kept },
        ].filter(({ value }) => value > 0)
        // The table and the CSV share these four columns, and their total rows fill the middle two
        // with blanks to bring the sum under the amount. A change here has to be made in the rows
        // and in both totals.
        const columns = [
          { key: 'item', label: t('rr.col.item') },
          { key: 'customer', label: t('rr.col.customer'), flex: 1.4, align: 'left' as const },
          { key: 'since', label: t('rr.deposits.col.since'), flex: 1.4 },
          { key: 'amount', label: t('rr.deposits.col.amount'), flex: 1.4 },
        ]
        // Choosing another period changes the refunded and kept figures, but not the held one or
        // the table. In the table, `||` gives an empty customer name the walk-in text as well, not
        // just a null one.
        return {
          kpis: [
            {
              key: 'held',
              label: t('rr.deposits.held'),
              value: formatRupiah(total),
              sub: t('rr.deposits.heldSub', { count: held.length }),
              wide: true,
            },
            {
              key: 'refunded',
              label: t('rr.deposits.refunded'),
              value: formatRupiah(refunded),
              sub: t('rr.deposits.refundedSub'),
            },
            {
              key: 'kept',
              label: t('rr.deposits.kept'),
              value: formatRupiah(kept),
              sub: t('rr.deposits.keptSub'),
            },
          ],
          sections: (
            <>
              {slices.length > 0 && (
                <ReportSection title={t('rr.deposits.chartTitle')} note={t('rr.deposits.chartNote')}>
                  <DonutChart
                    slices={slices}
                    format={formatRupiah}
                    centerLabel={t('rs.total')}
                    accessibilityLabel={t('rr.deposits.a11y', {
                      refunded: formatRupiah(refunded),
                      kept: formatRupiah(kept),
                    })}
                  />
                </ReportSection>
              )}
              {held.length > 0 && (
                <ReportSection title={t('rr.deposits.heldTitle')} note={t('rr.deposits.heldNote')}>
                  <DataTable
                    columns={columns}
                    total={[t('rs.total'), '', '', formatRupiah(total)]}
                    rows={held.map(({ id, name, customerName, createdAt, deposit }) => ({
                      key: id,
                      cells: [
                        name,
                        customerName || t('rr.walkIn'),
                        dateTimeText(createdAt, locale),
                        formatRupiah(deposit),
                      ],
                    }))}
                  />
                </ReportSection>
              )}
            </>
          ),
          // Exports the held deposits alone; the refunded and kept sums are not in it. The rows
          // are those of the moment of loading, although the file is named after the period. A
          // missing customer name is passed on as it is, without the walk-in text, and the deposit
          // stays a plain number.
          exportCsv: () => ({
            filename: reportFileName('jaminan-sewa', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              held.map(({ name, customerName, createdAt, deposit }) => [
                name,
                customerName,
                dateTimeText(createdAt, locale),
                deposit,
              ]),
              [t('rs.total'), '', '', total],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * The open rentals are read without the range, because a deposit taken before the period may still
 * be held. Only the closed ones are limited by its two ends.
 */
async function loadDeposits({ db, range }: ReportLoaderContext) {
  return {
    held: heldDeposits(await loadOpenRentals(db)),
    closed: await loadClosedDeposits(db, range.from, range.to),
  }
}
