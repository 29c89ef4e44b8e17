import { useEffect } from 'react'
import { prefersReducedMotion } from '../../platform/reduced-motion'

/**
 * Lets the keys scroll the page or sheet in sight wherever the focus is. The browser scrolls only what
 * lies around the focus, and that is nothing on a page just opened, in a header, a footer or the tab bar.
 */
export function useScrollKeys() {
  useEffect(() => {
    window.addEventListener('keydown', scrollByKey)
    return () => window.removeEventListener('keydown', scrollByKey)
  }, [])
}

function scrollByKey(event: KeyboardEvent) {
  const { target, key } = event
  const distanceIn = DISTANCES[key === ' ' ? (event.shiftKey ? 'PageUp' : 'PageDown') : key]
  if (!distanceIn || event.defaultPrevented || event.altKey || event.ctrlKey || event.metaKey) return
  if (!(target instanceof Element) || target.matches(key === ' ' ? `${FIELDS}, button` : FIELDS)) return
  if (liesInScroller(target)) return

  const frame = target.closest('dialog[open]') ?? document.querySelector('dialog[open]') ?? document.body
  const scroller = [...frame.querySelectorAll('*'), frame].find(canScroll)
  if (!scroller) return
  event.preventDefault()
  // Each repeat of a held key would start the glide anew and hardly move.
  const behavior = event.repeat || prefersReducedMotion() ? 'instant' : 'smooth'
  scroller.scrollBy({ top: distanceIn(scroller), behavior })
}

const FIELDS = 'input, textarea, select'

// The steps that the browser takes itself.
const DISTANCES: Partial<Record<string, (scroller: Element) => number>> = {
  ArrowDown: () => 40,
  ArrowUp: () => -40,
  PageDown: ({ clientHeight }) => 0.875 * clientHeight,
  PageUp: ({ clientHeight }) => -0.875 * clientHeight,
  End: ({ scrollHeight }) => scrollHeight,
  Home: ({ scrollHeight }) => -scrollHeight,
}

function liesInScroller(element: Element | null): boolean {
  // What scrolls around a dialog is the page behind it.
  if (!element || element.matches('dialog')) return false
  return canScroll(element) || liesInScroller(element.parentElement)
}

// A covered page has no height, so it is never found.
export function canScroll(element: Element): boolean {
  return element.scrollHeight > element.clientHeight && getComputedStyle(element).overflowY === 'auto'
}
