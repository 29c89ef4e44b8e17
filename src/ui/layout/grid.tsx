import type { ReactNode } from 'react'
import { Spacing } from '../../theme/scales'
import type { StyleInput } from '../../theme/style'
import { Box } from './box'

interface GridProps {
  children: ReactNode
  /** The least width of a cell. */
  min?: number
  /** The most columns. */
  max?: number
  gap?: number
  style?: StyleInput
}

/** Equal cells, as many side by side as fit; for long lists take `GridList`. */
export function Grid({ children, min = 320, max = 4, gap = Spacing.md, style }: GridProps) {
  // Cells at least as wide as an equal share of the most columns: so there are never more of them.
  const share = `(100% - ${gap * (max - 1)}px) / ${max} - 0.05px`
  return (
    <Box
      style={[GRID, style]}
      frame={{
        gap,
        gridTemplateColumns: `repeat(auto-fill, minmax(min(100%, max(${min}px, ${share})), 1fr))`,
      }}
    >
      {children}
    </Box>
  )
}

const GRID = { display: 'grid' } as const
