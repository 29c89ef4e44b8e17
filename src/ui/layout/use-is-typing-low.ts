import { useEffect, useState, useSyncExternalStore } from 'react'
import { fieldTypedInto } from './typed-into'

/**
 * Whether the keyboard on the screen leaves a page so little height that what floats over it, or stands below it,
 * has to give way.
 */
export const useIsTypingLow = () => useFieldTypedLow() !== null

/** The field that is typed into while the keyboard leaves a page so little height, or no more than is said. */
export function useFieldTypedLow(height = 520): HTMLElement | null {
  const isLow = useSyncExternalStore(
    followHeight,
    () => isLowered(height),
    () => false,
  )
  const [field, setField] = useState<HTMLElement | null>(null)
  useEffect(() => {
    if (!isLow) return
    let timer = 0
    const look = () => {
      clearTimeout(timer)
      const typedInto = fieldTypedInto()
      if (typedInto) setField(typedInto)
      else timer = window.setTimeout(() => setField(null), AFTER_TAP)
    }
    look()
    document.addEventListener('focusin', look)
    document.addEventListener('focusout', look)
    return () => {
      clearTimeout(timer)
      setField(null)
      document.removeEventListener('focusin', look)
      document.removeEventListener('focusout', look)
    }
  }, [isLow])
  return isLow ? field : null
}

let windowHeight = 0
/** The window without a keyboard, as far as it has been seen. Some phones are no higher than others with one. */
let tallest = 0

// Not at each draw: to answer, a phone's browser first lays out all that has changed.
function readHeight() {
  windowHeight = window.innerHeight
  tallest = Math.max(tallest, windowHeight)
}
if (typeof window !== 'undefined') {
  readHeight()
  window.addEventListener('resize', readHeight)
}

function followHeight(onChange: () => void) {
  window.addEventListener('resize', onChange)
  return () => window.removeEventListener('resize', onChange)
}

const isLowered = (limit: number) => windowHeight <= Math.min(limit, Math.max(SMALLEST, tallest * 0.8))

/** Pixels: no phone is lower without a keyboard, unless it lies on its side, where the room is always short. */
const SMALLEST = 450

/** Milliseconds: the tap that ends the typing must not land on what comes back under it. */
const AFTER_TAP = 400
