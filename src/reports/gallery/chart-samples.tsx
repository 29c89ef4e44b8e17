/*
 * One named series of numbers feeds the whole gallery, without any database. The chips keep the
 * chosen name in state, and each render derives from its values the day points, the ranked parts,
 * the hour cells and the profit and loss steps that the cards and charts take. Changing a series
 * therefore changes several samples at once.
 */
import { useState } from 'react'
import { formatRupiah } from '../../core/format/money'
import { useLocale, useT } from '../../i18n/use-t'
import { ChipGroup } from '../../ui/controls/chips'
import { DataTable } from '../cards/data-table'
import { KpiGrid } from '../cards/kpi-grid'
import { ReportColumns, ReportNote, ReportSection } from '../cards/report-section'
import { ValueRow } from '../cards/value-row'
import { BarChart } from '../charts/bar-chart'
import { BarChartV2 } from '../charts/bar-chart-v2'
import { DonutChart } from '../charts/donut-chart'
import { HBarList } from '../charts/h-bar-list'
import { HourStrip } from '../charts/hour-strip'
import { LineAreaChart } from '../charts/line-area-chart'
import { WaterfallChart } from '../charts/waterfall-chart'
import { change } from '../maths/change'
import { dayDetail, dayLabel } from '../maths/date-texts'
import { byHour } from '../maths/hours'
import { profitLossSteps } from '../maths/profit-loss'
import { topWithOthers } from '../maths/rankings'
import { peakOf } from '../maths/trend'

/** Every card and chart of the reports, with everyday figures and with awkward ones. */
export function ChartSamples() {
  const t = useT()
  const locale = useLocale()
  // Has to be a key of `SERIES`; an unknown name would show the same as the empty series.
  const [series, setSeries] = useState('week')
  const values = SERIES[series] ?? []
  // The starting 0 matters for `none`: reducing an empty array without it throws.
  const sum = values.reduce((total, value) => total + value, 0)
  // Days are counted from 1 January 1970, so adding the index gives consecutive dates, across
  // months and years too.
  const points = values.map((value, index) => ({
    label: dayLabel(FIRST_DAY + index, locale),
    detail: dayDetail(FIRST_DAY + index, locale),
    value,
  }))
  // The index is the key because names repeat after seven values: in `month`, the eighth part is
  // called "Kopi susu" again.
  const parts = topWithOthers(
    values.map((value, index) => ({
      key: String(index),
      label: NAMES[index % NAMES.length] ?? '',
      value,
      sub: `${index + 3} terjual`,
    })),
    7,
    t('rs.others'),
  )
  // Hours run in steps of two from 7: the ninth value falls on 23, the tenth on 1, and the
  // thirteenth on 7 again, so long series give `byHour` several cells for one hour. A value of
  // 840,000 makes 21 orders; a negative one makes none but keeps its negative revenue.
  const cells = values.map((value, index) => ({
    hour: (7 + index * 2) % 24,
    orders: Math.ceil(Math.max(0, value) / 40_000),
    revenue: value,
  }))
  // Most amounts scale with the sum, but expenses are fixed. `week` adds up to 7,705,000 and stays
  // well above its costs, while `one` has a revenue of 119,375 against 975,000 of costs and
  // expenses, which shows a loss. A sum of zero drops the expenses, so that all inputs are zero.
  const { steps } = profitLossSteps({
    gross: sum,
    afterDiscount: sum * 0.95,
    revenue: sum * 0.955,
    tax: 0,
    cogs: Math.abs(sum) * 0.6,
    expenses: sum === 0 ? 0 : 900_000,
  })
  const common = { format: formatRupiah, idle: t('rs.tapHint') }

  // The changes on the KPI cards come from fixed pairs, among them an equal pair and one with a
  // zero, and do not follow the chosen series. In the line chart, `reverse` works in place, but on
  // the array that `map` has just made, so `SERIES` keeps its order.
  return (
    <>
      <ChipGroup
        options={Object.keys(SERIES).map((value) => ({ value, label: value }))}
        value={series}
        onChange={setSeries}
      />
      <KpiGrid
        items={[
          {
            key: 'sales',
            label: 'Omzet',
            value: formatRupiah(sum),
            change: change(112, 100),
            spark: values,
            wide: true,
          },
          {
            key: 'refunds',
            label: 'Retur',
            value: formatRupiah(sum / 9),
            change: change(9, 5),
            invert: true,
            tone: 'danger',
          },
          {
            key: 'days',
            label: 'Hari berjualan',
            value: String(values.length),
            change: change(1, 1),
            sub: 'pada periode ini',
          },
          {
            key: 'profit',
            label: 'Laba',
            value: formatRupiah(sum / 4),
            change: change(1, 0),
            tone: 'success',
          },
        ]}
      />
      <ReportColumns>
        <ReportSection title="Line">
          <LineAreaChart
            {...common}
            points={points}
            compare={values.map((value) => value * 0.8).reverse()}
            compareText={t('rc.salesTrend.previous')}
            accessibilityLabel="Line chart"
          />
        </ReportSection>
        <ReportSection title="Bars" note="The peak stands out.">
          <BarChartV2
            {...common}
            bars={points}
            highlight={peakOf(points)?.index}
            accessibilityLabel="Bar chart"
          />
        </ReportSection>
        <ReportSection title="Donut">
          <DonutChart
            slices={parts}
            format={formatRupiah}
            centerLabel={t('rs.total')}
            accessibilityLabel="Donut chart"
          />
        </ReportSection>
        <ReportSection title="Ranking">
          <HBarList items={parts} format={formatRupiah} />
        </ReportSection>
        <ReportSection title="Hours">
          <HourStrip
            {...common}
            slots={byHour(cells)}
            ordersText={(count) => t('transactions.count', { count })}
            accessibilityLabel="Hour strip"
          />
        </ReportSection>
        <ReportSection title="Waterfall">
          <WaterfallChart
            steps={steps.map((step) => ({ ...step, label: t(`rc.pl.step.${step.key}`) }))}
            format={formatRupiah}
          />
        </ReportSection>
        <ReportSection title="Values">
          <ValueRow label="Penjualan" sub="sebelum diskon" value={formatRupiah(sum)} />
          <ValueRow label="Laba bersih" value={formatRupiah(-sum / 4)} tone="danger" strong />
        </ReportSection>
        <ReportNote text={t('rc.pl.footnote')} />
        <BarChart
          bars={points.map(({ label, value }) => ({ label, revenue: value }))}
          accessibilityLabel="Tab chart"
        />
        <ReportSection title="Table">
          <DataTable
            columns={[
              { key: 'day', label: 'Periode', flex: 1.6 },
              { key: 'orders', label: 'Transaksi', flex: 0.8 },
              { key: 'cost', label: 'Modal', flex: 1.3 },
              { key: 'sales', label: 'Omzet', flex: 1.3 },
            ]}
            rows={points.map(({ detail, value }, index) => ({
              key: detail,
              cells: [detail, index + 3, formatRupiah(value * 0.6), formatRupiah(value)],
              tone: value < 0 ? 'danger' : undefined,
            }))}
            total={[t('rs.total'), values.length, formatRupiah(sum * 0.6), formatRupiah(sum)]}
          />
        </ReportSection>
      </ReportColumns>
    </>
  )
}

/** 20 May 2026. */
const FIRST_DAY = 20_593
const NAMES = [
  'Kopi susu',
  'Nasi goreng spesial dengan telur dan kerupuk udang',
  'Es teh',
  'Beras 5 kg',
  'Gula',
  'Sabun',
  'Roti',
]

/**
 * Free of chance, so the samples look the same each time. The factor stays between 0.3 and 2.7,
 * which keeps the values positive: a size of 900,000 gives 270,000 to 2,430,000. The short wave
 * repeats after about seven days, the long one after about 145.
 */
const waves = (length: number, size: number) =>
  Array.from({ length }, (_, day) =>
    Math.round(size * (1.5 + Math.sin(day * 0.9) * 0.5 + Math.sin(day / 23) * 0.7)),
  )

/**
 * The keys are the chips' values and labels, in this order; a key of digits only would move to the
 * front. `none` has no points at all, while `zeros` has points without height.
 */
const SERIES: Record<string, readonly number[]> = {
  week: [840_000, 1_210_000, 960_000, 0, 1_480_000, 1_890_000, 1_325_000],
  month: waves(30, 900_000),
  none: [],
  one: [125_000],
  many: waves(400, 900_000),
  zeros: [0, 0, 0, 0, 0],
  negatives: [250_000, -120_000, 40_000, -300_000, 1, 480_000],
  billions: waves(12, 3_100_000_000),
}
