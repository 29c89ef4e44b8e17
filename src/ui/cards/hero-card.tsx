import type { ReactNode } from 'react'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box, Row } from '../layout/box'
import { HeroGradient } from '../page/hero-gradient'
import { AppText } from '../text/app-text'
import { FitText } from '../text/fit-text'

interface HeroCardProps {
  label: string
  /** As it is to be read: `formatRupiah(total)`. It shrinks to its line. */
  value: string
  /** One line or several. */
  caption?: string | readonly string[] | undefined
  /** Beside the label, such as a `StatusChip`. */
  trailing?: ReactNode
  /** Smaller figures, side by side under the large one. */
  figures?: readonly { label: string; value: string }[]
  /** As low as it can be, where keys under it need the room; of a `'line'`, the value stands beside the label. */
  compact?: boolean | 'line'
  children?: ReactNode
  style?: StyleInput
}

/** The one figure that a page is about. */
export function HeroCard({
  label,
  value,
  caption,
  trailing,
  figures,
  compact,
  children,
  style,
}: HeroCardProps) {
  const styles = useStyles()
  const isLine = compact === 'line'
  const figure = (
    <FitText variant={compact ? 'title' : 'display'} minScale={0.5} text={value} style={styles.strong} />
  )
  return (
    <HeroGradient style={[styles.card, style, compact && COMPACT]}>
      <Row style={TOP}>
        <AppText variant="label" style={styles.muted}>
          {label}
        </AppText>
        {trailing && <Box style={TRAILING}>{trailing}</Box>}
        {isLine && <Box style={BESIDE}>{figure}</Box>}
      </Row>
      {!isLine && figure}
      {[caption || []].flat().map((line) => (
        <AppText key={line} variant="caption" style={styles.muted}>
          {line}
        </AppText>
      ))}
      {figures && (
        <Row style={FIGURES}>
          {figures.map((figure) => (
            <Box key={figure.label}>
              <AppText variant="caption" style={styles.muted}>
                {figure.label}
              </AppText>
              <AppText variant="label" style={styles.strong}>
                {figure.value}
              </AppText>
            </Box>
          ))}
        </Row>
      )}
      {children}
    </HeroGradient>
  )
}

const COMPACT: Style = { padding: '6px 16px', gap: 0 }
const TOP: Style = { gap: 12, justifyContent: 'space-between' }
const BESIDE: Style = { flexShrink: 0, maxWidth: '65%' }
const TRAILING: Style = { flexShrink: 0 }
const FIGURES: Style = { flexWrap: 'wrap', gap: '8px 24px', paddingTop: 8, alignItems: 'flex-start' }

const useStyles = makeStyles(({ c, r }) => ({
  card: { borderRadius: r.lg, padding: 20, gap: 4 },
  muted: { color: c.onHeroMuted },
  strong: { color: c.onHero },
}))
