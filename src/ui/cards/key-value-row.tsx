import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { Box, Row } from '../layout/box'
import { AppText, type TextTone } from '../text/app-text'

interface KeyValueRowProps {
  label: string
  /** A text, or something of the caller's such as a chip. */
  value: ReactNode
  /** A small line under the label. */
  caption?: string | undefined
  /** For the total. */
  strong?: boolean
  /** Of the value. */
  tone?: TextTone | undefined
}

/** A fact or a sum: its name at the left, its value at the right. */
export function KeyValueRow({ label, value, caption, strong = false, tone }: KeyValueRowProps) {
  return (
    <Row style={LINE}>
      <Box style={NAME}>
        <AppText variant={strong ? 'label' : 'body'} tone={strong ? 'default' : 'secondary'}>
          {label}
        </AppText>
        {caption && (
          <AppText variant="caption" tone="muted">
            {caption}
          </AppText>
        )}
      </Box>
      {typeof value === 'string' || typeof value === 'number' ? (
        <AppText selectable variant={strong ? 'heading' : 'label'} tone={tone} style={VALUE}>
          {value}
        </AppText>
      ) : (
        value
      )}
    </Row>
  )
}

const LINE: Style = { gap: 12, alignItems: 'baseline', flexShrink: 0 }
// The name gives way first, down to its longest word: an amount broken in two is misread.
const NAME: Style = { flex: 1, minWidth: 'min-content' }
const VALUE: Style = { maxWidth: '68%', textAlign: 'end' }
