/*
 * Draws the report on the customers who bought in a period. The loader brings their sales, the
 * number of buyers in the previous period and the share of orders with a customer;
 * summarizeCustomers then derives the counts, the spends and the ranking in one go. The cards, the
 * donut of new and returning customers, the daily bars and the top list all read that one summary.
 * The export covers the whole ranking, where the screen stops at ten.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { useTones } from '../../../theme/tokens'
import { ReportSection } from '../../cards/report-section'
import { BarChartV2 } from '../../charts/bar-chart-v2'
import { DonutChart } from '../../charts/donut-chart'
import { HBarList } from '../../charts/h-bar-list'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { sumOf } from '../../frame/row-sums'
import { useReportData } from '../../frame/use-report-data'
import { change } from '../../maths/change'
import { dateText } from '../../maths/date-texts'
import { wholePercent } from '../../maths/number-texts'
import { amountBars } from '../../maths/trend'
import { isFresh, summarizeCustomers } from './customer-figures'
import { loadBuyers, loadCustomerSales, loadCustomerShare } from './customer-sales-store'

/** Who bought the most, and how many of them are new. */
export function TopCustomersReport() {
  const t = useT()
  const locale = useLocale()
  const toneOf = useTones()
  // The three reads wait for one another in turn. Of the previous period just the number of buyers
  // is needed, as the base for the change on the first card, so its sales are not loaded.
  const report = useReportData(async ({ db, range, previous }) => ({
    rows: await loadCustomerSales(db, range.from, range.to),
    activeBefore: (await loadBuyers(db, previous.from, previous.to)).length,
    share: await loadCustomerShare(db, range.from, range.to),
  }))
  const spendText = (amount: number) => t('rr.cust.donutSub', { amount: formatRupiah(amount) })
  return (
    <ReportScaffold
      report={report}
      title={t('rr.cust.title')}
      description={t('rr.cust.intro')}
      emptyText={t('rr.cust.empty')}
    >
      {({ rows, activeBefore, share }, when) => {
        // Without a buyer in the period there is nothing to summarize, and the scaffold gets null.
        // Buyers in the previous period alone do not fill the report.
        if (rows.length === 0) return null
        const { range, offsetMs } = when
        // The range decides who counts as new, and the offset lets the first purchases fall on the
        // shop's local days. The export passes the same range to isFresh, so its last column rests
        // on the same period as these counts.
        const summary = summarizeCustomers(rows, range.from, range.to, offsetMs)
        const { active, fresh, returning, spend, top } = summary
        // The bar helper expects amounts, so the number of new customers on a day is passed as
        // one. The bars therefore count people, not money, which is why they are formatted with
        // String.
        const { bars } = amountBars(
          summary.freshDays.map(({ day, count }) => ({ day, amount: count })),
          when,
          locale,
        )
        // The value of a slice is a number of customers, and their spend is only the line beneath
        // it. Both slices are built here, and one with no customers is dropped just before
        // drawing: 5 new and 0 returning give a single slice.
        const slices = [
          {
            key: 'new',
            label: t('rr.cust.new'),
            value: fresh,
            sub: spendText(summary.freshSpend),
            color: toneOf('teal').fg,
          },
          {
            key: 'old',
            label: t('rr.cust.old'),
            value: returning,
            sub: spendText(summary.returningSpend),
            color: toneOf('violet').fg,
          },
        ]
        // The share of orders with a customer is worked out only if there are orders: 3 of 4
        // passes 0.75 to wholePercent, while 0 orders show '-' instead of dividing by zero. In the
        // top list the bars are cut to ten, but the total handed over is the summary's spend and
        // not the sum of those ten.
        return {
          kpis: [
            {
              key: 'active',
              label: t('rr.cust.active'),
              value: String(active),
              change: change(active, activeBefore),
            },
            { key: 'fresh', label: t('rr.cust.fresh'), value: String(fresh), sub: t('rr.cust.freshSub') },
            {
              key: 'repeat',
              label: t('rr.cust.repeat'),
              value: wholePercent(summary.repeatRate),
              sub: t('rr.cust.repeatSub'),
            },
            {
              key: 'avg',
              label: t('rr.cust.average'),
              value: formatRupiah(summary.average),
              sub: t('rr.cust.averageSub'),
            },
            {
              key: 'with',
              label: t('rr.cust.withCustomer'),
              value: share.orders > 0 ? wholePercent(share.withCustomer / share.orders) : '-',
              sub: t('rr.cust.withCustomerSub', { count: share.withCustomer, total: share.orders }),
              wide: true,
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rr.cust.donutTitle')} note={t('rr.cust.donutNote')}>
                <DonutChart
                  slices={slices.filter(({ value }) => value > 0)}
                  format={String}
                  centerLabel={t('rr.cust.centerLabel')}
                  accessibilityLabel={t('rr.cust.a11y', { fresh, old: returning })}
                />
              </ReportSection>
              <ReportSection title={t('rr.cust.barTitle')}>
                <BarChartV2
                  bars={bars.map((bar) => ({ ...bar, sub: t('rr.cust.barSub') }))}
                  format={String}
                  idle={t('rr.cust.barIdle')}
                  accessibilityLabel={t('rr.cust.barA11y', { count: fresh })}
                />
              </ReportSection>
              <ReportSection title={t('rr.cust.topTitle')}>
                <HBarList
                  items={top.slice(0, 10).map((row) => ({
                    key: row.id,
                    label: row.name,
                    value: row.spend,
                    sub: t('rr.cust.topSub', { count: row.orders, date: dateText(row.lastAt, locale) }),
                  }))}
                  format={formatRupiah}
                  total={spend}
                />
              </ReportSection>
            </>
          ),
          // Takes the full ranking, not the ten rows on screen. The column names double as the
          // ends of the translation keys, so a new column needs a text under 'rr.cust.col.' and a
          // cell in the same place in the rows. The two nulls of the total line stand under the
          // last purchase and the kind, which have no sum.
          exportCsv: () => ({
            filename: reportFileName('pelanggan', range),
            csv: tableToCsv(
              (['name', 'orders', 'spend', 'last', 'kind'] as const).map((name) => t(`rr.cust.col.${name}`)),
              top.map((row) => [
                row.name,
                row.orders,
                row.spend,
                dateText(row.lastAt, locale),
                t(isFresh(row, range) ? 'rr.cust.new' : 'rr.cust.old'),
              ]),
              [t('rs.total'), sumOf(top, 'orders'), spend, null, null],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
