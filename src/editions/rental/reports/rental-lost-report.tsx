/*
 * Reports what was lost and what was never picked up in a period: counts, the rent at stake, the
 * deposits kept, and a list of the cases. loadLosses brings one list of rows that holds both
 * kinds, told apart by status. lossTotals sums it for the figures and the donut, lossByItem groups
 * it for the bars, and the table and the CSV go through it row by row in the order of the query,
 * latest first.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { DonutChart } from '../../../reports/charts/donut-chart'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { dateTimeText } from '../../../reports/maths/date-texts'
import { useTones } from '../../../theme/tokens'
import { lossByItem, lossTotals } from './rental-figures'
import { loadLossRows } from './rental-report-store'
import { MAX_BARS } from './rental-report-texts'

/** Items that never came back, and bookings that were never picked up. */
export function RentalLostReport() {
  const t = useT()
  const locale = useLocale()
  const toneOf = useTones()
  const report = useReportData(loadLosses)
  return (
    <ReportScaffold
      report={report}
      title={t('rr.lost.title')}
      description={t('rr.lost.intro')}
      emptyText={t('rr.lost.empty')}
    >
      {(rows, { range }) => {
        // Goes by the rows and not by their value, so a loss with a rent of 0 is still listed; it
        // just brings no chart.
        if (rows.length === 0) return null
        // The two counts differ in kind: one loss of 3 pieces gives 3, while one expired booking
        // of 3 pieces gives 1. The values are the rent as booked, so a loss without a customer can
        // stand at 150,000 here and at 100,000 in the income report, which stops at what was
        // billed.
        const { lost, expired, lostValue, expiredValue, kept } = lossTotals(rows)
        // The key also picks the texts, so a new figure needs one under its name and a second one
        // that ends in Sub.
        const figure = (key: 'lost' | 'expired' | 'value' | 'kept', value: string) => ({
          key,
          label: t(`rr.lost.${key}`),
          value,
          sub: t(`rr.lost.${key}Sub`),
        })
        // Each kind has a fixed color, so the one that remains looks the same when the other is
        // filtered out for a value of 0. If both go, the donut and the bars are left out together.
        const slices = [
          {
            key: 'lost',
            label: t('rr.lost.sliceLost'),
            value: lostValue,
            sub: String(lost),
            color: toneOf('orange').fg,
          },
          {
            key: 'expired',
            label: t('rr.lost.sliceExpired'),
            value: expiredValue,
            sub: String(expired),
            color: toneOf('blue').fg,
          },
        ].filter(({ value }) => value > 0)
        // With 150,000 lost and 150,000 expired the value reads 300,000. The deposits kept stand
        // beside it and are not subtracted. In the bars the name can serve as the key because
        // lossByItem has grouped by it; the table needs the id, as one item may be lost twice.
        return {
          kpis: [
            { ...figure('lost', String(lost)), tone: lost > 0 ? 'danger' : undefined },
            figure('expired', String(expired)),
            figure('value', formatRupiah(lostValue + expiredValue)),
            figure('kept', formatRupiah(kept)),
          ],
          sections: (
            <>
              {slices.length > 0 && (
                <>
                  <ReportSection title={t('rr.lost.chartTitle')} note={t('rr.lost.chartNote')}>
                    <DonutChart
                      slices={slices}
                      format={formatRupiah}
                      centerLabel={t('rs.total')}
                      accessibilityLabel={t('rr.lost.a11y', { lost, expired })}
                    />
                  </ReportSection>
                  <ReportSection title={t('rr.lost.itemTitle')} note={t('rr.lost.itemNote')}>
                    <HBarList
                      format={formatRupiah}
                      items={lossByItem(rows)
                        .slice(0, MAX_BARS)
                        .map(({ name, count, value }) => ({
                          key: name,
                          label: name,
                          sub: t('rr.lost.itemSub', { count }),
                          value,
                        }))}
                    />
                  </ReportSection>
                </>
              )}
              <ReportSection title={t('rr.lost.listTitle')}>
                <DataTable
                  columns={[
                    { key: 'date', label: t('rr.col.date'), flex: 1.4 },
                    { key: 'item', label: t('rr.col.item'), flex: 2, align: 'left' },
                    { key: 'type', label: t('rr.col.type'), flex: 1.2 },
                    { key: 'value', label: t('rr.col.value'), flex: 1.3 },
                  ]}
                  rows={rows.map(({ id, at, name, customerName, status, rent }) => ({
                    key: id,
                    cells: [
                      dateTimeText(at, locale),
                      customerName ? `${name} · ${customerName}` : name,
                      t(`rr.lost.type.${status}`),
                      formatRupiah(rent),
                    ],
                    tone: status === 'LOST' ? 'danger' : undefined,
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Here the customer has a column of its own, where the table joins it to the item, and
          // the type comes before the item. Headings and cells are two separate lists that have to
          // be changed together. No total line is passed.
          exportCsv: () => ({
            filename: reportFileName('sewa-hilang', range),
            csv: tableToCsv(
              [t('rr.col.date'), t('rr.col.type'), t('rr.col.item'), t('rr.col.customer'), t('rr.col.value')],
              rows.map(({ at, status, name, customerName, rent }) => [
                dateTimeText(at, locale),
                t(`rr.lost.type.${status}`),
                name,
                customerName,
                rent,
              ]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * The previous period is not read, which is why none of the figures shows a change. As a const
 * this is set only once the module has run to its end, which is early enough because the component
 * reads it when it renders.
 */
const loadLosses = ({ db, range }: ReportLoaderContext) => loadLossRows(db, range.from, range.to)
