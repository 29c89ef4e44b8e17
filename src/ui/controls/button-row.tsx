import { Children, type ReactNode } from 'react'
import type { Style } from '../../theme/style'
import { Box } from '../layout/box'

/** Buttons side by side, equally wide; why one of them failed stands below them all. */
export function ButtonRow({ children }: { children: ReactNode }) {
  const buttons = Children.toArray(children)
  return (
    <Box style={ROW} frame={{ gridTemplateColumns: `repeat(${buttons.length}, minmax(0, 1fr))` }}>
      {buttons}
    </Box>
  )
}

// Dense, so that the button after a failed one does not go below its error.
// Their labels have the width that one alone gives to its margins.
const ROW: Style = { display: 'grid', gridAutoFlow: 'row dense', gap: 8, '--button-margin': '8px' }
