import { TextField, type TextFieldProps } from './text-field'
import { useWholeText } from './use-whole-text'

interface QuantityFieldProps extends Omit<TextFieldProps, 'inputMode' | 'multiline' | 'suffix'> {
  /** Shown at the end of the field: "kg", "%", "hari". */
  unit?: string | undefined
  /** For a count: the keyboard has no decimal mark. */
  whole?: boolean
  /** For a short count: it is handed out as so many digits at most, without whatever else is typed. */
  digits?: number
}

/**
 * The input of a quantity, a weight, a percentage or a count. Without `digits` the text stays as typed, since
 * dropping a sign or a mark would make another number of it: read it with `parseQty`, `parsePercent` or
 * `parseCount` and say when that fails.
 */
export function QuantityField({
  unit,
  digits,
  whole = digits !== undefined,
  value,
  onFocus,
  onBlur,
  onChangeText,
  ...rest
}: QuantityFieldProps) {
  const count = useWholeText(value, (text) => onChangeText?.(text), digits)
  return (
    <TextField
      autoComplete="off"
      {...rest}
      value={digits ? count.value : value}
      suffix={unit}
      inputMode={whole ? 'numeric' : 'decimal'}
      onChangeText={digits ? count.onChangeText : onChangeText}
      onBlur={(event) => {
        count.onBlur()
        onBlur?.(event)
      }}
      onFocus={(event) => {
        // A quantity is replaced far more often than it is edited.
        event.currentTarget.select()
        onFocus?.(event)
      }}
    />
  )
}
