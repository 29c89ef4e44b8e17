import { type RefObject, useLayoutEffect, useRef } from 'react'
import { clamp } from '../../core/format/numbers'
import { prefersReducedMotion } from '../../platform/reduced-motion'
import { Motion } from '../../theme/scales'

/** The curve of the kit's animations: a steep start and a long, soft finish. */
export const EASE_OUT = 'cubic-bezier(0.16, 1, 0.3, 1)'

/** The entrance delay of an item of a list, in milliseconds. */
export function staggerDelay(index: number, base = 0): number {
  return base + clamp(index, 0, Motion.staggerMax) * Motion.stagger
}

interface Entrance {
  /** The opacity at the start. */
  from: number
  duration: number
  delay?: number
}

/**
 * Fades an element in when it is first shown. A page that is uncovered again stands still: a CSS
 * animation would play anew there.
 */
export function useEntrance({ from, duration, delay = 0 }: Entrance): RefObject<HTMLDivElement | null> {
  const ref = useRef<HTMLDivElement>(null)
  const entrance = useRef<Entrance | null>({ from, duration, delay })
  useLayoutEffect(() => {
    const start = entrance.current
    entrance.current = null
    if (!start || prefersReducedMotion()) return
    ref.current?.animate([{ opacity: start.from }, {}], {
      duration: start.duration,
      delay: start.delay ?? 0,
      easing: EASE_OUT,
      fill: 'backwards',
    })
  }, [])
  return ref
}
