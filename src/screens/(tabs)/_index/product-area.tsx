/*
 * Lays out the category selector and the product tiles, and decides from the theme and the width
 * of the area whether the categories stand beside the tiles or above them. ProductArea works from
 * the load, also while it has no data yet, and passes the measures on to Tiles, which needs a
 * loaded tab. Tiles then sorts and narrows the products in memory, so a search or another category
 * needs no new read.
 */
import { type ComponentProps, type ReactNode, useMemo } from 'react'
import { useShallow } from 'zustand/react/shallow'
import { BackupReminder } from '../../../backup/backup-reminder'
import { useCartStore } from '../../../cashier/cart/cart-store'
import {
  CategoryBar,
  CategorySidebar,
  PlaceholderCategories,
  SIDEBAR_MIN_AREA,
  SIDEBAR_WIDTH,
} from '../../../cashier/tab/category-bar'
import { NoProducts } from '../../../cashier/tab/no-products'
import { PlaceholderTiles, ProductList } from '../../../cashier/tab/product-list'
import { type SortAndFilter, sortProducts, visibleProducts } from '../../../cashier/tab/visible-products'
import type { Product } from '../../../catalog/products/product-types'
import { type CashierView, cashierColumns, effectiveTile } from '../../../catalog/products/product-views'
import type { Load } from '../../../core/database/use-focus-load'
import type { Style } from '../../../theme/style'
import { usePosTheme } from '../../../theme/tokens'
import { Loaded } from '../../../ui/feedback/loaded'
import { Box } from '../../../ui/layout/box'
import { useLayout } from '../../../ui/layout/use-layout'
import type { CashierTab } from './load-cashier-tab'

interface ProductAreaProps extends SortAndFilter {
  load: Load<CashierTab>
  view: CashierView
  search: string
  categoryId: string
  onCategoryChange: (id: string) => void
  onPress: (product: Product) => void
  /** What lies over the products: the scan note and the cart bar. */
  children: ReactNode
}

/** The categories and the tiles, laid out as the look and the window ask. */
export function ProductArea(props: ProductAreaProps) {
  const { load, view, categoryId, onCategoryChange, children } = props
  const look = usePosTheme().cashier
  const { gridAreaWidth } = useLayout()
  // While a reload has no data yet, the earlier categories keep the selector and the tiles where
  // they are.
  const categories = (load.data ?? load.earlier)?.categories
  // By content: each load brings a new list, and every tile would be drawn again for it.
  const categoryIds = categories?.map(({ id }) => id).join('\n') ?? ''
  const hueOrder = useMemo(() => categoryIds.split('\n'), [categoryIds])
  // Null both before the categories are known and when the shop has none, so no empty selector is
  // drawn.
  const selector = categories?.length ? { categories, value: categoryId, onChange: onCategoryChange } : null
  // A look with a sidebar falls back to a bar of tabs above the tiles when the area is narrower
  // than SIDEBAR_MIN_AREA.
  const isBeside = look.categories === 'sidebar' && gridAreaWidth >= SIDEBAR_MIN_AREA
  // Unlike `isBeside`, this also asks for categories. While they load, a wide window therefore
  // shows neither a sidebar nor the placeholder bar.
  const hasSidebar = selector !== null && isBeside
  const kind = effectiveTile(view, look.tile)
  // The sidebar takes its width from the tiles, so it has to go off before the columns are worked
  // out.
  const columns = cashierColumns(kind, gridAreaWidth - (hasSidebar ? SIDEBAR_WIDTH : 0), look.columns)

  return (
    <>
      {!categories && !load.failed && !isBeside && <PlaceholderCategories />}
      {selector && !hasSidebar && (
        <CategoryBar
          {...selector}
          variant={look.categories === 'sidebar' ? 'tabs' : look.categories}
          hueOrder={hueOrder}
        />
      )}
      {/* The tiles take the place of the placeholders, with or without a line of categories: nothing slides. */}
      <Box key={categories ? 'tiles' : 'placeholders'} style={BODY}>
        {hasSidebar && <CategorySidebar {...selector} />}
        <Box style={TILES}>
          <Loaded
            load={load}
            keepEarlier
            frame={(failure) => (load.failed ? failure : <PlaceholderTiles columns={columns} />)}
          >
            {(tab) => <Tiles {...props} tab={tab} kind={kind} columns={columns} hueOrder={hueOrder} />}
          </Loaded>
        </Box>
        {children}
      </Box>
    </>
  )
}

type TilesProps = ProductAreaProps &
  Pick<ComponentProps<typeof ProductList>, 'kind' | 'columns' | 'hueOrder'> & { tab: CashierTab }

/**
 * A component of its own because its hooks need the loaded tab, which Loaded hands over only when
 * there is one.
 */
function Tiles({ tab, search, categoryId, sort, filter, kind, columns, hueOrder, onPress }: TilesProps) {
  const { pieceIds } = tab
  // Under any other filter the list has nothing to do with the cart.
  const cartProductIds = useCartStore(
    useShallow(({ cart }) => (filter === 'inCart' ? cart.lines.map(({ productId }) => productId) : [])),
  )
  // Sorted apart from the narrowing below, so that typing in the search does not sort the whole
  // catalogue again.
  const sorted = useMemo(() => sortProducts(tab.products, sort), [tab.products, sort])
  // `cartProductIds` can stand among the dependencies because useShallow returns the same array
  // while the ids are equal: a changed quantity in the cart does not run this again.
  const products = useMemo(
    () => visibleProducts(sorted, { search, categoryId, filter, cartProductIds, pieceIds }),
    [sorted, search, categoryId, filter, cartProductIds, pieceIds],
  )
  // A filter counts as narrowing only if there are products to filter. In an empty shop it leaves
  // this false, so that NoProducts does not blame the filter.
  const isNarrowed = search !== '' || categoryId !== '' || (filter !== 'all' && sorted.length > 0)
  // `choice` joins the four settings into one text, which differs as soon as one of them does. The
  // reminder is hidden by style during a search and not removed, so it stays mounted.
  return (
    <ProductList
      {...{ products, kind, columns, hueOrder, onPress }}
      choice={[search, categoryId, sort, filter].join('\n')}
      head={<BackupReminder hasData={tab.hasData} style={search ? HIDDEN : ABOVE_TILES} />}
      empty={<NoProducts isNarrowed={isNarrowed} offersDemo={tab.offersDemo} />}
    />
  )
}

/**
 * The relative position makes this box the frame for the children that lie over the tiles, and
 * `isolate` keeps their stacking order within it.
 */
const BODY: Style = {
  flex: 1,
  minHeight: 0,
  flexDirection: 'row',
  position: 'relative',
  isolation: 'isolate',
}
const ABOVE_TILES: Style = { marginBottom: 12 }
// Above the keyboard it would take all the room of what was found.
const HIDDEN: Style = { display: 'none' }
/**
 * Without `minHeight: 0` a flex item does not shrink below its content on the web, and a long list
 * would push past the box instead of scrolling in it.
 */
const TILES: Style = { flex: 1, minHeight: 0 }
