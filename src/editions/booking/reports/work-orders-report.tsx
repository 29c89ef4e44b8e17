/*
 * Draws the report on work orders from one load: headline figures, a daily chart, two tables of
 * open orders and a CSV file. loadFlow hands the range and the clock offset to the store. The
 * render callback splits the open orders once and gives the same lists to the figures, the tables
 * and the export, so their counts agree. The chip only picks the daily series that the chart
 * draws; the file holds both.
 */
import { useState } from 'react'
import { formatRupiah } from '../../../core/format/money'
import type { Locale } from '../../../i18n/locale'
import type { Translator } from '../../../i18n/translate'
import { useLocale, useTermT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import type { KpiItem } from '../../../reports/cards/kpi-grid'
import { ReportNote, ReportSection } from '../../../reports/cards/report-section'
import { BarChartV2 } from '../../../reports/charts/bar-chart-v2'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { amountBars } from '../../../reports/maths/trend'
import { ChipGroup } from '../../../ui/controls/chips'
import { spanDays, spanText } from './report-spans'
import { loadWorkOrderFlow, type WorkOrderFlow, workOrderLists } from './work-order-flow-store'

/**
 * Each value is a key of the daily series, a chip and the end of a translation key at once, so a
 * renamed one has to change in all of these.
 */
const METRICS = ['in', 'out'] as const
/**
 * From this number of days on, an uncollected order is marked in its table. Overdue orders are
 * marked however short their delay.
 */
const LONG_UNCLAIMED_DAYS = 7

/** What came in and went out in a period, and what is uncollected or late now. */
export function WorkOrdersReport() {
  const t = useTermT()
  const locale = useLocale()
  const [metric, setMetric] = useState<(typeof METRICS)[number]>('in')
  const report = useReportData(loadFlow)
  return (
    <ReportScaffold
      report={report}
      title={t('rb.wo.title')}
      description={t('rb.wo.intro')}
      emptyText={t('rb.wo.empty')}
      skeletonHeight={230}
    >
      {(flow, when) => {
        const days = { in: flow.inflow, out: flow.outflow }
        // Open orders keep the report alive even when nothing came in or went out. Canceled orders
        // need no test here: those counted were created in the period, so they are in the inflow
        // too.
        if (days.in.length + days.out.length + flow.open.length === 0) return null
        // Both lists are measured against the same moment, so an order's span is the same in the
        // table and in the file.
        const lists = workOrderLists(flow.open, when.now)
        // Takes the series as an argument and not from the state, because the chart needs the
        // selected one and the export needs both.
        const barsOf = (shown: typeof metric) =>
          amountBars(
            days[shown].map(({ day, n }) => ({ day, amount: n })),
            when,
            locale,
          ).bars
        return {
          kpis: kpisOf(flow, lists, t, locale),
          sections: (
            <>
              <ReportSection title={t('rb.wo.chartTitle')} note={t('rb.wo.chartNote')}>
                <ChipGroup
                  options={METRICS.map((value) => ({ value, label: t(`rb.wo.metric.${value}`) }))}
                  value={metric}
                  onChange={setMetric}
                />
                <BarChartV2
                  bars={barsOf(metric).map((bar) => ({ ...bar, sub: t('rb.wo.chartSub') }))}
                  format={String}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rb.wo.a11y', {
                    metric: t(`rb.wo.metric.${metric}`),
                    total: sumOf(days[metric], 'n'),
                  })}
                />
              </ReportSection>
              <OpenSections {...lists} />
            </>
          ),
          // One heading of five columns serves two sorts of rows. An order fills all five. A day
          // puts its text under the number and its count under the waiting time, and leaves
          // customer and value blank: 3 orders received on a day give the kind, the day, a blank,
          // 3 and a blank. Each row must keep five cells to stay in line.
          exportCsv: () => ({
            filename: reportFileName('titipan', when.range),
            csv: tableToCsv(
              FILE_COLUMNS.map((column) => t(`rb.wo.col.${column}`)),
              [
                ...LISTS.flatMap((kind) =>
                  lists[kind].map(({ number, customer, spanMs, total }) => [
                    t(`rb.wo.csvKind.${kind}`),
                    number,
                    customer ?? t('rb.customerNone'),
                    spanDays(spanMs),
                    total,
                  ]),
                ),
                ...METRICS.flatMap((kind) =>
                  barsOf(kind).map(({ detail, value }) => [
                    t(`rb.wo.csvKind.${kind}`),
                    detail,
                    '',
                    value,
                    '',
                  ]),
                ),
              ],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * These are the keys of what workOrderLists returns. Their order is that of the headline figures
 * and of the rows in the file.
 */
const LISTS = ['unclaimed', 'overdue'] as const
/**
 * The order of the cells in each exported row; the names also end the translation keys of the
 * heading.
 */
const FILE_COLUMNS = ['status', 'number', 'customer', 'waiting', 'value'] as const

type Lists = ReturnType<typeof workOrderLists>

/**
 * Leaves the previous period unused, so this report compares nothing with it.
 */
const loadFlow = ({ db, range, offsetMs }: ReportLoaderContext) =>
  loadWorkOrderFlow(db, range.from, range.to, offsetMs)

/**
 * The two tables answer different questions: the uncollected orders show days waited and value,
 * the overdue ones show how far the work is and how late it is.
 */
function OpenSections({ unclaimed, overdue }: Lists) {
  const t = useTermT()
  const locale = useLocale()
  // Both tables begin with the same two columns, but share their width with different ones, hence
  // the width as a parameter.
  const nameColumns = (flex: number) =>
    (['number', 'customer'] as const).map((key) => ({
      key,
      label: t(`rb.wo.col.${key}`),
      flex,
      align: 'left' as const,
    }))
  const nothing = <ReportNote text={t('rb.wo.listEmpty')} />
  return (
    <>
      <ReportSection
        title={t('rb.wo.unclaimedTitle')}
        note={`${t('rb.wo.unclaimedNote')} ${t('rb.snapshotNote')}`}
      >
        {unclaimed.length === 0 ? (
          nothing
        ) : (
          <DataTable
            columns={[
              ...nameColumns(1.4),
              { key: 'waiting', label: t('rb.wo.col.waiting') },
              { key: 'value', label: t('rb.wo.col.value'), flex: 1.2 },
            ]}
            rows={unclaimed.map(({ id, number, customer, spanMs, total }) => ({
              key: id,
              cells: [
                number,
                customer ?? t('rb.customerNone'),
                t('rb.days', { count: spanDays(spanMs) }),
                formatRupiah(total),
              ],
              tone: spanDays(spanMs) >= LONG_UNCLAIMED_DAYS ? 'danger' : undefined,
            }))}
          />
        )}
      </ReportSection>
      <ReportSection title={t('rb.wo.overdueTitle')} note={t('rb.wo.overdueNote')}>
        {overdue.length === 0 ? (
          nothing
        ) : (
          <DataTable
            columns={[
              ...nameColumns(1.3),
              { key: 'status', label: t('rb.wo.col.status'), flex: 1.1 },
              { key: 'late', label: t('rb.wo.col.late'), flex: 1.1 },
            ]}
            rows={overdue.map(({ id, number, customer, status, spanMs }) => ({
              key: id,
              cells: [
                number,
                customer ?? t('rb.customerNone'),
                t(`rb.wo.status.${status}`),
                spanText(spanMs, locale),
              ],
              tone: 'danger',
            }))}
          />
        )}
      </ReportSection>
    </>
  )
}

/**
 * The canceled orders stand under the received ones because they are a part of them: 5 received
 * with 1 canceled still shows 5. The two averages may be null and are passed to spanText as such.
 * A list turns its figure to the danger tone from its first order on.
 */
function kpisOf(flow: WorkOrderFlow, lists: Lists, t: Translator, locale: Locale): KpiItem[] {
  const { inflow, outflow, canceled, turnaroundMs, toReadyMs } = flow
  return [
    {
      key: 'in',
      label: t('rb.wo.in'),
      value: String(sumOf(inflow, 'n')),
      sub: canceled > 0 ? t('rb.wo.canceled', { count: canceled }) : undefined,
    },
    { key: 'out', label: t('rb.wo.out'), value: String(sumOf(outflow, 'n')) },
    ...LISTS.map(
      (key): KpiItem => ({
        key,
        label: t(`rb.wo.${key}`),
        value: String(lists[key].length),
        sub: t(`rb.wo.${key}Sub`),
        tone: lists[key].length > 0 ? 'danger' : 'default',
      }),
    ),
    {
      key: 'turnaround',
      label: t('rb.wo.turnaround'),
      value: spanText(turnaroundMs, locale),
      sub: t('rb.wo.turnaroundSub'),
    },
    { key: 'toReady', label: t('rb.wo.toReady'), value: spanText(toReadyMs, locale) },
  ]
}
