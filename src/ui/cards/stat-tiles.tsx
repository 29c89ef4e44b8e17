import type { Style } from '../../theme/style'
import { Box, Row } from '../layout/box'
import { colorStyle } from '../layout/color-style'
import { type Tone, useTonePair } from '../layout/tone'
import { Icon, type IconName } from '../pictures/icon'
import { AppText } from '../text/app-text'
import { FitText } from '../text/fit-text'
import { Card } from './card'

interface Stat {
  label: string
  /** As it is to be read; it shrinks to its tile. */
  value: string
  caption?: string | undefined
  icon?: IconName
  tone?: Tone | undefined
}

/** A few figures side by side, each on a small card; they wrap where the page is narrow. */
export function StatTiles({ stats, min = 140 }: { stats: readonly Stat[]; min?: number }) {
  const endsInFigure = stats.every(({ caption }) => !caption)
  return (
    <Row style={TILES}>
      {stats.map((stat) => (
        <Box key={stat.label} frame={{ flex: `1 1 ${min}px` }}>
          <StatTile {...stat} endsInFigure={endsInFigure} />
        </Box>
      ))}
    </Row>
  )
}

function StatTile({ label, value, caption, icon, tone, endsInFigure }: Stat & { endsInFigure: boolean }) {
  const { fg } = useTonePair(tone ?? 'neutral')
  return (
    <Card style={TILE}>
      <Row style={[NAME, endsInFigure && FILLING]}>
        {icon && <Icon name={icon} size={16} color={fg} />}
        <AppText variant="caption" tone="secondary">
          {label}
        </AppText>
      </Row>
      <FitText variant="heading" minScale={0.6} text={value} style={tone && colorStyle(fg)} />
      {caption && (
        <AppText variant="caption" tone="muted">
          {caption}
        </AppText>
      )}
    </Card>
  )
}

const TILES: Style = { flexWrap: 'wrap', alignItems: 'stretch', gap: 8, flexShrink: 0 }
const TILE: Style = { flexGrow: 1, gap: 2, padding: '12px 16px' }
const NAME: Style = { gap: 6 }
// The figures stay on one line where only one of the names wraps.
const FILLING: Style = { flexGrow: 1 }
