/*
 * Lays out a name at the start and its figure at the end of one row, and joins both with the sub
 * line into a single spoken label. The lines between rows live in a hook of their own, exported so
 * that other parts of a section can draw the same ones.
 */
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box, Row } from '../../ui/layout/box'
import { AppText } from '../../ui/text/app-text'
import { type FigureTone, useFigureTones } from './figure-tone'

interface ValueRowProps {
  label: string
  value: string
  /**
   * An empty string counts as none: it drops out of both the row and the spoken label.
   */
  sub?: string | undefined
  /** For a result, under a line. */
  strong?: boolean
  tone?: FigureTone | undefined
}

/** One named figure in a section. */
export function ValueRow({ label, value, sub, strong = false, tone = 'default' }: ValueRowProps) {
  const rules = useRowRules()
  const tones = useFigureTones()
  return (
    <Row
      data-value-row
      role="group"
      aria-label={`${label}: ${value}${sub ? `, ${sub}` : ''}`}
      style={[ROW, strong ? rules.total : rules.row]}
    >
      <Box style={NAME}>
        <AppText variant="label">{label}</AppText>
        {sub && (
          <AppText variant="caption" tone="muted">
            {sub}
          </AppText>
        )}
      </Box>
      <AppText variant="label" style={[VALUE, tones[tone]]}>
        {value}
      </AppText>
    </Row>
  )
}

/** The lines between the rows of a section. */
export const useRowRules = makeStyles(({ c }) => ({
  head: { borderBottom: `1px solid ${c.border}` },
  row: { borderBottom: `0.5px solid ${c.cardBorder}` },
  total: { borderTop: `1px solid ${c.border}` },
}))

const ROW: Style = { gap: 8, paddingBlock: 8 }
const NAME: Style = { flex: 1, gap: 1 }
/**
 * A long figure stops at 60% of the row, so the name keeps space beside it.
 */
const VALUE: Style = { maxWidth: '60%', textAlign: 'end' }
