/*
 * Loads the catalogue and shows it as a list with search, category and stock filters. The screen
 * component owns the data and the selection; the inner component owns the filter and narrows the
 * rows in steps, first by search and category, then by low stock. What a tap does depends on
 * whether something is selected: it toggles during a selection and otherwise opens the product for
 * users who may edit. A scanned code ends as search text in the same filter that typing changes.
 */
import { useCallback, useDeferredValue, useMemo, useState } from 'react'
import { findScanTarget } from '../../catalog/codes/scan-lookup'
import { unknownCode } from '../../catalog/codes/scan-note'
import { useScannedCodes } from '../../catalog/codes/scanned-codes'
import { readCatalogue } from '../../catalog/products/catalogue'
import { type Category, listCategories } from '../../catalog/products/category-store'
import { searchFromCategory, searchProducts } from '../../catalog/products/product-search'
import type { Product } from '../../catalog/products/product-types'
import { productViewOf } from '../../catalog/products/product-views'
import { needsReorder } from '../../catalog/stock/stock-rules'
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { hasFeature } from '../../core/edition/features'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore, useCan } from '../../core/shop/app-store'
import { useT, useTerm } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { Fab } from '../../ui/controls/fab'
import { EmptyState } from '../../ui/feedback/empty-state'
import { Loaded } from '../../ui/feedback/loaded'
import { Box } from '../../ui/layout/box'
import { TabHeader } from '../../ui/page/headers'
import { Screen } from '../../ui/page/screen'
import { type ProductFilter, ProductFilters } from './_products/product-filters'
import { ProductList } from './_products/product-list'
import { SelectionBar } from './_products/selection-bar'

/** The catalogue: to look through for everyone, and the way into it for who may edit it. */
export function ProductsScreen() {
  const t = useT()
  const navigate = useNavigate()
  const mayEdit = useCan('editCatalog')
  // Selecting serves only to print labels, so it needs both the permission and the feature.
  // Without either one, long press has no handler and the selection is empty.
  const hasLabels = mayEdit && hasFeature('labels')
  const catalogue = useFocusLoad(loadCatalogue)
  // The ids as they were tapped, in that order. Drawing and printing read the filtered selection
  // below instead, because an id in here may have become stale.
  const [picked, setPicked] = useState(NONE)
  // Another user may have unlocked the app since, and a product may be gone.
  const selection = useMemo(
    () => (hasLabels ? picked.filter((id) => catalogue.data?.ids.has(id)) : NONE),
    [hasLabels, picked, catalogue.data],
  )
  // Derived and not stored, so untoggling the last product ends the selection mode by itself.
  const isSelecting = selection.length > 0

  // The updater form needs nothing from the render, which lets the function keep its identity.
  // With [a, b] picked, toggling a leaves [b], and toggling c gives [a, b, c].
  const toggle = useCallback(
    (id: string) =>
      setPicked((ids) => (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id])),
    [],
  )
  // The add button uses this too, passing 'new' in place of an id.
  const open = useCallback((id: string) => navigate.push('products/[id]', { id }), [navigate])
  // Clearing first means that no selection is left on coming back. The ids still reach the label
  // page, since selection keeps this render's value: for p1 and p2 it gets id 'p1' and ids
  // 'p1,p2'.
  const printLabels = () => {
    setPicked(NONE)
    navigate.push('labels/[id]', { id: selection[0] ?? '', ids: selection.join(',') })
  }

  // useTerm is a hook called inside the JSX, so this return must not come to stand behind a
  // condition.
  return (
    <Screen padded={false} edges={['top']} header={<TabHeader title={useTerm('products')} />}>
      <Loaded load={catalogue} skeleton={SKELETON} frame={(standIn) => <Box style={PADDED}>{standIn}</Box>}>
        {({ products, categories }) =>
          products.length > 0 ? (
            <Catalogue
              products={products}
              categories={categories}
              selection={selection}
              onPress={isSelecting ? toggle : mayEdit ? open : undefined}
              onLongPress={hasLabels ? toggle : undefined}
            />
          ) : (
            <EmptyState
              art="products"
              title={t('products.emptyTitle')}
              body={t('products.emptyBody')}
              action={
                mayEdit && (
                  <Button
                    label={t('products.importCta')}
                    variant="secondary"
                    onPress={() => navigate.push('import-products')}
                  />
                )
              }
            />
          )
        }
      </Loaded>
      {isSelecting && (
        <SelectionBar count={selection.length} onCancel={() => setPicked(NONE)} onPrint={printLabels} />
      )}
      {!isSelecting && mayEdit && <Fab label={t('products.add')} onPress={() => open('new')} />}
    </Screen>
  )
}

interface CatalogueProps {
  products: readonly Product[]
  categories: readonly Category[]
  selection: readonly string[]
  /**
   * Undefined for a user who may not edit, whose tap then has nothing to run.
   */
  onPress: ((id: string) => void) | undefined
  onLongPress: ((id: string) => void) | undefined
}

/**
 * Selection and press handlers pass through to the list untouched. This is mounted only while
 * there are products, so the filter starts afresh once an emptied catalogue fills again.
 */
function Catalogue({ products, categories, ...list }: CatalogueProps) {
  const t = useT()
  const db = useDatabase()
  const view = useAppStore(({ settings }) => productViewOf(settings.productView))
  const lowDefault = useAppStore(({ settings }) => settings.lowStockDefault)
  const [filter, setFilter] = useState<ProductFilter>({ search: '', categoryId: '', stock: 'all' })
  // The letter is drawn first, the list after it.
  const search = useDeferredValue(filter.search)
  const hueOrder = useMemo(() => categories.map(({ id }) => id), [categories])
  // A chosen category that is gone from the list counts as not chosen; otherwise the rows would be
  // narrowed by something no chip stands for.
  const categoryId = hueOrder.includes(filter.categoryId) ? filter.categoryId : ''
  // Depends on the deferred text, so the render that draws a new letter can reuse the previous
  // result.
  const found = useMemo(
    () => searchFromCategory(products, search, categoryId),
    [products, search, categoryId],
  )
  // Counted among the found products, not the whole catalogue. If a search finds 5 and 2 of them
  // need reordering, the count is 2, and the list shows 2 or 5 depending on the stock choice.
  const low = useMemo(() => found.filter((product) => needsReorder(product, lowDefault)), [found, lowDefault])
  // The choice outlives a search that finds nothing low.
  const stock = low.length > 0 ? filter.stock : 'all'

  useScannedCodes(async (code) => {
    // The code of a variant or a pack stands in no list: its product is found by name.
    const isListed = searchProducts(products, code, null).length > 0
    // A listed code is searched as it is, any other by the name of the product it leads to.
    // Without a target this is undefined, and the scan is answered with the unknown code note.
    const found = isListed ? code : (await findScanTarget(db, code))?.product.name
    if (!found) return unknownCode(t, code)
    // Category and stock are reset along with the text, because either could hide the product just
    // scanned.
    setFilter({ search: found, categoryId: '', stock: 'all' })
    return null
  })

  // The search field gets the undeferred text, while category and stock are the corrected values.
  // A change is merged into the last filter, so the fields it doesn't name stay as they were.
  return (
    <ProductList
      {...list}
      products={stock === 'low' ? low : found}
      view={view}
      hueOrder={hueOrder}
      lowDefault={lowDefault}
      header={
        <ProductFilters
          view={view}
          filter={{ search: filter.search, categoryId, stock }}
          onChange={(change) => setFilter((last) => ({ ...last, ...change }))}
          categories={categories}
          lowCount={low.length}
        />
      }
    />
  )
}

/** Read when the tab comes into view; typing and the chips only narrow it. */
async function loadCatalogue(db: Statements) {
  // The two reads don't wait for each other, but if one fails the whole load fails.
  const [products, categories] = await Promise.all([readCatalogue(db), listCategories(db)])
  // The set spares the selection a walk through the products for each picked id.
  return { products, categories, ids: new Set(products.map(({ id }) => id)) }
}

/**
 * One shared array, so that clearing a selection that is already clear changes no state and a memo
 * sees the same value.
 */
const NONE: readonly string[] = []
const SKELETON = [72, 72, 72, 72, 72]
/**
 * The screen has no padding of its own, so what stands in for the list brings it along.
 */
const PADDED: Style = { flex: 1, padding: 16 }
