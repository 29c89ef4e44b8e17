import type { ReactNode } from 'react'
import type { Style, StyleInput } from '../../theme/style'
import { Box } from './box'

interface SteadyProps {
  /** The child at its highest. It takes up its room, but is neither seen nor read out. */
  largest: ReactNode
  children: ReactNode
  style?: StyleInput
}

/** Keeps one height for a text that changes with what is typed, so that the fields under it stay in place. */
export function Steady({ largest, children, style }: SteadyProps) {
  return (
    <Box style={[STACK, style]}>
      <Box style={LAYER}>{children}</Box>
      <Box style={[LAYER, UNSEEN]}>{largest}</Box>
    </Box>
  )
}

const STACK: Style = { display: 'grid', gridTemplateColumns: '100%' }
const LAYER: Style = { display: 'grid', gridArea: '1 / 1' }
const UNSEEN: Style = { visibility: 'hidden' }
