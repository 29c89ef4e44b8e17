/*
 * Builds the page that shows how much open work orders still need made, grouped by day. The loader
 * at the bottom reads the open orders and hands them to productionList together with the chosen
 * horizon. The scaffold passes that result to a render function, which returns the key figures,
 * the sections and a CSV builder, or null when there is nothing to make. The horizon held in state
 * goes to the loader as an argument, so the cut is made there and not while drawing. One helper
 * names the day groups for the chart, the section headings and the export, which keeps their
 * wording in step.
 */
import { useState } from 'react'
import { formatQty, roundQty } from '../../../../catalog/products/quantities'
import { useLocale, useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { ReportSection } from '../../../../reports/cards/report-section'
import { ValueRow } from '../../../../reports/cards/value-row'
import { BarChartV2 } from '../../../../reports/charts/bar-chart-v2'
import { HBarList } from '../../../../reports/charts/h-bar-list'
import { CONTROLS_BLEED } from '../../../../reports/frame/period-selector'
import { snapshotFileName } from '../../../../reports/frame/report-file'
import { SnapshotScaffold } from '../../../../reports/frame/report-scaffold'
import { sumOf } from '../../../../reports/frame/row-sums'
import { type SnapshotLoaderContext, useSnapshot } from '../../../../reports/frame/use-report-data'
import { dayDetail, dayLabel } from '../../../../reports/maths/date-texts'
import { quantityText } from '../../../../reports/maths/number-texts'
import { peakOf } from '../../../../reports/maths/trend'
import { dateKey } from '../../../../sales/checkout/document-numbers'
import { ChipGroup } from '../../../../ui/controls/chips'
import { listOpenWorkOrders } from '../../orders/work-order-store'
import { HORIZONS, type ProductionDay, type ProductionItem, productionList } from './open-figures'

/** What has to be made, by the day on which it is collected. */
export function ProductionReport() {
  const t = useT()
  const locale = useLocale()
  // The type follows the entries of HORIZONS, so the starting value 7 has to be one of them. Each
  // entry also needs its own chip text, because the label key is built from the number: 7 becomes
  // rl.production.horizon7.
  const [horizon, setHorizon] = useState<(typeof HORIZONS)[number]>(7)
  // The horizon is handed over beside the loader and arrives there as its second parameter, after
  // the context.
  const report = useSnapshot(loadProduction, horizon)
  // Formats a bare number for the charts, where quantities of different units may be added up.
  // qtyOf below also passes the unit and serves the single products.
  const format = (qty: number) => formatQty(qty, locale)
  const ordersText = (count: number) => t('rl.production.sub', { count })
  const qtyOf = ({ qty, unit }: ProductionItem) => quantityText(qty, unit, locale)
  // A group's day is either a real day or one of the markers 'overdue' and 'undated'. The markers
  // have to be dealt with first, since dayLabel and dayDetail would otherwise be given a word that
  // is no date. The short label goes under the bar and into the CSV; the longer detail heads the
  // section.
  const namesOf = ({ day }: ProductionDay) => {
    if (day === 'overdue') return { label: t('rl.production.late'), detail: t('rl.production.overdueTitle') }
    if (day === 'undated') return { label: t('rl.production.noDate'), detail: t('rl.production.noDateTitle') }
    return {
      label: dayLabel(day, locale),
      detail: t('rl.production.dayTitle', { day: dayDetail(day, locale) }),
    }
  }
  return (
    <SnapshotScaffold
      report={report}
      title={t('rl.production.title')}
      description={t('rl.production.intro')}
      emptyTitle={t('rl.production.emptyTitle')}
      emptyText={t('rl.production.empty')}
      controls={
        <ChipGroup
          scroll
          bleed={CONTROLS_BLEED}
          options={HORIZONS.map((value) => ({ value, label: t(`rl.production.horizon${value}`) }))}
          value={horizon}
          onChange={setHorizon}
        />
      }
    >
      {({ days, totals, orders, overdue }, { now }) => {
        // Without totals there is nothing to draw or export, so null takes the place of the whole
        // report.
        if (totals.length === 0) return null
        // A bar adds up the quantities of its group whatever their unit: 2.5 of one item and 3 of
        // another give 5.5. Rounding comes after the sum because fractions leave a residue in
        // floating point, as 0.1 + 0.2 gives 0.30000000000000004. The order count is read from the
        // group and not summed over its items, where an order with two products could count twice.
        const bars = days.map((group) => ({
          ...namesOf(group),
          value: roundQty(sumOf(group.items, 'qty')),
          sub: ordersText(group.orders),
        }))
        // The product tile counts the entries of totals, while orders and overdue are shown as
        // they were loaded. The danger tone needs overdue above 0; at 0 it stays undefined.
        return {
          kpis: [
            {
              key: 'orders',
              label: t('rl.production.orders'),
              value: String(orders),
              sub: t('rl.production.ordersSub'),
              wide: true,
            },
            {
              key: 'products',
              label: t('rl.production.products'),
              value: String(totals.length),
              sub: t('rl.production.productsSub'),
            },
            {
              key: 'overdue',
              label: t('rl.production.overdue'),
              value: String(overdue),
              sub: t('rl.production.overdueSub'),
              tone: overdue > 0 ? 'danger' : undefined,
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rl.production.chartTitle')} note={t('rl.production.chartNote')}>
                <BarChartV2
                  bars={bars}
                  format={format}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rl.production.a11y', {
                    total: format(sumOf(bars, 'value')),
                    best: peakOf(bars)?.value ?? 0,
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rl.production.totalTitle')} note={t('rl.production.totalNote')}>
                <HBarList
                  showShare={false}
                  items={totals.map((item) => ({
                    key: item.key,
                    label: item.name,
                    sub: ordersText(item.orders),
                    value: item.qty,
                    valueText: qtyOf(item),
                  }))}
                  format={format}
                />
              </ReportSection>
              {days.map((group) => (
                <ReportSection key={group.day} title={namesOf(group).detail}>
                  {group.items.map((item) => (
                    <ValueRow
                      key={item.key}
                      label={item.name}
                      sub={ordersText(item.orders)}
                      value={qtyOf(item)}
                      tone={group.day === 'overdue' ? 'danger' : undefined}
                    />
                  ))}
                </ReportSection>
              ))}
            </>
          ),
          // Rows come from the day groups and not from totals, so a product needed on three days
          // gives three rows. Quantity and unit go into separate cells, which leaves the quantity
          // a plain number. The date in the file name is taken from the moment that came with the
          // data.
          exportCsv: () => ({
            filename: snapshotFileName('daftar-produksi', dateKey(new Date(now))),
            csv: tableToCsv(
              CSV_COLUMNS.map((key) => t(`rl.production.csv.${key}`)),
              days.flatMap((group) =>
                group.items.map((item) => [
                  namesOf(group).label,
                  item.name,
                  item.qty,
                  item.unit,
                  item.orders,
                ]),
              ),
            ),
          }),
        }
      }}
    </SnapshotScaffold>
  )
}

/**
 * The order must match the cells built in exportCsv, and each name is also the end of a
 * translation key. The constant may stand below the component because it is read when the export
 * runs, long after the module has loaded.
 */
const CSV_COLUMNS = ['day', 'product', 'qty', 'unit', 'orders'] as const

/**
 * The query takes no horizon: the full list of open orders is read first, and productionList
 * applies the horizon afterwards, using the same now and offsetMs that the context supplies.
 */
async function loadProduction({ db, now, offsetMs }: SnapshotLoaderContext, horizon: number) {
  return productionList(await listOpenWorkOrders(db), now, offsetMs, horizon)
}
