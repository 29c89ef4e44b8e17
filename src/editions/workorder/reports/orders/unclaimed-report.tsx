/*
 * Shows the orders that are ready but not yet collected, with their age and value, and marks those
 * that the shop's limit flags. The loader reads the open orders without selecting among them;
 * unclaimedList does the selecting while rendering, from the report's moment and the limit in the
 * settings. The resulting list feeds the tiles, the age chart, the table and the export, so their
 * counts and sums agree.
 */
import { formatRupiah } from '../../../../core/format/money'
import { joinPresent } from '../../../../core/format/words'
import { useAppStore } from '../../../../core/shop/app-store'
import { useLocale, useTermT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportSection } from '../../../../reports/cards/report-section'
import { BarChartV2 } from '../../../../reports/charts/bar-chart-v2'
import { snapshotFileName } from '../../../../reports/frame/report-file'
import { SnapshotScaffold } from '../../../../reports/frame/report-scaffold'
import { sumOf } from '../../../../reports/frame/row-sums'
import { useSnapshot } from '../../../../reports/frame/use-report-data'
import { dateTimeText } from '../../../../reports/maths/date-texts'
import { dateKey } from '../../../../sales/checkout/document-numbers'
import { listOpenWorkOrders } from '../../orders/work-order-store'
import { ageBuckets, unclaimedList } from './open-figures'
import { orderLabel } from './order-label'

/** What is ready and still waits for its customer. */
export function UnclaimedReport() {
  const t = useTermT()
  // The title of the settings page is looked up once and inserted into the texts about the limit,
  // so these hints carry the translated title and not a copy of it.
  const page = t('booking.settingsTitle')
  const locale = useLocale()
  // A limit of 0 or less means that no limit is set. The list note then leaves out its second
  // sentence, and the flagged tile explains that the marking is off.
  const limit = useAppStore(({ settings }) => settings.unclaimedDays)
  // The limit is not given to the loader. It is applied to the loaded orders during rendering, so
  // it can change without the orders being different.
  const report = useSnapshot(({ db }) => listOpenWorkOrders(db))
  return (
    <SnapshotScaffold
      report={report}
      title={t('rl.unclaimed.title')}
      description={t('rl.unclaimed.intro')}
      emptyTitle={t('rl.unclaimed.emptyTitle')}
      emptyText={t('rl.unclaimed.empty')}
    >
      {(open, { now }) => {
        const list = unclaimedList(open, now, limit)
        // Taking the first entry covers two needs: an empty list gives undefined and ends in null,
        // and after the check oldest.days can be read without further tests. It also relies on
        // unclaimedList placing the longest wait first.
        const [oldest] = list
        if (!oldest) return null
        // The count and the red table rows both read the mark that unclaimedList set on the row,
        // so the limit is not compared a second time here and the two cannot disagree.
        const flagged = list.filter((row) => row.flagged).length
        const value = sumOf(list, 'value')
        // With a limit of 30, joinPresent receives two sentences to join with a space. Without a
        // limit the second entry is false instead of a text.
        const note = joinPresent(
          [t('rl.unclaimed.listNote'), limit > 0 && t('rl.unclaimed.threshold', { days: limit, page })],
          ' ',
        )
        // A flagged count of 0 can mean that nobody has waited too long or that no limit exists,
        // and the text under the number tells these apart. Inside the chart, value and count
        // belong to one age band and hide the outer value, which is the sum over the list and
        // closes the table.
        return {
          kpis: [
            {
              key: 'count',
              label: t('rl.unclaimed.count'),
              value: String(list.length),
              sub: t('rl.unclaimed.countSub'),
            },
            {
              key: 'flagged',
              label: t('rl.unclaimed.flagged'),
              value: String(flagged),
              sub:
                limit > 0
                  ? t('rl.unclaimed.flaggedSub', { days: limit })
                  : t('rl.unclaimed.flaggedOff', { page }),
              tone: flagged > 0 ? 'danger' : undefined,
            },
            {
              key: 'oldest',
              label: t('rl.unclaimed.oldest'),
              value: t('rl.days', { count: oldest.days }),
              sub: t('rl.unclaimed.oldestSub'),
            },
            {
              key: 'value',
              label: t('rl.unclaimed.value'),
              value: formatRupiah(value),
              sub: t('rl.unclaimed.valueSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rl.unclaimed.chartTitle')} note={t('rl.unclaimed.chartNote')}>
                <BarChartV2
                  bars={ageBuckets(list).map(({ range, count, value }) => ({
                    label: range,
                    detail: t('rl.unclaimed.ageDays', { range }),
                    value: count,
                    sub: t('rl.unclaimed.ageSub', { count, value: formatRupiah(value) }),
                  }))}
                  format={String}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rl.unclaimed.a11y', { count: list.length, days: oldest.days })}
                />
              </ReportSection>
              <ReportSection title={t('rl.unclaimed.listTitle')} note={note}>
                <DataTable
                  columns={(['order', 'value', 'age'] as const).map((key) => ({
                    key,
                    label: t(`rl.unclaimed.col.${key}`),
                  }))}
                  rows={list.map((row) => ({
                    key: row.id,
                    cells: [orderLabel(t, row), formatRupiah(row.value), t('rl.days', { count: row.days })],
                    tone: row.flagged ? 'danger' : undefined,
                  }))}
                  total={[t('rs.total'), formatRupiah(value), '']}
                />
              </ReportSection>
            </>
          ),
          // Days and amounts are written as plain numbers, without the wording and currency format
          // of the page. An order without a ready time gets an empty cell. The total row has seven
          // cells like the others and fills the fifth, under value; deposits and item counts are
          // not summed.
          exportCsv: () => ({
            filename: snapshotFileName('belum-diambil', dateKey(new Date())),
            csv: tableToCsv(
              CSV_COLUMNS.map((key) => t(key)),
              list.map((row) => [
                row.number,
                row.customer,
                row.readyAt === null ? '' : dateTimeText(row.readyAt, locale),
                row.days,
                row.value,
                row.deposit,
                row.items,
              ]),
              [t('rs.total'), '', '', '', value, '', ''],
            ),
          }),
        }
      }}
    </SnapshotScaffold>
  )
}

/**
 * Full translation keys are listed because the headings come from different groups and share no
 * common prefix. Their order must match the seven cells in exportCsv. Age stands before value
 * here, the reverse of the table on the page, so the two column lists cannot be swapped.
 */
const CSV_COLUMNS = [
  'rl.unclaimed.col.order',
  'detail.customer',
  'rl.unclaimed.csv.ready',
  'rl.unclaimed.col.age',
  'rl.unclaimed.col.value',
  'rl.unclaimed.csv.deposit',
  'rl.unclaimed.csv.items',
] as const
