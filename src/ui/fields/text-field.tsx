import { type InputHTMLAttributes, type ReactNode, type Ref, useId } from 'react'
import { textSize, wordSpacingOf } from '../../theme/fonts'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles, useInputFont } from '../../theme/tokens'
import { Box } from '../layout/box'
import { classNameOf } from '../layout/class-name'
import { Steady } from '../layout/steady'
import { ALIGNED_DIGITS, AppText } from '../text/app-text'
import { FieldError, FieldLabel, useFieldStyles } from './field'
import { goToNextField, nextField } from './next-field'
import { FITTING_PLACEHOLDER, useFittingPlaceholder } from './use-fitting-placeholder'

type InputElement = HTMLInputElement | HTMLTextAreaElement
type NativeProps = Omit<
  InputHTMLAttributes<InputElement>,
  'style' | 'className' | 'prefix' | 'value' | 'onKeyDown'
>

export interface TextFieldProps extends NativeProps {
  label: string
  value: string
  onChangeText?: (text: string) => void
  /** The return key of the keyboard; name it with `enterKeyHint`. By itself it leads to the next field. */
  onSubmitEditing?: () => void
  /** Follows the label in brackets. */
  hint?: string
  /** Where the hint changes with what is typed: the label keeps the room for this one. */
  longestHint?: string
  /** Shown under the field, which turns red. */
  error?: string | null | false
  /** Stands before the text, such as a currency. */
  prefix?: string
  /** A button of 48 inside the field, at its end. It takes touches by its own `pointerEvents`. */
  trailing?: ReactNode
  /** Stands at the end of the field, such as a unit. */
  suffix?: string | undefined
  multiline?: boolean
  /** Laid over the input itself. */
  style?: StyleInput
  /** Not for a field of several lines. */
  ref?: Ref<HTMLInputElement>
}

/** The labelled text input of every form. Give numbers their keyboard with `inputMode`. */
export function TextField({
  label,
  onChangeText,
  onSubmitEditing,
  hint,
  longestHint,
  error,
  prefix,
  trailing,
  suffix,
  multiline = false,
  style,
  ref,
  id: givenId,
  ...rest
}: TextFieldProps) {
  const ownId = useId()
  const id = givenId ?? ownId
  const fieldStyles = useFieldStyles()
  const styles = useStyles()
  const font = useInputFont()
  const frame = useFittingPlaceholder(rest.placeholder)
  const input = {
    onChange: (event: { currentTarget: InputElement }) => onChangeText?.(event.currentTarget.value),
    ...rest,
    id,
    // A dialog looks for this mark when it opens.
    'data-autofocus': rest.autoFocus || undefined,
    'aria-invalid': error ? true : rest['aria-invalid'],
    'aria-describedby': error ? `${id}-error` : undefined,
    className: classNameOf(
      styles.input,
      font,
      ALIGNED_DIGITS,
      multiline && styles.multiline,
      error ? styles.wrong : null,
      prefix !== undefined && styles.prefixed,
      trailing ? BEFORE_TRAILING : null,
      suffix ? SUFFIXED : null,
      style,
    ),
  }
  const heading = (
    <label htmlFor={id}>
      <FieldLabel label={label} hint={hint} />
    </label>
  )
  return (
    <Box style={[fieldStyles.field, error ? fieldStyles.wrongField : null]}>
      {longestHint ? (
        <Steady
          largest={
            <span>
              <FieldLabel label={label} hint={longestHint} />
            </span>
          }
          style={AT_THE_INPUT}
        >
          {heading}
        </Steady>
      ) : (
        heading
      )}
      <Box ref={frame} style={FRAME}>
        {multiline ? (
          <textarea {...input} />
        ) : (
          <input
            {...input}
            ref={ref}
            onFocus={(event) => {
              if (!rest.enterKeyHint) event.currentTarget.enterKeyHint = returnKeyOf(event.currentTarget)
              rest.onFocus?.(event)
            }}
            onKeyDown={(event) => {
              if (event.key !== 'Enter' || event.nativeEvent.isComposing) return
              // Else it would also press the button that has the focus once a dialog has closed.
              event.preventDefault()
              if (onSubmitEditing) onSubmitEditing()
              else goToNextField(event.currentTarget)
            }}
          />
        )}
        {prefix !== undefined && (
          <AppText tone="muted" aria-hidden="true" style={[font, PREFIX]}>
            {prefix}
          </AppText>
        )}
        {trailing && <Box style={TRAILING}>{trailing}</Box>}
        {suffix && (
          <Box style={SUFFIX}>
            <AppText tone="muted" numberOfLines={1} style={font}>
              {suffix}
            </AppText>
          </Box>
        )}
      </Box>
      <FieldError id={`${id}-error`} text={error} />
    </Box>
  )
}

const returnKeyOf = (field: HTMLElement) => (nextField(field) ? 'next' : 'done')

const AT_THE_INPUT: Style = { alignItems: 'end' }
const FRAME: Style = { position: 'relative' }
const BEFORE_TRAILING: Style = { paddingRight: 48 }
const TRAILING: Style = {
  position: 'absolute',
  inset: 0,
  flexDirection: 'row',
  justifyContent: 'flex-end',
  pointerEvents: 'none',
}
const PREFIX: Style = {
  position: 'absolute',
  left: 16,
  top: 0,
  bottom: 0,
  display: 'flex',
  alignItems: 'center',
  pointerEvents: 'none',
}
const SUFFIX: Style = {
  ...PREFIX,
  left: 'auto',
  right: 16,
  maxWidth: 76,
  alignItems: 'stretch',
  justifyContent: 'center',
}
const SUFFIXED: Style = { paddingRight: 96 }

const useStyles = makeStyles(({ c, look, bw, r, fs }) => {
  // A look without borders draws its rings inside the field, where a border would be.
  const isBorderless = bw.input === 0
  const ring = (inner: string, outer: string) =>
    isBorderless ? `inset 0 0 0 2px ${inner}` : `0 0 0 3px ${outer}`
  return {
    input: {
      width: '100%',
      minHeight: look.touch,
      padding: '0 16px',
      borderWidth: bw.input,
      borderStyle: 'solid',
      borderColor: c.border,
      borderRadius: r.md,
      backgroundColor: c.surface,
      color: c.text,
      fontSize: fs.body,
      wordSpacing: wordSpacingOf(look.font.family),
      outline: 'none',
      transition: 'border-color 140ms, box-shadow 140ms',
      ...(isBorderless && { boxShadow: `inset 0 0 0 1px ${c.cardBorder}` }),
      ':focus-visible': { borderColor: c.accent, boxShadow: ring(c.accent, c.accentSoft) },
      '::placeholder': { ...FITTING_PLACEHOLDER, color: c.textMuted, opacity: 1 },
    },
    wrong: {
      borderColor: c.danger,
      ...(isBorderless && { boxShadow: `inset 0 0 0 1px ${c.danger}` }),
      ':focus-visible': { borderColor: c.danger, boxShadow: ring(c.danger, c.dangerSoft) },
    },
    multiline: {
      // Above the keyboard of a small phone it begins with one line, and grows as it is filled.
      minHeight: 'clamp(48px, 100dvh - 432px, 88px)',
      maxHeight: 240,
      padding: '12px 16px',
      lineHeight: 1.4,
      resize: 'none',
      fieldSizing: 'content',
    },
    prefixed: { paddingLeft: `calc(16px + ${textSize(30)})` },
  }
})
