import { useEffect, useEffectEvent } from 'react'
import { hasFeature } from '../../core/edition/features'

/**
 * Catches the codes that a hand scanner sends while no text field waits for them. Their Enter would press the
 * button that has the focus, and in a field for a number they would become a quantity or a discount. Fields for
 * words keep what they get: a coupon or a search may well be scanned.
 */
export function useStrayCodes(onCode: (code: string) => void): void {
  const tell = useEffectEvent(onCode)
  useEffect(() => {
    if (!hasFeature('barcode')) return
    let burst: Burst | null = null
    const onKeyDown = (event: KeyboardEvent) => {
      const { key, timeStamp: at } = event
      if (burst && at - burst.lastAt > PAUSE) burst = null
      if (key === 'Enter') {
        const ended = burst
        burst = null
        if (!ended || !isScanned(ended) || (!ended.hasStrayed && takesWords(event.target))) return
        event.preventDefault()
        event.stopPropagation()
        for (const [field, text] of ended.before) putBack(field, text)
        tell(ended.code)
      } else if (key.length === 1 && !event.repeat && !event.ctrlKey && !event.metaKey && !event.altKey) {
        burst ??= { code: '', firstAt: at, lastAt: at, hasStrayed: false, before: new Map() }
        burst.code += key
        burst.lastAt = at
        if (takesWords(event.target)) return
        burst.hasStrayed = true
        // A blank inside a code would press a button too.
        if (key === ' ' && burst.code.length > 1) event.preventDefault()
      }
    }
    const onBeforeInput = ({ target }: InputEvent) => {
      if (!burst || !(target instanceof HTMLInputElement) || burst.before.has(target)) return
      // What was selected in the search field was left over, and the code has rightly replaced it.
      burst.before.set(target, takesWords(target) ? unselected(target) : target.value)
    }
    document.addEventListener('keydown', onKeyDown, true)
    document.addEventListener('beforeinput', onBeforeInput, true)
    return () => {
      document.removeEventListener('keydown', onKeyDown, true)
      document.removeEventListener('beforeinput', onBeforeInput, true)
    }
  }, [])
}

/** Keys that followed each other without a pause. */
interface Burst {
  code: string
  firstAt: number
  lastAt: number
  /** Some of it went elsewhere than into a field for words: a sheet may open or close in the middle of a code. */
  hasStrayed: boolean
  /** The fields that it was typed into, with what they held. */
  before: Map<HTMLInputElement, string>
}

/** Milliseconds. A wireless scanner stumbles now and then, but on average no hand is as fast. */
const PAUSE = 250
const SCANNED_KEY = 50
const SHORTEST_CODE = 3

const isScanned = ({ code, firstAt, lastAt }: Burst) =>
  code.length >= SHORTEST_CODE && lastAt - firstAt < SCANNED_KEY * (code.length - 1)

const takesWords = (target: EventTarget | null) =>
  target instanceof Element &&
  target.matches('textarea, input:not([inputmode="numeric"], [inputmode="decimal"])')

const unselected = ({ value, selectionStart, selectionEnd }: HTMLInputElement) =>
  value.slice(0, selectionStart ?? 0) + value.slice(selectionEnd ?? 0)

function putBack(field: HTMLInputElement, text: string) {
  // React takes an assignment to `value` for its own, and would not pass the change on.
  field.setRangeText(text, 0, field.value.length, 'end')
  field.dispatchEvent(new Event('input', { bubbles: true }))
}
