/*
 * Wraps samples in a section with a muted caption above them.
 */
import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { Box } from '../layout/box'
import { AppText } from '../text/app-text'

/** A named group of samples. */
export function Sample({ title, children, style }: { title: string; children: ReactNode; style?: Style }) {
  // The caller's style follows BODY in the list, so the switch rows can ask for a gap of 0 instead
  // of 12.
  return (
    <Box as="section" style={SAMPLE}>
      <AppText variant="caption" tone="muted">
        {title}
      </AppText>
      <Box style={[BODY, style]}>{children}</Box>
    </Box>
  )
}

const SAMPLE: Style = { gap: 8 }
const BODY: Style = { gap: 12 }
