import type { Style } from '../../theme/style'
import { Box, Row } from '../layout/box'
import { AppText } from '../text/app-text'
import { FitText } from '../text/fit-text'
import { IconButton } from './icon-button'

interface PeriodStepperProps {
  /** The day or month that is shown. */
  title: string
  subtitle?: string | undefined
  onPrevious: () => void
  onNext: () => void
  /** For a screen reader; the name of the neighbouring period will do. */
  previousLabel: string
  nextLabel: string
  canNext?: boolean
}

/** Leafs through days or months. */
export function PeriodStepper(props: PeriodStepperProps) {
  const { title, subtitle, onPrevious, onNext, previousLabel, nextLabel, canNext = true } = props
  return (
    <Row style={LINE}>
      <IconButton variant="outlined" icon="chevron-back" label={previousLabel} onPress={onPrevious} />
      <Box role="status" style={TEXTS}>
        {/* A second line would move the arrows under the thumb that leafs. */}
        <FitText variant="heading" text={title} minScale={0.6} />
        {subtitle && (
          <AppText variant="caption" tone="secondary">
            {subtitle}
          </AppText>
        )}
      </Box>
      <IconButton
        variant="outlined"
        icon="chevron-forward"
        label={nextLabel}
        onPress={onNext}
        disabled={!canNext}
      />
    </Row>
  )
}

const LINE: Style = { gap: 8, flexShrink: 0 }
const TEXTS: Style = { flex: 1, textAlign: 'center' }
