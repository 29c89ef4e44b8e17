import { type ComponentProps, useEffect, useRef } from 'react'
import type { Style } from '../../theme/style'
import { Box } from './box'

/** For a box whose style lets it scroll: while nothing inside takes the focus, the tab key stops at the box. */
export function Scroller({ style, ...rest }: Omit<ComponentProps<typeof Box>, 'ref'>) {
  const ref = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const box = ref.current
    if (!box) return
    if (box.querySelector(CONTROLS)) box.removeAttribute('tabindex')
    else box.tabIndex = 0
  })
  return <Box {...rest} ref={ref} style={[RING_INSIDE, style]} />
}

const CONTROLS = 'button:enabled, input:enabled, textarea:enabled'
const RING_INSIDE: Style = { ':focus-visible': { outlineOffset: -2 } }
