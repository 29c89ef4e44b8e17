import type { PosTheme } from '../../theme/look'

export const CASHIER_VIEWS = ['theme', 'thumbnail', 'list', 'compact'] as const
export const PRODUCT_VIEWS = ['list', 'grid', 'compact'] as const

export type CashierView = (typeof CASHIER_VIEWS)[number]
export type ProductView = (typeof PRODUCT_VIEWS)[number]

/** How a product is drawn on the cashier's grid. */
export type TileKind = PosTheme['cashier']['tile'] | 'list' | 'dense'

/** Reads a stored view; an unknown one follows the look. */
export const cashierViewOf = (stored: string): CashierView =>
  CASHIER_VIEWS.find((view) => view === stored) ?? 'theme'

export const productViewOf = (stored: string): ProductView =>
  PRODUCT_VIEWS.find((view) => view === stored) ?? 'list'

export function effectiveTile(view: CashierView, lookTile: PosTheme['cashier']['tile']): TileKind {
  switch (view) {
    case 'thumbnail':
      return 'photo'
    case 'list':
      return 'list'
    case 'compact':
      return 'dense'
    case 'theme':
      return lookTile
  }
}

/** Whether a product fills a whole line. */
export const isRowLayout = (tile: TileKind) => tile === 'row' || tile === 'list' || tile === 'dense'

/** The columns of the cashier's grid; the look may ask for one more or one less. */
export function cashierColumns(tile: TileKind, width: number, offset: number): number {
  if (isRowLayout(tile)) return width >= 900 ? 2 : 1
  const columns = width >= 900 ? 5 : width >= 640 ? 4 : width >= 480 ? 3 : 2
  return Math.max(width >= 340 ? 2 : 1, columns + offset)
}

/** The columns of the product list's grid on a narrow window. */
export const productGridColumns = (width: number) => (width >= 900 ? 4 : width >= 600 ? 3 : 2)
