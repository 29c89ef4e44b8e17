import { memo } from 'react'
import { qrMatrix } from '../../../print/images/qr-matrix'
import { QUIET_ZONE } from './table-qr-cards'
import { darkRuns } from './table-qr-sheet'

interface QrViewProps {
  value: string
  /** What the code is, for a screen reader. */
  label: string
  size?: number
}

/** Black on white in every theme, so that it can be scanned off the screen. */
export const QrView = memo(function QrView({ value, label, size = 200 }: QrViewProps) {
  const matrix = qrMatrix(value)
  const side = matrix.length + 2 * QUIET_ZONE
  const path = darkRuns(matrix).map(({ x, y, width }) => `M${x} ${y}h${width}v1h-${width}z`)
  return (
    <svg role="img" aria-label={label} width={size} height={size} viewBox={`0 0 ${side} ${side}`}>
      <rect width={side} height={side} fill="#fff" />
      <path d={path.join('')} fill="#000" shapeRendering="crispEdges" />
    </svg>
  )
})
