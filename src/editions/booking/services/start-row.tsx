/*
 * Shows the day and time inputs of a booking as one group and works out from the two typed texts
 * when it starts. The texts stay with the caller, which passes each value with its change handler;
 * nothing is stored here. Each render parses them again, and the result picks either the error
 * text or the line with the end time and minutes.
 */
import { parseStart, toTimeText } from '../../../core/format/clock'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { DateField } from '../../../ui/fields/date-field'
import { FieldError } from '../../../ui/fields/field'
import { DateTimePair } from '../../../ui/fields/field-pair'
import { TimeField } from '../../../ui/fields/time-field'
import { Box } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import { appointmentEnd, serviceMinutes } from '../appointments/appointment-rules'

type Typed = { value: string; onChangeText: (text: string) => void }

interface StartRowProps {
  /** Whose texts it shows. */
  of: 'appt' | 'sess'
  date: Typed
  time: Typed
  /**
   * May be null: appointmentEnd and serviceMinutes take it as it is, so the end line is shown even
   * then.
   */
  durationMin: number | null
}

/** The day and the time at which a service begins, and under them when it ends. */
export function StartRow({ of, date, time, durationMin }: StartRowProps) {
  const t = useT()
  // Null marks the whole group invalid, shows the error and leaves out the end line, so
  // appointmentEnd gets a real start.
  const startAt = parseStart(date.value, time.value)
  return (
    <Box aria-invalid={startAt === null || undefined} style={GROUP}>
      <DateTimePair>
        <DateField label={t(`${of}.date`)} hint={t(`${of}.dateHint`)} {...date} />
        <TimeField label={t(`${of}.time`)} hint={t(`${of}.timeHint`)} {...time} error={null} />
      </DateTimePair>
      <FieldError text={startAt === null && t(`${of}.badStart`)} />
      {startAt !== null && (
        <AppText variant="caption" tone="secondary">
          {t(`${of}.ends`, {
            time: toTimeText(appointmentEnd(startAt, durationMin)),
            minutes: serviceMinutes(durationMin),
          })}
        </AppText>
      )}
    </Box>
  )
}

const GROUP: Style = { gap: 4 }
