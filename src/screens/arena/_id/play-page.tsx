/*
 * Shows a session that has started and offers the steps its status allows. One local state says
 * which sheet or dialog is open, while usePlayControls carries out the steps and supplies the busy
 * flag and the errors. The footer follows the session along: stop while it is on a station, then
 * pay, then view the receipt. The parts that follow the seconds, SessionClock and StopDialog, read
 * the time themselves.
 */
import { useState } from 'react'
import { cartSubtotal } from '../../../cashier/cart/cart-figures'
import { formatReceiptDate, toTimeText } from '../../../core/format/clock'
import { MINUTE } from '../../../core/format/day'
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { useNavigate } from '../../../core/routes/navigate'
import { ON_STATION, type PlaySession, UNPAID_STATUSES } from '../../../editions/arena/arena-types'
import { chargeOf } from '../../../editions/arena/billing/time-charge'
import { durationText } from '../../../editions/arena/sale/play-duration'
import { nearReservation } from '../../../editions/arena/sessions/reservation-rules'
import { addSnack } from '../../../editions/arena/snacks/snack-changes'
import { useT } from '../../../i18n/use-t'
import { useNow } from '../../../platform/use-now'
import type { Style } from '../../../theme/style'
import { Button } from '../../../ui/controls/button'
import { PressableNotice } from '../../../ui/feedback/notice'
import { Box } from '../../../ui/layout/box'
import { ConfirmDialog } from '../../../ui/overlays/confirm-dialog'
import { PickSheet } from '../../../ui/overlays/pick-sheet'
import { Screen } from '../../../ui/page/screen'
import { ErrorText } from '../../../ui/text/error-text'
import { SessionClock, useSessionNow } from './session-clock'
import type { SessionPageProps } from './session-view'
import { SnackCard } from './snack-card'
import { SnackSheet } from './snack-sheet'
import { usePlayControls } from './use-play-controls'

/** A session that has started: running, paused, waiting for payment or closed. */
export function PlayPage({ view, reload }: SessionPageProps) {
  const t = useT()
  const { push } = useNavigate()
  // Used only to find near reservations for the move sheet, so a tick each minute is enough and
  // the page isn't drawn again each second.
  const now = useNow(MINUTE)
  const { session, bill, asked, freeStations, packages, reservations } = view
  const { status, orderId } = session
  const controls = usePlayControls(session.id, reload)
  // A single value instead of five flags, so two overlays can't be open at once; null means none.
  const [shown, setShown] = useState<'snack' | 'move' | 'extend' | 'stop' | 'cancel' | null>(null)
  const hide = () => setShown(null)
  // Wraps a step so that the overlay closes before the step starts. Arguments pass through:
  // picking a station calls hide first and then controls.move with that station. Adding a snack
  // isn't wrapped, so its sheet stays open for more and is given the snack error to show.
  const hideAnd =
    <Args extends unknown[]>(task: (...args: Args) => void) =>
    (...args: Args) => {
      hide()
      task(...args)
    }
  // Two separate questions: snacks and the bill depend on being unpaid, while moving, extending
  // and stopping depend on being on a station. A session that has left its station but isn't paid
  // can therefore still take snacks.
  const isLive = ON_STATION.includes(status)
  const isUnpaid = UNPAID_STATUSES.includes(status)
  // Snacks only. The charge for play time changes with the clock, so StopDialog works it out for
  // itself.
  const snacks = cartSubtotal(bill)

  // The order of the cases matters, since a session on a station must be stopped before it can be
  // paid. asked is compared with null, so an amount of 0 still gets the pay button. With neither
  // an amount nor an order there is no footer.
  const footer = isLive ? (
    <Button
      label={t('arena.stopAndPay')}
      icon="stop-circle-outline"
      loading={controls.busy}
      onPress={() => setShown('stop')}
    />
  ) : asked !== null ? (
    <Button
      label={t('arena.pay', { amount: formatRupiah(asked) })}
      icon="card-outline"
      loading={controls.busy}
      onPress={controls.pay}
    />
  ) : (
    orderId && (
      <Button
        label={t('arena.viewReceipt')}
        variant="secondary"
        onPress={() => push('receipt/[id]', { id: orderId })}
      />
    )
  )

  // Extending needs a package, so a session with 0 package minutes doesn't offer it. Pause and
  // resume each test for one status and never show together. Cancelling is offered only while the
  // session is unpaid and holds no deposit.
  return (
    <Screen scroll edges={['bottom']} footer={footer}>
      <SessionClock session={session}>
        {isUnpaid && (
          <Box style={ACTIONS}>
            <Button
              label={t('arena.addSnack')}
              icon="fast-food-outline"
              {...ACTION}
              onPress={() => setShown('snack')}
            />
            {isLive && session.packageMinutes > 0 && (
              <Button
                label={t('arena.extend')}
                icon="add-circle-outline"
                {...ACTION}
                onPress={() => setShown('extend')}
              />
            )}
            {isLive && (
              <Button
                label={t('arena.move')}
                icon="swap-horizontal-outline"
                {...ACTION}
                onPress={() => setShown('move')}
              />
            )}
            {status === 'RUNNING' && (
              <Button
                label={t('arena.pause')}
                icon="pause"
                {...ACTION}
                disabled={controls.busy}
                onPress={controls.pause}
              />
            )}
            {status === 'PAUSED' && (
              <Button
                label={t('arena.resume')}
                icon="play"
                {...ACTION}
                disabled={controls.busy}
                onPress={controls.resume}
              />
            )}
          </Box>
        )}
        <ErrorText text={controls.error ?? controls.snackError} />
      </SessionClock>
      {isLive && <NextReservation stationId={session.stationId} reservations={reservations} />}
      {/* The sale ends the bill: what it held is on the receipt. */}
      {isUnpaid && <SnackCard bill={bill} onChange={controls.changeBill} />}
      {isUnpaid && session.deposit === 0 && (
        <Button label={t('arena.cancelSession')} variant="ghost" onPress={() => setShown('cancel')} />
      )}

      <SnackSheet
        visible={shown === 'snack'}
        bill={bill}
        error={controls.snackError}
        onAdd={(product, pick) => controls.changeBill(addSnack(product, pick))}
        onClose={hide}
      />
      <PickSheet
        visible={shown === 'move'}
        title={t('arena.moveTitle', { from: session.stationName })}
        options={freeStations}
        icon="game-controller-outline"
        subOf={({ id, rate }) => {
          // Warns about a booking on the station the user may move to. A station without a near
          // reservation shows its hourly rate alone.
          const next = nearReservation(reservations, id, now)
          return joinPresent([
            t('arena.ratePerHour', { amount: formatRupiah(rate) }),
            next?.reservedAt && t('arena.bookedAt', { time: toTimeText(next.reservedAt) }),
          ])
        }}
        empty={t('arena.noFree')}
        onPick={hideAnd(controls.move)}
        onClose={hide}
      />
      <PickSheet
        visible={shown === 'extend'}
        title={t('arena.extendTitle')}
        options={packages}
        icon="timer-outline"
        subOf={({ minutes, price }) => `${durationText(minutes)} · ${formatRupiah(price)}`}
        empty={t('arena.noPackages')}
        onPick={hideAnd(controls.extend)}
        onClose={hide}
      />
      {shown === 'stop' && (
        <StopDialog
          session={session}
          snacks={snacks}
          onConfirm={hideAnd(controls.stopAndPay)}
          onCancel={hide}
        />
      )}
      <ConfirmDialog
        visible={shown === 'cancel'}
        destructive
        title={t('arena.cancelSessionTitle')}
        message={t('arena.cancelSessionBody')}
        confirmLabel={t('arena.cancelSession')}
        onConfirm={hideAnd(controls.cancel)}
        onCancel={hide}
      />
    </Screen>
  )
}

interface NextReservationProps {
  stationId: string
  reservations: readonly PlaySession[]
}

/** Somebody has booked the station that is being played on: it leads to the booking. */
function NextReservation({ stationId, reservations }: NextReservationProps) {
  const t = useT()
  const { push } = useNavigate()
  // Keeps its own minute clock, so a booking that comes near while the page stands open is
  // noticed. The search goes by station id and follows the session when it is on another station.
  const next = nearReservation(reservations, stationId, useNow(MINUTE))
  // Without a reserved time there is nothing to announce, so this covers both no reservation and
  // one with a null time.
  if (!next?.reservedAt) return null
  const { id, customerName, reservedAt } = next
  return (
    <PressableNotice
      tone="warning"
      icon="calendar-outline"
      title={t('arena.fromReservation', { name: customerName ?? t('arena.walkIn') })}
      text={t('arena.bookedNext', { time: formatReceiptDate(reservedAt) })}
      onPress={() => push('arena/[id]', { id })}
    />
  )
}

interface StopDialogProps {
  session: PlaySession
  snacks: number
  onConfirm: () => void
  onCancel: () => void
}

/** The clock runs on while it asks. */
function StopDialog({ session, snacks, ...answers }: StopDialogProps) {
  const t = useT()
  // The same clock as SessionClock uses: the amount in the question grows each second while the
  // session runs. Time and snacks go into the message as two amounts and are not added up.
  const { total } = chargeOf(session, useSessionNow(session))
  return (
    <ConfirmDialog
      visible
      title={t('arena.stopTitle', { station: session.stationName })}
      message={t('arena.stopBody', { time: formatRupiah(total), snacks: formatRupiah(snacks) })}
      confirmLabel={t('arena.stopAndPay')}
      {...answers}
    />
  )
}

const ACTIONS: Style = { flexDirection: 'row', flexWrap: 'wrap', gap: 8 }
/**
 * With a basis of 40% two buttons fit on a row, as a third would bring it to 120%. flexGrow then
 * widens them to fill the row, so a last odd button takes the full width. The const assertion
 * keeps the variant a literal type when it is spread into Button.
 */
const ACTION = { variant: 'secondary', style: { flexGrow: 1, flexBasis: '40%', paddingInline: 8 } } as const
