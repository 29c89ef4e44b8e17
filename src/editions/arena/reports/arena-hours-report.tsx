/*
 * Shows how play time spreads over the hours of the day, as key figures, a strip of 24 hours, a
 * table of the busiest and a CSV file. The stints are loaded for the chosen period and summed into
 * one slot per hour, and everything on the page is drawn from those slots. Minutes stay numbers
 * until they are shown, when they become text such as "1j 30m".
 */
import { twoDigits } from '../../../core/format/dates'
import { MINUTE } from '../../../core/format/day'
import { useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { DataTable } from '../../../reports/cards/data-table'
import { ReportSection } from '../../../reports/cards/report-section'
import { HourStrip } from '../../../reports/charts/hour-strip'
import { useShadeT } from '../../../reports/charts/use-shade-t'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { sumOf } from '../../../reports/frame/row-sums'
import { useReportData } from '../../../reports/frame/use-report-data'
import { hourRange } from '../../../reports/maths/date-texts'
import { busyHours, hoursText } from './arena-figures'
import { loadPlaySegments } from './arena-report-store'

/** The hours of the day in which most is played, all stations together. */
export function ArenaHoursReport() {
  const t = useT()
  const shadeT = useShadeT()
  // The given moment closes the stints that are still open, so a session in progress counts up to
  // then.
  const report = useReportData(async ({ db, range, offsetMs, now }) =>
    busyHours(await loadPlaySegments(db, range.from, range.to, now), range, offsetMs),
  )
  return (
    <ReportScaffold
      report={report}
      title={t('rarena.hours.title')}
      description={t('rarena.hours.intro')}
      emptyText={t('rarena.empty')}
    >
      {(slots, { range }) => {
        // The filter makes a new array, so the sort leaves the slots in the order of the day for
        // the strip and the export. With equal minutes the earlier hour stays ahead.
        const top = slots
          .filter(({ minutes }) => minutes > 0)
          .sort((a, b) => b.minutes - a.minutes)
          .slice(0, 6)
        const [peak] = top
        // No hour reached a full minute after rounding, so there is no peak to name and no content
        // to return.
        if (!peak) return null
        // Starts and minutes are summed over all 24 slots, not just the top six. The strip has
        // fields for orders and revenue; here they carry starts and minutes, which is why its
        // format is playedText and not one for money.
        return {
          kpis: [
            {
              key: 'peak',
              label: t('rarena.hours.peak'),
              value: hourRange(peak.index),
              sub: playedText(peak.minutes),
              wide: true,
            },
            { key: 'starts', label: t('rarena.hours.starts'), value: String(sumOf(slots, 'starts')) },
            { key: 'played', label: t('rarena.usage.used'), value: playedText(sumOf(slots, 'minutes')) },
          ],
          sections: (
            <>
              <ReportSection title={t('rarena.hours.stripTitle')}>
                <HourStrip
                  slots={slots.map(({ index, starts, minutes }) => ({
                    index,
                    orders: starts,
                    revenue: minutes,
                  }))}
                  metric="revenue"
                  idle={shadeT('rarena.hours.stripNote')}
                  format={playedText}
                  ordersText={(count) => t('rarena.hours.startsText', { count })}
                  accessibilityLabel={t('rarena.hours.a11y', { hour: hourText(peak.index) })}
                />
              </ReportSection>
              <ReportSection title={t('rarena.hours.topTitle')}>
                <DataTable
                  columns={[
                    { key: 'hour', label: t('rarena.col.hour') },
                    { key: 'played', label: t('rarena.col.hours') },
                    { key: 'starts', label: t('rarena.hours.starts') },
                  ]}
                  rows={top.map(({ index, minutes, starts }) => ({
                    key: String(index),
                    cells: [hourRange(index), playedText(minutes), starts],
                  }))}
                />
              </ReportSection>
            </>
          ),
          // Exports every hour, the idle ones too, with plain minutes that a spreadsheet can add
          // up.
          exportCsv: () => ({
            filename: reportFileName('jam-ramai-stasiun', range),
            csv: tableToCsv(
              [t('rarena.col.hour'), t('rarena.col.minutes'), t('rarena.hours.starts')],
              slots.map(({ index, minutes, starts }) => [hourText(index), minutes, starts]),
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Slots hold minutes but hoursText takes milliseconds: 90 becomes 5,400,000 and reads "1j 30m".
 */
const playedText = (minutes: number) => hoursText(minutes * MINUTE)
const hourText = (hour: number) => `${twoDigits(hour)}.00`
