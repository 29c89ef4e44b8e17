import {
  type StatusTone,
  statusColors,
  TONE_NAMES,
  type ToneName,
  type TonePair,
} from '../../theme/colors/tones'
import { useTheme, useTones } from '../../theme/tokens'

/** A state, which follows the palette, or one of the fixed hues. */
export type Tone = StatusTone | ToneName

export function useTonePair(tone: Tone): TonePair {
  const colors = useTheme()
  const hueOf = useTones()
  const hue = TONE_NAMES.find((name) => name === tone)
  return hue ? hueOf(hue) : statusColors(colors, tone)
}
