/*
 * Shows an overview of the shop's figures for a period picked by chip or by two typed dates. The
 * hook at the end keeps apart what the user has chosen and the last period that could be resolved.
 * Loading follows the second, so half-typed dates show their problem beside the fields while the
 * figures stay.
 */
import { useState } from 'react'
import { isSameValue } from '../../core/database/same-value'
import { useFocusLoad } from '../../core/database/use-focus-load'
import type { RangeKind } from '../../core/format/dates'
import { useToday } from '../../core/format/use-today'
import { useLocale, useTermT } from '../../i18n/use-t'
import { AllReportsButton } from '../../reports/frame/all-reports-button'
import { CONTROLS_BLEED, CustomDates } from '../../reports/frame/period-selector'
import { resolveCustomPeriod } from '../../reports/frame/report-period'
import { ReportFailure } from '../../reports/frame/report-scaffold'
import { customDates, type TypedDates } from '../../reports/frame/use-report-period'
import { loadOverview, type OverviewPeriod } from '../../reports/overview/load-overview'
import { ChipGroup } from '../../ui/controls/chips'
import { TabHeader } from '../../ui/page/headers'
import { Screen } from '../../ui/page/screen'
import { useSlots } from '../frame/slots'
import { OverviewBody } from './_reports/overview-body'

/** The shop's figures for one period, at a glance. */
export function ReportsScreen() {
  const slots = useSlots('overview')
  const t = useTermT()
  const locale = useLocale()
  const { choice, period, choose } = usePeriodChoice()
  const load = useFocusLoad(loadOverview, period, { slots, t, locale })

  // While another period loads, the earlier figures remain and are marked by isEarlier. A failed
  // load replaces them with a retry.
  return (
    <Screen scroll header={<TabHeader title={t('report.title')} />}>
      <AllReportsButton />
      <ChipGroup
        scroll
        bleed={CONTROLS_BLEED}
        options={CHIPS.map((value) => ({ value, label: t(`report.range.${value}`) }))}
        value={choice.key}
        onChange={(key) => choose({ key })}
      />
      {choice.key === 'custom' && (
        <CustomDates
          texts="report"
          choice={choice}
          problem={resolveCustomPeriod(choice.customFrom, choice.customTo).problem}
          setCustomFrom={(customFrom) => choose({ customFrom })}
          setCustomTo={(customTo) => choose({ customTo })}
        />
      )}
      {load.failed ? (
        <ReportFailure onRetry={load.reload} />
      ) : (
        <OverviewBody overview={load.data ?? load.earlier} isEarlier={!load.data} />
      )}
    </Screen>
  )
}

/**
 * The literals double as ends of translation keys, so a new entry needs a matching report.range
 * text.
 */
const CHIPS = ['today', 'week', 'month', 'lastMonth', 'all', 'custom'] as const

interface Choice extends TypedDates {
  key: RangeKind | 'custom'
}

/** While the typed dates are no period, the last one that was stays. */
function usePeriodChoice() {
  const [chosen, setChosen] = useState<Choice>({ key: 'today', customFrom: null, customTo: null })
  const dates = customDates(chosen, useToday())
  const { key } = chosen
  const { range } = resolveCustomPeriod(dates.customFrom, dates.customTo)
  const label = `${dates.customFrom} – ${dates.customTo}`
  // A preset is its own period: 'month' asks for 'month'. For 'custom' this is the range with its
  // label, or null while the dates give no range.
  const asked: OverviewPeriod | null = key === 'custom' ? range && { range, label } : key
  const [period, setPeriod] = useState<OverviewPeriod>('today')
  // Setting state during render makes React render again at once, before the screen is painted.
  // The comparison has to be by value: a custom period is a new object on each render and would
  // otherwise set state without end.
  if (asked && !isSameValue(asked, period)) setPeriod(asked)
  // Merging keeps the typed dates when a preset is picked, so going back to 'custom' finds them
  // again.
  const choose = (change: Partial<Choice>) => setChosen({ ...chosen, ...change })
  return { choice: { key, ...dates }, period, choose }
}
