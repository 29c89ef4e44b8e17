import type { ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { useCardStyles } from '../../ui/cards/card'
import { Box, Row } from '../../ui/layout/box'
import { AppText, type TextTone } from '../../ui/text/app-text'
import './report-columns.css'

/** The blocks of a report, one under the other; on a wide page its sections stand in pairs. */
export function ReportColumns({ children }: { children: ReactNode }) {
  return (
    <Row data-report-columns style={COLUMNS}>
      {children}
    </Row>
  )
}

interface ReportSectionProps {
  title?: string | undefined
  note?: string | undefined
  children: ReactNode
}

/** The card around a chart, a table or some value rows. */
export function ReportSection({ title, note, children }: ReportSectionProps) {
  const { card } = useCardStyles()
  return (
    <Box as="section" data-report-section aria-label={title} style={[card, SECTION]}>
      {title && (
        <AppText as="h2" variant="heading">
          {title}
        </AppText>
      )}
      {note && <ReportNote text={note} tone="secondary" />}
      {children}
    </Box>
  )
}

/** A footnote or a warning, inside a section or between sections. */
export function ReportNote({ text, tone = 'muted' }: { text: string; tone?: TextTone }) {
  return (
    <AppText as="p" variant="caption" tone={tone}>
      {text}
    </AppText>
  )
}

const COLUMNS: Style = { flexWrap: 'wrap', alignItems: 'flex-start', gap: 12 }
const SECTION: Style = { gap: 12 }
