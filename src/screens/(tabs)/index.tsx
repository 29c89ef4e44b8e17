/*
 * Lays out the till: a header with search, the product shelf and, on wide layouts, a docked
 * checkout panel beside it. Search text, category, sort and filter are kept here and flow down to
 * ProductArea together with the load. Taps, camera scans and submitted searches go to useAdding,
 * which gives back the sheet, the note and the camera props that are drawn here. Further buttons,
 * strips and dialogs come in through slots. Strips, slot dialogs and the docked panel report
 * changes through onChanged, which reloads the tab.
 */
import { useCallback, useRef, useState } from 'react'
import { CustomItemDialog } from '../../cashier/add-sheets/custom-item-dialog'
import { useCartStore } from '../../cashier/cart/cart-store'
import { useNextCart } from '../../cashier/cart/use-next-cart'
import { CartBar } from '../../cashier/tab/cart-bar'
import { BandButton, CashierHeader } from '../../cashier/tab/cashier-header'
import { OpenAddSheet } from '../../cashier/tab/open-add-sheet'
import { SearchRow } from '../../cashier/tab/search-row'
import { useAdding } from '../../cashier/tab/use-adding'
import {
  countChoices,
  NO_SORT_OR_FILTER,
  PRODUCT_FILTERS,
  PRODUCT_SORTS,
  visibleProducts,
} from '../../cashier/tab/visible-products'
import { BarcodeScanner } from '../../catalog/codes/barcode-scanner'
import { ScanNotePlate } from '../../catalog/codes/scan-note-plate'
import { readCatalogue } from '../../catalog/products/catalogue'
import { cashierViewOf } from '../../catalog/products/product-views'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad, useReloadEachMinute } from '../../core/database/use-focus-load'
import { hasFeature } from '../../core/edition/features'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import { CheckoutPanel } from '../../sales/checkout/checkout-panel'
import { useKeepChoice } from '../../settings/keep-choice'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { SkipLink } from '../../ui/controls/skip-link'
import { Box } from '../../ui/layout/box'
import { Sections } from '../../ui/layout/sections'
import { useLayout } from '../../ui/layout/use-layout'
import { SortFilterSheet } from '../../ui/overlays/sort-filter-sheet'
import { Screen } from '../../ui/page/screen'
import { ErrorText } from '../../ui/text/error-text'
import { useSlots } from '../frame/slots'
import { loadCashierTab } from './_index/load-cashier-tab'
import { PendingButtons } from './_index/pending-buttons'
import { ProductArea } from './_index/product-area'

/** Where products go into the cart. The screen itself does not follow the cart, so that a tap draws little. */
export function CashierScreen() {
  const slots = useSlots('cashier')
  const cartSlots = useSlots('cart')
  const t = useT()
  const db = useDatabase()
  const styles = useStyles()
  const navigate = useNavigate()
  const { wide, panelWidth } = useLayout()
  // The view is read from the shop settings and has no local copy. A change goes out through
  // viewChoice.keep, and the error of that hook is shown below the header.
  const view = useAppStore(({ settings }) => cashierViewOf(settings.cashierView))
  const viewChoice = useKeepChoice()

  const expiryAlertDays = useAppStore(({ settings }) => settings.expiryAlertDays)
  const load = useFocusLoad(loadCashierTab, slots, expiryAlertDays)
  // While a new load has no data yet, the earlier result stands in, so the category chips and the
  // buttons do not vanish in between. It is still undefined before the first result, hence the
  // optional chaining below.
  const tab = load.data ?? load.earlier
  const [revision, setRevision] = useState(0)
  // Taken out of the load object so that onChanged depends on the function alone and not on an
  // object that changes with the data. The reload each minute is switched off with null when no
  // slot supplies buttons.
  const { reload } = load
  // Playing time runs out and rentals fall due while the till just stands there.
  useReloadEachMinute(slots.buttons ? reload : null)
  // Does two things, because the strips are not drawn from the tab's data alone: the raised
  // revision tells them that something changed, and the reload refreshes the tab. The promise of
  // the reload is deliberately not awaited.
  const onChanged = useCallback(() => {
    setRevision((count) => count + 1)
    void reload()
  }, [reload])

  const [search, setSearch] = useState('')
  // Holds the last chip chosen, which may no longer exist. Code below must use categoryId, which
  // is checked against the loaded categories, or the shelf would be narrowed by a category nobody
  // can see.
  const [chosenCategory, setCategory] = useState('')
  // A category that was deleted meanwhile has no chip left to show that it is chosen.
  const categoryId = tab?.categories.some(({ id }) => id === chosenCategory) ? chosenCategory : ''
  // Sort and filter share one object, the same shape the sheet takes as its value. When the next
  // cart begins only an 'inCart' filter is put back to 'all'; the chosen sort stays.
  const [order, setOrder] = useState(NO_SORT_OR_FILTER)
  // No product is in a new cart: the filter would leave an empty shelf.
  useNextCart(() => order.filter === 'inCart' && setOrder({ ...order, filter: 'all' }), { orEmptied: true })
  // One state for both dialogs, so that they can never be open at the same time.
  const [dialog, setDialog] = useState<'custom' | 'sort' | null>(null)
  const closeDialog = () => setDialog(null)

  // Filled only on wide layouts, where the docked panel is drawn. There the skip link moves the
  // focus into the panel, which its tabIndex of -1 allows without making it a stop for the Tab
  // key. On narrow layouts the link opens the cart page instead.
  const dock = useRef<HTMLDivElement>(null)
  const goToCart = () => (wide ? dock.current?.focus() : navigate.push('cart'))

  const pieceIds = tab?.pieceIds ?? NO_PIECES
  const adding = useAdding({ sellers: slots.sellers ?? [], pieceIds })
  // Finds the products for a submitted search by reading the catalogue again instead of relying on
  // what the shelf has drawn. It takes the submitted text, not the search state, but keeps the
  // current category and filter. The cart is read with getState at the moment of the call, which
  // gives current lines without subscribing this component to them.
  const listMatches = async (text: string) => {
    const products = await readCatalogue(db)
    const cartProductIds = useCartStore.getState().cart.lines.map(({ productId }) => productId)
    return visibleProducts(products, {
      search: text,
      categoryId,
      filter: order.filter,
      cartProductIds,
      pieceIds,
    })
  }

  return (
    <Screen padded={false} fullWidth edges={[]}>
      <Box style={SIDE_BY_SIDE}>
        <Box style={PRODUCTS}>
          <CashierHeader
            view={view}
            onViewChange={(cashierView) => viewChoice.keep({ cashierView })}
            buttons={
              <>
                <PendingButtons tab={tab} editionButtons={slots.buttons} />
                <BandButton
                  icon="keypad-outline"
                  title={t('cashier.customItem')}
                  onPress={() => setDialog('custom')}
                />
                <BandButton
                  icon="funnel-outline"
                  title={t('cashier.sortFilter')}
                  count={countChoices(order)}
                  onPress={() => setDialog('sort')}
                />
              </>
            }
            strips={<Sections of={slots.strips} props={{ revision, onChanged }} />}
          >
            <SearchRow
              onSearch={setSearch}
              onSubmit={(entry) => adding.onSubmit({ ...entry, listMatches: () => listMatches(entry.text) })}
              onOpenCamera={adding.openCamera}
            />
          </CashierHeader>
          <SkipLink label={t('cashier.viewCart')} onPress={goToCart} />
          <ErrorText text={viewChoice.error} />
          <ProductArea
            {...{ load, view, search, categoryId, ...order }}
            onCategoryChange={setCategory}
            onPress={adding.onPress}
          >
            <ScanNotePlate note={adding.note} onExpire={adding.hideNote} />
            {!wide && <CartBar onPress={() => navigate.push('cart')} />}
          </ProductArea>
        </Box>
        {wide && (
          <Box ref={dock} tabIndex={-1} style={styles.dock} frame={{ width: panelWidth }}>
            <CheckoutPanel embedded slots={cartSlots} onTablesChanged={onChanged} />
          </Box>
        )}
      </Box>

      {adding.sheet && (
        <OpenAddSheet key={adding.sheetNumber} sheet={adding.sheet} onClose={adding.closeSheet} />
      )}
      <BarcodeScanner continuous {...adding.camera} />
      <SortFilterSheet
        visible={dialog === 'sort'}
        sorts={PRODUCT_SORTS.map((value) => ({ value, label: t(`sort.${value}`) }))}
        filters={PRODUCT_FILTERS.map((value) => ({ value, label: t(`filter.${value}`) }))}
        plain={NO_SORT_OR_FILTER}
        value={order}
        onChange={setOrder}
        onClose={closeDialog}
      />
      <CustomItemDialog
        visible={dialog === 'custom'}
        onClose={closeDialog}
        onAdd={(item) => {
          // A boarding house has no cost prices to ask for.
          useCartStore.getState().addCustomItem(hasFeature('recurringBills') ? { ...item, cost: 0 } : item)
          closeDialog()
        }}
      />
      <Sections of={slots.dialogs} props={{ onChanged }} />
    </Screen>
  )
}

/**
 * One shared set for the time before the first load. A new Set made while drawing would be a
 * different object on each draw and look like a change to hooks that compare it. Being shared, it
 * must not be written to.
 */
const NO_PIECES: ReadonlySet<string> = new Set()

/**
 * The minimum height of 0 lets the row become lower than its content. Without it a flex child
 * keeps its content's height, and a long shelf would stretch the page instead of scrolling inside.
 */
const SIDE_BY_SIDE: Style = { flex: 1, minHeight: 0, flexDirection: 'row' }
const PRODUCTS: Style = { flex: 1, minHeight: 0 }

/**
 * The dock keeps its full panel width because it may not shrink. Its border is at least one pixel:
 * a hair width of 0.5 becomes 1. The focus outline is drawn 2 pixels inward, so that it stays
 * within the panel.
 */
const useStyles = makeStyles(({ c, bw }) => ({
  dock: {
    flexShrink: 0,
    minHeight: 0,
    borderLeft: `${Math.max(bw.hair, 1)}px solid ${c.cardBorder}`,
    ':focus-visible': { outlineOffset: -2 },
  },
}))
