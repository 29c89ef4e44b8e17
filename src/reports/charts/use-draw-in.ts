import { useEffectEvent, useLayoutEffect, useRef } from 'react'
import { isSameValue } from '../../core/database/same-value'
import { prefersReducedMotion } from '../../platform/reduced-motion'

/** Plays a chart's entrance once for each subject: not at a redraw, nor when its page is uncovered. */
export function useDrawIn(subject: unknown, play: () => void): void {
  const drawn = useRef<unknown>(undefined)
  const onNew = useEffectEvent(play)
  useLayoutEffect(() => {
    if (isSameValue(drawn.current, subject)) return
    drawn.current = subject
    if (!prefersReducedMotion()) onNew()
  }, [subject])
}
