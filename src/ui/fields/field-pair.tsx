import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { Box } from '../layout/box'

interface FieldPairProps {
  long?: boolean
  /** Labels of a single word stand side by side also in a card on a small phone. */
  short?: boolean
  children: ReactNode
}

/** Two fields side by side, and below each other where that would break their labels: say when those are `long`. */
export function FieldPair({ long = false, short = false, children }: FieldPairProps) {
  return <Box style={long ? LONG : short ? SHORT : USUAL}>{children}</Box>
}

/** A `DateField` and a `TimeField`: in half of a small phone a date has no room beside its calendar. */
export function DateTimePair({ children }: { children: ReactNode }) {
  return <Box style={DATE_AND_TIME}>{children}</Box>
}

const DATE_AND_TIME: Style = {
  display: 'grid',
  gridTemplateColumns: '3fr 2fr',
  alignItems: 'end',
  gap: 12,
  flexShrink: 0,
}

const pair = (least: string): Style => ({
  display: 'grid',
  gridTemplateColumns: `repeat(auto-fit, minmax(min(${least}, 100%), 1fr))`,
  alignItems: 'start',
  gap: 12,
  flexShrink: 0,
})
const SHORT = pair('8.5rem')
const USUAL = pair('9.5rem')
const LONG: Style = { ...pair('18rem'), alignItems: 'end' }
