/*
 * Draws a tappable row with a badge, a label, an optional value and an arrow, and unfolds its
 * children beneath. Whether it is open is the caller's to keep: a press only calls `onPress`.
 * Closed children are unmounted, so whatever has to outlast closing must live above this row.
 */
import type { ReactNode } from 'react'
import type { ToneName } from '../../theme/colors/tones'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { Box } from '../../ui/layout/box'
import { keepWhole } from '../../ui/layout/bring-into-view'
import { FadeIn } from '../../ui/motion/entrances'
import { Icon, type IconName } from '../../ui/pictures/icon'
import { IconBadge } from '../../ui/pictures/icon-badge'
import { AppText } from '../../ui/text/app-text'

interface OptionRowProps {
  icon: IconName
  tone: ToneName
  label: string
  /**
   * Null, undefined and an empty text all leave the value out.
   */
  value?: string | null | undefined
  /**
   * Has a visible section only together with `children`. Opening also hands the box to
   * `keepWhole`, which a closed row does not do.
   */
  expanded?: boolean
  onPress: () => void
  /** Shown while it is expanded. A row without them leads elsewhere. */
  children?: ReactNode
}

/** One setting of the whole order. */
export function OptionRow({ icon, tone, label, value, expanded = false, onPress, children }: OptionRowProps) {
  const styles = useStyles()
  const chevron = expanded ? 'chevron-up' : 'chevron-down'
  return (
    <Box ref={expanded ? keepWhole : undefined}>
      <PressableScale
        aria-expanded={children ? expanded : undefined}
        onPress={onPress}
        style={styles.row}
        pressedStyle={styles.held}
      >
        <IconBadge icon={icon} tone={tone} size={34} />
        <AppText variant="label" numberOfLines={1} style={LABEL}>
          {label}
        </AppText>
        {value && (
          <AppText tone="secondary" numberOfLines={1} style={VALUE}>
            {value}
          </AppText>
        )}
        <Icon name={children ? chevron : 'chevron-forward'} size={18} />
      </PressableScale>
      {expanded && children && (
        <FadeIn duration={240} style={SECTION}>
          {children}
        </FadeIn>
      )}
    </Box>
  )
}

/**
 * The 76 is what stands beside the label: badge 34, icon 18 and two gaps of 12. In a row 360 wide,
 * 328 remain inside the padding and the label may take 252. It does not shrink, so a long value
 * gives way first.
 */
const LABEL: Style = { flex: '1 0 auto', maxWidth: 'calc(100% - 76px)' }
const VALUE: Style = { maxWidth: '62%' }
const SECTION: Style = { gap: 12, padding: '4px 16px 16px' }

const useStyles = makeStyles(({ c }) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingInline: 16,
    color: c.textMuted,
    ':focus-visible': { outlineOffset: -2 },
  },
  held: { backgroundColor: c.surface },
}))
