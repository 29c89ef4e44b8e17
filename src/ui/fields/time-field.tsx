import { typedClock } from '../../core/format/clock'
import { TextField, type TextFieldProps } from './text-field'

interface TimeFieldProps extends Omit<TextFieldProps, 'inputMode' | 'multiline' | 'type'> {
  onChangeText: (text: string) => void
}

/** A time of day on the 24-hour clock, typed on the number pad. Read it with `parseClock` or `parseStart`. */
export function TimeField({ onChangeText, onFocus, ...rest }: TimeFieldProps) {
  return (
    <TextField
      autoComplete="off"
      maxLength={5}
      {...rest}
      inputMode="decimal"
      onChangeText={(text) => onChangeText(typedClock(text))}
      onFocus={(event) => {
        event.currentTarget.select()
        onFocus?.(event)
      }}
    />
  )
}
