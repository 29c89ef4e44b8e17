/*
 * Lets the cashier search the catalogue and put snacks on a session's bill without leaving the
 * sheet. A tap in `SnackList` either calls `onAdd` at once or, for a product with options, parks
 * it in `awaiting` until `ProductOptionsSheet` returns a pick. The bill is only read here, for the
 * subtotal and the count beside each product, so both move when the parent passes a new one.
 * Errors from adding come in as a prop too and show in the footer.
 */
import { useState } from 'react'
import { ProductOptionsSheet } from '../../../cashier/add-sheets/product-options-sheet'
import { cartSubtotal } from '../../../cashier/cart/cart-figures'
import type { Cart } from '../../../cashier/cart/cart-types'
import { readCatalogue } from '../../../catalog/products/catalogue'
import { PriceTag } from '../../../catalog/products/price-tag'
import { searchProducts } from '../../../catalog/products/product-search'
import type { Product } from '../../../catalog/products/product-types'
import { promoPrice } from '../../../catalog/products/promo-price'
import { formatQty } from '../../../catalog/products/quantities'
import { blocksSale } from '../../../catalog/stock/stock-rules'
import type { Statements } from '../../../core/database/database'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { formatRupiah } from '../../../core/format/money'
import { useAppStore } from '../../../core/shop/app-store'
import type { SnackPick } from '../../../editions/arena/snacks/snack-changes'
import { useLocale, useT } from '../../../i18n/use-t'
import { sumOf } from '../../../reports/frame/row-sums'
import type { Style } from '../../../theme/style'
import { useCardStyles } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { DescribedPressable } from '../../../ui/controls/described-pressable'
import { EmptyState } from '../../../ui/feedback/empty-state'
import { Loaded } from '../../../ui/feedback/loaded'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { SearchField } from '../../../ui/fields/search-field'
import { Box } from '../../../ui/layout/box'
import { GridList } from '../../../ui/lists/grid-list'
import { Sheet } from '../../../ui/overlays/sheet'
import { AppText } from '../../../ui/text/app-text'
import { ErrorText } from '../../../ui/text/error-text'

interface SnackSheetProps {
  visible: boolean
  /** The sheet covers the bill, so it shows what is on it already. */
  bill: Cart
  error: string | null
  /**
   * `pick` is null for a product without options; otherwise it is what was confirmed in the
   * options sheet.
   */
  onAdd: (product: Product, pick: SnackPick | null) => void
  onClose: () => void
}

/** Finds snacks and drinks for a session's bill. It stays open for more. */
export function SnackSheet({ visible, bill, error, onAdd, onClose }: SnackSheetProps) {
  const t = useT()
  // Held above the list, so the typed text stays while snacks are added and the bill changes.
  const [search, setSearch] = useState('')
  // The product whose options are being chosen. Null means that no choice is under way.
  const [awaiting, setAwaiting] = useState<Product | null>(null)
  return (
    <>
      <Sheet
        visible={visible}
        title={t('arena.addSnack')}
        subtitle={`${t('arena.snacks')} ${formatRupiah(cartSubtotal(bill))}`}
        style={BODY}
        footer={
          <>
            <ErrorText text={error} />
            <Button label={t('arena.done')} onPress={onClose} />
          </>
        }
        onClose={onClose}
      >
        <SearchField
          aria-label={t('arena.snackSearch')}
          placeholder={t('arena.snackSearch')}
          autoCorrect="off"
          value={search}
          onChangeText={setSearch}
          style={SEARCH}
        />
        <SnackList
          search={search}
          bill={bill}
          onPress={(product) => (product.hasOptions ? setAwaiting(product) : onAdd(product, null))}
        />
      </Sheet>
      <ProductOptionsSheet
        product={awaiting}
        onConfirm={(pick) => {
          // The pick goes out together with the product it was made for. Clearing `awaiting` then
          // ends the choice but leaves the snack sheet as it was, with its search.
          if (awaiting) onAdd(awaiting, pick)
          setAwaiting(null)
        }}
        onClose={() => setAwaiting(null)}
      />
    </>
  )
}

interface SnackListProps {
  search: string
  bill: Cart
  onPress: (product: Product) => void
}

function SnackList({ search, bill, onPress }: SnackListProps) {
  const t = useT()
  // `listSnacks` stands outside the component, so the hook gets the same function on each render.
  // An inline arrow would be a new one every time.
  const snacks = useFocusLoad(listSnacks)
  // One product can be on several lines, for example once for each set of options, so the
  // quantities are added up by product id. Lines of 2 and 1 of the same product show as ×3; a
  // product that isn't on the bill comes to 0 and gets no chip.
  const billedOf = ({ id }: Product) =>
    sumOf(
      bill.lines.filter(({ productId }) => productId === id),
      'qty',
    )
  // Using the search text as the key makes React mount a new grid whenever the text changes, so a
  // list that was scrolled down starts again at the top with the new matches. The products
  // themselves are loaded outside the grid and aren't read again for that.
  return (
    <Loaded load={snacks} skeleton={[64, 64, 64]}>
      {(products) => (
        <GridList
          key={search}
          data={searchProducts(products, search, null)}
          keyExtractor={({ id }) => id}
          renderItem={(product) => (
            <SnackRow product={product} billed={billedOf(product)} onPress={() => onPress(product)} />
          )}
          columns={1}
          gap={8}
          empty={<EmptyState compact art="products" title={t('arena.snackEmpty')} />}
          contentStyle={LIST}
        />
      )}
    </Loaded>
  )
}

function SnackRow({ product, billed, onPress }: { product: Product; billed: number; onPress: () => void }) {
  const t = useT()
  const locale = useLocale()
  const surface = useCardStyles()
  // The setting is stored as a number, and only 1 allows the sale of sold-out products. A blocked
  // product stays in the list, dimmed and disabled, so the cashier can see that it exists but has
  // run out.
  const isOut = useAppStore(({ settings }) => blocksSale(product, settings.allowSoldOutSale === 1))
  // A variant has its own price, which the options show.
  const showPromo = product.variantCount === 0
  // The same `showPromo` decides the price in the spoken label and the one in `PriceTag`, so the
  // two must keep sharing it. A product without variants is read out at its promo price, one with
  // variants at its plain `price`.
  const price = formatRupiah(showPromo ? promoPrice(product).price : product.price)
  return (
    <DescribedPressable
      label={`${product.name} ${price}`}
      disabled={isOut}
      onPress={onPress}
      style={[surface.card, ROW, isOut && DIMMED]}
    >
      <Box style={TEXTS}>
        <AppText variant="label">{product.name}</AppText>
        <AppText variant="caption" tone={isOut ? 'danger' : 'secondary'}>
          {product.trackStock
            ? t('arena.stockLeft', { qty: formatQty(product.stock, locale) })
            : product.unit}
        </AppText>
      </Box>
      {billed > 0 && (
        <StatusChip solid dot={false} tone="accent" label={`×${formatQty(billed, locale)}`} style={BILLED} />
      )}
      <PriceTag product={product} showPromo={showPromo} align="right" />
    </DescribedPressable>
  )
}

/**
 * Keeps only products whose `rental` is null. Sold-out ones are not dropped here, because the row
 * decides about those from the shop's settings.
 */
async function listSnacks(db: Statements): Promise<Product[]> {
  return (await readCatalogue(db)).filter(({ rental }) => rental === null)
}

// Of a steady height, so that the rows stay under the finger while the search narrows them.
const BODY: Style = { height: '100vh', minHeight: 0, overflowY: 'hidden', padding: '4px 0 0', gap: 8 }
/**
 * The sheet body has no padding at its sides, so the search field and the list each bring the same
 * 20 and line up. Without `flexShrink: 0` a long list could squeeze the field in the fixed-height
 * column.
 */
const SEARCH: Style = { marginInline: 20, flexShrink: 0 }
const LIST: Style = { padding: '4px 20px 16px' }
const ROW: Style = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 12,
  minHeight: 56,
  padding: '10px 16px',
  textAlign: 'start',
}
const DIMMED: Style = { opacity: 0.5 }
/**
 * Fills the row between its edges, pushing the count and the price to the end.
 */
const TEXTS: Style = { flex: 1 }
const BILLED: Style = { alignSelf: 'center' }
