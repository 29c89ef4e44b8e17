import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { Row } from '../layout/box'
import { AppText } from '../text/app-text'
import { IconButton } from './icon-button'

interface StepperProps {
  /** The quantity as text, or a field to type it into. */
  value: ReactNode
  onLess: () => void
  onMore: () => void
  lessLabel: string
  moreLabel: string
  /** False at the smallest and at the largest quantity. */
  canLess?: boolean
  canMore?: boolean
}

/** A quantity between a minus and a plus. */
export function Stepper({
  value,
  onLess,
  onMore,
  lessLabel,
  moreLabel,
  canLess = true,
  canMore = true,
}: StepperProps) {
  return (
    <Row style={ROW}>
      <IconButton variant="soft" icon="remove" label={lessLabel} disabled={!canLess} onPress={onLess} />
      {typeof value === 'string' ? (
        <AppText variant="heading" role="status" style={QUANTITY}>
          {value}
        </AppText>
      ) : (
        value
      )}
      <IconButton variant="soft" icon="add" label={moreLabel} disabled={!canMore} onPress={onMore} />
    </Row>
  )
}

const ROW: Style = { gap: 4, flexShrink: 0 }
const QUANTITY: Style = { minWidth: 44, textAlign: 'center' }
