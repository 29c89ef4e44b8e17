import { type ChangeEvent, useRef } from 'react'
import { parseIsoDate } from '../../core/format/dates'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { PressableScale } from '../controls/pressable-scale'
import { classNameOf } from '../layout/class-name'
import { Icon } from '../pictures/icon'
import { TextField, type TextFieldProps } from './text-field'

interface DateFieldProps
  extends Omit<TextFieldProps, 'onChange' | 'onBlur' | 'inputMode' | 'multiline' | 'type' | 'trailing'> {
  /** The text as typed, whole or not; read the day with `parseIsoDate`. */
  value: string
  onChangeText: (text: string) => void
  /** The first and the last day that the calendar offers. What is typed is for the form to check. */
  min?: string
  max?: string
}

/** The input of every date: "2026-03-05" on any device, typed as eight digits or picked from the calendar. */
export function DateField({ value, onChangeText, onFocus, min, max, ...rest }: DateFieldProps) {
  const t = useT()
  const styles = useStyles()
  const calendar = useRef<HTMLInputElement>(null)

  const change = (event: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) => {
    const { value: typed, selectionStart } = event.currentTarget
    // Mending the month must move neither the caret nor the digits of the day.
    onChangeText(selectionStart === typed.length ? withDashes(typed) : typed)
  }

  return (
    <TextField
      placeholder={t('field.datePlaceholder')}
      autoComplete="off"
      spellCheck={false}
      {...rest}
      inputMode="numeric"
      value={value}
      onChange={change}
      onFocus={(event) => {
        // Behind a whole date there is room for no digit: another day typed there would be lost without a word.
        event.currentTarget.select()
        onFocus?.(event)
      }}
      onBlur={() => {
        const dashed = withDashes(value)
        if (dashed !== value && parseIsoDate(dashed)) onChangeText(dashed)
      }}
      trailing={
        <>
          <input
            ref={calendar}
            type="date"
            tabIndex={-1}
            aria-hidden="true"
            min={min}
            max={max}
            value={parseIsoDate(value) ? value.trim() : ''}
            onChange={(event) => onChangeText(event.currentTarget.value)}
            className={classNameOf(ANCHOR)}
          />
          <PressableScale
            aria-label={t('field.openCalendar')}
            disabled={rest.disabled || rest.readOnly}
            onPress={() => calendar.current?.showPicker()}
            style={styles.button}
          >
            <Icon name="calendar-outline" size={20} />
          </PressableScale>
        </>
      }
    />
  )
}

/**
 * Sets the dashes that a keyboard of digits lacks. Each comes with the digit behind it, so that it can be
 * deleted; any other sign stands for a dash. A whole date that begins with its day, as packages and receipts
 * print it, is turned round: no month is the twentieth, so that it is never read in two ways.
 */
export function withDashes(typed: string): string {
  const dashed = typed
    .replace(/\D+/g, '-')
    .replace(/^-/, '')
    .replace(/^(\d{4})(?=\d)/, '$1-')
    .replace(/^(\d{4}-\d{2})(?=\d)/, '$1-')
    .slice(0, 10)
  const turned = dashed.replace(/^(\d\d)-?(\d\d)-(20)-?(\d\d)$/, '$3$4-$2-$1')
  return parseIsoDate(turned) ? turned : dashed
}

// Never seen, but the system opens its calendar at this place.
const ANCHOR: Style = { position: 'absolute', inset: 0, width: '100%', opacity: 0, pointerEvents: 'none' }

const useStyles = makeStyles(({ c, r }) => ({
  button: {
    width: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: r.md,
    color: c.textSecondary,
    pointerEvents: 'auto',
    ':hover': { color: c.accent },
    ':focus-visible': { outlineOffset: -4 },
  },
}))
