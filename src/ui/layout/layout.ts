import { clamp } from '../../core/format/numbers'

/** From this window width on, a rail replaces the tab bar and the cart stands beside the products. */
const TABLET_MIN_WIDTH = 900
/** Without the safe area below it. */
export const TAB_BAR_HEIGHT = 76
export const RAIL_WIDTH = 108
/** The widest column of a normal page. */
export const CONTENT_MAX_WIDTH = 760
/** The widest column of the pages that show lists and boards. */
export const WIDE_MAX_WIDTH = 1280

export interface LayoutInfo {
  wide: boolean
  /** The whole window. */
  width: number
  /** What the rail leaves. */
  contentWidth: number
  /** The cart beside the products; 0 on a narrow window. */
  panelWidth: number
  /** What rail and cart leave for the products. */
  gridAreaWidth: number
}

export function layoutFor(width: number): LayoutInfo {
  const wide = width >= TABLET_MIN_WIDTH
  const contentWidth = wide ? width - RAIL_WIDTH : width
  const panelWidth = wide ? clamp(Math.round(contentWidth * 0.36), 340, 440) : 0
  return { wide, width, contentWidth, panelWidth, gridAreaWidth: contentWidth - panelWidth }
}

/** How many cells of at least that width fit side by side. */
export function columnsFor(width: number, minCellWidth: number, maxColumns = 4, gap = 12): number {
  if (width <= 0) return 1
  return clamp(Math.floor((width + gap) / (minCellWidth + gap)), 1, maxColumns)
}

export function cellWidth(width: number, columns: number, gap = 12): number {
  return Math.floor((width - gap * (columns - 1)) / columns)
}
