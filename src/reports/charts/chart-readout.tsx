import type { Style } from '../../theme/style'
import { Box, Row } from '../../ui/layout/box'
import { AppText } from '../../ui/text/app-text'

const READOUT_HEIGHT = 48

interface ChartReadoutProps {
  title?: string | undefined
  value?: string | undefined
  sub?: string | undefined
  /** The hint while nothing is picked. */
  idle?: string | undefined
}

/** The picked figure above a chart. It stands beside the picture: inside one, nothing is read aloud. */
export function ChartReadout({ title, value, sub, idle }: ChartReadoutProps) {
  return (
    <Row aria-live="polite" aria-atomic style={BOX}>
      {title !== undefined && value !== undefined ? (
        <>
          <Box style={FIGURE}>
            <AppText variant="caption" tone="secondary" numberOfLines={1}>
              {title}
            </AppText>
            <AppText variant="heading" numberOfLines={1}>
              {value}
            </AppText>
          </Box>
          {sub && (
            <AppText variant="caption" tone="muted" numberOfLines={3} style={SUB}>
              {sub}
            </AppText>
          )}
        </>
      ) : (
        <AppText variant="caption" tone="muted" numberOfLines={2}>
          {idle}
        </AppText>
      )}
    </Row>
  )
}

// The height never changes, or the chart would move under the finger.
const BOX: Style = {
  height: `${READOUT_HEIGHT / 16}rem`,
  flexShrink: 0,
  gap: 8,
  paddingInline: 4,
  marginBottom: 8,
}
const FIGURE: Style = { gap: 2, flexShrink: 0, maxWidth: '100%' }
// Beside a long figure it grows upwards: an amount that is cut says nothing.
const SUB: Style = {
  flex: 1,
  alignSelf: 'flex-end',
  marginBottom: 3,
  fontSize: 12,
  lineHeight: 1.2,
  textAlign: 'end',
}
