/*
 * Shows a reservation that hasn't started and offers three ways on: start it, mark a no-show or
 * cancel it. Starting only leads to the start page with the station and the reservation, and
 * writes nothing here. A no-show and a cancellation share one dialog and one store call, told
 * apart by the ending that was asked about. The same terms feed the deposit split in the dialog
 * and the store call, so the user confirms what is sent.
 */
import { useDatabase } from '../../../core/database/database-context'
import { MINUTE } from '../../../core/format/day'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { durationText } from '../../../editions/arena/sale/play-duration'
import { keptOnReservation, reservationLate } from '../../../editions/arena/sessions/reservation-rules'
import { cancelReservation } from '../../../editions/arena/sessions/reservation-store'
import { givenBack } from '../../../editions/booking/deposits/given-back'
import { useEndingQuestion } from '../../../editions/booking/deposits/use-ending-question'
import { useT } from '../../../i18n/use-t'
import { useNow } from '../../../platform/use-now'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { Button } from '../../../ui/controls/button'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { ConfirmDialog } from '../../../ui/overlays/confirm-dialog'
import { Screen } from '../../../ui/page/screen'
import { ErrorText } from '../../../ui/text/error-text'
import { type SessionPageProps, timeOrDash, useSessionStep } from './session-view'

export function ReservationPage({ view: { session }, reload }: SessionPageProps) {
  const t = useT()
  const db = useDatabase()
  const { back, replace } = useNavigate()
  const question = useEndingQuestion<'noShow' | 'cancelReservation'>('cancelReservation')
  const { ending, ask, stopAsking } = question
  const step = useSessionStep(reload)
  const { id, stationId, deposit, note } = session
  // Worked out again each minute, so the card turns red while the page stands open. Being late
  // changes only the look: both endings are offered either way.
  const isLate = reservationLate(session, useNow(MINUTE))

  // The time is when the question was asked, not when it is confirmed, so the split can't shift
  // while the user is reading it.
  const terms = { ...question.terms, now: question.terms.askedAt, noShow: ending === 'noShow' }
  const kept = keptOnReservation(session, terms)
  // The part given back is what remains of the deposit, so both parts add up to it: with 50,000
  // paid and 20,000 kept, 30,000 goes back.
  const outcome = t('arena.dpOutcome', {
    kept: formatRupiah(kept),
    back: givenBack(deposit - kept, session.depositMethod, t),
  })

  // The terms belong to the render in which the user confirmed, so closing the dialog first
  // doesn't alter them. back is reached only when the cancellation has resolved; after a failure
  // the user stays on the page.
  function confirm() {
    stopAsking()
    void step.run(async () => {
      await cancelReservation(db, id, terms)
      back()
    })
  }

  // The ending also picks the dialog's texts: "noShow" reads arena.noShowTitle and arena.noShow,
  // so a further ending would need both keys. Without a deposit there is no split to explain and
  // the message stays empty.
  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        <Button
          label={t('arena.startNow')}
          icon="play"
          disabled={step.busy}
          onPress={() => replace('arena/start', { stationId, reservationId: id })}
        />
      }
    >
      <Card outline={isLate && 'danger'}>
        <StatusChip
          label={t(isLate ? 'arena.late' : 'arena.state.RESERVED')}
          tone={isLate ? 'danger' : 'accent'}
          style={CHIP}
        />
        <KeyValueRow label={t('arena.station')} value={session.stationName} />
        <KeyValueRow label={t('arena.customer')} value={session.customerName ?? t('arena.walkIn')} />
        <KeyValueRow label={t('arena.when')} value={timeOrDash(session.reservedAt)} />
        <KeyValueRow label={t('arena.duration')} value={durationText(session.reservedMinutes ?? 0)} />
        {deposit > 0 && <KeyValueRow label={t('arena.dpLabel')} value={formatRupiah(deposit)} />}
        {note && <KeyValueRow label={t('arena.note')} value={note} />}
      </Card>
      <Button label={t('arena.noShow')} variant="secondary" onPress={() => ask('noShow')} />
      <Button label={t('arena.cancelReservation')} variant="ghost" onPress={() => ask('cancelReservation')} />
      <ErrorText text={step.error} />
      <ConfirmDialog
        destructive
        visible={question.isAsking}
        title={t(`arena.${ending}Title`)}
        message={deposit > 0 ? outcome : ''}
        confirmLabel={t(`arena.${ending}`)}
        onConfirm={confirm}
        onCancel={stopAsking}
      />
    </Screen>
  )
}

/**
 * Keeps the chip at its own width instead of letting it stretch across the card.
 */
const CHIP: Style = { alignSelf: 'flex-start' }
