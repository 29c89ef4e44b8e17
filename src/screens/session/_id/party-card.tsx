/*
 * Draws the frame that bookings and waitlist entries share, with the name and a chip in the head
 * and the caller's content below. It keeps no state.
 */
import type { ReactNode } from 'react'
import type { Style } from '../../../theme/style'
import { Card, type Outline } from '../../../ui/cards/card'
import { Box, Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'

interface PartyCardProps {
  /**
   * A dash stands in for null, both in the visible head and in the label of the group.
   */
  name: string | null
  chip: ReactNode
  outline?: Outline | false
  /** It holds no seats any more. */
  isDimmed?: boolean
  children: ReactNode
}

/** A customer with their seats, and what can be done for them. */
export function PartyCard({ name, chip, outline = false, isDimmed = false, children }: PartyCardProps) {
  return (
    <Box role="group" aria-label={name ?? '-'}>
      <Card outline={outline} style={isDimmed && DIMMED}>
        <Row style={HEAD}>
          <AppText variant="label">{name ?? '-'}</AppText>
          {chip}
        </Row>
        {children}
      </Card>
    </Box>
  )
}

/**
 * Wrapping lets the chip move below a long name.
 */
const HEAD: Style = { justifyContent: 'space-between', flexWrap: 'wrap', gap: 8 }
const DIMMED: Style = { opacity: 0.6 }
