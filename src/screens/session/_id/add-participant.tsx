/*
 * Collects a customer and a number of seats and submits them as a booking or as a waitlist entry.
 * Both buttons go through `enter`, which differs only in the store call it is given. The fields
 * are emptied inside the change handed to `run`, so a refused entry stays filled in for another
 * try.
 */
import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { parseCount } from '../../../core/format/numbers'
import { useUserId } from '../../../core/shop/app-store'
import { CustomerField } from '../../../customers/customer-field'
import type { CustomerRef } from '../../../customers/customer-store'
import { addBooking, addToWaitlist } from '../../../editions/booking/sessions/seat-store'
import {
  canBook,
  canWait,
  MAX_SEATS_PER_BOOKING,
  seatsLeft,
} from '../../../editions/booking/sessions/session-rules'
import type { ClassSession } from '../../../editions/booking/sessions/session-store'
import { useT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { useFormCheck } from '../../../ui/fields/use-form-check'
import { useUnfinished } from '../../../ui/page/unfinished'
import { AppText } from '../../../ui/text/app-text'
import type { RunChange } from './use-session-runner'

/** Books one more customer, or lets them wait for seats that no longer fit. */
export function AddParticipant({ session, run }: { session: ClassSession; run: RunChange }) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  const [customer, setCustomer] = useState<CustomerRef | null>(null)
  const [seatsText, setSeatsText] = useState('1')
  // Null while the text is no usable count. The check then reports it, and the offer to wait is
  // withheld.
  const seats = parseCount(seatsText, 1, MAX_SEATS_PER_BOOKING)
  // Only 0 disables the booking button. With 2 left and 3 typed it can still be pressed, because
  // the typed count is not compared with this number here.
  const left = seatsLeft(session.capacity, session.taken)
  // Falsy until a customer is picked, so a typed seat count alone does not make the entry
  // unfinished.
  useUnfinished(customer && t('sess.notAdded', { name: customer.name }))
  const { errors, check, reset } = useFormCheck({
    customer: !customer && t('sess.customerRequired'),
    seats: !seats && t('sess.seatsInvalid'),
  })

  const enter = async (add: typeof addToWaitlist) => {
    // `check` puts the errors on the fields. The other two tests cover the same conditions and
    // narrow `customer` and `seats` to real values for the call below.
    if (!check() || !customer || !seats) return
    await run(async () => {
      // If this throws, the lines after it are skipped and the runner words the failure.
      await add(db, { sessionId: session.id, customerId: customer.id, seats, userId })
      setCustomer(null)
      setSeatsText('1')
      // Emptying the customer makes the `customer` condition above true again, so the form check
      // is reset along with the fields.
      reset()
    })
  }

  return (
    <Card title={`${t('sess.addPerson')} · ${t('sess.seatsLeft', { left })}`} isForm>
      <CustomerField
        placeholder={t('sess.pickCustomer')}
        hint={t('sess.customerHint')}
        error={errors.customer}
        value={customer}
        onChange={setCustomer}
      />
      <QuantityField
        digits={2}
        label={t('sess.seatsField')}
        error={errors.seats || null}
        value={seatsText}
        onChangeText={setSeatsText}
      />
      <Button
        label={t('sess.add')}
        variant="secondary"
        disabled={left === 0}
        onPress={() => enter(addBooking)}
      />
      {seats !== null && canWait(canBook(session, session.taken, seats)) && (
        <>
          <AppText variant="caption" tone="secondary">
            {t('sess.waitHint')}
          </AppText>
          <Button label={t('sess.waitAdd')} variant="secondary" onPress={() => enter(addToWaitlist)} />
        </>
      )}
    </Card>
  )
}
