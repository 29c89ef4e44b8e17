/*
 * Turns a tone into a foreground and background pair and derives the type size from the diameter:
 * the default 44 gives letters of 16.
 */
import { fontStyleOf } from '../../theme/fonts'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Box } from '../layout/box'
import { type Tone, useTonePair } from '../layout/tone'

interface AvatarProps {
  letters: string
  tone: Tone
  /** The diameter. */
  size?: number
}

/** A letter or two on a disc, beside the name that they stand for. */
export function Avatar({ letters, tone, size = 44 }: AvatarProps) {
  const { fg, bg } = useTonePair(tone)
  return (
    <Box
      aria-hidden="true"
      style={[DISC, useStyles().letters]}
      frame={{ width: size, height: size, fontSize: Math.round(size * 0.36), color: fg, backgroundColor: bg }}
    >
      {letters}
    </Box>
  )
}

const DISC: Style = { borderRadius: '50%', flexShrink: 0, alignItems: 'center', justifyContent: 'center' }

/**
 * The font belongs to the look of the theme, so it cannot stand in a constant as `DISC` does.
 */
const useStyles = makeStyles(({ look }) => ({ letters: fontStyleOf(look.font.family, look.font.label) }))
