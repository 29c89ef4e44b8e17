/*
 * Shows the sales of a period over time and sets them against the period before. loadSalesTrend
 * reads totals and daily rows for both periods; the totals go to kpisOf for the cards, and the
 * daily rows are grouped into buckets for the chart, the table and the export. A chip chooses
 * whether the chart draws revenue or orders. That choice is local state and is not passed to the
 * loader, so it changes the drawing and not the data.
 */
import { useState } from 'react'
import { formatQty } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import type { Locale } from '../../../i18n/locale'
import type { Translator } from '../../../i18n/translate'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { ChipGroup } from '../../../ui/controls/chips'
import { DataTable } from '../../cards/data-table'
import type { KpiItem } from '../../cards/kpi-grid'
import { ReportSection } from '../../cards/report-section'
import { LineAreaChart } from '../../charts/line-area-chart'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../frame/use-report-data'
import { change } from '../../maths/change'
import { averageOf, compactRupiah } from '../../maths/number-texts'
import { bucketTrend, peakOf } from '../../maths/trend'
import { loadDailySales, loadSalesTotals, type SalesTotals } from './sales-store'

/**
 * Each value is used as a chip, as a field name on buckets and totals, and as the ending of a
 * translation key, so a new metric needs all three.
 */
const METRICS = ['revenue', 'orders'] as const

/** How much was sold, and whether that is more than in the period before. */
export function SalesTrendReport() {
  const t = useT()
  const locale = useLocale()
  const [metric, setMetric] = useState<(typeof METRICS)[number]>('revenue')
  const report = useReportData(loadSalesTrend)
  // Follows the chosen metric, so the chart never shows an order count as money. The table has its
  // own fixed formatting.
  const format = metric === 'revenue' ? formatRupiah : (count: number) => t('transactions.count', { count })
  return (
    <ReportScaffold
      report={report}
      title={t('rc.salesTrend.title')}
      description={t('rc.salesTrend.intro')}
      skeletonHeight={250}
    >
      {({ totals, prevTotals, daily, prevDaily }, when) => {
        // Counts orders of which something is left after refunds. A period in which all orders
        // were fully refunded or given away therefore shows no report, even if the period before
        // had sales.
        if (totals.orders === 0) return null
        const { unit, buckets } = bucketTrend(daily, when, locale)
        // The same grouping with the range swapped for the previous one. The chart gets these
        // values as a bare list without labels, so they are matched to the current points by
        // position.
        const before = bucketTrend(prevDaily, { ...when, range: when.previous }, locale).buckets
        const points = buckets.map((bucket) => ({
          label: bucket.label,
          detail: bucket.detail,
          value: bucket[metric],
        }))
        // Searched in the points, so the peak moves with the chip: with buckets of 5 orders for
        // 100000 and 2 orders for 300000, the second is the peak by revenue and the first by
        // orders.
        const best = peakOf(points)
        const unitText = t(`rc.salesTrend.unit.${unit}`)
        // Used for the table and for the CSV headings; both show orders and revenue, whichever
        // metric is chosen.
        const columns = [
          { key: 'period', label: t('rc.salesTrend.col.period') },
          { key: 'orders', label: t('rc.salesTrend.col.orders') },
          { key: 'revenue', label: t('rc.salesTrend.col.revenue'), flex: 1.4 },
        ]
        // The table runs through the buckets backwards. toReversed makes a copy; reversing in
        // place would also turn round the rows of the export, which reads the same array later.
        return {
          kpis: kpisOf(totals, prevTotals, t, locale),
          sections: (
            <>
              <ReportSection title={t('rc.salesTrend.chartTitle', { unit: unitText })}>
                <ChipGroup
                  options={METRICS.map((value) => ({ value, label: t(`rc.salesTrend.metric.${value}`) }))}
                  value={metric}
                  onChange={setMetric}
                />
                <LineAreaChart
                  points={points}
                  compare={before.map((bucket) => bucket[metric])}
                  compareText={t('rc.salesTrend.previous')}
                  format={format}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rc.salesTrend.a11y', {
                    unit: unitText,
                    total: format(totals[metric]),
                    best: best?.detail ?? '-',
                    bestValue: compactRupiah(best?.value ?? 0, locale),
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rc.salesTrend.tableTitle')}>
                <DataTable
                  columns={columns}
                  rows={buckets.toReversed().map(({ key, detail, orders, revenue }) => ({
                    key,
                    cells: [detail, orders, formatRupiah(revenue)],
                  }))}
                  total={[t('rs.total'), totals.orders, formatRupiah(totals.revenue)]}
                />
              </ReportSection>
            </>
          ),
          // Keeps the buckets in their original order and the revenue as a plain number.
          exportCsv: () => ({
            filename: reportFileName('penjualan', when.range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              buckets.map(({ detail, orders, revenue }) => [detail, orders, revenue]),
              [t('rs.total'), totals.orders, totals.revenue],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * The totals have queries of their own because the daily rows carry no item count. They need no
 * offset, as they are not split into local days. The previous period is read with the same
 * functions, so both sides of a comparison are counted by the same rules.
 */
async function loadSalesTrend({ db, range, previous, offsetMs }: ReportLoaderContext) {
  return {
    totals: await loadSalesTotals(db, range.from, range.to),
    prevTotals: await loadSalesTotals(db, previous.from, previous.to),
    daily: await loadDailySales(db, range.from, range.to, offsetMs),
    prevDaily: await loadDailySales(db, previous.from, previous.to, offsetMs),
  }
}

/**
 * Pairs each figure with its change against the same figure of the period before. The locale is
 * needed for the item count, which can be a fraction.
 */
function kpisOf(now: SalesTotals, before: SalesTotals, t: Translator, locale: Locale): KpiItem[] {
  // The average is derived from the totals for both periods. Revenue can rise while it falls:
  // 1000000 over 40 orders is 25000 each, against 30000 for an earlier 900000 over 30 orders.
  const average = averageOf(now.revenue, now.orders)
  return [
    {
      key: 'revenue',
      label: t('rc.salesTrend.revenue'),
      value: formatRupiah(now.revenue),
      change: change(now.revenue, before.revenue),
      wide: true,
    },
    {
      key: 'orders',
      label: t('rc.salesTrend.orders'),
      value: String(now.orders),
      change: change(now.orders, before.orders),
    },
    {
      key: 'avg',
      label: t('rc.salesTrend.avg'),
      value: formatRupiah(average),
      change: change(average, averageOf(before.revenue, before.orders)),
    },
    {
      key: 'items',
      label: t('rc.salesTrend.items'),
      value: formatQty(now.items, locale),
      change: change(now.items, before.items),
    },
  ]
}
