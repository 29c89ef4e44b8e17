/*
 * Turns counts per day into a titled bar chart, with the highest bar marked and read out.
 */
import { useLocale, useT } from '../../../i18n/use-t'
import { ReportSection } from '../../../reports/cards/report-section'
import { BarChartV2 } from '../../../reports/charts/bar-chart-v2'
import { useShadeT } from '../../../reports/charts/use-shade-t'
import { amountBars, peakOf, type TrendSpan } from '../../../reports/maths/trend'

interface CountTrendProps {
  /**
   * The value becomes part of the text keys, as in `rf.queue.count`, so a new one needs its own
   * set of `rf` texts.
   */
  of: 'queue' | 'tickets'
  days: readonly { day: number; n: number }[]
  when: TrendSpan
}

/** How many queue numbers or kitchen tickets there were, day by day. */
export function CountTrend({ of, days, when }: CountTrendProps) {
  const t = useT()
  const shadeT = useShadeT()
  // The trend helper works on amounts, so the count goes in under that name.
  const counts = days.map(({ day, n }) => ({ day, amount: n }))
  const trend = amountBars(counts, when, useLocale())
  const unit = t(`rc.salesTrend.unit.${trend.unit}`)
  // There may be no peak. Then no bar is highlighted, and the spoken text falls back to 0 and a
  // dash.
  const peak = peakOf(trend.bars)
  return (
    <ReportSection title={t(`rf.${of}.chartTitle`, { unit })} note={shadeT(`rf.${of}.chartNote`)}>
      <BarChartV2
        bars={trend.bars}
        format={(count) => t(`rf.${of}.count`, { count })}
        highlight={peak?.index}
        idle={t('rs.tapBarHint')}
        accessibilityLabel={t(`rf.${of}.a11y`, { unit, peak: peak?.value ?? 0, when: peak?.detail ?? '-' })}
      />
    </ReportSection>
  )
}
