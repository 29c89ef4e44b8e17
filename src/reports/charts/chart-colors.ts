import type { ToneName } from '../../theme/colors/tones'
import { useTheme, useTones } from '../../theme/tokens'

/** What charts draw with, in the running look. */
export function useChartColors() {
  const theme = useTheme()
  return {
    line: theme.accent,
    lineStrong: theme.accentStrong,
    grid: theme.cardBorder,
    axis: theme.border,
    label: theme.textMuted,
    text: theme.text,
    track: theme.surfaceHigh,
    positive: theme.success,
    negative: theme.danger,
  }
}

/** Neighbours differ also to eyes that mix up red and green. */
const SERIES_TONES: readonly ToneName[] = [
  'blue',
  'orange',
  'teal',
  'pink',
  'amber',
  'violet',
  'green',
  'slate',
]

/** A colour for each of so many series; they repeat after eight. */
export function useSeriesColors(count = SERIES_TONES.length): string[] {
  const toneOf = useTones()
  return Array.from(
    { length: count },
    (_, index) => toneOf(SERIES_TONES[index % SERIES_TONES.length] ?? 'slate').fg,
  )
}
