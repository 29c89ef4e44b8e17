/*
 * Draws a tinted box with a time in bold and whatever children the caller passes below it, both of
 * its colors taken from the info tone.
 */
import type { ReactNode } from 'react'
import { textSize } from '../../theme/fonts'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../../ui/layout/box'
import { useTonePair } from '../../ui/layout/tone'
import { AppText } from '../../ui/text/app-text'

/** The span of a booking at the head of its row, with small remarks under it. */
export function TimeBlock({ time, children }: { time: string; children?: ReactNode }) {
  const { fg, bg } = useTonePair('info')
  return (
    <Box style={useStyles().block} frame={{ color: fg, backgroundColor: bg }}>
      <AppText variant="label" style={TIME}>
        {time}
      </AppText>
      {children}
    </Box>
  )
}

/**
 * The label takes its color from the box around it, and a span stays on one line.
 */
const TIME: Style = { color: 'inherit', fontWeight: '700', whiteSpace: 'nowrap' }

/**
 * The block keeps its width when the row is tight, and stretches to the height of the row.
 */
const useStyles = makeStyles(({ r }) => ({
  block: {
    width: textSize(112),
    flexShrink: 0,
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    textAlign: 'center',
    gap: 2,
    padding: '8px 4px',
    borderRadius: r.md,
  },
}))
