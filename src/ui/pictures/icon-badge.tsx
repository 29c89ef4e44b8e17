/*
 * The disc sets the foreground as its text colour, and the icon, which is given none, takes it
 * over through `currentColor`. At the default 40 the symbol measures 21.
 */
import type { Style } from '../../theme/style'
import { Box } from '../layout/box'
import { type Tone, useTonePair } from '../layout/tone'
import { Icon, type IconName } from './icon'

interface IconBadgeProps {
  icon: IconName
  tone?: Tone | undefined
  /** The diameter. */
  size?: number
}

/** A symbol on a disc of its own pale colour. */
export function IconBadge({ icon, tone = 'accent', size = 40 }: IconBadgeProps) {
  const { fg, bg } = useTonePair(tone)
  return (
    <Box style={DISC} frame={{ width: size, height: size, color: fg, backgroundColor: bg }}>
      <Icon name={icon} size={Math.round(size * 0.52)} />
    </Box>
  )
}

const DISC: Style = { borderRadius: '50%', flexShrink: 0, alignItems: 'center', justifyContent: 'center' }
