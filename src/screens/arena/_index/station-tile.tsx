/*
 * Draws one station of the board as a tile that can be pressed. With a session it shows the clock,
 * the player and the cost so far; without one it shows the hourly rate, and a reservation adds its
 * time below in either case. The tile keeps no time of its own: the figures come ready in `card`,
 * and `now` serves only to tell whether the reservation is late.
 */
import { toTimeText } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import { clockLabel, shortClock } from '../../../editions/arena/billing/play-texts'
import type { BoardCard } from '../../../editions/arena/board/board-cards'
import { reservationLate } from '../../../editions/arena/sessions/reservation-rules'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { useCardStyles } from '../../../ui/cards/card'
import { DescribedPressable } from '../../../ui/controls/described-pressable'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { Box, Row } from '../../../ui/layout/box'
import { Icon } from '../../../ui/pictures/icon'
import { AppText } from '../../../ui/text/app-text'

interface StationTileProps {
  card: BoardCard
  now: number
  /**
   * Where a press leads is up to the board; the tile stays pressable in every state.
   */
  onPress: () => void
}

export function StationTile({ card, now, onPress }: StationTileProps) {
  const t = useT()
  const styles = useStyles()
  const surface = useCardStyles()
  const { station, state, session, alert, reservation } = card
  // The key is put together from the state, so a new state needs a text under `arena.state` as
  // well as an entry in `STATE_TONES`.
  const stateText = t(`arena.state.${state}`)
  // Counts down where there is time remaining to show, and otherwise shows the time played. Since
  // `??` passes over only null and undefined, a remaining time of 0 stays on the countdown and
  // doesn't jump to the time played.
  const clock = shortClock(card.remainingMs ?? card.elapsedMs)
  // Chosen by the same `remainingMs` as the digits, so the words beside the clock fit what it
  // counts.
  const label = t(clockLabel(card.remainingMs))
  // The spoken label joins name and state, and adds the clock only when there is a session. The
  // value of `alert` is also the name of its style, and comes last so that it overrides the card's
  // own border and background.
  return (
    <DescribedPressable
      label={[station.name, stateText, ...(session ? [`${label} ${clock}`] : [])].join(', ')}
      onPress={onPress}
      style={[surface.card, TILE, alert && styles[alert]]}
    >
      <Row style={TOP}>
        {/* Never cut: only the end of its name tells "Lapangan Futsal 1" from its neighbour. */}
        <AppText variant="label" style={NAME}>
          {station.name}
        </AppText>
        {alert && <Icon name="alarm-outline" size={20} />}
      </Row>
      <StatusChip label={stateText} tone={STATE_TONES[state]} style={CHIP} />
      {session ? (
        <Box>
          <AppText variant="title" tone={alert === 'over' ? 'danger' : 'default'} style={DIGITS}>
            {clock}
          </AppText>
          <AppText variant="caption" tone="secondary" numberOfLines={2}>
            {session.customerName ? `${label} · ${session.customerName}` : label}
          </AppText>
          <AppText variant="label">{formatRupiah(card.cost)}</AppText>
        </Box>
      ) : (
        <AppText variant="caption" tone="secondary">
          {t('arena.ratePerHour', { amount: formatRupiah(station.rate) })}
        </AppText>
      )}
      {reservation && (
        <AppText variant="caption" tone={reservationLate(reservation, now) ? 'danger' : 'accent'}>
          {t('arena.bookedAt', {
            time: reservation.reservedAt === null ? '-' : toTimeText(reservation.reservedAt),
          })}
        </AppText>
      )}
    </DescribedPressable>
  )
}

/**
 * `as const` keeps each tone as its exact word, which a prop taking a fixed set of tones needs;
 * without it they would widen to plain strings.
 */
const STATE_TONES = { FREE: 'success', PLAYING: 'info', PAUSED: 'warning', BROKEN: 'neutral' } as const

const TILE: Style = { padding: 12, gap: 6, minHeight: 112, justifyContent: 'flex-start', textAlign: 'start' }
const TOP: Style = { gap: 8 }
/**
 * Takes the width that the alarm icon leaves, so a long name wraps beside it.
 */
const NAME: Style = { flex: 1 }
const CHIP: Style = { alignSelf: 'flex-start' }
/**
 * All digits get the same width, so the clock doesn't shift sideways as it counts.
 */
const DIGITS: Style = { fontVariantNumeric: 'tabular-nums' }

/**
 * `soon` and `over` must match the values of `alert`, because the tile looks its style up by that
 * value.
 */
const useStyles = makeStyles(({ c }) => ({
  soon: { borderWidth: 2, borderColor: c.warning, backgroundColor: c.warningSoft, color: c.warning },
  over: { borderWidth: 2, borderColor: c.danger, backgroundColor: c.dangerSoft, color: c.danger },
}))
