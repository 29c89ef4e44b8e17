import { useRef } from 'react'
import { DOUBLE_TAP_MS } from '../../platform/double-tap'

/**
 * For a button that stays where it is and means something else when a tap has worked, sooner than a double tap ends:
 * "Start" that has become "Finish", or the bin of the next row in a list without keys. A button that goes or moves
 * needs no guard (`platform/double-tap.ts`). `once` runs a step that changes them, unless one has just run.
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
