/*
 * Edits the draft of a class session and stores it as a new session or as a change to an existing
 * one. `check` turns the draft's texts into field errors and `save` parses the same texts again,
 * so the two must agree on what is valid. Saving goes through the shared runner, whose error
 * stands in the footer. After a change, a cart that settles one of this session's bookings is
 * built anew or dropped, so that it matches what was stored.
 */
import type { ReactNode } from 'react'
import { parseSessionSeats } from '../../../catalog/product-form/session-seats'
import { useDatabase } from '../../../core/database/database-context'
import { followUntouched } from '../../../core/database/same-value'
import { parseStart } from '../../../core/format/clock'
import { useUserId } from '../../../core/shop/app-store'
import { StaffChips } from '../../../editions/booking/services/service-fields'
import type { ServiceOption } from '../../../editions/booking/services/service-options'
import { StartRow } from '../../../editions/booking/services/start-row'
import { dropFromCart, followInCart } from '../../../editions/booking/services/use-service-checkout'
import { settlingCart } from '../../../editions/booking/sessions/booking-checkout'
import { listBookings } from '../../../editions/booking/sessions/seat-store'
import { type SessionDraft, withService } from '../../../editions/booking/sessions/session-draft'
import { capacityError } from '../../../editions/booking/sessions/session-rules'
import {
  type ClassSession,
  createSession,
  getSession,
  updateSession,
} from '../../../editions/booking/sessions/session-store'
import { useDates } from '../../../i18n/use-dates'
import { useT } from '../../../i18n/use-t'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import { FormPage } from '../../../ui/page/form-page'
import { ErrorText } from '../../../ui/text/error-text'
import { ClassService } from './class-service'
import type { SessionRunner } from './use-session-runner'

interface SessionFormProps {
  /** Null for a new one. */
  session: ClassSession | null
  /**
   * May be empty even for an existing session, since the page turns only a new one away when there
   * are no services.
   */
  services: readonly ServiceOption[]
  start: SessionDraft
  runner: SessionRunner
  /** Below the fields. */
  children: ReactNode
}

export function SessionForm({ session, services, start, runner, children }: SessionFormProps) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  const dates = useDates()
  const taken = session?.taken ?? 0
  // Undefined when the key is not among the services on offer, for instance when the service of an
  // older session has gone. The check then refuses to save until another is chosen.
  const serviceOf = (serviceKey: string) => services.find(({ key }) => key === serviceKey)

  const capacityProblem = ({ capacityText }: SessionDraft) => {
    const problem = capacityError(parseSessionSeats(capacityText), taken)
    // Any problem other than 'invalid' is worded as a capacity below the seats taken, and `taken`
    // is filled into that text.
    return problem && t(problem === 'invalid' ? 'sess.capacityInvalid' : 'sess.capacityBelow', { taken })
  }

  const save = async (draft: SessionDraft, tell: (id: string, what: string) => void) => {
    const service = serviceOf(draft.serviceKey)
    const startAt = parseStart(draft.dateText, draft.timeText)
    const capacity = parseSessionSeats(draft.capacityText)
    // The form's check covers the same three conditions, so this guards against the two drifting
    // apart. It also narrows the types for `input`. Start and capacity are compared with null, so
    // a 0 would not count as missing.
    if (!service || startAt === null || capacity === null) throw new Error('Unchecked draft')
    // An empty staff name is stored as null, while the note goes in as it was typed.
    const input = { service, startAt, capacity, staffName: draft.staffName || null, note: draft.note, userId }
    const what = `${dates.dayMonthTime(startAt)} · ${service.name}`
    // A session that has just been created has no bookings yet, so there is no cart to follow up
    // and the save ends here.
    if (!session) return tell(await createSession(db, input), what)
    // Has to be done before the cart is followed up, because that step reads the session back from
    // the database.
    await updateSession(db, session.id, input)
    tell(session.id, what)
    await followInCart(db, async ({ kind, id }) => {
      // The cart may belong to something other than a class booking. Null then offers no
      // replacement, and nothing is dropped.
      if (kind !== 'SESSION') return null
      // Read again because the `session` in the props still describes the state before this save.
      // A cart built from it would carry the old service or time.
      const [changed, bookings] = await Promise.all([
        getSession(db, session.id),
        listBookings(db, session.id),
      ])
      // The cart is matched by the booking's id, not the session's. A booking of another session
      // is not in this list, so it gives null without being dropped.
      const booking = bookings.find((one) => one.id === id)
      const cart = changed && booking ? await settlingCart(db, changed, booking) : null
      // The class has another service by now, whose variant nobody has named yet.
      if (booking && !cart) dropFromCart('SESSION', id)
      return cart
    })
  }

  return (
    <FormPage
      defer
      start={start}
      // Every change among the participants reads the session again.
      refresh={(draft, before, now) => {
        if (session) return followUntouched(draft, before, now)
        // A new draft keeps its service as long as that is still on offer, and otherwise takes the
        // first one. With an empty list `services[0]` is undefined, and the check reports that
        // there are no services.
        return serviceOf(draft.serviceKey) ? draft : withService(draft, services[0])
      }}
      check={(draft) => ({
        serviceKey:
          !serviceOf(draft.serviceKey) && t(services.length > 0 ? 'field.required' : 'queue.noServices'),
        timeText: parseStart(draft.dateText, draft.timeText) === null && t('sess.badStart'),
        capacityText: capacityProblem(draft),
      })}
      onSave={async (draft, refuse, tell) => {
        // `run` answers false for a change that failed. The empty object refuses the save without
        // blaming a field, as the reason is already in the footer.
        if (!(await runner.run(() => save(draft, tell)))) refuse({})
      }}
      footer={() => <ErrorText text={runner.error} />}
      saveLabel={t(session ? 'sess.saveChanges' : 'sess.save')}
    >
      {(form) => (
        <>
          <ClassService
            services={services}
            error={form.errors.serviceKey}
            value={form.draft.serviceKey}
            onChange={(key) => form.tap((draft) => withService(draft, serviceOf(key)))}
          />
          <StartRow
            of="sess"
            date={form.text('dateText')}
            time={form.text('timeText')}
            durationMin={serviceOf(form.draft.serviceKey)?.durationMin ?? null}
          />
          <QuantityField
            digits={3}
            label={t('sess.capacity')}
            hint={t('sess.capacityHint')}
            {...form.text('capacityText')}
            onChangeText={(capacityText) => form.set({ capacityText, followsService: false })}
          />
          <StaffChips
            label={t('sess.staff')}
            own={session?.staffName ?? null}
            {...form.choice('staffName')}
          />
          <TextField label={t('sess.note')} hint={t('common.optional')} multiline {...form.text('note')} />
          {children}
        </>
      )}
    </FormPage>
  )
}
