/*
 * Shows the deposits held for appointments or for work orders, with one shared component behind
 * two thin exports. The kind picks an entry of KINDS, whose loader reads the stored rows and
 * converts them to a common shape, largest amount first. heldSummary then derives the total, the
 * split by method and the oldest deposit, and the render callback hands these to the tiles, chart,
 * list, table and file. The callback relies on the rows arriving sorted and without zero amounts,
 * which the two converters see to.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useTermT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { DonutChart } from '../../../reports/charts/donut-chart'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { dateTimeText } from '../../../reports/maths/date-texts'
import { averageOf } from '../../../reports/maths/number-texts'
import { loadHeldAppointments } from './booking-report-store'
import { type HeldDepositRow, heldFromAppointments, heldFromWorkOrders, heldSummary } from './held-deposits'
import { loadOpenWorkOrders } from './work-order-flow-store'

export const AppointmentDepositsReport = () => <DepositsReport kind="APPOINTMENT" />

export const WorkOrderDepositsReport = () => <DepositsReport kind="WORK_ORDER" />

/**
 * Holds what differs between the two reports: text keys, file name stem and loader. Both loaders
 * return HeldDepositRow lists, so the code after them needs no branch on the kind. `as const`
 * keeps the text keys as literal types instead of widening them to string.
 */
const KINDS = {
  APPOINTMENT: {
    title: 'rb.dpA.title',
    intro: 'rb.dp.introA',
    stem: 'dp-janji-temu',
    // The conversion drops rows whose held amount is not above 0, so these never reach the count
    // or the average.
    load: async ({ db }: ReportLoaderContext) => heldFromAppointments(await loadHeldAppointments(db)),
  },
  WORK_ORDER: {
    title: 'rb.dpW.title',
    intro: 'rb.dp.introW',
    stem: 'dp-titipan',
    load: async ({ db }: ReportLoaderContext) => heldFromWorkOrders(await loadOpenWorkOrders(db)),
  },
} as const

/** The deposits that the shop holds now; the period only names the file. */
function DepositsReport({ kind }: { kind: keyof typeof KINDS }) {
  const t = useTermT()
  const locale = useLocale()
  const { title, intro, stem } = KINDS[kind]
  // The kind goes in as the second argument and comes back as `of`, so the loader picks its entry
  // from what the hook hands it, not from the closure.
  const report = useReportData((context, of: typeof kind) => KINDS[of].load(context), kind)
  // Null gets the placeholder text; an empty string would be shown as it is.
  const customerOf = ({ customer }: HeldDepositRow) => customer ?? t('rb.customerNone')
  return (
    <ReportScaffold
      report={report}
      title={t(title)}
      description={`${t(intro)} ${t('rb.snapshotNote')}`}
      emptyText={t('rb.dp.empty')}
      skeletonHeight={230}
    >
      {(rows, { range }) => {
        // Rows of 50000, 30000 and 10000 give a total of 90000, a count of 3 and so an average of
        // 30000. A null method is grouped under NONE, which therefore needs its own method text.
        const { total, count, byMethod, oldest } = heldSummary(rows)
        // oldest is null exactly when there are no rows, so this check also keeps a count of 0
        // away from the average and lets the tile below read oldest.at.
        if (!oldest) return null
        return {
          kpis: [
            { key: 'total', label: t('rb.dp.total'), value: formatRupiah(total), wide: true },
            { key: 'count', label: t('rb.dp.count'), value: String(count), sub: t('rb.dp.countSub') },
            { key: 'avg', label: t('rb.dp.avg'), value: formatRupiah(averageOf(total, count)) },
            {
              key: 'oldest',
              label: t('rb.dp.oldest'),
              value: dateTimeText(oldest.at, locale),
              sub: `${oldest.label} · ${formatRupiah(oldest.held)}`,
              wide: true,
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rb.dp.methodTitle')}>
                <DonutChart
                  slices={byMethod.map(({ method, amount, count }) => ({
                    key: method,
                    label: t(`rb.dp.method.${method}`),
                    value: amount,
                    sub: t('rb.queue.times', { count }),
                  }))}
                  format={formatRupiah}
                  centerLabel={t('rb.total')}
                  accessibilityLabel={t('rb.dp.a11y', { total: formatRupiah(total) })}
                />
              </ReportSection>
              <ReportSection title={t('rb.dp.listTitle')}>
                <HBarList
                  items={rows.slice(0, 10).map((row) => ({
                    key: row.key,
                    label: `${row.label} · ${customerOf(row)}`,
                    sub: dateTimeText(row.at, locale),
                    value: row.held,
                  }))}
                  format={formatRupiah}
                  total={total}
                />
              </ReportSection>
              <ReportSection title={t('rb.dp.tableTitle')}>
                <DataTable
                  columns={[
                    { key: 'what', label: t('rb.dp.col.what'), flex: 1.5 },
                    { key: 'customer', label: t('rb.dp.col.customer'), flex: 1.3, align: 'left' },
                    { key: 'held', label: t('rb.dp.col.held'), flex: 1.2 },
                  ]}
                  rows={rows.map((row) => ({
                    key: row.key,
                    cells: [row.label, customerOf(row), formatRupiah(row.held)],
                  }))}
                  total={[t('rb.total'), '', formatRupiah(total)]}
                />
              </ReportSection>
            </>
          ),
          // Amounts go out as plain numbers, unlike the formatted table cells, so that a
          // spreadsheet can add them up. The file also has the method and date columns that the
          // table leaves out.
          exportCsv: () => ({
            filename: reportFileName(stem, range),
            csv: tableToCsv(
              FILE_COLUMNS.map((column) => t(`rb.dp.col.${column}`)),
              rows.map((row) => [
                row.label,
                customerOf(row),
                t(`rb.dp.method.${row.method ?? 'NONE'}`),
                dateTimeText(row.at, locale),
                row.held,
              ]),
              [t('rb.total'), '', '', '', total],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * The order must match the cells built in exportCsv, and the total row pads the three columns
 * between its label and the amount. Each name is also the end of a text key under rb.dp.col.
 */
const FILE_COLUMNS = ['what', 'customer', 'method', 'date', 'held'] as const
