/*
 * Shows the stations as tiles under a summary of the running costs and a banner for alerts. On
 * each tick `useNow` gives a new time, and `boardCards` works out the cards again from it and the
 * stations and sessions passed in. Summary, banner, groups and buzz all come from that one set of
 * cards, so they agree with each other at any moment. A press on a tile leads to the session, the
 * start page or the station's own page.
 */
import { useEffect, useRef } from 'react'
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { useNavigate } from '../../../core/routes/navigate'
import { useCan } from '../../../core/shop/app-store'
import { useBillingRule } from '../../../editions/arena/billing/use-billing-rule'
import {
  alertKeys,
  type BoardCard,
  boardCards,
  groupCards,
  newAlerts,
} from '../../../editions/arena/board/board-cards'
import { type Board, waitingOf } from '../../../editions/arena/board/load-board'
import { useT } from '../../../i18n/use-t'
import { warning } from '../../../platform/haptics'
import { useNow } from '../../../platform/use-now'
import { sumOf } from '../../../reports/frame/row-sums'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { SectionTitle } from '../../../ui/cards/section-title'
import { Notice } from '../../../ui/feedback/notice'
import { Box } from '../../../ui/layout/box'
import { useLayout } from '../../../ui/layout/use-layout'
import { HeroGradient } from '../../../ui/page/hero-gradient'
import { AppText } from '../../../ui/text/app-text'
import { StationTile } from './station-tile'

/**
 * In milliseconds, so clocks and costs move every five seconds. The list of reservations ticks at
 * the same pace.
 */
export const BOARD_TICK_MS = 5000

/** The part of the board that follows the clock. It reckons in memory and reads nothing. */
export function LiveStations({ stations, sessions }: Board) {
  const t = useT()
  const styles = useStyles()
  const { push } = useNavigate()
  const { wide } = useLayout()
  const mayEdit = useCan('editCatalog')
  const now = useNow(BOARD_TICK_MS)
  const cards = boardCards(stations, sessions, useBillingRule().warnMinutes, now)
  useWarning(alertKeys(cards))
  // Counted from the sessions, not from the cards, which stand for stations.
  const waiting = waitingOf(sessions).length
  const alerted = cards.filter(({ alert }) => alert !== null)

  // The order matters: a card with a session opens that session whatever its state says. Only then
  // does a free station lead to the start page. Any other station opens for editing if the user
  // may edit the catalogue, and otherwise the press does nothing.
  function openCard({ station, state, session }: BoardCard) {
    if (session) push('arena/[id]', { id: session.id })
    else if (state === 'FREE') push('arena/start', { stationId: station.id })
    else if (mayEdit) push('arena/station/[id]', { id: station.id })
  }

  // The summary counts as playing each card that carries a session, whatever its state. One alert
  // of `over` is enough to turn the whole banner from warning to danger, and stations without a
  // group name appear without a title.
  return (
    <>
      <HeroGradient style={styles.summary}>
        <AppText variant="label" style={styles.onHero}>
          {joinPresent([
            t('arena.summary', {
              playing: cards.filter(({ session }) => session).length,
              total: cards.length,
            }),
            waiting > 0 && t('arena.waitingCount', { count: waiting }),
          ])}
        </AppText>
        <AppText variant="heading" style={styles.onHero}>
          {t('arena.running', { amount: formatRupiah(sumOf(cards, 'cost')) })}
        </AppText>
      </HeroGradient>
      {alerted.length > 0 && (
        <Box aria-live="polite">
          <Notice
            tone={alerted.some(({ alert }) => alert === 'over') ? 'danger' : 'warning'}
            icon="alarm-outline"
            text={t('arena.alertBanner', { names: alerted.map(({ station }) => station.name).join(', ') })}
          />
        </Box>
      )}
      {groupCards(cards).map(({ group, cards: own }) => (
        <Box key={group} style={GROUP}>
          {group && <SectionTitle title={group} />}
          <Box style={[TILES, wide && WIDE_TILES]}>
            {own.map((card) => (
              <StationTile key={card.station.id} card={card} now={now} onPress={() => openCard(card)} />
            ))}
          </Box>
        </Box>
      ))}
    </>
  )
}

/** One buzz for whatever alerts are new. */
function useWarning(keys: readonly string[]): void {
  // Starts empty, so alerts already there when the board opens count as new. A ref is enough,
  // since storing the keys must not cause another render.
  const previous = useRef<readonly string[]>([])
  // The keys are compared by `newAlerts`, not by the array's identity, so a new array with the
  // same keys stays silent. They are stored after the comparison; the other way round nothing
  // would ever be new.
  useEffect(() => {
    if (newAlerts(previous.current, keys).length > 0) warning()
    previous.current = keys
  }, [keys])
}

const GROUP: Style = { gap: 8 }
/**
 * The minimum of 0 lets a column become narrower than its content, so a long station name can't
 * push the grid wider than the screen.
 */
const TILES: Style = { display: 'grid', gridTemplateColumns: 'repeat(2, minmax(0, 1fr))', gap: 12 }
/**
 * Laid over `TILES` on wide layouts, where it replaces only the columns: three instead of two.
 */
const WIDE_TILES: Style = { gridTemplateColumns: 'repeat(3, minmax(0, 1fr))' }

const useStyles = makeStyles(({ c, r }) => ({
  summary: { borderRadius: r.lg, padding: '12px 16px', gap: 2 },
  onHero: { color: c.onHero },
}))
