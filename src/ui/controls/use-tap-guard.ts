import { useRef } from 'react'
import { DOUBLE_TAP_MS } from '../../platform/double-tap'

/**
 * For a list whose rows move when a tap has worked, sooner than a double tap ends: its second half would hit
 * whichever button has taken the place. `once` runs a step that moves rows, unless one has just run.
 */
export function useTapGuard() {
  const lastTap = useRef(Number.NEGATIVE_INFINITY)
  const isSecondTap = () => performance.now() - lastTap.current < DOUBLE_TAP_MS
  /** For rows that were moved in another way. */
  function noteMove() {
    lastTap.current = performance.now()
  }
  async function once(step: () => unknown): Promise<void> {
    if (isSecondTap()) return
    noteMove()
    await step()
  }
  return { once, isSecondTap, noteMove }
}
