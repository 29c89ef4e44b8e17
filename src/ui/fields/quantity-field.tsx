import { TextField, type TextFieldProps } from './text-field'

interface QuantityFieldProps extends Omit<TextFieldProps, 'inputMode' | 'multiline' | 'suffix'> {
  /** Shown at the end of the field: "kg", "%", "hari". */
  unit?: string | undefined
  /** For a count: the keyboard has no decimal mark. */
  whole?: boolean
}

/**
 * The input of a quantity, a weight or a count. The text stays as typed, since dropping a sign or a
 * mark would make another number of it: read it with `parseQty` and say when that fails.
 */
export function QuantityField({ unit, whole = false, onFocus, ...rest }: QuantityFieldProps) {
  return (
    <TextField
      autoComplete="off"
      {...rest}
      suffix={unit}
      inputMode={whole ? 'numeric' : 'decimal'}
      onFocus={(event) => {
        // A quantity is replaced far more often than it is edited.
        event.currentTarget.select()
        onFocus?.(event)
      }}
    />
  )
}
