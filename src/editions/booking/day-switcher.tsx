import { addDays } from '../../core/format/dates'
import { useToday } from '../../core/format/use-today'
import { useDates } from '../../i18n/use-dates'
import { useT } from '../../i18n/use-t'
import { Button } from '../../ui/controls/button'
import { PeriodStepper } from '../../ui/controls/period-stepper'

interface DaySwitcherProps {
  /** The start of the day that is shown. */
  day: number
  summary: string
  /** Whose words it uses. */
  of: 'appt' | 'sess'
  onChange: (day: number) => void
}

/** Leafs through the days of a calendar, with the way back to today. */
export function DaySwitcher({ day, summary, of, onChange }: DaySwitcherProps) {
  const t = useT()
  const dates = useDates()
  const today = useToday()
  return (
    <>
      <PeriodStepper
        title={dates.weekdayDate(day)}
        subtitle={summary}
        previousLabel={t(`${of}.prevDay`)}
        nextLabel={t(`${of}.nextDay`)}
        onPrevious={() => onChange(addDays(day, -1))}
        onNext={() => onChange(addDays(day, 1))}
      />
      {day !== today && <Button label={t(`${of}.today`)} variant="ghost" onPress={() => onChange(today)} />}
    </>
  )
}
