/*
 * Shows how the revenue of a period divides over the payment methods, as KPI cards, a donut chart,
 * a table and a CSV export. Each row of loadMethodSales becomes one slice, and chart, table and
 * export all read those slices. The rows arrive with the highest revenue first, and the report
 * relies on that order to name the top method.
 */
import { formatRupiah } from '../../../core/format/money'
import { PAYMENT_METHODS } from '../../../core/shop/payment-methods'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../cards/data-table'
import { ReportSection } from '../../cards/report-section'
import { DonutChart } from '../../charts/donut-chart'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { useReportData } from '../../frame/use-report-data'
import { shareText } from '../../maths/number-texts'
import { loadMethodSales, sumSales } from './sales-store'

/**
 * The methods that have a translation of their own under "payment."; as const keeps OTHER a
 * literal, so the key built from it can be type-checked.
 */
const NAMED_METHODS = [...PAYMENT_METHODS, 'OTHER'] as const

/** What customers pay with. */
export function PaymentMethodsReport() {
  const t = useT()
  const locale = useLocale()
  const report = useReportData(({ db, range }) => loadMethodSales(db, range.from, range.to))
  return (
    <ReportScaffold report={report} title={t('rc.payMethods.title')} description={t('rc.payMethods.intro')}>
      {(rows, { range }) => {
        // A null method gets the key "none" and the general label for other methods. A method code
        // that is not in NAMED_METHODS gets that same label but keeps its code as key, so two
        // slices may read alike and still have distinct keys.
        const slices = rows.map(({ method, orders, revenue }) => {
          // Using find rather than includes gives back the name with its literal type, which the
          // translation key below needs; the method itself is just a string.
          const named = NAMED_METHODS.find((name) => name === method)
          const label = t(named ? `payment.${named}` : 'rc.payMethods.other')
          return {
            key: method ?? 'none',
            label,
            value: revenue,
            orders,
            sub: t('transactions.count', { count: orders }),
          }
        })
        // No rows means no first slice, so this check also covers a period without sales.
        const [top] = slices
        if (!top) return null
        // These are uses of a method, not sales: one sale split over two methods adds 2 here, so
        // the sum can be higher than the number of orders.
        const { orders: uses, revenue: total } = sumSales(rows)
        const share = shareText(top.value, total, locale)
        // Shared by the table and the CSV headings; a column moved here has to move in the cells
        // of both.
        const columns = [
          { key: 'method', label: t('rc.payMethods.col.method') },
          { key: 'orders', label: t('rc.payMethods.col.orders') },
          { key: 'revenue', label: t('rc.payMethods.col.revenue'), flex: 1.4 },
        ]
        return {
          kpis: [
            { key: 'total', label: t('rc.payMethods.total'), value: formatRupiah(total), wide: true },
            { key: 'top', label: t('rc.payMethods.top'), value: top.label, sub: share },
            { key: 'kinds', label: t('rc.payMethods.kinds'), value: String(slices.length) },
          ],
          sections: (
            <>
              <ReportSection title={t('rc.payMethods.chartTitle')} note={t('rc.payMethods.splitNote')}>
                <DonutChart
                  slices={slices}
                  format={formatRupiah}
                  centerLabel={t('rs.total')}
                  accessibilityLabel={t('rc.payMethods.a11y', {
                    top: top.label,
                    share,
                    count: slices.length,
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rc.payMethods.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={slices.map(({ key, label, orders, value }) => ({
                    key,
                    cells: [label, orders, formatRupiah(value)],
                  }))}
                  total={[t('rs.total'), uses, formatRupiah(total)]}
                />
              </ReportSection>
            </>
          ),
          // Revenue goes out as a plain number, and a share column is added at the end. The total
          // row states 100% outright, because the total is the whole that each share is measured
          // against.
          exportCsv: () => ({
            filename: reportFileName('metode-bayar', range),
            csv: tableToCsv(
              [...columns.map(({ label }) => label), t('rs.col.share')],
              slices.map(({ label, orders, value }) => [
                label,
                orders,
                value,
                shareText(value, total, locale),
              ]),
              [t('rs.total'), uses, total, '100%'],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
