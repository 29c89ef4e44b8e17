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
    <Box aria-live="polite" aria-atomic style={BOX}>
      {title !== undefined && value !== undefined ? (
        <>
          <AppText variant="caption" tone="secondary" numberOfLines={1}>
            {title}
          </AppText>
          <Row style={FIGURES}>
            <AppText variant="heading" numberOfLines={1} style={VALUE}>
              {value}
            </AppText>
            {sub && (
              <AppText variant="caption" tone="muted" style={SUB}>
                {sub}
              </AppText>
            )}
          </Row>
        </>
      ) : (
        <AppText variant="caption" tone="muted" numberOfLines={2}>
          {idle}
        </AppText>
      )}
    </Box>
  )
}

// The height never changes, or the chart would move under the finger.
const BOX: Style = {
  height: `${READOUT_HEIGHT / 16}rem`,
  flexShrink: 0,
  justifyContent: 'center',
  gap: 2,
  paddingInline: 4,
}
const FIGURES: Style = { gap: 8, height: '1.625rem', flexShrink: 0 }
const VALUE: Style = { flexShrink: 0, maxWidth: '100%' }
// Beside a long figure it takes two close lines: an amount that is cut says nothing.
const SUB: Style = { fontSize: 12, lineHeight: 1.1, maxHeight: '2.4em', overflow: 'clip', marginTop: 3 }
