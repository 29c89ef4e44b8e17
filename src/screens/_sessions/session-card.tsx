/*
 * Draws one class session as a list row with its time, service, staff, price and seats. It keeps
 * no state: status and seats decide between canceled, full and open, and that choice sets the
 * chip, the outline and the opacity.
 */
import { timeRange } from '../../editions/booking/appointments/appointment-rules'
import { type ServicePrice, servicePriceText } from '../../editions/booking/services/service-options'
import { seatsLeft } from '../../editions/booking/sessions/session-rules'
import type { ClassSession } from '../../editions/booking/sessions/session-store'
import { TimeBlock } from '../../editions/booking/time-block'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { StatusChip } from '../../ui/feedback/status-chip'
import { RecordRow } from '../../ui/lists/record-row'

interface SessionCardProps {
  /**
   * The caller has to add the price as today; it is not looked up here.
   */
  session: ClassSession & { today: ServicePrice }
  onPress: () => void
}

export function SessionCard({ session, onPress }: SessionCardProps) {
  const t = useT()
  const { serviceName, staffName, today, capacity, taken } = session
  const time = timeRange(session.startAt, session.endAt)
  const isCanceled = session.status === 'CANCELED'
  // A canceled session never counts as full. With 10 of 10 seats taken it still gets the danger
  // chip and no teal outline.
  const isFull = !isCanceled && seatsLeft(capacity, taken) === 0
  const seats = t('sess.seatsOf', { taken, capacity })
  return (
    <RecordRow
      leading={<TimeBlock time={time} />}
      label={`${time} ${serviceName}`}
      title={serviceName}
      subtitle={[staffName, servicePriceText(today, t)]}
      chips={
        isCanceled ? (
          <StatusChip tone="danger" label={t('sess.status.CANCELED')} />
        ) : (
          <StatusChip
            tone={isFull ? 'teal' : 'success'}
            label={isFull ? `${seats} · ${t('sess.full')}` : seats}
          />
        )
      }
      outline={isFull && 'teal'}
      style={isCanceled && CANCELED}
      onPress={onPress}
    />
  )
}

/**
 * Fades the whole row, which can still be pressed.
 */
const CANCELED: Style = { opacity: 0.6 }
