/*
 * Shows how the orders of a period were paid and which amounts are still open. The loader returns
 * the payment rows together with three separate figures, owed, owedOrders and held, which go to
 * the tiles unchanged. From the rows paymentSummary derives the sums and the split by kind, and
 * debtors the list of orders with a balance. The same sums close the tables and the CSV, so tiles,
 * page and file agree.
 */
import { formatRupiah } from '../../../../core/format/money'
import { useLocale, useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import type { KpiItem } from '../../../../reports/cards/kpi-grid'
import { ReportSection } from '../../../../reports/cards/report-section'
import { DonutChart } from '../../../../reports/charts/donut-chart'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { useReportData } from '../../../../reports/frame/use-report-data'
import { dateTimeText } from '../../../../reports/maths/date-texts'
import { orderLabel } from './order-label'
import { debtors, payKind, paymentSummary } from './period-figures'
import { loadWorkPayments } from './work-report-store'

/** How pick-ups were paid: at once, after a deposit, or not yet. */
export function WorkPaymentsReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(({ db, range }) => loadWorkPayments(db, range))
  // Builds a tile from its key, which also selects the two texts. For example, figure('owed',
  // 50000, 2) takes its label from rl.payments.owed and its lower text from rl.payments.owedSub
  // with a count of 2, and gets the danger tone. The tone is limited to outstanding and owed, and
  // an amount of 0 leaves them neutral. Tiles without a count pass 0 to their text.
  const figure = (
    key: 'value' | 'deposit' | 'outstanding' | 'owed' | 'held',
    amount: number,
    count = 0,
  ): KpiItem => ({
    key,
    label: t(`rl.payments.${key}`),
    value: formatRupiah(amount),
    sub: t(`rl.payments.${key}Sub`, { count }),
    wide: key === 'value',
    tone: amount > 0 && (key === 'outstanding' || key === 'owed') ? 'danger' : undefined,
  })
  return (
    <ReportScaffold
      report={report}
      title={t('rl.payments.title')}
      description={t('rl.payments.intro')}
      emptyText={t('rl.payments.empty')}
    >
      {({ rows, owed, owedOrders, held }, { range }) => {
        // All three must be empty before the report is dropped. An amount in owed or held is worth
        // showing even when the period has no payments.
        if (rows.length === 0 && owed === 0 && held === 0) return null
        // The rows can be empty at this point, when owed or held alone let the report through, so
        // paymentSummary and debtors both have to cope with an empty list.
        const { value, depositUsed, outstanding, kinds } = paymentSummary(rows)
        // The table made from this list is closed with outstanding from the summary and not with a
        // sum of its own. Both must therefore cover the same orders: listed balances of 30000 and
        // 20000 need an outstanding of 50000.
        const owing = debtors(rows)
        // Without rows the sections are false, and the tiles stand alone. The donut leaves out
        // kinds with no value, whereas the table keeps a row for each kind in the summary, even at
        // zero. The date cell of a debtor keeps the first two words of the date text, so '5 Mar
        // 14:30' would become '5 Mar'; a change to the format of dateTimeText would show up there.
        return {
          kpis: [
            figure('value', value, rows.length),
            figure('deposit', depositUsed),
            figure('outstanding', outstanding),
            figure('owed', owed, owedOrders),
            figure('held', held),
          ],
          sections: rows.length > 0 && (
            <>
              <ReportSection title={t('rl.payments.chartTitle')} note={t('rl.payments.chartNote')}>
                <DonutChart
                  slices={kinds
                    .filter((of) => of.value > 0)
                    .map((of) => ({
                      key: of.kind,
                      label: t(`rl.payments.kind.${of.kind}`),
                      value: of.value,
                      sub: t('rl.flow.count', { count: of.orders }),
                    }))}
                  format={formatRupiah}
                  centerLabel={t('rs.total')}
                  accessibilityLabel={t(
                    'rl.payments.a11y',
                    Object.fromEntries(kinds.map((of) => [of.kind, formatRupiah(of.value)])),
                  )}
                />
              </ReportSection>
              <ReportSection>
                <DataTable
                  columns={(['kind', 'orders', 'value'] as const).map((key) => ({
                    key,
                    label: t(`rl.payments.col.${key}`),
                  }))}
                  rows={kinds.map((of) => ({
                    key: of.kind,
                    cells: [t(`rl.payments.kind.${of.kind}`), of.orders, formatRupiah(of.value)],
                    tone: of.kind === 'debt' && of.orders > 0 ? 'danger' : undefined,
                  }))}
                  total={[t('rs.total'), rows.length, formatRupiah(value)]}
                />
              </ReportSection>
              {owing.length > 0 && (
                <ReportSection title={t('rl.payments.debtorsTitle')} note={t('rl.payments.debtorsNote')}>
                  <DataTable
                    columns={(['order', 'date', 'balance'] as const).map((key) => ({
                      key,
                      label: t(`rl.payments.col.${key}`),
                    }))}
                    rows={owing.map((row) => ({
                      key: row.number,
                      cells: [
                        orderLabel(t, row),
                        dateTimeText(row.paidAt, locale).split(' ', 2).join(' '),
                        formatRupiah(row.balance),
                      ],
                      tone: 'danger',
                    }))}
                    total={[t('rs.total'), '', formatRupiah(outstanding)]}
                  />
                </ReportSection>
              )}
            </>
          ),
          // The kind is worked out for each row by payKind and uses the same texts as the table of
          // kinds. Amounts stay plain numbers. The total row leaves three cells blank so that its
          // sums stand under value, deposit and balance. When only tiles are shown, the table has
          // headings and totals but no rows between them.
          exportCsv: () => ({
            filename: reportFileName('lunas-dp-piutang', range),
            csv: tableToCsv(
              CSV_COLUMNS.map((key) => t(key)),
              rows.map((row) => [
                row.number,
                row.customer,
                dateTimeText(row.paidAt, locale),
                t(`rl.payments.kind.${payKind(row)}`),
                row.value,
                row.deposit,
                row.balance,
              ]),
              [t('rs.total'), '', '', '', value, depositUsed, outstanding],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Whole translation keys are kept because the headings are drawn from several groups. The order
 * must match the seven cells of a row and of the total row, or the sums would end up under the
 * wrong headings.
 */
const CSV_COLUMNS = [
  'rl.payments.col.order',
  'detail.customer',
  'rl.payments.col.date',
  'rl.payments.csv.kind',
  'rl.payments.col.value',
  'rl.payments.csv.deposit',
  'rl.payments.csv.balance',
] as const
