/*
 * Offers what can be done with a booked appointment: check it out, send a reminder, or end it as a
 * no-show or a cancellation. Both endings share one dialog and one action; ask picks the ending,
 * and ENDINGS supplies its texts and its store call. Finishing takes another path, through a cart
 * built from the appointment and on to the checkout.
 */
import { useDatabase } from '../../../core/database/database-context'
import { useAppStore } from '../../../core/shop/app-store'
import { openChat } from '../../../customers/open-chat'
import { appointmentReminder, timeRange } from '../../../editions/booking/appointments/appointment-rules'
import { AppointmentStatusChip } from '../../../editions/booking/appointments/appointment-status-chip'
import {
  APPOINTMENT_REFUSALS,
  type Appointment,
  type AppointmentEnding,
  appointmentCart,
  cancelAppointment,
  markNoShow,
} from '../../../editions/booking/appointments/appointment-store'
import { keptOnEnding } from '../../../editions/booking/deposits/deposit-rules'
import { useDepositOutcome } from '../../../editions/booking/deposits/use-deposit-outcome'
import { useEndingQuestion } from '../../../editions/booking/deposits/use-ending-question'
import { dropFromCart, useServiceCheckout } from '../../../editions/booking/services/use-service-checkout'
import { useT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { ButtonRow } from '../../../ui/controls/button-row'
import { useAction } from '../../../ui/controls/use-action'
import { ConfirmDialog } from '../../../ui/overlays/confirm-dialog'
import { useMayLeaveUnsaved } from '../../../ui/page/unfinished'

interface AppointmentActionsProps {
  /** As it is stored: what the form holds unsaved plays no part. */
  appointment: Appointment
  onClosed: () => Promise<void>
  /**
   * Has to reject, as its type says: were it to resolve, the steps after a failed ending would run
   * as if it had worked.
   */
  onFailure: (error: unknown) => Promise<never>
}

/** The ways in which a booked appointment ends, and its reminder. */
export function AppointmentActions({ appointment, onClosed, onFailure }: AppointmentActionsProps) {
  const t = useT()
  const db = useDatabase()
  const checkout = useServiceCheckout()
  const mayLeaveUnsaved = useMayLeaveUnsaved()
  const outcomeOf = useDepositOutcome()
  const settings = useAppStore((state) => state.settings)
  const { ending, isAsking, terms, ask, stopAsking } = useEndingQuestion<AppointmentEnding>('CANCEL')
  const { title, body, end } = ENDINGS[ending]
  const close = useAction(
    async () => {
      // The order matters: the ending is stored first, and a failure is thrown on by onFailure, so
      // the cart keeps its entry and onClosed isn't called.
      await end(db, appointment.id, terms).catch(onFailure)
      dropFromCart('APPOINTMENT', appointment.id)
      await onClosed()
    },
    { refusals: [APPOINTMENT_REFUSALS] },
  )
  const remind = () => {
    const message = appointmentReminder({ ...appointment, shopName: settings.shopName })
    openChat(appointment.customerPhone, message)
  }

  // The dialog's message is worked out from the current ending and terms on each render, so it
  // follows a change of terms while the question is open.
  return (
    <Card>
      <AppointmentStatusChip status="BOOKED" detail={timeRange(appointment.startAt, appointment.endAt)} />
      <Button
        label={t('appt.finish')}
        onPress={async () => {
          // Unsaved edits are asked about first, because the cart is built from the stored
          // appointment and would not contain them.
          if (mayLeaveUnsaved()) await checkout(await appointmentCart(db, appointment))
        }}
      />
      <Button label={t('appt.remind')} variant="secondary" icon="logo-whatsapp" onPress={remind} />
      <ButtonRow>
        <Button label={t('appt.noShow')} variant="secondary" onPress={() => ask('NO_SHOW')} />
        <Button label={t('appt.cancel')} variant="danger" onPress={() => ask('CANCEL')} />
      </ButtonRow>
      <ConfirmDialog
        destructive
        visible={isAsking}
        title={t(title)}
        message={outcomeOf(appointment, keptOnEnding(appointment, ending, terms), body)}
        confirmLabel={t(title)}
        action={close}
        onCancel={stopAsking}
      />
    </Card>
  )
}

/**
 * Both store calls take the same arguments, db, id and terms, which lets close run either without
 * knowing which it is. A further ending needs its two texts and a call of that shape.
 */
const ENDINGS = {
  NO_SHOW: { title: 'appt.noShow', body: 'appt.noShowBody', end: markNoShow },
  CANCEL: { title: 'appt.cancel', body: 'appt.cancelBody', end: cancelAppointment },
} as const
