/*
 * Shows how deliveries spread over time slots and weekdays, with the busiest of each picked out.
 * The sales from `loadDeliveryRows` are grouped twice, by slot text and by local weekday of the
 * payment, and each grouping feeds a chart. The slot groups also fill the table and the CSV. Sales
 * without a slot stay in the counts but can't become the busiest slot.
 */
import { useLocale, useT } from '../../../../i18n/use-t'
import { tableToCsv } from '../../../../platform/files/csv'
import { DataTable } from '../../../../reports/cards/data-table'
import { ReportSection } from '../../../../reports/cards/report-section'
import { BarChartV2 } from '../../../../reports/charts/bar-chart-v2'
import { reportFileName } from '../../../../reports/frame/report-file'
import { ReportScaffold } from '../../../../reports/frame/report-scaffold'
import { sumOf } from '../../../../reports/frame/row-sums'
import { useReportData } from '../../../../reports/frame/use-report-data'
import { weekdayName } from '../../../../reports/maths/date-texts'
import { mondayFirst } from '../../../../reports/maths/hours'
import { bySlot, deliveriesByWeekday } from './delivery-figures'
import { loadDeliveryRows } from './sales-report-store'

/** At which hours and on which days most is delivered. */
export function DeliverySlotsReport() {
  const t = useT()
  const locale = useLocale()
  const deliveries = (count: number) => t('ra.slot.kpi.count', { count })
  const report = useReportData(({ db, range }) => loadDeliveryRows(db, range))

  return (
    <ReportScaffold
      report={report}
      title={t('ra.slot.title')}
      description={t('ra.slot.intro')}
      emptyText={t('ra.slot.empty')}
    >
      {(rows, { range, offsetMs }) => {
        if (rows.length === 0) return null
        // The null slot is kept beside its translated name, because later steps tell the group by
        // `slot === null` and not by its text.
        const slots = bySlot(rows).map((group) => ({ ...group, name: group.slot ?? t('ra.slot.noSlot') }))
        // The filter makes a new array, so sorting it leaves the order of `slots` alone, yet it
        // holds the same objects, which lets `slots.indexOf(topSlot)` find the bar to highlight.
        // Slots with equal totals keep their order, so the first of them wins. If no sale has a
        // slot, this is undefined and the tile shows a dash.
        const [topSlot] = slots.filter(({ slot }) => slot !== null).sort((a, b) => b.total - a.total)
        // Index 0 is Sunday. The offset decides the local day, so a payment near midnight can move
        // to another weekday with it.
        const counts = deliveriesByWeekday(rows, offsetMs)
        const topCount = Math.max(...counts)
        // On a tie the first day counted from Sunday wins: with 4 on Sunday and 4 on Tuesday,
        // Sunday is shown.
        const topDay = weekdayName(counts.indexOf(topCount), locale, true)
        // After `mondayFirst` a position is no longer the weekday number used in `counts`. The
        // chart below therefore finds its highlight by comparing the full day name with `topDay`,
        // both made by the same `weekdayName` call.
        const days = mondayFirst(
          counts.map((value, day) => ({
            label: weekdayName(day, locale),
            detail: weekdayName(day, locale, true),
            value,
          })),
        )
        const columns = [
          { key: 'slot', label: t('ra.slot.col.slot'), flex: 1.6 },
          ...(['total', 'done', 'failed'] as const).map((key) => ({ key, label: t(`ra.slot.col.${key}`) })),
        ]
        // Pending deliveries have no column, so done and failed can add up to less than the total.
        const table = slots.map(({ slot, name, total, delivered, failed }) => ({
          key: slot ?? '',
          cells: [name, total, delivered, failed],
        }))
        const total = [t('rs.total'), rows.length, sumOf(slots, 'delivered'), sumOf(slots, 'failed')]
        // The slot chart labels a bar with the first five characters of its slot, so "08:00-10:00"
        // reads "08:00", and leaves the full text to the detail.
        return {
          kpis: [
            {
              key: 'total',
              label: t('ra.slot.kpi.total'),
              value: String(rows.length),
              sub: t('ra.slot.kpi.totalSub'),
            },
            {
              key: 'slot',
              label: t('ra.slot.kpi.slot'),
              value: topSlot?.name ?? '-',
              sub: topSlot && deliveries(topSlot.total),
            },
            { key: 'day', label: t('ra.slot.kpi.day'), value: topDay, sub: deliveries(topCount) },
            {
              key: 'none',
              label: t('ra.slot.kpi.noSlot'),
              value: String(slots.find(({ slot }) => slot === null)?.total ?? 0),
              sub: t('ra.slot.kpi.noSlotSub'),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('ra.slot.slotChart')} note={t('ra.slot.slotNote')}>
                <BarChartV2
                  bars={slots.map((group) => ({
                    label: group.slot?.slice(0, 5) ?? '-',
                    detail: group.name,
                    value: group.total,
                    sub: t('ra.slot.detail', { done: group.delivered, failed: group.failed }),
                  }))}
                  format={deliveries}
                  highlight={topSlot && slots.indexOf(topSlot)}
                  accessibilityLabel={t('ra.slot.a11y', { top: topSlot?.name ?? '-' })}
                />
              </ReportSection>
              <ReportSection title={t('ra.slot.dayChart')} note={t('ra.slot.dayNote')}>
                <BarChartV2
                  bars={days}
                  format={deliveries}
                  highlight={days.findIndex(({ detail }) => detail === topDay)}
                  accessibilityLabel={`${t('ra.slot.dayChart')}. ${t('ra.slot.kpi.day')}: ${topDay}.`}
                />
              </ReportSection>
              <ReportSection title={t('ra.slot.tableTitle')}>
                <DataTable columns={columns} rows={table} total={total} />
              </ReportSection>
            </>
          ),
          // Takes the cells of the table as they are, since they hold names and plain counts that
          // need no other form in a file.
          exportCsv: () => ({
            filename: reportFileName('antaran-jam', range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              table.map(({ cells }) => cells),
              total,
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}
