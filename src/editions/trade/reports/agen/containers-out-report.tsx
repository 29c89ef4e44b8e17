/*
 * Shows the containers that customers hold at this moment: figures at the top, a bar list by
 * product, a table by customer and a CSV of that table. `loadHolders` gives the holders with the
 * longest first, and both the oldest figure and the order of the table rest on that. Days and item
 * texts are worked out once for each holder and shared by the screen and the export.
 */
import { daysSince } from '../../../../core/format/day'
import { formatRupiah } from '../../../../core/format/money'
import { useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportSection } from '../../../../reports/cards/report-section'
import { HBarList } from '../../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { sumOf } from '../../../../reports/frame/row-sums'
import { useReportData } from '../../../../reports/frame/use-report-data'
import { outByItem } from './container-figures'
import { loadHolders } from './container-report-store'

/** Who holds containers now, and since when. The period only names the file. */
export function ContainersOutReport() {
  const t = useT()
  const units = (count: number) => t('ra.units', { count })
  // The range is left out on purpose of the query, since a container lent before the period may
  // still be out.
  const report = useReportData(({ db }) => loadHolders(db))

  return (
    <ReportScaffold
      report={report}
      title={t('ra.out.title')}
      description={t('ra.out.intro')}
      emptyText={t('ra.out.empty')}
    >
      {(loaded, { range, now }) => {
        // Days are counted up to the scaffold's `now`, so that all holders are measured against
        // the same moment. The item text reads like "Gallon x3, Crate x1".
        const holders = loaded.map((holder) => ({
          ...holder,
          days: daysSince(holder.since, now),
          itemsText: holder.items.map(({ name, held }) => `${name} x${held}`).join(', '),
        }))
        // The first holder has the most days because of the order from `loadHolders`; sorting the
        // list differently before this would make the oldest figure wrong. With no holders it is
        // undefined, which also serves as the check for an empty list.
        const [longest] = holders
        if (!longest) return null
        // Taken from the holders, while the bar list adds up their items through `outByItem`. The
        // two agree as long as a holder's `held` is the sum of the `held` of their items.
        const held = sumOf(holders, 'held')
        const deposit = sumOf(holders, 'deposit')
        // The key picks both texts, so a new figure needs a label and a Sub text in the
        // translations.
        const kpi = (key: 'held' | 'people' | 'deposit' | 'oldest', value: string) => ({
          key,
          label: t(`ra.out.kpi.${key}`),
          value,
          sub: t(`ra.out.kpi.${key}Sub`),
        })
        return {
          kpis: [
            kpi('held', String(held)),
            kpi('people', String(holders.length)),
            kpi('deposit', formatRupiah(deposit)),
            kpi('oldest', t('ra.days', { count: longest.days })),
          ],
          sections: (
            <>
              <ReportSection title={t('ra.out.itemsTitle')} note={t('ra.out.itemsNote')}>
                <HBarList
                  items={outByItem(holders).map((item) => ({
                    key: item.productId,
                    label: item.name,
                    sub: t('ra.out.itemSub', { count: item.holders }),
                    value: item.held,
                  }))}
                  format={units}
                />
              </ReportSection>
              <ReportSection title={t('ra.out.listTitle')} note={t('ra.out.listNote')}>
                <DataTable
                  columns={[
                    { key: 'name', label: t('ra.out.col.name'), flex: 2 },
                    { key: 'held', label: t('ra.out.col.held') },
                    { key: 'deposit', label: t('ra.out.col.deposit'), flex: 1.4 },
                    { key: 'days', label: t('ra.out.col.days') },
                  ]}
                  rows={holders.map((holder) => ({
                    key: holder.customerId,
                    cells: [
                      `${holder.name} · ${holder.itemsText}`,
                      holder.held,
                      formatRupiah(holder.deposit),
                      holder.days,
                    ],
                  }))}
                  total={[t('rs.total'), held, formatRupiah(deposit), '']}
                />
              </ReportSection>
            </>
          ),
          // Differs from the table on screen: the items get a column of their own instead of
          // following the name, and deposits stay plain numbers so that a spreadsheet can add
          // them. The nulls in the total line keep its values under the right headings.
          exportCsv: () => ({
            filename: reportFileName('kemasan-beredar', range),
            csv: tableToCsv(
              (['name', 'items', 'held', 'deposit', 'days'] as const).map((key) => t(`ra.out.col.${key}`)),
              holders.map((holder) => [
                holder.name,
                holder.itemsText,
                holder.held,
                holder.deposit,
                holder.days,
              ]),
              [t('rs.total'), null, held, deposit, null],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
