import type { Style } from '../../theme/style'
import { Box } from '../layout/box'
import { type Tone, useTonePair } from '../layout/tone'

/** Colours the left edge of the card around it, which is `STRIPED`. */
export function Stripe({ tone }: { tone: Tone }) {
  return <Box style={EDGE} frame={{ backgroundColor: useTonePair(tone).fg }} />
}

export const STRIPED: Style = { position: 'relative', overflow: 'hidden', paddingLeft: 20 }

const EDGE: Style = { position: 'absolute', inset: '0 auto 0 0', width: 4 }
