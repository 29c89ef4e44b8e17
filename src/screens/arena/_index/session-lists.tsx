/*
 * Lists the sessions that have stopped and wait for payment, and the reservations still to come.
 * Both lists pick their rows out of the same `sessions` of the board, through `waitingOf` and
 * `reservationsOf`, and both open the session's page on a press. Only the reservations follow the
 * clock, because a booking can become late while the page is open.
 */
import { formatReceiptDate, toTimeText } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { type Board, waitingOf } from '../../../editions/arena/board/load-board'
import { reservationLate, reservationsOf } from '../../../editions/arena/sessions/reservation-rules'
import { useT } from '../../../i18n/use-t'
import { useNow } from '../../../platform/use-now'
import type { Style } from '../../../theme/style'
import { SectionTitle } from '../../../ui/cards/section-title'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { Box } from '../../../ui/layout/box'
import { Grid } from '../../../ui/layout/grid'
import { RecordRow } from '../../../ui/lists/record-row'
import { BOARD_TICK_MS } from './live-stations'

interface WaitingSessionsProps extends Pick<Board, 'sessions'> {
  /** What the till asks, by the id of the session. */
  asked: ReadonlyMap<string, number>
}

export function WaitingSessions({ sessions, asked }: WaitingSessionsProps) {
  const t = useT()
  const { push } = useNavigate()
  const waiting = waitingOf(sessions)
  // With nobody waiting, the title goes too. `Reservations` differs: it keeps its title and says
  // that there are none.
  if (waiting.length === 0) return null
  return (
    <Box style={LIST}>
      <SectionTitle title={t('arena.waitingTitle')} />
      <Grid>
        {waiting.map((session) => {
          const { id, stationName, customerName, endedAt, timeCharge } = session
          // The fallback applies only when the map has no entry for the session. An asked amount
          // of 0 is kept and shown as 0, not replaced by the time charge.
          const amount = formatRupiah(asked.get(id) ?? timeCharge)
          return (
            <RecordRow
              key={id}
              icon="card-outline"
              iconTone="orange"
              title={customerName ? `${stationName} · ${customerName}` : stationName}
              subtitle={t('arena.stoppedAt', { time: endedAt === null ? '-' : toTimeText(endedAt) })}
              amount={amount}
              label={`${stationName} ${amount}`}
              onPress={() => push('arena/[id]', { id })}
            />
          )
        })}
      </Grid>
    </Box>
  )
}

/** All of them, also those too far ahead for their station's tile. */
export function Reservations({ sessions }: Pick<Board, 'sessions'>) {
  const t = useT()
  const { push } = useNavigate()
  const reservations = reservationsOf(sessions)
  // Without reservations nothing here depends on the time, so null is passed in place of an
  // interval.
  const now = useNow(reservations.length > 0 ? BOARD_TICK_MS : null)
  return (
    <Box style={LIST}>
      <SectionTitle
        title={t('arena.reservationsTitle')}
        body={reservations.length === 0 ? t('arena.reservationsNone') : undefined}
      />
      <Grid>
        {reservations.map((reservation) => {
          const { id, stationName, customerName, reservedAt, reservedMinutes, deposit } = reservation
          // Judged again on each tick, so a row changes to the danger look and gets its chip
          // without a new read of the sessions.
          const isLate = reservationLate(reservation, now)
          // Missing details are filled in one by one: no customer name reads as a walk-in, no time
          // as a dash and no length as 0 minutes. A deposit of 0 gives no caption. When the
          // booking isn't late, spreading `false` adds no props, so the row keeps its usual
          // colours.
          return (
            <RecordRow
              key={id}
              icon="calendar-outline"
              {...(isLate && { iconTone: 'danger', outline: 'danger' })}
              title={`${stationName} · ${customerName ?? t('arena.walkIn')}`}
              subtitle={[
                reservedAt === null ? '-' : formatReceiptDate(reservedAt),
                t('arena.minutes', { count: reservedMinutes ?? 0 }),
              ]}
              captions={[deposit > 0 && t('arena.dp', { amount: formatRupiah(deposit) })]}
              chips={isLate && <StatusChip label={t('arena.late')} tone="danger" />}
              onPress={() => push('arena/[id]', { id })}
            />
          )
        })}
      </Grid>
    </Box>
  )
}

/**
 * Space between the title and the rows, the same in both lists.
 */
const LIST: Style = { gap: 8 }
