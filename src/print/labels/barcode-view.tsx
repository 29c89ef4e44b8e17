/*
 * Draws a barcode as one SVG path, with the bars that barsOf computes for the code.
 */
import { useMemo } from 'react'
import type { Style } from '../../theme/style'
import { classNameOf } from '../../ui/layout/class-name'
import { barsOf } from '../images/barcode'

/** A code's bars across the whole width. A code that has no symbol draws nothing. */
export function BarcodeView({ code, height = 44 }: { code: string; height?: number }) {
  const symbol = useMemo(() => symbolOrNull(code), [code])
  if (!symbol) return null
  // The view box is one unit high, and without a fixed aspect ratio the bars stretch to the given
  // height and the full width.
  return (
    <svg
      role="img"
      aria-label={code}
      height={height}
      viewBox={`0 0 ${symbol.width} 1`}
      preserveAspectRatio="none"
      className={classNameOf(SYMBOL)}
    >
      <path d={symbol.bars.map(({ x, width }) => `M${x} 0h${width}v1h${-width}z`).join('')} fill="#000000" />
    </svg>
  )
}

const QUIET_ZONE = 9

function symbolOrNull(code: string) {
  try {
    return barsOf(code, QUIET_ZONE)
  } catch {
    return null
  }
}

/**
 * Keeps black on white when the system forces its own colours.
 */
const SYMBOL: Style = { width: '100%', flexShrink: 0, backgroundColor: '#ffffff', forcedColorAdjust: 'none' }
