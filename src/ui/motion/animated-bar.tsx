import { clamp } from '../../core/format/numbers'
import { Motion } from '../../theme/scales'
import type { StyleInput } from '../../theme/style'
import { useTheme } from '../../theme/tokens'
import { Box } from '../layout/box'
import { EASE_OUT } from './motion'

interface AnimatedBarProps {
  /** From 0 to 1. */
  value: number
  /** What the bar measures, for a screen reader. */
  label?: string
  color?: string
  trackColor?: string
  height?: number
  style?: StyleInput
}

/** A share or a progress; it moves to a new value and starts at its first one. */
export function AnimatedBar({ value, label, color, trackColor, height = 8, style }: AnimatedBarProps) {
  const theme = useTheme()
  const share = Number.isFinite(value) ? clamp(value, 0, 1) : 0
  const borderRadius = height / 2
  return (
    <Box
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(share * 100)}
      style={[TRACK, style]}
      frame={{ height, borderRadius, backgroundColor: trackColor ?? theme.surfaceHigh }}
    >
      <Box
        style={FILL}
        frame={{
          borderRadius,
          backgroundColor: color ?? theme.accent,
          transform: `translateX(${(share - 1) * 100}%)`,
        }}
      />
    </Box>
  )
}

const TRACK = { overflow: 'hidden', flexShrink: 0 } as const
const FILL = { height: '100%', transition: `transform ${Motion.slow + 200}ms ${EASE_OUT}` } as const
