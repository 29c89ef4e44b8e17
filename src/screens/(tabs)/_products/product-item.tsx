/*
 * Renders one product in the list, compact or grid view. ProductItem works out the facts with
 * productFacts, picks the content for the view and wraps it in a pressable surface; RowContent
 * serves list and compact, CardContent the grid. Both hand the price to Price and their small
 * texts to Line. Colours follow facts.status, whose values are keys of the styles, as are the
 * names of the views.
 */
import { memo } from 'react'
import { DrugClassBadge } from '../../../catalog/products/drug-class-badge'
import { GrosirPill } from '../../../catalog/products/grosir-pill'
import { PriceTag } from '../../../catalog/products/price-tag'
import { ProductPicture } from '../../../catalog/products/product-picture'
import type { Product } from '../../../catalog/products/product-types'
import type { ProductView } from '../../../catalog/products/product-views'
import { joinPresent } from '../../../core/format/words'
import { useLocale, useT } from '../../../i18n/use-t'
import { textSize } from '../../../theme/fonts'
import type { Style, StyleInput } from '../../../theme/style'
import { makeStyles, useTheme } from '../../../theme/tokens'
import { DescribedPressable } from '../../../ui/controls/described-pressable'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { Box } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import { type ProductFacts, productFacts } from './product-facts'

export interface ProductItemProps {
  product: Product
  view: ProductView
  /** The ids of the categories in their order, which gives each its colour. */
  hueOrder: readonly string[]
  /** The low-stock level of a product that has none of its own. */
  lowDefault: number
  /** Chosen for its label. */
  selected: boolean
  /**
   * Called with the product's id. Undefined disables the item.
   */
  onPress: ((id: string) => void) | undefined
  /**
   * When undefined, the property isn't passed to the pressable at all.
   */
  onLongPress: ((id: string) => void) | undefined
}

/** One product of the products tab, as a row or a card. */
export const ProductItem = memo(function ProductItem(props: ProductItemProps) {
  // memo compares the props by identity. The callbacks take an id so that the parent can give all
  // items the same function; a new function or a new hueOrder array on each render would draw
  // every item again.
  const { product, view, lowDefault, selected, onPress, onLongPress } = props
  const styles = useStyles()
  // Worked out here and not in the contents, because the surface needs the status too, to fade a
  // product that is out.
  const facts = productFacts(product, lowDefault, useT(), useLocale())
  // List and compact share a component, so a switch between them keeps it mounted, while a switch
  // to or from the grid replaces the content.
  const Content = view === 'grid' ? CardContent : RowContent
  return (
    <DescribedPressable
      label={view === 'grid' ? product.name : undefined}
      aria-pressed={selected || undefined}
      disabled={!onPress}
      {...(onPress && { onPress: () => onPress(product.id) })}
      {...(onLongPress && { onLongPress: () => onLongPress(product.id) })}
      style={[styles.surface, styles[view], selected && styles.selected, facts.status === 'out' && SOLD_OUT]}
    >
      <Content {...props} facts={facts} />
    </DescribedPressable>
  )
})

type ContentProps = ProductItemProps & { facts: ProductFacts }

function RowContent({ product, view, hueOrder, facts }: ContentProps) {
  const styles = useStyles()
  // The list has room for the picture, the category with a code, and separate lines for options
  // and stock. The compact view joins options and stock into one line in the colour of the status.
  // As the code, the barcode is used only when sku is null or undefined.
  const isList = view === 'list'
  return (
    <>
      {isList && (
        <ProductPicture
          product={product}
          hueOrder={hueOrder}
          isOut={facts.status === 'out'}
          style={styles.thumbnail}
        />
      )}
      <Box style={MAIN}>
        <AppText variant="label" numberOfLines={isList ? 2 : 1}>
          {product.name}
        </AppText>
        {facts.grosir && <GrosirPill {...facts.grosir} />}
        <DrugClassBadge value={product.obat.drugClass} />
        {isList ? (
          <>
            <Line
              text={joinPresent([product.categoryName, product.sku ?? product.barcode])}
              style={styles.ok}
              lines={2}
            />
            <Line text={facts.options} style={styles.muted} lines={2} />
            <Line text={facts.stock} style={[styles[facts.status], BOLD]} lines={2} />
          </>
        ) : (
          <Line text={joinPresent([facts.options, facts.stock])} style={styles[facts.status]} />
        )}
      </Box>
      <Price product={product} align="right" />
    </>
  )
}

function CardContent({ product, hueOrder, facts }: ContentProps) {
  const t = useT()
  const styles = useStyles()
  // On a card the chip tells that a product is out or low. The stock text of the facts isn't used
  // here, only the container text, so a card shows no plain amount.
  const { status } = facts
  return (
    <>
      <ProductPicture
        product={product}
        hueOrder={hueOrder}
        isOut={status === 'out'}
        variant="display"
        style={COVER}
      />
      {(status === 'out' || status === 'low') && (
        <StatusChip
          label={t(`products.${status}`)}
          tone={status === 'out' ? 'danger' : 'warning'}
          dot={false}
          style={TOP_LEFT}
        />
      )}
      {facts.grosir && <GrosirPill icon {...facts.grosir} style={TOP_RIGHT} />}
      <Box style={BODY}>
        <AppText variant="label" numberOfLines={2} style={TWO_LINES}>
          {product.name}
        </AppText>
        <DrugClassBadge value={product.obat.drugClass} />
        <Price product={product} align="left" />
        <Line text={facts.container} style={styles[status]} />
        <Line text={facts.options} style={styles.muted} lines={2} />
      </Box>
    </>
  )
}

/** With variants it is the lowest of their prices. */
function Price({ product, align }: { product: Product; align: 'left' | 'right' }) {
  const t = useT()
  // Variants change two things together: the promo is switched off, and the price is worded as a
  // starting price. Without them no format is passed, and PriceTag shows the price in its own way.
  const hasVariants = product.variantCount > 0
  return (
    <PriceTag
      product={product}
      align={align}
      color={useTheme().textStrong}
      numberOfLines={2}
      showPromo={!hasVariants}
      {...(hasVariants && {
        // The price arrives as text and is only set into the translated wording.
        format: (price: string) => t('product.from', { price }),
      })}
      style={align === 'right' && END}
    />
  )
}

function Line({ text, style, lines = 1 }: { text: string; style: StyleInput; lines?: number }) {
  // An empty text must give no element at all, since the boxes around it put a gap of 2 between
  // their children, and an empty line would still take up that gap.
  if (!text) return null
  return (
    <AppText variant="caption" numberOfLines={lines} style={style}>
      {text}
    </AppText>
  )
}

const SOLD_OUT: Style = { opacity: 0.55 }
const BOLD: Style = { fontWeight: '700' }
const MAIN: Style = { flex: 1, gap: 2 }
/**
 * A long price wraps at 42% of the row, and because it doesn't shrink, the name beside it takes
 * what is left.
 */
const END: Style = { maxWidth: '42%', flexShrink: 0, textAlign: 'end' }
/**
 * Width to height: a cover 180 wide is 150 high, whatever the size of the picture.
 */
const COVER: Style = { aspectRatio: '1.2' }
const TOP_LEFT: Style = { position: 'absolute', top: 8, left: 8 }
const TOP_RIGHT: Style = { position: 'absolute', top: 10, right: 8 }
const BODY: Style = { padding: 12, gap: 2 }
/**
 * Keeps room for two lines even under a short name, so that the price below it stays level with
 * that of a neighbour with a long one. textSize sets the height, as it does for type.
 */
const TWO_LINES: Style = { minHeight: textSize(40) }
const ROW: Style = { flexDirection: 'row', alignItems: 'center', gap: 12 }

/**
 * ProductItem and the contents look up list, compact and grid by view, and untracked, ok, low and
 * out by stock status, so these keys must match those values. The surface has a border of at least
 * 1 even where the look's hairline is thinner, which gives the accent colour of a selected item
 * something to show on.
 */
const useStyles = makeStyles(({ c, r, bw, card }) => ({
  surface: { ...card, borderWidth: Math.max(bw.hair, 1) },
  list: { ...ROW, minHeight: 64, padding: 12, borderRadius: r.lg },
  compact: { ...ROW, minHeight: 48, padding: '8px 12px', borderRadius: r.sm },
  grid: { overflow: 'hidden', borderRadius: r.lg },
  selected: { borderColor: c.accent, backgroundColor: c.accentSoft },
  thumbnail: { width: 52, height: 52, borderRadius: r.md },
  muted: { color: c.textMuted },
  untracked: { color: c.textSecondary },
  ok: { color: c.textSecondary },
  low: { color: c.warningText },
  out: { color: c.dangerText },
}))
