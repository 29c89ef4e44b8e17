import type { CSSProperties } from 'react'
import { cellWidth, columnsFor } from '../../ui/layout/layout'

export const KPI_GAP = 8
export const KPI_HEIGHT = 104

/** How many cards share a row, so that the rows are about equally full; 0 stands for the two of a phone. */
export function kpisPerRow(width: number, count: number, gap: number): number {
  const columns = columnsFor(width, 200, 4, gap)
  return columns < 3 || count === 0 ? 0 : Math.ceil(count / Math.ceil(count / columns))
}

/** The size of one of `count` cards in a wrapping row. Only a phone gives a wide card a row of its own. */
export function kpiCell(width: number, count: number, isWide = false): CSSProperties {
  const perRow = kpisPerRow(width, count, KPI_GAP)
  if (perRow > 0) return { flexGrow: 1, flexBasis: cellWidth(width, perRow, KPI_GAP) }
  return { flexGrow: 1, flexBasis: isWide ? '100%' : '46%' }
}
