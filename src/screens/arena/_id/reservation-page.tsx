import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore, useUserId } from '../../../core/shop/app-store'
import { durationText } from '../../../editions/arena/sale/play-duration'
import { keptOnReservation, reservationLate } from '../../../editions/arena/sessions/reservation-rules'
import { cancelReservation } from '../../../editions/arena/sessions/reservation-store'
import { ruleOf } from '../../../editions/booking/deposits/deposit-rules'
import { givenBack } from '../../../editions/booking/deposits/given-back'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { Button } from '../../../ui/controls/button'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { ConfirmDialog } from '../../../ui/overlays/confirm-dialog'
import { Screen } from '../../../ui/page/screen'
import { ErrorText } from '../../../ui/text/error-text'
import { type SessionPageProps, timeOrDash, useSessionStep } from './session-view'

export function ReservationPage({ view: { session, loadedAt }, reload }: SessionPageProps) {
  const t = useT()
  const db = useDatabase()
  const { back, replace } = useNavigate()
  const settings = useAppStore((state) => state.settings)
  const userId = useUserId()
  const [asking, setAsking] = useState<'noShow' | 'cancelReservation' | null>(null)
  const step = useSessionStep(reload)
  const { id, stationId, deposit, note } = session
  const isLate = reservationLate(session, loadedAt)

  // The question and the cancellation go by the same instant: the amounts shown are the amounts applied.
  const terms = {
    noShow: asking === 'noShow',
    rule: ruleOf(settings),
    cutoffHours: settings.cancelCutoffHours,
    now: loadedAt,
  }
  const kept = keptOnReservation(session, terms)
  const outcome = t('arena.dpOutcome', {
    kept: formatRupiah(kept),
    back: givenBack(deposit - kept, session.depositMethod, t),
  })

  function confirm() {
    setAsking(null)
    void step.run(async () => {
      await cancelReservation(db, id, { ...terms, userId })
      back()
    })
  }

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
      <Button label={t('arena.noShow')} variant="secondary" onPress={() => setAsking('noShow')} />
      <Button
        label={t('arena.cancelReservation')}
        variant="ghost"
        onPress={() => setAsking('cancelReservation')}
      />
      <ErrorText text={step.error} />
      {asking && (
        <ConfirmDialog
          visible
          destructive
          title={t(`arena.${asking}Title`)}
          message={deposit > 0 ? outcome : ''}
          confirmLabel={t(`arena.${asking}`)}
          onConfirm={confirm}
          onCancel={() => setAsking(null)}
        />
      )}
    </Screen>
  )
}

const CHIP: Style = { alignSelf: 'flex-start' }
