/*
 * Shows the batches received in a period by supplier, as headline figures, a bar chart, a table
 * and a CSV file. `useReportData` gets `loadSuppliers`, which reads the lots and groups them; the
 * scaffold then hands the grouped rows and the range to the function inside it. That function
 * derives the labelled rows once, and all four outputs are built from them, so they cannot
 * disagree. The CSV text is put together only when `exportCsv` is called.
 */
import { formatQty } from '../../catalog/products/quantities'
import { formatRupiah } from '../../core/format/money'
import { useLocale, useT } from '../../i18n/use-t'
import { tableToCsv } from '../../platform/files/csv'
import { useTones } from '../../theme/tokens'
import { DataTable } from '../cards/data-table'
import { ReportSection } from '../cards/report-section'
import { HBarList } from '../charts/h-bar-list'
import { reportFileName } from '../frame/report-file'
import { ReportScaffold } from '../frame/report-scaffold'
import { sumOf } from '../frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../frame/use-report-data'
import { supplierBatches } from './pharmacy-figures'
import { loadSupplierLots } from './pharmacy-store'

/** What each supplier delivered, and how much of it expired on the shelf. */
export function ObatSupplierReport() {
  const t = useT()
  const locale = useLocale()
  const color = useTones()('teal').fg
  // The loader stands at module level and uses nothing of the component, so it is the same
  // function at every render.
  const report = useReportData(loadSuppliers)
  const batches = (count: number) => t('obat.batchCount', { count })

  return (
    <ReportScaffold
      report={report}
      title={t('ro.supplier.title')}
      description={t('ro.supplier.intro')}
      emptyText={t('ro.supplier.empty')}
    >
      {(suppliers, { range }) => {
        // Null means that there is nothing to show; the scaffold has `emptyText` for a period
        // without batches.
        if (suppliers.length === 0) return null
        // Names can serve as keys because the grouping leaves one row for each name regardless of
        // case. The group without a supplier has an empty name, which stays its key, while its
        // label is a translated text.
        const rows = suppliers.map((row) => ({
          ...row,
          key: row.supplier,
          label: row.supplier || t('ro.supplier.none'),
        }))
        // Taken over all suppliers. The chart draws the first ten, which are the largest since the
        // rows come sorted by value received, but measures them against this full total.
        const valueIn = sumOf(rows, 'valueIn')
        const expired = sumOf(rows, 'expiredValue')
        // The danger tone depends on the expired value, not on the quantity: expired pieces
        // without a known cost add 0 and leave a row in its normal tone.
        return {
          kpis: [
            {
              key: 'in',
              label: t('ro.supplier.valueIn'),
              value: formatRupiah(valueIn),
              sub: batches(sumOf(rows, 'batches')),
              wide: true,
            },
            {
              key: 'expired',
              label: t('ro.supplier.expired'),
              value: formatRupiah(expired),
              tone: expired > 0 ? 'danger' : undefined,
            },
          ],
          sections: (
            <>
              <ReportSection title={t('ro.supplier.chartTitle')}>
                <HBarList
                  items={rows
                    .slice(0, 10)
                    .map((row) => ({ ...row, value: row.valueIn, sub: batches(row.batches) }))}
                  total={valueIn}
                  format={formatRupiah}
                  color={color}
                />
              </ReportSection>
              <ReportSection title={t('ro.supplier.tableTitle')} note={t('ro.supplier.tableNote')}>
                <DataTable
                  columns={[
                    { key: 'supplier', label: t('ro.supplier.col'), flex: 1.8 },
                    { key: 'batches', label: t('ro.supplier.batches'), flex: 0.8 },
                    { key: 'left', label: t('ro.supplier.onHand') },
                    { key: 'expired', label: t('ro.supplier.expired'), flex: 1.3 },
                  ]}
                  rows={rows.map((row) => ({
                    key: row.key,
                    cells: [
                      row.label,
                      row.batches,
                      formatQty(row.onHand, locale),
                      formatRupiah(row.expiredValue),
                    ],
                    tone: row.expiredValue > 0 ? 'danger' : undefined,
                  }))}
                />
              </ReportSection>
            </>
          ),
          // The list of names gives the header and must keep the order of the cells in each row
          // below. Unlike the table, the file also has the quantity and value received, and its
          // amounts are plain numbers, so that a spreadsheet can calculate with them.
          exportCsv: () => ({
            filename: reportFileName('batch-per-pemasok', range),
            csv: tableToCsv(
              (['col', 'batches', 'qtyIn', 'valueIn', 'onHand', 'expired'] as const).map((name) =>
                t(`ro.supplier.${name}`),
              ),
              rows.map((row) => [
                row.label,
                row.batches,
                row.qtyIn,
                row.valueIn,
                row.onHand,
                row.expiredValue,
              ]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

async function loadSuppliers({ db, range, now }: ReportLoaderContext) {
  // The range picks batches by when they were received, while `now` decides what has expired. A
  // batch received in March that passes its day in May therefore counts as expired when the March
  // report is opened in June.
  return supplierBatches(await loadSupplierLots(db, range.from, range.to), now)
}
