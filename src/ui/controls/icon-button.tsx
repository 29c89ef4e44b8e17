import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Spinner } from '../feedback/spinner'
import { Icon, type IconName } from '../pictures/icon'
import { PressableScale } from './pressable-scale'

interface IconButtonProps {
  icon: IconName
  /** What a press does: spoken by a screen reader, shown under a resting mouse. */
  label: string
  /** It has no room for a failure: run a write through `useAction` and show its `error` nearby. */
  onPress: () => void
  variant?: 'plain' | 'soft' | 'outlined' | 'danger'
  disabled?: boolean
  loading?: boolean
  style?: StyleInput
}

/** A button that is only a symbol. */
export function IconButton({
  icon,
  label,
  onPress,
  variant = 'plain',
  disabled,
  loading,
  style,
}: IconButtonProps) {
  const styles = useStyles()
  return (
    <PressableScale
      aria-label={label}
      title={label}
      aria-busy={loading}
      aria-disabled={loading || undefined}
      disabled={disabled}
      onPress={loading ? undefined : onPress}
      style={[styles.button, styles[variant], disabled && INACTIVE, style]}
    >
      {loading ? <Spinner /> : <Icon name={icon} size={22} />}
    </PressableScale>
  )
}

const INACTIVE: Style = { opacity: 0.4 }

const useStyles = makeStyles(({ c, r, bw, look }) => ({
  button: {
    width: 44,
    height: 44,
    borderRadius: look.button === 'pill' ? r.pill : r.md,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  plain: { color: c.textSecondary, ':hover': { backgroundColor: c.surfaceHigh } },
  // The pale fill alone vanishes on a light page.
  soft: {
    color: c.accent,
    backgroundColor: c.accentSoft,
    border: `${Math.max(1, bw.hair)}px solid color-mix(in srgb, ${c.accent} 45%, transparent)`,
  },
  outlined: {
    color: c.text,
    backgroundColor: c.backgroundElement,
    borderWidth: Math.max(bw.input, 1),
    borderColor: c.border,
  },
  danger: { color: c.danger, ':hover': { backgroundColor: c.dangerSoft } },
}))
