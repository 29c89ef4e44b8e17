import { type ChangeEvent, useLayoutEffect, useRef, useState } from 'react'
import { cleanAmount, groupDigits } from '../../core/format/money'
import { TextField, type TextFieldProps } from './text-field'

interface MoneyFieldProps
  extends Omit<TextFieldProps, 'onChangeText' | 'onChange' | 'inputMode' | 'multiline'> {
  /** Digits only; read the amount with `parseRupiah`. */
  value: string
  onChangeValue: (digits: string) => void
}

/** The input of every amount in rupiah. */
export function MoneyField({ value, onChangeValue, onFocus, onBlur, ...rest }: MoneyFieldProps) {
  const input = useRef<HTMLInputElement>(null)
  // A typed comma stays in sight until the field is left: if it went at once, "15.000,00" would become 1.500.000.
  const [beforeComma, setBeforeComma] = useState<string | null>(null)
  // A new object for each change, so that the caret is set again though the text stays the same.
  const [caret, setCaret] = useState<{ position: number } | null>(null)
  useLayoutEffect(() => {
    if (caret && input.current) input.current.setSelectionRange(caret.position, caret.position)
  }, [caret])

  const change = (event: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) => {
    const { value: typed, selectionStart } = event.currentTarget
    const { digits, position } = regroup(typed, selectionStart ?? typed.length)
    const edit = event.nativeEvent instanceof InputEvent ? event.nativeEvent : null
    // Pasted, it arrives with all that follows it.
    const isCommaTyped = edit?.data === ',' || beforeComma !== null
    setBeforeComma(isCommaTyped && typed.includes(',') ? digits : null)
    const deletesForward = edit?.inputType === 'deleteContentForward'
    setCaret({ position: deletesForward ? behindDot(digits, position) : position })
    onChangeValue(digits)
  }

  return (
    <TextField
      prefix="Rp"
      placeholder="0"
      autoComplete="off"
      {...rest}
      ref={input}
      inputMode="numeric"
      value={groupDigits(value.replace(/[^0-9]/g, '')) + (value !== '' && beforeComma === value ? ',' : '')}
      onChange={change}
      onFocus={(event) => {
        // A price is replaced far more often than it is edited: 17.000 typed behind 18.000 makes 1.800.017.000.
        event.currentTarget.select()
        onFocus?.(event)
      }}
      onBlur={(event) => {
        setBeforeComma(null)
        onBlur?.(event)
      }}
    />
  )
}

/** The digits of an edited text, and where the caret stands among them once they are grouped again. */
export function regroup(typed: string, caret: number): { digits: string; position: number } {
  const digits = cleanAmount(typed)
  const all = typed.replace(/[^0-9]/g, '')
  const dropped = all.length - all.replace(/^0+(?=\d)/, '').length
  const before = typed.slice(0, caret).replace(/[^0-9]/g, '').length - dropped
  const grouped = groupDigits(digits)
  const comma = typed.indexOf(',')
  // Behind the comma that the field still shows, so that nothing typed after it counts.
  if (comma >= 0 && caret > comma) return { digits, position: grouped.length + 1 }
  let position = 0
  for (let seen = 0; seen < before && position < grouped.length; position += 1) {
    if (grouped[position] !== '.') seen += 1
  }
  return { digits, position }
}

// Deleting forwards over a dot removes nothing; the caret must pass it, or it stands there for ever.
function behindDot(digits: string, position: number): number {
  return groupDigits(digits)[position] === '.' ? position + 1 : position
}
