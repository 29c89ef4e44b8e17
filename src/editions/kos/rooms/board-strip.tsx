/*
 * Shows occupied, vacant and late rooms as pressable chips and supplies the late count for a
 * button of the cashier tab. Both go through `loadSummary`, which brings the bills up to date,
 * reads the board and sums it up. Calls that overlap on the same database share one promise, kept
 * in `underWay` until it settles.
 */
import type { CashierButton } from '../../../cashier/tab/cashier-slots'
import type { ShopDatabase } from '../../../core/database/database'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import { opaqueOn } from '../../../theme/colors/color-math'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { PressableScale } from '../../../ui/controls/pressable-scale'
import { Box } from '../../../ui/layout/box'
import { ScrollRow } from '../../../ui/layout/scroll-row'
import { Icon, type IconName } from '../../../ui/pictures/icon'
import { AppText } from '../../../ui/text/app-text'
import { loadKosHome } from './board-store'
import { boardSummary, type KosBoardSummary } from './room-board'

export const KOS_BUTTON: CashierButton = {
  icon: 'home-outline',
  title: 'kos.board.title',
  route: 'kos/index',
  // Counts late rooms, not bills: a room with three late bills adds 1. A shop without rooms counts
  // 0.
  count: async (db) => (await loadSummary(db))?.late ?? 0,
}

/** How the house stands, on the band of the cashier tab. */
export function KosBoardStrip() {
  const t = useT()
  const navigate = useNavigate()
  // `summary` is undefined until the first reading arrives and null when there are no rooms.
  const { data: summary, failed } = useFocusLoad(loadSummary)
  // A boarding house has rooms: their line is kept free, or its arrival would push the whole tab down.
  if (summary === undefined && !failed) return <Box style={LINE} />
  // Covers both a shop without rooms and a reading that failed before there was anything to show.
  if (!summary) return null
  const { occupied, rentable, vacant, late } = summary
  const openBoard = () => navigate.push('kos/index')
  return (
    <ScrollRow role="group" aria-label={t('kos.board.title')} bleed={16}>
      <StripChip
        icon="home-outline"
        text={t('kos.strip.occupied', { occupied, total: rentable })}
        onPress={openBoard}
      />
      <StripChip
        icon="key-outline"
        text={t('kos.board.vacantCount', { count: vacant })}
        onPress={openBoard}
      />
      <StripChip
        icon="alarm-outline"
        text={t('kos.board.lateCount', { count: late })}
        isAlert={late > 0}
        onPress={() => navigate.push('kos/bills')}
      />
    </ScrollRow>
  )
}

interface StripChipProps {
  icon: IconName
  text: string
  isAlert?: boolean
  onPress: () => void
}

/**
 * A plain chip brightens from 16% to 28% white while pressed. An alert chip gets no pressed style,
 * as `HELD` brings a background of its own.
 */
function StripChip({ icon, text, isAlert = false, onPress }: StripChipProps) {
  const styles = useStyles()
  return (
    <PressableScale
      onPress={onPress}
      style={[styles.chip, isAlert && styles.alert]}
      pressedStyle={isAlert ? undefined : HELD}
    >
      <Icon name={icon} size={16} />
      <AppText variant="caption" numberOfLines={1} style={TEXT}>
        {text}
      </AppText>
    </PressableScale>
  )
}

/**
 * Holds readings in progress, not results. The weak key lets a database be collected once nothing
 * else refers to it.
 */
const underWay = new WeakMap<ShopDatabase, Promise<KosBoardSummary | null>>()

/** Null without rooms. The button and the strip ask at the same moment, and share one reading. */
function loadSummary(db: ShopDatabase): Promise<KosBoardSummary | null> {
  // `finally` clears the entry after success and failure alike, so a later focus reads afresh and
  // an error is not handed out again. Sharing also keeps the two callers from generating due bills
  // side by side.
  const reading =
    underWay.get(db) ??
    loadKosHome(db)
      .then((rows) => (rows.length > 0 ? boardSummary(rows) : null))
      .finally(() => underWay.delete(db))
  underWay.set(db, reading)
  return reading
}

/**
 * The placeholder and the chips both take their height from here, so the line does not jump when
 * the data arrives.
 */
const LINE: Style = { minHeight: 40 }
const HELD: Style = { backgroundColor: 'rgba(255,255,255,0.28)' }
/**
 * The text inherits the chip's colour, which differs between plain and alert chips.
 */
const TEXT: Style = { color: 'inherit', fontWeight: 600 }

const useStyles = makeStyles(({ c, r }) => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 0,
    gap: 6,
    ...LINE,
    paddingInline: 12,
    borderRadius: r.pill,
    color: c.onHero,
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
  alert: { color: c.dangerText, backgroundColor: opaqueOn(c.backgroundElement, c.dangerSoft) },
}))
