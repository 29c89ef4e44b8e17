import { type ComponentPropsWithRef, useLayoutEffect, useRef } from 'react'
import type { Style, StyleInput } from '../../theme/style'
import { Box } from './box'

interface ScrollRowProps extends Omit<ComponentPropsWithRef<'div'>, 'style' | 'className' | 'ref'> {
  style?: StyleInput
  /** How far the row runs beyond its parent on both sides, such as the padding of the page. */
  bleed?: number
}

/**
 * One line that scrolls sideways, by finger, wheel or arrow keys. It starts at the chosen item, and goes there when
 * something else than a touch of the row chooses another.
 */
export function ScrollRow({ style, bleed = 0, ...rest }: ScrollRowProps) {
  const ref = useRef<HTMLDivElement>(null)
  // A page that was covered finds the row where it was left.
  const lastChosen = useRef<Element>(undefined)
  const touchedAt = useRef(Number.NEGATIVE_INFINITY)
  useLayoutEffect(() => {
    const row = ref.current
    const chosen = row?.querySelector<HTMLElement>('[aria-checked="true"], [aria-selected="true"]')
    if (!row || !chosen || chosen === lastChosen.current) return
    lastChosen.current = chosen
    if (performance.now() - touchedAt.current > IN_HAND)
      row.scrollLeft = chosen.offsetLeft - (row.clientWidth - chosen.offsetWidth) / 2
  })

  useLayoutEffect(() => {
    const row = ref.current
    if (!row) return
    const noteTouch = () => {
      touchedAt.current = performance.now()
    }
    // A mouse has no other way to turn a row without a scroll bar. React cannot stop the page from turning too.
    const turn = (event: WheelEvent) => {
      if (event.deltaX !== 0 || event.ctrlKey || row.scrollWidth <= row.clientWidth) return
      event.preventDefault()
      row.scrollLeft += event.deltaY
    }
    row.addEventListener('wheel', turn, { passive: false })
    row.addEventListener('pointerdown', noteTouch)
    row.addEventListener('touchmove', noteTouch, { passive: true })
    return () => {
      row.removeEventListener('wheel', turn)
      row.removeEventListener('pointerdown', noteTouch)
      row.removeEventListener('touchmove', noteTouch)
    }
  }, [])
  return (
    <Box {...rest} ref={ref} style={[ROW, style]} frame={{ marginInline: -bleed, paddingInline: bleed }} />
  )
}

/** Milliseconds after a touch in which the row stays under the finger, and runs out. */
const IN_HAND = 1000

const ROW: Style = {
  flexDirection: 'row',
  gap: 8,
  flexShrink: 0,
  position: 'relative',
  overflowX: 'auto',
  overscrollBehaviorX: 'contain',
  scrollbarWidth: 'none',
  // Room for the focus ring and the shadow of what stands in it.
  paddingBlock: 4,
  marginBlock: -4,
}
