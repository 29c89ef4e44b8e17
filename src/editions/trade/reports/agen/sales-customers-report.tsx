/*
 * Shows the period's customers by revenue and frequency, the sales made without a customer, and
 * the customers who have been quiet for a chosen number of days. Three reads feed it: customer
 * sales and walk-in totals for the period, and each customer's last purchase without regard to the
 * period. ReportScaffold hands all three to the child function, which derives the totals and
 * builds the KPIs, sections and export. The number of quiet days is the one piece of local state
 * and affects the dormant list alone.
 */
import { useState } from 'react'
import { dayIndex } from '../../../../core/format/day'
import { formatRupiah } from '../../../../core/format/money'
import { useLocale, useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportSection } from '../../../../reports/cards/report-section'
import { HBarList } from '../../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { sumOf } from '../../../../reports/frame/row-sums'
import { useReportData } from '../../../../reports/frame/use-report-data'
import { dayLabel } from '../../../../reports/maths/date-texts'
import { shareText } from '../../../../reports/maths/number-texts'
import { ChipGroup } from '../../../../ui/controls/chips'
import { AppText } from '../../../../ui/text/app-text'
import { customerStats, DORMANT_CHOICES, dormantCustomers } from './customer-figures'
import { loadCustomerLast, loadCustomerSales, loadWalkIn } from './sales-report-store'

/** Who bought the most and how often, and who has stopped coming. */
export function SalesCustomersReport() {
  const t = useT()
  const locale = useLocale()
  // Held outside the scaffold's child function, as hooks must be. The loader does not use it:
  // another choice is applied to the `last` rows already at hand. The start value has to be among
  // DORMANT_CHOICES for a chip to show as selected.
  const [quietDays, setQuietDays] = useState<number>(30)
  // loadCustomerLast gets no range on purpose of its result: somebody quiet for 60 days would be
  // absent from the rows of a 30-day period.
  const report = useReportData(async ({ db, range }) => ({
    stats: customerStats(await loadCustomerSales(db, range)),
    walkIn: await loadWalkIn(db, range),
    last: await loadCustomerLast(db),
  }))

  return (
    <ReportScaffold
      report={report}
      title={t('ra.cust.title')}
      description={t('ra.cust.intro')}
      emptyText={t('ra.cust.empty')}
    >
      {({ stats, walkIn, last }, { range, offsetMs, now }) => {
        // Walk-in sales alone are enough for a report: with no customers and 4 walk-in orders it
        // goes on, and the chart section shows a text instead. Dormant customers do not count
        // here, so a period without sales is empty even if `last` has rows.
        if (stats.length === 0 && walkIn.orders === 0) return null
        // offsetMs decides on which calendar day a time falls, which matters for sales close to
        // midnight. The chart, both tables and the CSV date their sales through this.
        const dateOf = (time: number) => dayLabel(dayIndex(time, offsetMs), locale)
        // Covers named customers only; walk-in revenue has its own KPI and is not in this sum. The
        // bar list gets this total of all customers although it draws just the first ten.
        const revenue = sumOf(stats, 'revenue')
        const orders = sumOf(stats, 'orders')
        // Counts within the period: customers with 1, 2 and 5 orders give 2. Someone who bought
        // once now and often before is not a repeat customer here.
        const repeat = stats.filter((customer) => customer.orders > 1).length
        // Measured back from now, not from the end of the period, so choosing an older period
        // leaves this list as it is.
        const dormant = dormantCustomers(last, now, quietDays)
        // Builds the text key from the column key, and the union type lets the compiler reject a
        // key outside the list. Both tables use it, so a new column needs its name added there and
        // a text under 'ra.cust.col.'.
        const column = (key: 'name' | 'orders' | 'revenue' | 'every' | 'last' | 'ago', flex = 1) => ({
          key,
          label: t(`ra.cust.col.${key}`),
          flex,
        })
        // The sales table and the CSV share these columns, and their cells follow this order.
        // 'ago' is missing because it belongs to the dormant table, which makes its own list.
        const columns = [
          column('name', 1.8),
          column('orders'),
          column('revenue', 1.4),
          column('every'),
          column('last'),
        ]
        // everyDays is null when there is no interval to show: the chart then leaves that part out
        // of the subtext, and the table prints a dash.
        return {
          kpis: [
            {
              key: 'people',
              label: t('ra.cust.kpi.people'),
              value: String(stats.length),
              sub: t('ra.cust.kpi.peopleSub'),
            },
            {
              key: 'repeat',
              label: t('ra.cust.kpi.repeat'),
              value: String(repeat),
              sub: t('ra.cust.kpi.repeatSub', { share: shareText(repeat, stats.length, locale) }),
            },
            {
              key: 'revenue',
              label: t('ra.cust.kpi.revenue'),
              value: formatRupiah(revenue),
              sub: t('ra.cust.kpi.revenueSub'),
            },
            {
              key: 'walkin',
              label: t('ra.cust.kpi.walkin'),
              value: formatRupiah(walkIn.revenue),
              sub: t('ra.cust.kpi.walkinSub', { count: walkIn.orders }),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('ra.cust.chartTitle')}>
                {stats.length === 0 && <AppText tone="secondary">{t('ra.cust.empty')}</AppText>}
                <HBarList
                  items={stats.slice(0, 10).map((customer) => ({
                    key: customer.customerId,
                    label: customer.name,
                    sub:
                      t('ra.cust.chartSub', { orders: customer.orders, last: dateOf(customer.lastAt) }) +
                      (customer.everyDays === null
                        ? ''
                        : t('ra.cust.chartEvery', { days: customer.everyDays })),
                    value: customer.revenue,
                  }))}
                  total={revenue}
                  format={formatRupiah}
                />
              </ReportSection>
              <ReportSection title={t('ra.cust.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={stats.map((customer) => ({
                    key: customer.customerId,
                    cells: [
                      customer.name,
                      customer.orders,
                      formatRupiah(customer.revenue),
                      customer.everyDays ?? '-',
                      dateOf(customer.lastAt),
                    ],
                  }))}
                  total={[t('rs.total'), orders, formatRupiah(revenue), '', '']}
                />
              </ReportSection>
              <ReportSection title={t('ra.cust.dormantTitle')} note={t('ra.cust.dormantNote')}>
                <ChipGroup<number>
                  label={t('ra.cust.dormantTitle')}
                  options={DORMANT_CHOICES.map((count) => ({
                    value: count,
                    label: t('ra.cust.dormantChoice', { count }),
                  }))}
                  value={quietDays}
                  onChange={setQuietDays}
                />
                {dormant.length === 0 ? (
                  <AppText tone="secondary">{t('ra.cust.dormantNone', { count: quietDays })}</AppText>
                ) : (
                  <DataTable
                    columns={[column('name', 1.8), column('orders'), column('last'), column('ago')]}
                    rows={dormant.map((customer) => ({
                      key: customer.customerId,
                      cells: [customer.name, customer.orders, dateOf(customer.lastAt), customer.daysAgo],
                    }))}
                  />
                )}
              </ReportSection>
            </>
          ),
          // Holds every customer of the period, not just the ten in the chart, but neither walk-in
          // sales nor the dormant list. A missing interval stays null here instead of the table's
          // dash, which keeps text out of a column of numbers.
          exportCsv: () => ({
            filename: reportFileName('pelanggan', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              stats.map((customer) => [
                customer.name,
                customer.orders,
                customer.revenue,
                customer.everyDays,
                dateOf(customer.lastAt),
              ]),
              [t('rs.total'), orders, revenue, null, null],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
