import type { ReactNode } from 'react'
import { Motion } from '../../theme/scales'
import type { StyleInput } from '../../theme/style'
import { Box } from '../layout/box'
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
