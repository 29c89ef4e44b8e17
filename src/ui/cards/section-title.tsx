import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { Box, Row } from '../layout/box'
import { AppText } from '../text/app-text'

interface SectionTitleProps {
  title: string
  /** A line of explanation under it. */
  body?: string | undefined
  /** At the end of the line: a count, a chip or a link. */
  trailing?: ReactNode
}

/** The heading of a part of a page. */
export function SectionTitle({ title, body, trailing }: SectionTitleProps) {
  return (
    <Row style={LINE}>
      <Box style={TEXTS}>
        <AppText as="h2" variant="heading">
          {title}
        </AppText>
        {body && (
          <AppText variant="caption" tone="secondary">
            {body}
          </AppText>
        )}
      </Box>
      {trailing}
    </Row>
  )
}

const LINE: Style = { gap: 12, flexShrink: 0 }
const TEXTS: Style = { flex: 1, gap: 2 }
