import type { ReactNode } from 'react'
import { Motion } from '../../theme/scales'
import type { StyleInput } from '../../theme/style'
import { Box } from '../layout/box'
import { shownChildren } from '../layout/shown-children'
import { useEntrance } from './motion'

interface EntranceProps {
  children?: ReactNode
  style?: StyleInput
  /** In milliseconds. */
  duration?: number
}

/** Frames a card, a row or a panel that fades in as it appears; nothing moves. */
export function Rise({ duration = 160, ...rest }: EntranceProps) {
  return <Box {...rest} ref={useEntrance({ from: 0.4, duration })} />
}

/** Fades in content that took the place of a loading state. Give new content a new key. */
export function FadeIn({ duration = Motion.base, delay, ...rest }: EntranceProps & { delay?: number }) {
  return <Box {...rest} ref={useEntrance({ from: 0.2, duration, delay })} />
}

/** Wraps each child in a box of its own; children left out by a condition leave no gap. */
export function Stagger({ children, style, itemStyle }: EntranceProps & { itemStyle?: StyleInput }) {
  return (
    <Box style={style}>
      {shownChildren(children).map((child, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the place in the list is the identity here
        <Box key={index} style={itemStyle}>
          {child}
        </Box>
      ))}
    </Box>
  )
}

export const FadeInList = Stagger

// These three stand still on purpose: a count, a result and a row of a long list must be legible at once.

/** Frames a figure or a badge whose value changes. */
export const Pop = Still
/** Frames the picture or the panel that announces a result. */
export const Burst = Still
/** Frames a row of a long list. */
export const RiseRow = Still

function Still({ children, style }: Omit<EntranceProps, 'duration'>) {
  return <Box style={style}>{children}</Box>
}
