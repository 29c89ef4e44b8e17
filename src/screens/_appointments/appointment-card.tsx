/*
 * Draws one appointment as a pressable row, with its time in front and its status as a chip. It
 * keeps no state; times, status and texts come from the appointment, and the press goes to the
 * parent.
 */
import { formatRupiah } from '../../core/format/money'
import { isBooked, timeRange } from '../../editions/booking/appointments/appointment-rules'
import { AppointmentStatusChip } from '../../editions/booking/appointments/appointment-status-chip'
import type { DayAppointment } from '../../editions/booking/appointments/appointment-store'
import { TimeBlock } from '../../editions/booking/time-block'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { RecordRow } from '../../ui/lists/record-row'
import { AppText } from '../../ui/text/app-text'

interface AppointmentCardProps {
  appointment: DayAppointment
  /**
   * Comes from the parent, because a single appointment can't tell whether it overlaps another.
   */
  isClashing: boolean
  onPress: () => void
}

export function AppointmentCard({ appointment, isClashing, onPress }: AppointmentCardProps) {
  const t = useT()
  const { startAt, endAt, customerName, serviceName, staffName, deposit, status, carriedOver } = appointment
  // Without a customer name the title is a dash and the label holds just the time. A deposit of 0
  // leaves false in the subtitle instead of a "DP" amount. Carried over and clash are independent,
  // so both captions can stand under the time.
  return (
    <RecordRow
      leading={
        <TimeBlock time={timeRange(startAt, endAt)}>
          {carriedOver && (
            <AppText variant="caption" tone="secondary">
              {t('appt.carriedOver')}
            </AppText>
          )}
          {isClashing && (
            <AppText variant="caption" tone="danger">
              {t('appt.clash')}
            </AppText>
          )}
        </TimeBlock>
      }
      label={`${timeRange(startAt, endAt)} ${customerName ?? ''}`}
      title={customerName ?? '-'}
      subtitle={[serviceName, staffName, deposit > 0 && `DP ${formatRupiah(deposit)}`]}
      chips={<AppointmentStatusChip status={status} />}
      outline={isClashing && 'danger'}
      style={!isBooked(status) && CLOSED}
      onPress={onPress}
    />
  )
}

/**
 * For an appointment that no longer counts as booked; it is dimmed but can still be pressed.
 */
const CLOSED: Style = { opacity: 0.6 }
