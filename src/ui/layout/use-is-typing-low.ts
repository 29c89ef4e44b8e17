import { useEffect, useState } from 'react'
import { useMediaQuery } from '../../platform/media-query'
import { fieldTypedInto } from './typed-into'

/**
 * Whether the keyboard on the screen leaves a page so little height that what floats over it, or stands below it,
 * has to give way.
 */
export const useIsTypingLow = () => useFieldTypedLow() !== null

/** The field that is typed into while the keyboard leaves a page so little height, or no more than is said. */
export function useFieldTypedLow(height = 520): HTMLElement | null {
  const isLow = useMediaQuery(`(max-height: ${height}px)`)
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

/** Milliseconds: the tap that ends the typing must not land on what comes back under it. */
const AFTER_TAP = 400
