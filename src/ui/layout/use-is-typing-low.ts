import { useEffect, useState } from 'react'
import { useMediaQuery } from '../../platform/media-query'

/**
 * Whether the keyboard on the screen leaves a page so little height that what floats over it, or stands below it,
 * has to give way.
 */
export function useIsTypingLow(): boolean {
  const isLow = useMediaQuery('(max-height: 520px)')
  const [isTyping, setTyping] = useState(false)
  useEffect(() => {
    if (!isLow) return
    let timer = 0
    const look = () => {
      clearTimeout(timer)
      if (document.activeElement?.matches(TYPED_INTO)) setTyping(true)
      else timer = window.setTimeout(() => setTyping(false), AFTER_TAP)
    }
    look()
    document.addEventListener('focusin', look)
    document.addEventListener('focusout', look)
    return () => {
      clearTimeout(timer)
      setTyping(false)
      document.removeEventListener('focusin', look)
      document.removeEventListener('focusout', look)
    }
  }, [isLow])
  return isLow && isTyping
}

// A field that waits for a hand scanner raises no keyboard.
const TYPED_INTO = 'input:not([inputmode="none"]), textarea'
/** Milliseconds: the tap that ends the typing must not land on what comes back under it. */
const AFTER_TAP = 400
