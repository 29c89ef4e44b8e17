import { TextField, type TextFieldProps } from './text-field'

interface QuantityFieldProps extends Omit<TextFieldProps, 'inputMode' | 'multiline' | 'suffix'> {
  /** Shown at the end of the field: "kg", "%", "hari". */
  unit?: string | undefined
  /** For a count: the keyboard has no decimal mark. */
  whole?: boolean
  /** For a short count: whatever else is typed than so many digits is dropped. */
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
  onFocus,
  onChangeText,
  ...rest
}: QuantityFieldProps) {
  return (
    <TextField
      autoComplete="off"
      {...rest}
      suffix={unit}
      inputMode={whole ? 'numeric' : 'decimal'}
      onChangeText={(text) => onChangeText?.(digits ? text.replace(/\D/g, '').slice(0, digits) : text)}
      onFocus={(event) => {
        // A quantity is replaced far more often than it is edited.
        event.currentTarget.select()
        onFocus?.(event)
      }}
    />
  )
}
