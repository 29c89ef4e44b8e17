/*
 * Draws the membership report: loadMembers fetches the data when the programme is on, and the
 * scaffold's child function turns it into cards, charts, a table and an export. The ledger side
 * feeds the point cards and the daily bars, while customers and tiers pass through
 * tierDistribution into buckets. Those buckets are the common source of the donut, the table and
 * the CSV, so the three agree on names and counts.
 */
import { formatRupiah } from '../../../core/format/money'
import { useAppStore } from '../../../core/shop/app-store'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../cards/data-table'
import { ReportSection } from '../../cards/report-section'
import { BarChartV2 } from '../../charts/bar-chart-v2'
import { DonutChart } from '../../charts/donut-chart'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { sumOf } from '../../frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../frame/use-report-data'
import { amountBars, peakOf } from '../../maths/trend'
import { NO_TIER, tierDistribution } from './customer-figures'
import { loadMemberData } from './member-figures-store'

/** The points given and used, and how the customers spread over the tiers. */
export function MembersPointsReport() {
  const t = useT()
  const locale = useLocale()
  // The setting is kept as a number, and 1 alone means on. The flag goes to the loader and also
  // picks the empty text, so a shop with membership off reads that it is off and not that it has
  // no data.
  const isOn = useAppStore(({ settings }) => settings.membershipEnabled === 1)
  const report = useReportData(loadMembers, isOn)
  return (
    <ReportScaffold
      report={report}
      title={t('rr.members.title')}
      description={t('rr.members.intro')}
      emptyText={t(isOn ? 'rr.members.empty' : 'rr.members.off')}
    >
      {(member, when) => {
        // Null arrives here when membership is off.
        if (!member) return null
        const { points, balance, discount, days, tiers, customers } = member
        // Both must be missing for the report to count as empty. With no customers but 50 points
        // earned in the period, or with customers and no points, it is still drawn.
        if (customers.length === 0 && points.earned === 0) return null
        // The bucket for customers without a tier is recognised by its key and gets its name here,
        // where the translator is at hand. The copy leaves the bucket from tierDistribution
        // unchanged.
        const buckets = tierDistribution(tiers, customers).map((bucket) =>
          bucket.key === NO_TIER ? { ...bucket, name: t('rr.members.tierNone') } : bucket,
        )
        // Tiers without customers are left out of the donut but stay in the table and the export.
        // A colour is passed on when it starts with '#'; anything else becomes undefined, which
        // leaves the choice to the chart.
        const slices = buckets
          .filter(({ count }) => count > 0)
          .map(({ key, name, count, spend, color }) => ({
            key,
            label: name,
            value: count,
            sub: formatRupiah(spend),
            color: color?.startsWith('#') ? color : undefined,
          }))
        // The bar helper works on amounts, so the points of a day are handed over under that name.
        // The ledger has no row for a day without earnings, hence the period is passed along as
        // well.
        const { bars } = amountBars(
          days.map((row) => ({ day: row.day, amount: row.points })),
          when,
          locale,
        )
        // Summed over the buckets and not over the customers, so the total matches the spend
        // column above it in both the table and the CSV.
        const allSpend = sumOf(buckets, 'spend')
        const columns = [
          { key: 'tier', label: t('rr.members.col.tier') },
          { key: 'customers', label: t('rr.members.col.customers') },
          { key: 'spend', label: t('rr.members.col.spend'), flex: 1.4 },
        ]
        return {
          kpis: [
            {
              key: 'earned',
              label: t('rr.members.earned'),
              value: String(points.earned),
              sub: t('rr.members.earnedSub', { count: points.earnedTimes }),
            },
            {
              key: 'redeemed',
              label: t('rr.members.redeemed'),
              value: String(points.redeemed),
              sub: t('rr.members.redeemedSub', { count: points.redeemedTimes }),
            },
            {
              key: 'balance',
              label: t('rr.members.balance'),
              value: String(balance),
              sub: t('rr.members.balanceSub'),
            },
            {
              key: 'discount',
              label: t('rr.members.discount'),
              value: formatRupiah(discount.amount),
              sub: t('rr.members.discountSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rr.members.barTitle')}>
                <BarChartV2
                  bars={bars.map((bar) => ({ ...bar, sub: t('rr.members.barSub') }))}
                  format={String}
                  idle={t('rr.members.barIdle')}
                  accessibilityLabel={t('rr.members.barA11y', { count: points.earned })}
                />
              </ReportSection>
              <ReportSection title={t('rr.members.tierTitle')} note={t('rr.members.tierNote')}>
                <DonutChart
                  slices={slices}
                  format={String}
                  centerLabel={t('rr.members.tierCenter')}
                  accessibilityLabel={t('rr.members.tierA11y', { top: peakOf(slices)?.label ?? '-' })}
                />
              </ReportSection>
              <ReportSection title={t('rr.members.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={buckets.map(({ key, name, count, spend }) => ({
                    key,
                    cells: [name, count, formatRupiah(spend)],
                  }))}
                  total={[t('rs.total'), customers.length, formatRupiah(allSpend)]}
                />
              </ReportSection>
            </>
          ),
          // Built when the export is asked for. Spend goes out as a plain number, not as formatted
          // money, so that a spreadsheet can calculate with it; the headings are those of the
          // table on screen.
          exportCsv: () => ({
            filename: reportFileName('member-poin', when.range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              buckets.map(({ name, count, spend }) => [name, count, spend]),
              [t('rs.total'), customers.length, allSpend],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * With membership off no query runs, and the null tells the report to show its empty text.
 */
async function loadMembers({ db, range, offsetMs }: ReportLoaderContext, isOn: boolean) {
  return isOn ? loadMemberData(db, range.from, range.to, offsetMs) : null
}
