import { opaqueOn } from '../../theme/colors/color-math'
import { STATUS_TONES, type StatusTone, statusColors } from '../../theme/colors/tones'
import type { DesignTokens } from '../../theme/design-tokens'
import { textSize } from '../../theme/fonts'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box, Row } from '../layout/box'
import { Icon, type IconName } from '../pictures/icon'
import { AppText } from '../text/app-text'

interface StatusChipProps {
  label: string
  tone?: StatusTone
  /** In place of the dot. */
  icon?: IconName
  dot?: boolean
  /** Fills the chip with the colour instead of its pale shade. */
  solid?: boolean
  /** In smaller letters and without the dot, for a tile that is a third of a phone wide. */
  small?: boolean
  style?: StyleInput
}

/** The state of a record in a word or two. */
export function StatusChip({
  label,
  tone = 'neutral',
  icon,
  small,
  dot = !small,
  solid,
  style,
}: StatusChipProps) {
  const styles = useStyles()
  const pale = usePaleTones()
  const full = useSolidTones()
  return (
    <Row style={[styles.chip, (solid ? full : pale)[tone], small && SMALL, style]}>
      {icon ? <Icon name={icon} size={13} /> : dot && <Box style={DOT} />}
      <AppText variant="caption" style={[styles.label, small && SMALL_LABEL]}>
        {label}
      </AppText>
    </Row>
  )
}

const SMALL: Style = { padding: '2px 6px', minHeight: 20, borderRadius: 10 }
const SMALL_LABEL: Style = { fontSize: 11 }
const DOT: Style = { width: 6, height: 6, borderRadius: 3, flexShrink: 0, backgroundColor: 'currentcolor' }

const usePaleTones = makeStyles(({ c }) =>
  toneSheet((tone) => {
    const { fg, bg } = statusColors(c, tone)
    // The dark scheme's shades are see-through, and a hero card's colour behind them would drown the label.
    return { color: fg, backgroundColor: opaqueOn(c.backgroundElement, bg) }
  }),
)

const useSolidTones = makeStyles(({ c }) =>
  toneSheet((tone) => ({ color: c.backgroundElement, backgroundColor: statusColors(c, tone).fg })),
)

const toneSheet = (styleOf: (tone: StatusTone) => Style) =>
  Object.fromEntries(STATUS_TONES.map((tone) => [tone, styleOf(tone)])) as Record<StatusTone, Style>

const useStyles = makeStyles(({ look, r }: DesignTokens) => ({
  chip: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    gap: 6,
    minHeight: 24,
    padding: '3px 10px',
    borderRadius: r.pill,
  },
  label: {
    color: 'inherit',
    fontWeight: '700',
    letterSpacing: look.font.tracking,
    lineHeight: textSize(16),
  },
}))
