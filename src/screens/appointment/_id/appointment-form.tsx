/*
 * Renders the page for making or changing an appointment and writes the result to the database.
 * The draft held by FormPage is the state that the fields read and change: check turns it into
 * error texts, and save parses the same texts again into the input for the store. The draft keeps
 * the service as a key, which is looked up in the given list each time, so a key that has left the
 * list counts as no service. Saving a new appointment ends with the tell call, while saving an
 * existing one goes on to bring the cart in line.
 */
import type { ReactNode } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { isSameValue } from '../../../core/database/same-value'
import { parseStart } from '../../../core/format/clock'
import { useAppStore, useUserId } from '../../../core/shop/app-store'
import { CustomerField } from '../../../customers/customer-field'
import type { AppointmentDraft } from '../../../editions/booking/appointments/appointment-draft'
import { resolveClashMode } from '../../../editions/booking/appointments/appointment-rules'
import {
  APPOINTMENT_REFUSALS,
  type Appointment,
  appointmentCart,
  createAppointment,
  getAppointment,
  updateAppointment,
} from '../../../editions/booking/appointments/appointment-store'
import { capacityOf } from '../../../editions/booking/booking-limits'
import { DepositFields, parseDeposit } from '../../../editions/booking/deposits/deposit-fields'
import { ServiceChips, StaffChips } from '../../../editions/booking/services/service-fields'
import type { ServiceOption } from '../../../editions/booking/services/service-options'
import { followInCart } from '../../../editions/booking/services/use-service-checkout'
import { useDates } from '../../../i18n/use-dates'
import { useT } from '../../../i18n/use-t'
import { TextField } from '../../../ui/fields/text-field'
import { FormPage } from '../../../ui/page/form-page'
import { StartFields } from './start-fields'

interface AppointmentFormProps {
  /** Null for a new one. */
  appointment: Appointment | null
  services: readonly ServiceOption[]
  start: AppointmentDraft
  /**
   * Its type allows no result, so it has to throw or reject; save relies on that to stop after a
   * failed update.
   */
  onFailure: (error: unknown) => Promise<never>
  /** Above the fields. */
  children: ReactNode
}

export function AppointmentForm({ appointment, services, start, onFailure, children }: AppointmentFormProps) {
  const t = useT()
  const db = useDatabase()
  const settings = useAppStore((state) => state.settings)
  const userId = useUserId()
  const dates = useDates()
  // The same guard goes to StartFields, which shows a clash, and into the save input, so the
  // warning and the write are judged by one capacity and one mode.
  const guard = { capacity: capacityOf(settings.bookingCapacity), mode: resolveClashMode(settings.clashMode) }
  const serviceOf = ({ serviceKey }: AppointmentDraft) => services.find(({ key }) => key === serviceKey)

  const save = async (draft: AppointmentDraft, tell: (id: string, what: string) => void) => {
    const service = serviceOf(draft)
    const startAt = parseStart(draft.dateText, draft.timeText)
    const deposit = parseDeposit(draft.depositText)
    // Repeats the conditions of check and narrows the types for the input below. Start and deposit
    // are compared with null because a plain truth test would also refuse the number 0.
    if (!draft.customer || !service || startAt === null || deposit === null)
      throw new Error('Unchecked draft')
    // An empty staff name is stored as null, so "nobody chosen" has one form in the record.
    const input = {
      customerId: draft.customer.id,
      service,
      startAt,
      staffName: draft.staffName || null,
      deposit,
      depositMethod: draft.method,
      note: draft.note,
      userId,
      guard,
    }
    const what = `${dates.dayMonthTime(startAt)} · ${draft.customer.name}`
    // A new appointment has no id until createAppointment resolves, so tell has to wait for it. A
    // rejected write leaves save before tell is called.
    if (!appointment) return tell(await createAppointment(db, input), what)
    await updateAppointment(db, appointment.id, input).catch(onFailure)
    tell(appointment.id, what)
    // For anything in the cart but this appointment the callback yields null. The appointment is
    // read back after the update, so the cart is built from the stored record and not from the
    // draft.
    await followInCart(db, async ({ kind, id }) => {
      const changed = kind === 'APPOINTMENT' && id === appointment.id ? await getAppointment(db, id) : null
      return changed && appointmentCart(db, changed)
    })
  }

  // In check, an entry is false when the field is in order and a message otherwise. parseStart
  // takes both texts, so a bad date is also reported at timeText. In refresh, a new appointment
  // keeps its draft, while an existing one whose values have changed takes the new values as a
  // whole, and with them goes what the user had typed.
  return (
    <FormPage
      start={start}
      // What was changed elsewhere, above all a deposit, must not be saved back as it was.
      refresh={(draft, before, now) => (appointment && !isSameValue(before, now) ? now : draft)}
      check={(draft) => ({
        customer: !draft.customer && t('appt.customerRequired'),
        serviceKey: !serviceOf(draft) && t('field.required'),
        timeText: parseStart(draft.dateText, draft.timeText) === null && t('appt.badStart'),
        depositText: parseDeposit(draft.depositText) === null && t('appt.depositInvalid'),
      })}
      onSave={(draft, _, tell) => save(draft, tell)}
      refusals={[APPOINTMENT_REFUSALS]}
      saveLabel={t(appointment ? 'appt.saveChanges' : 'appt.save')}
    >
      {(form) => (
        <>
          {children}
          <CustomerField
            placeholder={t('appt.pickCustomer')}
            hint={t('appt.customerHint')}
            error={form.errors.customer}
            {...form.choice('customer')}
          />
          <ServiceChips
            label={t('appt.service')}
            services={services}
            error={form.errors.serviceKey}
            {...form.choice('serviceKey')}
          />
          <StartFields form={form} appointment={appointment} service={serviceOf(form.draft)} guard={guard} />
          <StaffChips
            label={t('appt.staff')}
            own={appointment?.staffName ?? null}
            {...form.choice('staffName')}
          />
          <DepositFields
            label={t('appt.deposit')}
            methodLabel={t('appt.depositMethod')}
            amount={form.money('depositText')}
            method={form.choice('method')}
          />
          <TextField label={t('appt.note')} hint={t('common.optional')} multiline {...form.text('note')} />
        </>
      )}
    </FormPage>
  )
}
