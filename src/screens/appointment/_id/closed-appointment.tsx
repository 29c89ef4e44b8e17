/*
 * Shows an appointment as plain facts, with its status and the deposit given back, and offers no
 * way to change it. The footer button leads to the receipt and is there only when the appointment
 * has an order. A notice on top tells the user when their own attempt came too late.
 */
import { formatReceiptDate } from '../../../core/format/clock'
import { joinPresent } from '../../../core/format/words'
import { useNavigate } from '../../../core/routes/navigate'
import { timeRange } from '../../../editions/booking/appointments/appointment-rules'
import { AppointmentStatusChip } from '../../../editions/booking/appointments/appointment-status-chip'
import type { Appointment } from '../../../editions/booking/appointments/appointment-store'
import { givenBack } from '../../../editions/booking/deposits/given-back'
import { useT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { Notice } from '../../../ui/feedback/notice'
import { Screen } from '../../../ui/page/screen'
import { AppText } from '../../../ui/text/app-text'

interface ClosedAppointmentProps {
  appointment: Appointment
  /** It was closed elsewhere, and what the user has just tried here was refused. */
  wasOvertaken: boolean
}

export function ClosedAppointment({ appointment, wasOvertaken }: ClosedAppointmentProps) {
  const t = useT()
  const { push } = useNavigate()
  const { customerName, status, startAt, endAt, serviceName, staffName, depositRefunded, orderId } =
    appointment
  // The staff name can be null, so the facts go through joinPresent instead of a plain join.
  const facts = [formatReceiptDate(startAt), timeRange(startAt, endAt), serviceName, staffName]
  // The refund is compared with 0 instead of being tested for truth, because React would draw a
  // bare 0 as text. A refund of 0 therefore leaves the line out altogether.
  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        orderId && (
          <Button
            label={t('receipt.view')}
            variant="secondary"
            onPress={() => push('receipt/[id]', { id: orderId })}
          />
        )
      }
    >
      {wasOvertaken && <Notice tone="warning" text={t('appt.changed')} />}
      <Card>
        <AppText as="h2" variant="heading">
          {customerName ?? '-'}
        </AppText>
        <AppointmentStatusChip status={status} />
        <AppText tone="secondary">{joinPresent(facts)}</AppText>
        {depositRefunded > 0 && (
          <AppText variant="label">
            {t('appt.depositBack', { amount: givenBack(depositRefunded, appointment.depositMethod, t) })}
          </AppText>
        )}
      </Card>
    </Screen>
  )
}
