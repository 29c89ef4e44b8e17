import type { ReactNode } from 'react'
import type { Style, StyleInput } from '../../theme/style'
import { Box } from '../layout/box'
import { classNameOf } from '../layout/class-name'

interface PressableCardProps {
  /** What a press does, for a screen reader: as a rule the name of the record. */
  label: string
  onPress: () => void
  style?: StyleInput
  children: ReactNode
}

/** A card that can be tapped and holds buttons of its own, which a `PressableScale` may not. */
export function PressableCard({ label, onPress, style, children }: PressableCardProps) {
  return (
    <Box
      style={[CARD, style]}
      onClick={(event) => {
        if (!isOwnControl(event.target, event.currentTarget)) onPress()
      }}
    >
      <button type="button" aria-label={label} data-card-surface className={classNameOf(SURFACE)} />
      {children}
    </Box>
  )
}

/** Whether the press belongs to a control inside the card. */
function isOwnControl(target: EventTarget, card: Element): boolean {
  const control = target instanceof Element ? target.closest('button, a, input, textarea') : null
  return control !== null && card.contains(control) && !control.hasAttribute('data-card-surface')
}

const CARD: Style = { position: 'relative', cursor: 'pointer', userSelect: 'none' }
// It lies over the plain content of the card and under whatever is placed after it.
const SURFACE: Style = {
  position: 'absolute',
  inset: 0,
  borderRadius: 'inherit',
  transition: 'background-color 120ms',
  ':active': { backgroundColor: 'rgba(127,127,127,0.16)' },
}
