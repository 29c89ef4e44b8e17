import { use, useId, useLayoutEffect } from 'react'
import type { DesignTokens } from '../../theme/design-tokens'
import type { Style, StyleInput } from '../../theme/style'
import { gradientStyle, shadowOf } from '../../theme/style-builders'
import { makeStyles, usePosTheme } from '../../theme/tokens'
import { Spinner } from '../feedback/spinner'
import { InDialog } from '../overlays/in-dialog'
import { Icon, type IconName } from '../pictures/icon'
import { AppText } from '../text/app-text'
import { ErrorText } from '../text/error-text'
import { withWholeFacts } from '../text/whole-facts'
import { PressableScale } from './pressable-scale'
import { type Action, useAction } from './use-action'

export type ButtonVariant = 'primary' | 'secondary' | 'ghost' | 'danger'

interface ButtonBaseProps {
  label: string
  variant?: ButtonVariant
  icon?: IconName
  disabled?: boolean
  /** Why it is disabled, in a few words on the button itself: always in sight, and it moves nothing. */
  disabledReason?: string | null
  /** Takes no presses and shows that something runs. */
  loading?: boolean
  style?: StyleInput
  accessibilityHint?: string
}

/**
 * A handler that returns a promise is run as an action: once at a time, with a spinner, and with a
 * text when it fails. `action.run` does not fit here on purpose: hand over the `action` itself.
 */
type Press =
  { onPress?: () => void | Promise<void>; action?: undefined } | { action: Action; onPress?: undefined }

export type ButtonProps = ButtonBaseProps & Press

export function Button({
  label,
  onPress,
  action,
  variant = 'primary',
  icon,
  disabledReason,
  disabled = Boolean(disabledReason),
  loading = false,
  style,
  accessibilityHint,
}: ButtonProps) {
  const styles = useStyles()
  const look = usePosTheme()
  const own = useAction(onPress ?? nothing)
  const { run, busy, error, clearError } = action ?? own
  const isInDialog = use(InDialog) !== ''
  // The action may outlive the dialog, whose next opening must not show this one's failure.
  useLayoutEffect(() => (isInDialog ? clearError : undefined), [isInDialog, clearError])
  const isBusy = loading || busy
  const reason = isBusy ? null : disabledReason
  const reasonId = useId()
  return (
    <>
      <PressableScale
        // The reason is heard after the name, which the text beside it gives.
        aria-label={reason ? undefined : label}
        aria-describedby={reason ? reasonId : undefined}
        aria-description={reason ? undefined : accessibilityHint}
        aria-busy={isBusy}
        // A button that is really disabled loses the focus, and whoever works by keyboard the place.
        aria-disabled={isBusy || undefined}
        disabled={disabled}
        onPress={isBusy ? undefined : run}
        style={[
          styles.base,
          styles[variant],
          (disabled || isBusy) && (disabledReason ? styles.explained : INACTIVE),
          style,
        ]}
        pressedStyle={isBusy ? undefined : HELD}
      >
        {isBusy ? (
          <Spinner />
        ) : (
          <AppText
            variant="label"
            style={[styles.label, Boolean(disabledReason) && TIGHT, icon ? ROOM_FOR_ICON : null]}
          >
            {icon && <Icon name={icon} size={20} style={BEFORE_TEXT} />}
            <span>{withWholeFacts(look.font.upper ? label.toUpperCase() : label)}</span>
          </AppText>
        )}
        {reason && (
          <AppText id={reasonId} aria-hidden variant="caption" tone="danger" style={REASON}>
            {reason}
          </AppText>
        )}
      </PressableScale>
      <ErrorText text={error} />
    </>
  )
}

const nothing = () => {}

const INACTIVE: Style = { opacity: 0.5 }
const HELD: Style = { opacity: 0.88 }
const TIGHT: Style = { lineHeight: 1.2 }
const REASON: Style = { textAlign: 'center', lineHeight: 1.2 }
const ROOM_FOR_ICON: Style = { paddingLeft: 28 }
// It stands where the text begins, beside the first word and as high as its line. Out of the flow, so that the
// words wrap as they would without it.
const BEFORE_TEXT: Style = { display: 'inline', position: 'absolute', height: '1lh', marginLeft: -28 }

const useStyles = makeStyles((tokens) => {
  const { look, r, bw, sp, fs } = tokens
  return {
    base: {
      minHeight: look.touch,
      padding: `${sp.sm}px var(--button-margin, ${sp.xl}px)`,
      borderRadius: look.button === 'pill' ? r.pill : r.md,
      borderWidth: Math.max(bw.input, 1),
      borderStyle: 'solid',
      alignItems: 'center',
      justifyContent: 'center',
    },
    label: {
      fontSize: fs.body,
      letterSpacing: look.font.tracking,
      color: 'inherit',
      textAlign: 'center',
      textWrap: 'balance',
    },
    ...variantStyles(tokens),
    explained: {
      paddingBlock: 2,
      color: tokens.c.textMuted,
      background: tokens.c.backgroundElement,
      borderColor: tokens.c.border,
      boxShadow: 'none',
    },
  }
})

function variantStyles({ c, look }: DesignTokens): Record<ButtonVariant, Style> {
  const isOutline = look.button === 'outline'
  const shadow = shadowOf(look, c)
  const hardShadow = look.shadow === 'hard' ? shadow : {}
  const colors = (backgroundColor: string, color: string, borderColor: string): Style => ({
    backgroundColor,
    color,
    borderColor,
  })
  return {
    primary: {
      ...(isOutline
        ? colors(c.strongFill, c.strongText, c.strongFill)
        : colors(c.accent, c.onAccent, c.accent)),
      ...gradientStyle(c.gradient),
      ...shadow,
    },
    secondary: {
      ...colors(c.backgroundElement, c.text, isOutline ? c.textStrong : c.border),
      ...hardShadow,
    },
    ghost: colors('transparent', isOutline ? c.text : c.accent, 'transparent'),
    danger: { ...colors(c.dangerSoft, c.dangerText, isOutline ? c.danger : c.dangerSoft), ...hardShadow },
  }
}
