/*
 * Lays the products out as a grid, with one renderer for the three views. The caller passes the
 * ids chosen so far, and each product is told whether its own id is among them. The view and the
 * measured layout decide the column settings, and scrolling is reported to the page header's
 * store.
 */
import { type ReactNode, useCallback } from 'react'
import type { Product } from '../../../catalog/products/product-types'
import { type ProductView, productGridColumns } from '../../../catalog/products/product-views'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { EmptyState } from '../../../ui/feedback/empty-state'
import { columnsFor, type LayoutInfo, WIDE_MAX_WIDTH } from '../../../ui/layout/layout'
import { useLayout } from '../../../ui/layout/use-layout'
import { GridList } from '../../../ui/lists/grid-list'
import { useScrollReport } from '../../../ui/page/page-header-store'
import { ProductItem, type ProductItemProps } from './product-item'

interface ProductListProps extends Omit<ProductItemProps, 'product' | 'selected'> {
  products: readonly Product[]
  selection: readonly string[]
  header: ReactNode
}

/** The products in one of the three views. */
export function ProductList({ products, header, ...each }: ProductListProps) {
  const { view, hueOrder, lowDefault, selection, onPress, onLongPress } = each
  const t = useT()
  const layout = useLayout()
  const reportScroll = useScrollReport()
  // Everything the row reads is in the dependency list, so a changed selection yields a new
  // function and the rows can show it. A prop added to the item must be added there too, or rows
  // keep the old value.
  const renderItem = useCallback(
    (product: Product) => (
      <ProductItem
        product={product}
        view={view}
        hueOrder={hueOrder}
        lowDefault={lowDefault}
        selected={selection.includes(product.id)}
        onPress={onPress}
        onLongPress={onLongPress}
      />
    ),
    [view, hueOrder, lowDefault, selection, onPress, onLongPress],
  )
  return (
    <GridList
      {...columnsOf(view, layout)}
      gap={8}
      data={products}
      keyExtractor={idOf}
      renderItem={renderItem}
      header={header}
      empty={<EmptyState compact art="search" title={t('products.noResults')} />}
      onScroll={reportScroll}
      contentStyle={CONTENT}
    />
  )
}

/**
 * List and compact hand the grid a minimum width and a cap, while the remaining view gives it a
 * fixed count. The 32 taken off is the 16px side padding of CONTENT twice, and the last 8 equals
 * the grid's gap, so these must change together.
 */
function columnsOf(view: ProductView, { wide, contentWidth, gridAreaWidth }: LayoutInfo) {
  if (view === 'list') return { minColumnWidth: 340, maxColumns: 3 }
  if (view === 'compact') return { minColumnWidth: 300, maxColumns: 4 }
  const width = Math.min(contentWidth, WIDE_MAX_WIDTH) - 32
  return { columns: wide ? columnsFor(width, 180, 6, 8) : productGridColumns(gridAreaWidth) }
}

const idOf = (product: Product) => product.id

/**
 * The deep bottom padding lets the last row scroll clear of a bar floating over the list.
 */
const CONTENT: Style = { padding: '16px 16px 120px' }
