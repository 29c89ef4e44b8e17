/*
 * Lists who is booked and, while the session is open, adds the entry form, the waitlist and the
 * button that cancels it. The three endings share one path: a button only stores a question, the
 * dialog takes its words from `ENDINGS`, and confirming runs the matching store call. After that
 * the bookings concerned are dropped from the cart, and the page's runner reads the lists again.
 */
import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { dropFromCart } from '../../../editions/booking/services/use-service-checkout'
import {
  cancelBooking,
  markBookingNoShow,
  type SessionBooking,
  type WaitlistEntry,
} from '../../../editions/booking/sessions/seat-store'
import { isBookedSeat } from '../../../editions/booking/sessions/session-rules'
import { type ClassSession, cancelSession } from '../../../editions/booking/sessions/session-store'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Button } from '../../../ui/controls/button'
import { Box } from '../../../ui/layout/box'
import { ConfirmDialog } from '../../../ui/overlays/confirm-dialog'
import { AppText } from '../../../ui/text/app-text'
import { AddParticipant } from './add-participant'
import { BookingCard } from './booking-card'
import type { RunChange } from './use-session-runner'
import { Waitlist } from './waitlist'

interface SessionParticipantsProps {
  session: ClassSession
  bookings: readonly SessionBooking[]
  waitlist: readonly WaitlistEntry[]
  run: RunChange
}

/** Who is booked and who waits, and the ways in which a booking or the whole session ends. */
export function SessionParticipants({ session, bookings, waitlist, run }: SessionParticipantsProps) {
  const t = useT()
  const db = useDatabase()
  // The id is a booking's for `noShow` and `cancel`, and the session's own for `session`. Null
  // keeps the dialog closed.
  const [question, setQuestion] = useState<{ ending: keyof typeof ENDINGS; id: string } | null>(null)
  // The dialog is rendered even while nothing is asked, so it needs some texts. Those of `session`
  // fill in until a question is set.
  const { title, body, end } = ENDINGS[question?.ending ?? 'session']
  const confirm = async () => {
    if (question)
      await run(async () => {
        // Comes before the cart is touched. If the store refuses, this throws, the loop is skipped
        // and the cart stays as it was.
        await end(db, question.id)
        // The cart knows a class by its booking ids, so the session's id would match nothing
        // there. With bookings a, b and c, canceling the session drops all three, whatever their
        // status, while a no-show of b drops just b.
        const ended = question.ending === 'session' ? bookings.map(({ id }) => id) : [question.id]
        for (const id of ended) dropFromCart('SESSION', id)
      })
    // Reached after a refusal too, because `run` answers false instead of throwing. The dialog
    // closes and the runner's error is shown on the page.
    setQuestion(null)
  }

  return (
    <>
      <Box style={HEADING}>
        <AppText as="h2" variant="heading">
          {t('sess.people')}
        </AppText>
        <AppText tone="secondary">
          {t('sess.peopleSummary', { taken: session.taken, capacity: session.capacity })}
        </AppText>
        {bookings.length === 0 && <AppText tone="secondary">{t('sess.noPeople')}</AppText>}
      </Box>
      {bookings.map((booking) => (
        <BookingCard
          key={booking.id}
          session={session}
          booking={booking}
          onEnd={(ending) => setQuestion({ ending, id: booking.id })}
        />
      ))}
      {session.status === 'OPEN' && (
        <>
          <AddParticipant session={session} run={run} />
          {waitlist.length > 0 && <Waitlist session={session} entries={waitlist} run={run} />}
          <Button
            label={t('sess.cancelSession')}
            variant="danger"
            onPress={() => setQuestion({ ending: 'session', id: session.id })}
          />
        </>
      )}
      <ConfirmDialog
        destructive
        visible={question !== null}
        title={t(title)}
        message={t(body, { count: bookings.filter(({ status }) => isBookedSeat(status)).length })}
        confirmLabel={t(title)}
        onConfirm={confirm}
        onCancel={() => setQuestion(null)}
      />
    </>
  )
}

/**
 * Each `end` is called with the database and one id, which lets `confirm` treat them alike. The
 * title also labels the confirming button. An ending that concerns more than the booking asked
 * about needs its own case where `confirm` collects the ids.
 */
const ENDINGS = {
  noShow: { title: 'sess.noShow', body: 'sess.noShowBody', end: markBookingNoShow },
  cancel: { title: 'sess.cancelBookingConfirm', body: 'sess.cancelBookingBody', end: cancelBooking },
  session: { title: 'sess.cancelSession', body: 'sess.cancelSessionBody', end: cancelSession },
} as const

const HEADING: Style = { gap: 4, paddingTop: 8 }
