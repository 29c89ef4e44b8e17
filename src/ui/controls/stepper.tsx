import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Row } from '../layout/box'
import { Icon } from '../pictures/icon'
import { AppText } from '../text/app-text'
import { PressableScale } from './pressable-scale'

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
  const styles = useStyles()
  return (
    <Row style={ROW}>
      <PressableScale
        aria-label={lessLabel}
        disabled={!canLess}
        onPress={onLess}
        style={[styles.button, !canLess && INACTIVE]}
      >
        <Icon name="remove" size={20} />
      </PressableScale>
      {typeof value === 'string' ? (
        <AppText variant="heading" role="status" style={QUANTITY}>
          {value}
        </AppText>
      ) : (
        value
      )}
      <PressableScale
        aria-label={moreLabel}
        disabled={!canMore}
        onPress={onMore}
        style={[styles.button, !canMore && INACTIVE]}
      >
        <Icon name="add" size={20} />
      </PressableScale>
    </Row>
  )
}

const ROW: Style = { gap: 4, flexShrink: 0 }
const QUANTITY: Style = { minWidth: 44, textAlign: 'center' }
const INACTIVE: Style = { opacity: 0.4 }

const useStyles = makeStyles(({ c, r, bw }) => ({
  button: {
    width: 44,
    height: 44,
    borderRadius: r.md,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    color: c.accent,
    backgroundColor: c.accentSoft,
    // The soft fill alone is as light as the page.
    border: `${Math.max(1, bw.hair)}px solid color-mix(in srgb, ${c.accent} 45%, transparent)`,
  },
}))
