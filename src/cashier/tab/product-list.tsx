/*
 * Shows the products as a grid or as rows, with a head above and a closing line with their number
 * below. ProductList gives GridList the function that draws a tile, and LiveTile adds the quantity
 * from the cart store and the minus action. The list notes its scroll position's owner on every
 * scroll, so that a changed `choice` can send it back to the top. PlaceholderTiles fills the same
 * space during loading.
 */
import { type ReactNode, useCallback, useLayoutEffect, useRef } from 'react'
import type { Product } from '../../catalog/products/product-types'
import { isRowLayout, type TileKind } from '../../catalog/products/product-views'
import { useAppStore } from '../../core/shop/app-store'
import { useLocale, useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { Breathe } from '../../ui/feedback/placeholders'
import { Box, Row } from '../../ui/layout/box'
import { GridList } from '../../ui/lists/grid-list'
import { AppText } from '../../ui/text/app-text'
import { useCartStore } from '../cart/cart-store'
import { Tile, type TileProps } from '../tiles/product-tile'
import { removeOne } from './adding-products'

interface ProductListProps {
  products: readonly Product[]
  /** What the products were narrowed by: another choice starts at the top, a new load stays where it is. */
  choice: string
  kind: TileKind
  columns: number
  hueOrder: readonly string[]
  onPress: (product: Product) => void
  /** Above the tiles; it scrolls along. */
  head: ReactNode
  empty: ReactNode
}

/** The tiles of the cashier tab. It knows nothing of the cart: each tile follows its own quantity. */
export function ProductList({
  products,
  choice,
  kind,
  columns,
  hueOrder,
  onPress,
  head,
  empty,
}: ProductListProps) {
  const t = useT()
  const styles = useStyles()
  const locale = useLocale()
  const lowDefault = useAppStore(({ settings }) => settings.lowStockDefault)
  const isRows = isRowLayout(kind)
  // Stays the same function until one of its dependencies changes. A caller that passes a new
  // `onPress` on each render would undo that.
  const renderTile = useCallback(
    (product: Product, index: number) => (
      <LiveTile {...{ product, index, hueOrder, lowDefault, locale, onPress }} variant={kind} />
    ),
    [hueOrder, lowDefault, locale, onPress, kind],
  )

  // Filled by the scroll handler alone, so it is null until the first scroll, when there is
  // nothing to send back either.
  const scrolled = useRef<{ list: HTMLElement; choice: string }>(null)
  // Runs before the browser paints, so the new products are not seen at the old position first.
  // Scrolled under "a" and now given "b", the list jumps to 0; a reload under "a" does not run
  // this at all.
  useLayoutEffect(() => {
    if (scrolled.current && scrolled.current.choice !== choice) scrolled.current.list.scrollTop = 0
  }, [choice])

  return (
    <GridList
      // Another kind has other heights.
      key={kind}
      data={products}
      keyExtractor={idOf}
      renderItem={renderTile}
      columns={columns}
      gap={isRows ? 0 : GAP}
      header={<Box style={[HEAD, isRows && INSET]}>{head}</Box>}
      empty={empty}
      footer={
        products.length > 0 && (
          <Row style={[END, isRows && INSET]}>
            <Box style={styles.rule} />
            <AppText variant="caption" tone="muted" style={CENTERED}>
              {t('cashier.endOfList', { count: products.length })}
            </AppText>
            <Box style={styles.rule} />
          </Row>
        )
      }
      onScroll={({ currentTarget }) => {
        // Notes the choice the list was scrolled under. The jump to the top is a scroll too and so
        // records the new choice.
        scrolled.current = { list: currentTarget, choice }
      }}
      contentStyle={[CONTENT, !isRows && INSET]}
    />
  )
}

/** Stands where the tiles are about to be. */
export function PlaceholderTiles({ columns }: { columns: number }) {
  const styles = useStyles()
  // Three rows whatever the width: 4 columns give 12 placeholders.
  return (
    <Box aria-busy style={PLACEHOLDERS} frame={{ gridTemplateColumns: `repeat(${columns}, 1fr)` }}>
      {Array.from({ length: 3 * columns }, (_, place) => place).map((place) => (
        <Breathe key={place} style={styles.placeholder} />
      ))}
    </Box>
  )
}

/**
 * Here `onPress` takes the product, unlike the tile's own, so all tiles can share one function.
 */
type LiveTileProps = Omit<TileProps, 'qty' | 'onPress' | 'onMinus'> & Pick<ProductListProps, 'onPress'>

function LiveTile({ onPress, ...tile }: LiveTileProps) {
  const { product } = tile
  // A product can stand on several lines, for example 2 of one variant and 1 of another; its tile
  // then shows 3.
  const qty = useCartStore(({ cart }) =>
    cart.lines.reduce((sum, line) => (line.productId === product.id ? sum + line.qty : sum), 0),
  )
  return <Tile {...tile} qty={qty} onPress={() => onPress(product)} onMinus={() => removeOne(product)} />
}

const idOf = (product: Product) => product.id

const GAP = 12
/**
 * Rows run from edge to edge, so there only the head and the closing line are inset. In a grid the
 * whole content is, and insetting those two as well would double the margin to 32.
 */
const INSET: Style = { paddingInline: 16 }
// The last row can be scrolled clear of the cart bar.
const CONTENT: Style = { paddingBottom: 150 }
const HEAD: Style = { paddingTop: 8, flexShrink: 0 }
const END: Style = { gap: 12, paddingTop: 16 }
const CENTERED: Style = { textAlign: 'center' }
/**
 * Gap, side inset and top padding match the real grid, so little moves when the tiles arrive. Rows
 * that do not fit are cut off.
 */
const PLACEHOLDERS: Style = {
  ...INSET,
  flex: 1,
  display: 'grid',
  alignContent: 'start',
  gap: GAP,
  paddingTop: 8,
  overflow: 'hidden',
}

/**
 * The ratio is width to height: a placeholder 156 wide is 200 high.
 */
const useStyles = makeStyles(({ c, r }) => ({
  rule: { flex: 1, height: 1, backgroundColor: c.cardBorder },
  placeholder: { aspectRatio: 0.78, borderRadius: r.lg, backgroundColor: c.surfaceHigh },
}))
