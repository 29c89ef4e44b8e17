/*
 * Shows a period's appointments as key figures, a list by outcome, a chart over time, the fate of
 * the deposits and a table, with a CSV export. loadAppointments reads the rows for the period and
 * the one before it and reduces them to a funnel and deposit sums. The component then builds one
 * set of steps and fates from these, and the sections and the export share it, so screen and file
 * show the same numbers. STEPS and FATES fix the order and the labels.
 */
import { formatRupiah } from '../../../core/format/money'
import type { Translator } from '../../../i18n/translate'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import type { KpiItem } from '../../../reports/cards/kpi-grid'
import { ReportSection } from '../../../reports/cards/report-section'
import { ValueRow } from '../../../reports/cards/value-row'
import { BarChartV2 } from '../../../reports/charts/bar-chart-v2'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { useShadeT } from '../../../reports/charts/use-shade-t'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { change } from '../../../reports/maths/change'
import { wholePercent } from '../../../reports/maths/number-texts'
import { bucketTrend, peakOf } from '../../../reports/maths/trend'
import { useTones } from '../../../theme/tokens'
import { apptDp, apptFunnel, apptTrend } from './booking-figures'
import { loadApptDays, loadApptDp } from './booking-report-store'

/** How the appointments of a period ended, and what became of their deposits. */
export function AppointmentsReport() {
  const t = useT()
  const shadeT = useShadeT()
  const locale = useLocale()
  const tones = useTones()
  const report = useReportData(loadAppointments)
  const countText = (count: number) => t('rb.appt.count', { count })
  return (
    <ReportScaffold
      report={report}
      title={t('rb.appt.title')}
      description={t('rb.appt.intro')}
      emptyText={t('rb.appt.empty')}
      skeletonHeight={230}
    >
      {({ days, funnel, before, deposits }, when) => {
        // With no appointment in the period there is nothing to draw or export. The deposits come
        // from the same period's appointments, so none are lost by this.
        if (funnel.scheduled === 0) return null
        // Here `orders` and `revenue` are both counts, not money: apptTrend puts all appointments
        // in the first and the done ones in the second. A day with 5 appointments, 2 of them done,
        // gives a bar of 5 with 2 in its subtext.
        const bars = bucketTrend(apptTrend(days), when, locale).buckets.map(
          ({ label, detail, orders, revenue }) => ({
            label,
            detail,
            value: orders,
            sub: t('rb.appt.daySub', { done: revenue }),
          }),
        )
        // May be missing, hence the optional reads and the '-' below.
        const peak = peakOf(bars)
        // The four steps cover every status, so their values add up to funnel.scheduled, which
        // serves as the total of the list and of the table.
        const steps = STEPS.map(([key, tone]) => ({
          key,
          label: t(`rb.appt.status.${key}`),
          value: funnel[key],
          color: tones(tone).fg,
        }))
        // These are amounts in rupiah, whereas the steps are counts.
        const fates = FATES.map(([key, text]) => ({ key, label: t(text), value: deposits[key] }))
        const columns = [
          { key: 's', label: t('rb.appt.col.status') },
          { key: 'n', label: t('rb.appt.col.count') },
        ]
        // Counts appointments only; the deposit rows of the export are not part of it.
        const total = [t('rb.appt.scheduled'), funnel.scheduled]
        return {
          kpis: kpisOf(funnel, before, deposits.kept, t),
          sections: (
            <>
              <ReportSection title={t('rb.appt.funnelTitle')} note={t('rb.appt.funnelNote')}>
                <HBarList items={steps} format={countText} total={funnel.scheduled} />
              </ReportSection>
              <ReportSection title={t('rb.appt.dayTitle')} note={shadeT('rb.appt.dayNote')}>
                <BarChartV2
                  bars={bars}
                  format={countText}
                  highlight={peak?.index}
                  idle={t('rs.tapHint')}
                  accessibilityLabel={t('rb.appt.a11y', {
                    total: funnel.scheduled,
                    best: peak?.detail ?? '-',
                  })}
                />
              </ReportSection>
              <ReportSection title={t('rb.appt.dpTitle')} note={t('rb.appt.dpNote')}>
                {fates.map(({ key, label, value }) => (
                  <ValueRow
                    key={key}
                    label={label}
                    value={formatRupiah(value)}
                    tone={key === 'kept' ? 'success' : 'default'}
                  />
                ))}
              </ReportSection>
              <ReportSection title={t('rb.appt.col.status')}>
                <DataTable
                  columns={columns}
                  rows={steps.map(({ key, label, value }) => ({ key, cells: [label, value] }))}
                  total={total}
                />
              </ReportSection>
            </>
          ),
          // Runs when called, over the values already on screen. The deposits go out as plain
          // numbers, without the rupiah format.
          exportCsv: () => ({
            filename: reportFileName('janji-temu', when.range),
            csv: tableToCsv(
              columns.map(({ label }) => label),
              [...steps, ...fates].map(({ label, value }) => [label, value]),
              total,
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Each key has to exist both in the result of apptFunnel and as a text under rb.appt.status. The
 * order here is the order in the list, the table and the export.
 */
const STEPS = [
  ['done', 'green'],
  ['upcoming', 'blue'],
  ['canceled', 'orange'],
  ['noShow', 'pink'],
] as const
/**
 * The keys are those of the sums in apptDp. 'kept' is also compared by name above, to give its row
 * the success tone.
 */
const FATES = [
  ['held', 'rb.appt.dp.held'],
  ['kept', 'rb.appt.dp.kept'],
  ['refunded', 'rb.appt.dp.refunded'],
  ['usedInSale', 'rb.appt.dp.used'],
] as const
/**
 * A share, not a percentage, and the limit itself counts: 1 no-show against 4 done is 0.2 and
 * shows as danger, while 1 against 5 is about 0.17 and does not.
 */
const ALARMING_NO_SHOW_RATE = 0.2

async function loadAppointments({ db, range, wholePrevious, offsetMs }: ReportLoaderContext) {
  // The offset decides on which local day an appointment falls. The deposits below are summed over
  // the whole period and need none.
  const days = await loadApptDays(db, range.from, range.to, offsetMs)
  return {
    days,
    funnel: apptFunnel(days),
    before: apptFunnel(await loadApptDays(db, wholePrevious.from, wholePrevious.to, offsetMs)),
    deposits: apptDp(await loadApptDp(db, range.from, range.to)),
  }
}

/**
 * Follows the return value of apptFunnel, so a figure added there is available here too.
 */
type Funnel = ReturnType<typeof apptFunnel>

/**
 * Only the scheduled and done counts are compared with the previous period; the rate and the kept
 * deposits stand alone, and `before` holds no deposits.
 */
function kpisOf(
  { scheduled, done, noShowRate }: Funnel,
  before: Funnel,
  kept: number,
  t: Translator,
): KpiItem[] {
  // The rate is null while no appointment is done or missed, for example when all are still
  // booked. It then reads '-' with its own subtext, and counts as 0 for the tone, so it raises no
  // alarm.
  return [
    {
      key: 'scheduled',
      label: t('rb.appt.scheduled'),
      value: String(scheduled),
      change: change(scheduled, before.scheduled),
      wide: true,
    },
    { key: 'done', label: t('rb.appt.done'), value: String(done), change: change(done, before.done) },
    {
      key: 'rate',
      label: t('rb.appt.noShowRate'),
      value: noShowRate === null ? '-' : wholePercent(noShowRate),
      sub: t(noShowRate === null ? 'rb.appt.noShowRateNone' : 'rb.appt.noShowRateSub'),
      tone: (noShowRate ?? 0) >= ALARMING_NO_SHOW_RATE ? 'danger' : 'default',
    },
    {
      key: 'kept',
      label: t('rb.appt.kept'),
      value: formatRupiah(kept),
      sub: t('rb.appt.keptSub'),
      wide: true,
    },
  ]
}
