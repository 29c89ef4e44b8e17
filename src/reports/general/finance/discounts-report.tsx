/*
 * Reports how much was taken off whole orders in a period, split by kind of discount and by coupon
 * code. The loader reads the discounts of the chosen and the previous period, plus the value of
 * the goods sold as a base for the share. From these the render function derives one set of
 * slices, which feeds both the donut and the CSV, so chart and export show the same amounts.
 */
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../cards/data-table'
import { ReportSection } from '../../cards/report-section'
import { DonutChart } from '../../charts/donut-chart'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { sumOf } from '../../frame/row-sums'
import { useReportData } from '../../frame/use-report-data'
import { change } from '../../maths/change'
import { shareText } from '../../maths/number-texts'
import { loadLineValues } from '../sales/sold-goods-store'
import { loadDiscounts } from './finance-store'

/** What was given away in discounts of whole orders, and by which way. */
export function DiscountsReport() {
  const t = useT()
  const locale = useLocale()
  // The previous period is needed only for the change of the total. `gross` is the value of the
  // lines before order discounts, so the share says how much of that value was given away.
  const report = useReportData(async ({ db, range, previous }) => ({
    given: await loadDiscounts(db, range.from, range.to),
    before: await loadDiscounts(db, previous.from, previous.to),
    gross: (await loadLineValues(db, range.from, range.to)).gross,
  }))
  return (
    <ReportScaffold
      report={report}
      title={t('rc.discounts.title')}
      description={t('rc.discounts.intro')}
      emptyText={t('rc.discounts.none')}
    >
      {({ given, before, gross }, { range }) => {
        const { byKind, coupons } = given
        // `orders` is carried along as a number beside the translated text in `sub`, because the
        // export needs the bare count.
        const slices = byKind.map(({ kind, orders, amount }) => ({
          key: kind,
          label: t(`rc.discounts.kind.${kind}`),
          value: amount,
          orders,
          sub: t('transactions.count', { count: orders }),
        }))
        // Nothing is sorted here: the first kind loaded is the one the spoken chart description
        // names as the top, so that text depends on the order of `byKind`.
        const [top] = slices
        if (!top) return null
        // Added up from the amounts per kind, so the total matches the slices shown. With kinds of
        // 30,000 and 20,000 it is 50,000.
        const total = sumOf(byKind, 'amount')
        return {
          kpis: [
            {
              key: 'total',
              label: t('rc.discounts.total'),
              value: formatRupiah(total),
              change: change(total, sumOf(before.byKind, 'amount')),
              invert: true,
              wide: true,
            },
            {
              key: 'share',
              label: t('rc.discounts.share'),
              value: shareText(total, gross, locale),
              sub: t('rc.discounts.shareNote'),
            },
            {
              key: 'points',
              label: t('rc.discounts.points'),
              value: String(given.pointsEarned),
              sub: t('rc.discounts.pointsUsed', { count: given.pointsRedeemed }),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rc.discounts.chartTitle')} note={t('rc.discounts.chartNote')}>
                <DonutChart
                  slices={slices}
                  format={formatRupiah}
                  centerLabel={t('rs.total')}
                  accessibilityLabel={t('rc.discounts.a11y', { total: formatRupiah(total), top: top.label })}
                />
              </ReportSection>
              {coupons.length > 0 && (
                <ReportSection title={t('rc.discounts.couponsTitle')}>
                  <DataTable
                    columns={[
                      { key: 'code', label: t('rc.discounts.col.code'), flex: 1.6 },
                      { key: 'orders', label: t('rc.discounts.col.orders') },
                      { key: 'amount', label: t('rc.discounts.col.amount'), flex: 1.5 },
                    ]}
                    rows={coupons.map(({ code, orders, amount }) => ({
                      key: code,
                      cells: [code, orders, formatRupiah(amount)],
                    }))}
                  />
                </ReportSection>
              )}
            </>
          ),
          // Coupons follow the kinds as extra detail, with their code in the second column. The
          // closing row adds up the kinds alone, so coupon rows of 12,000 leave a total of 50,000
          // as it is; summing the whole column would give more.
          exportCsv: () => ({
            filename: reportFileName('diskon', range),
            csv: tableToCsv(
              (['kind', 'detail', 'orders', 'amount'] as const).map((name) => t(`rc.discounts.col.${name}`)),
              [
                ...slices.map(({ label, orders, value }) => [label, null, orders, value]),
                ...coupons.map(({ code, orders, amount }) => [
                  t('rc.discounts.kind.COUPON'),
                  code,
                  orders,
                  amount,
                ]),
              ],
              [t('rs.total'), null, sumOf(byKind, 'orders'), total],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
