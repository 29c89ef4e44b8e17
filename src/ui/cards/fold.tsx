import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { PressableScale } from '../controls/pressable-scale'
import { AppText } from '../text/app-text'
import { Card } from './card'

interface FoldProps {
  title: string
  isOpen: boolean
  onToggle: (isOpen: boolean) => void
  children: ReactNode
}

/** A card that shows only its title until it is tapped. */
export function Fold({ title, isOpen, onToggle, children }: FoldProps) {
  return (
    <Card>
      <PressableScale aria-expanded={isOpen} onPress={() => onToggle(!isOpen)} style={HEAD}>
        <AppText variant="label">{title}</AppText>
        <AppText aria-hidden="true" variant="heading" tone="accent">
          {isOpen ? '−' : '+'}
        </AppText>
      </PressableScale>
      {isOpen && children}
    </Card>
  )
}

// It reaches to the edges of the card, so that all of a closed one takes the tap.
const HEAD: Style = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'space-between',
  gap: 12,
  margin: -16,
  padding: 16,
  borderRadius: 'inherit',
}
