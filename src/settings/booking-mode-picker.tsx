/*
 * Shows the booking modes as a group of radio cards, of which the one equal to value is chosen.
 * The picker holds no state: a press calls onChange, and the mark moves once the parent passes the
 * new value. Icons and tones come from LOOKS, while the texts come from translation keys built
 * from the mode's own name, so a new mode needs entries in both.
 */
import { BOOKING_MODES, type BookingMode } from '../core/edition/booking-mode'
import { useT } from '../i18n/use-t'
import type { ToneName } from '../theme/colors/tones'
import type { Style } from '../theme/style'
import { makeStyles, useTones } from '../theme/tokens'
import { chooseByArrows } from '../ui/controls/choose-by-arrows'
import { PressableScale } from '../ui/controls/pressable-scale'
import { Box } from '../ui/layout/box'
import { Icon, type IconName } from '../ui/pictures/icon'
import { AppText } from '../ui/text/app-text'

interface BookingModePickerProps {
  value: BookingMode
  onChange: (mode: BookingMode) => void
}

/** How a shop with services receives its customers. */
export function BookingModePicker({ value, onChange }: BookingModePickerProps) {
  const t = useT()
  return (
    <Box role="radiogroup" aria-label={t('booking.mode.title')} onKeyDown={chooseByArrows} style={GROUP}>
      {BOOKING_MODES.map((mode) => (
        <ModeCard key={mode} mode={mode} isChosen={mode === value} onPress={() => onChange(mode)} />
      ))}
    </Box>
  )
}

/**
 * Only the chosen card is a Tab stop, as is usual for a radio group. Moving between the cards is
 * left to chooseByArrows on the group.
 */
function ModeCard({ mode, isChosen, onPress }: { mode: BookingMode; isChosen: boolean; onPress(): void }) {
  const t = useT()
  const styles = useStyles()
  const { icon, tone } = LOOKS[mode]
  const { fg, bg } = useTones()(tone)
  return (
    <PressableScale
      role="radio"
      aria-checked={isChosen}
      aria-label={t(`booking.mode.${mode}`)}
      aria-description={t(`booking.mode.${mode}.body`)}
      tabIndex={isChosen ? 0 : -1}
      onPress={onPress}
      style={[styles.card, isChosen && styles.chosen]}
    >
      <Box style={TILE} frame={{ color: fg, backgroundColor: bg }}>
        <Icon name={icon} size={22} />
      </Box>
      <Box style={TEXTS}>
        <AppText variant="label">{t(`booking.mode.${mode}`)}</AppText>
        <AppText variant="caption" tone="secondary">
          {t(`booking.mode.${mode}.body`)}
        </AppText>
      </Box>
      <Icon
        name={isChosen ? 'radio-button-on' : 'radio-button-off'}
        style={isChosen ? styles.chosenMark : styles.mark}
      />
    </PressableScale>
  )
}

/**
 * The Record type makes a mode without a look a type error, so ModeCard can read its entry without
 * a check.
 */
const LOOKS: Record<BookingMode, { icon: IconName; tone: ToneName }> = {
  WALK_IN: { icon: 'people-outline', tone: 'violet' },
  APPOINTMENT: { icon: 'calendar-outline', tone: 'blue' },
  WORK_ORDER: { icon: 'file-tray-full-outline', tone: 'amber' },
  SESSION: { icon: 'time-outline', tone: 'teal' },
}

const GROUP: Style = { gap: 8 }
/**
 * Takes the width left between tile and mark, which keeps the mark at the far edge.
 */
const TEXTS: Style = { flex: 1, gap: 2 }
/**
 * Must not shrink, or a long text beside it would squeeze the square.
 */
const TILE: Style = {
  width: 40,
  height: 40,
  flexShrink: 0,
  borderRadius: 12,
  alignItems: 'center',
  justifyContent: 'center',
}

/**
 * The chosen style changes colours only, so the border stays 1.5px wide and a card keeps its size
 * when it is picked.
 */
const useStyles = makeStyles(({ c, r }) => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    padding: 12,
    borderRadius: r.lg,
    border: `1.5px solid ${c.cardBorder}`,
    backgroundColor: c.backgroundElement,
  },
  chosen: { backgroundColor: c.accentSoft, borderColor: c.accent },
  mark: { color: c.textMuted },
  chosenMark: { color: c.accent },
}))
