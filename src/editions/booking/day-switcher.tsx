import { useDates } from '../../i18n/use-dates'
import { useT } from '../../i18n/use-t'
import { Button } from '../../ui/controls/button'
import { PeriodStepper } from '../../ui/controls/period-stepper'
import { dayOf, shiftDay } from './local-day'

interface DaySwitcherProps {
  /** The start of the day that is shown. */
  day: number
  summary: string
  todayLabel: string
  onChange: (day: number) => void
}

/** Leafs through the days of a calendar, with the way back to today. */
export function DaySwitcher({ day, summary, todayLabel, onChange }: DaySwitcherProps) {
  const t = useT()
  const dates = useDates()
  return (
    <>
      <PeriodStepper
        title={dates.weekdayDate(day)}
        subtitle={summary}
        previousLabel={t('appt.prevDay')}
        nextLabel={t('appt.nextDay')}
        onPrevious={() => onChange(shiftDay(day, -1))}
        onNext={() => onChange(shiftDay(day, 1))}
      />
      {day !== dayOf(Date.now()) && (
        <Button label={todayLabel} variant="ghost" onPress={() => onChange(dayOf(Date.now()))} />
      )}
    </>
  )
}
