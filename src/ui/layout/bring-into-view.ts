import { DOUBLE_TAP_MS } from '../../platform/double-tap'
import { fieldTypedInto } from './typed-into'

/** The `ref` of something that appears at the end of a page, which on a phone is out of sight. */
export function bringIntoView(element: HTMLElement | null): void {
  element?.scrollIntoView({ block: 'center' })
}

/** The `ref` of something that must be seen whole as it appears: the page moves no further than it has to. */
export function showWhole(element: HTMLElement | null): void {
  element?.scrollIntoView({ block: 'nearest' })
}

/**
 * The `ref` of what a tap has brought forth somewhere on the page, such as how it ended. It comes into sight once a
 * second tap can no longer miss, and never takes away a field that is typed into.
 */
export function showAfterTap(element: HTMLElement | null): (() => void) | undefined {
  if (!element || shown.has(element) || fieldTypedInto()) return undefined
  const timer = setTimeout(() => {
    shown.add(element)
    showWhole(element)
  }, DOUBLE_TAP_MS)
  return () => clearTimeout(timer)
}

/** The `ref` of something that opens and may go on growing, as what it shows arrives: it stays in sight whole. */
export function keepWhole(element: HTMLElement | null): (() => void) | undefined {
  if (!element) return undefined
  const growth = new ResizeObserver(() => showWhole(element))
  growth.observe(element)
  return () => growth.disconnect()
}

/** A page that is uncovered hands out its refs again, and must stay where it was scrolled to. */
const shown = new WeakSet<HTMLElement>()
