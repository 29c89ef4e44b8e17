/*
 * Reports on goods bought by weight from farmers in a period: totals, shrinkage, debt, rankings by
 * commodity and farmer, price over time and margins. loadPurchaseReport delivers all of it in one
 * object, so the parts here lay out and format figures with hardly any arithmetic. Rankings
 * receives that object whole, while PriceTrend gets the price series and the chosen commodity.
 * That choice is kept in the main component and passed down together with its setter.
 */
import { useState } from 'react'
import { formatQty, roundQty } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { LineAreaChart } from '../../../reports/charts/line-area-chart'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { useReportData } from '../../../reports/frame/use-report-data'
import { dayDetail, dayLabel } from '../../../reports/maths/date-texts'
import { quantityText } from '../../../reports/maths/number-texts'
import { ChipGroup } from '../../../ui/controls/chips'
import type { PriceSeries } from './purchase-figures'
import { loadPurchaseReport, type PurchaseReport } from './purchase-report-store'

export function PurchaseFarmersReport() {
  const t = useT()
  const locale = useLocale()
  // offsetMs goes along with the bounds of the period because the price points are kept by day,
  // and a day needs an offset to begin and end.
  const report = useReportData(({ db, range, offsetMs }) =>
    loadPurchaseReport(db, range.from, range.to, offsetMs),
  )
  // Kept here, so that it outlasts the loading of another period.
  const [commodity, setCommodity] = useState<string | null>(null)
  const kilos = (weight: number) => quantityText(weight, 'kg', locale)

  return (
    <ReportScaffold
      report={report}
      title={t('rb.title')}
      description={t('rb.intro')}
      emptyText={t('rb.empty')}
    >
      {(data, { range }) => {
        // owedNow and summary.unpaid are separate figures: the first is shown in the KPI, the
        // second closes the last column of the CSV. They should not be swapped for one another.
        const { summary, byFarmer, owedNow, prices, margins } = data
        // The number of purchases decides, not the money: a period without purchases shows no
        // report, even where owedNow is above 0.
        if (summary.purchases === 0) return null
        // The debt turns to the danger tone only above 0; a settled balance keeps the normal look.
        // The margin section is dropped when there are no margins, while the rankings are shown in
        // every report that gets this far.
        return {
          kpis: [
            {
              key: 'total',
              label: t('rb.kpi.total'),
              value: formatRupiah(summary.total),
              sub: t('rb.kpi.totalSub', { count: summary.purchases }),
              wide: true,
            },
            {
              key: 'net',
              label: t('rb.kpi.net'),
              value: kilos(summary.netKg),
              sub: t('rb.kpi.netSub', { gross: kilos(summary.grossKg) }),
            },
            {
              key: 'shrink',
              label: t('rb.kpi.shrink'),
              value: `${formatQty(summary.shrinkPct, locale)}%`,
              sub: t('rb.kpi.shrinkSub', { kg: kilos(summary.shrinkKg) }),
            },
            {
              key: 'avg',
              label: t('rb.kpi.avg'),
              value: formatRupiah(summary.avgPerKg),
              sub: t('rb.kpi.avgSub'),
            },
            {
              key: 'owed',
              label: t('rb.kpi.owed'),
              value: formatRupiah(owedNow),
              sub: t('rb.kpi.owedSub'),
              tone: owedNow > 0 ? 'danger' : undefined,
            },
          ],
          sections: (
            <>
              <Rankings {...data} />
              <PriceTrend prices={prices} chosen={commodity} onChoose={setCommodity} />
              {margins.length > 0 && (
                <ReportSection title={t('rb.marginTitle')} note={t('rb.marginNote')}>
                  <HBarList
                    items={margins.map(({ key, name, margin, avgSellPerKg, avgBuyPerKg, soldKg }) => ({
                      key,
                      label: name,
                      value: margin,
                      sub: t('rb.marginSub', {
                        sell: formatRupiah(avgSellPerKg),
                        buy: formatRupiah(avgBuyPerKg),
                        kg: kilos(soldKg),
                      }),
                    }))}
                    format={formatRupiah}
                  />
                </ReportSection>
              )}
            </>
          ),
          // The last column is what remains unpaid: a total of 500000 with 300000 paid gives
          // 200000. Weights are rounded per farmer, whereas the closing row takes the summary's
          // values as they are instead of adding up the rounded ones. A farmer with a blank name
          // gets the same substitute text as in the ranking.
          exportCsv: () => ({
            filename: reportFileName('pembelian-petani', range),
            csv: tableToCsv(
              COLUMNS.map((column) => t(`rb.col.${column}`)),
              byFarmer.map(({ name, purchases, grossKg, netKg, total, paid }) => [
                name || t('rb.noName'),
                purchases,
                roundQty(grossKg),
                roundQty(netKg),
                total,
                total - paid,
              ]),
              [
                t('rs.total'),
                summary.purchases,
                summary.grossKg,
                summary.netKg,
                summary.total,
                summary.unpaid,
              ],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Sets the order of the CSV columns, which the farmer rows and the closing row must follow. Each
 * entry is also the end of a text key under 'rb.col.'. It may stand below the component because it
 * is read when an export is made, long after the module has loaded.
 */
const COLUMNS = ['name', 'purchases', 'gross', 'net', 'total', 'unpaid'] as const

/**
 * Takes two lists out of the whole report that is spread into it. Bars are measured by money in
 * both rankings, with the weight as subtext; the farmers' subtext also gives total minus paid, the
 * same sum as in the CSV.
 */
function Rankings({ byCommodity, byFarmer }: PurchaseReport) {
  const t = useT()
  const locale = useLocale()
  return (
    <>
      <ReportSection title={t('rb.commodityTitle')} note={t('rb.commodityNote')}>
        <HBarList
          items={byCommodity.map(({ key, name, total, netKg, purchases }) => ({
            key,
            label: name,
            value: total,
            sub: t('rb.commoditySub', { net: quantityText(netKg, 'kg', locale), count: purchases }),
          }))}
          format={formatRupiah}
        />
      </ReportSection>
      <ReportSection title={t('rb.farmerTitle')} note={t('rb.farmerNote')}>
        <HBarList
          items={byFarmer.map(({ key, name, total, netKg, paid }) => ({
            key,
            label: name || t('rb.noName'),
            value: total,
            sub: t('rb.farmerSub', {
              net: quantityText(netKg, 'kg', locale),
              unpaid: formatRupiah(total - paid),
            }),
          }))}
          format={formatRupiah}
        />
      </ReportSection>
    </>
  )
}

interface PriceTrendProps {
  prices: readonly PriceSeries[]
  /**
   * Null until a chip is tapped. It may also name a commodity that the current period lacks, since
   * the choice outlives a change of period.
   */
  chosen: string | null
  onChoose: (key: string) => void
}

function PriceTrend({ prices, chosen, onChoose }: PriceTrendProps) {
  const t = useT()
  const locale = useLocale()
  // Falls back to the first series when nothing is chosen or the choice has no prices in this
  // period. The choice itself is not overwritten, so it applies again once a period has that
  // commodity. The chips therefore mark series.key, what is really drawn, and not `chosen`.
  const series = prices.find(({ key }) => key === chosen) ?? prices[0]
  // Reached with an empty list, where prices[0] is undefined; the whole section then disappears.
  // With exactly one series the chart is drawn without chips, as there is nothing to choose.
  if (!series) return null
  return (
    <ReportSection title={t('rb.priceTitle')} note={t('rb.priceNote')}>
      {prices.length > 1 && (
        <ChipGroup
          scroll
          bleed={16}
          options={prices.map(({ key, name }) => ({ value: key, label: name }))}
          value={series.key}
          onChange={onChoose}
        />
      )}
      <LineAreaChart
        points={series.points.map(({ day, pricePerKg }) => ({
          label: dayLabel(day, locale),
          detail: dayDetail(day, locale),
          value: pricePerKg,
        }))}
        format={formatRupiah}
        idle={t('rs.tapHint')}
        accessibilityLabel={t('rb.priceA11y', {
          name: series.name,
          first: formatRupiah(series.first),
          last: formatRupiah(series.last),
          low: formatRupiah(series.low),
          high: formatRupiah(series.high),
        })}
      />
    </ReportSection>
  )
}
