import { useState } from 'react'
import { wholeDigits } from '../../core/format/numbers'

interface WholeText {
  value: string
  onChangeText: (text: string) => void
  onBlur: () => void
}

/**
 * The text of a field that hands out digits only. A decimal mark stays in sight until the field is left: if it went
 * at once, the next digit of "1,5" would make 15 of it.
 */
export function useWholeText(
  digits: string,
  onChangeDigits: (digits: string) => void,
  most = Number.POSITIVE_INFINITY,
): WholeText {
  const [marked, setMarked] = useState<string | null>(null)
  const read = (text: string) => wholeDigits(text).slice(0, most)
  return {
    value: marked !== null && read(marked) === digits ? marked : digits,
    onChangeText: (text) => {
      setMarked(/[.,]/.test(text) ? text.replace(/,.*/, ',') : null)
      onChangeDigits(read(text))
    },
    onBlur: () => setMarked(null),
  }
}
