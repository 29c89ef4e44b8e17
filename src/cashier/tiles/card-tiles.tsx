/*
 * Draws a product as a single pressable card, either in one of five kinds that share a layout or
 * filled with the colour of its category. Both take the ready facts of the face and hand the whole
 * face on to TileBody and FittedPrice, so they keep no state and decide on looks alone. Styles are
 * layered from the general to the particular: the card, its kind, the mark for the cart, then the
 * dimming. The fills by hue are kept in a map that all swatch tiles share.
 */
import { DrugClassBadge } from '../../catalog/products/drug-class-badge'
import { GrosirPill } from '../../catalog/products/grosir-pill'
import { ProductPicture } from '../../catalog/products/product-picture'
import { useT } from '../../i18n/use-t'
import { categoryHue, readableOn } from '../../theme/colors/color-math'
import type { Style } from '../../theme/style'
import { makeStyles, useTokens } from '../../theme/tokens'
import { Box, Row } from '../../ui/layout/box'
import { colorStyle } from '../../ui/layout/color-style'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import type { TileFace } from './tile-facts'
import {
  DIMMED,
  FittedPrice,
  INHERITED,
  QuantityBadge,
  StockLine,
  TileBody,
  TileName,
  UPPER,
} from './tile-parts'

type CardKind = 'card' | 'big' | 'wash' | 'tag' | 'bold'

/** The tiles that are one card, which is pressed as a whole. */
export function CardTile({ kind, ...face }: TileFace & { kind: CardKind }) {
  const { product, facts, index, hueOrder } = face
  const t = useT()
  const styles = useStyles()
  const { c, look } = useTokens()
  const isInCart = facts.inCart !== null
  const isLarge = kind === 'big' || kind === 'bold'
  // Of the five kinds, 'card' alone gives way, and then only in a look that sets a number of
  // columns. The name then loses its right padding and the badge moves to the edge; the two must
  // change together, or they overlap.
  const isCrowded = kind === 'card' && look.cashier.columns > 0
  const hasImage = look.cashier.images && product.imageAt !== null
  // Undefined leaves the texts their own tones. Only 'bold' in the cart needs another colour,
  // because boldInCart changes the fill beneath them to c.select.
  const ink = kind === 'bold' && isInCart ? c.selectText : undefined
  // Chosen for products outside the cart too, but applied below only when isInCart holds.
  const marked = kind === 'bold' ? styles.boldInCart : kind === 'wash' ? styles.washInCart : styles.inCart

  // The mark has to follow the style of the kind: its solid border replaces the dashed one of
  // 'tag', and its fill replaces washBetween, which tints the tiles with index 1, 4, 7 and so on.
  // A name without a picture above it keeps clear of the badge, except in 'tag', where the top
  // padding already lowers it.
  return (
    <TileBody
      face={face}
      style={[
        styles.card,
        kind === 'card' ? styles.slim : styles[kind],
        kind === 'wash' && index % 3 === 1 && styles.washBetween,
        isInCart && marked,
        facts.isDimmed && DIMMED,
      ]}
    >
      {kind === 'tag' && <Box style={styles.hole} />}
      {hasImage && (
        <ProductPicture
          product={product}
          hueOrder={hueOrder}
          isOut={facts.isOut}
          style={[styles.image, IMAGES[kind]]}
        />
      )}
      <TileName
        name={product.name}
        size={isLarge ? 'heading' : 'label'}
        style={[
          isCrowded ? WHOLE_WORDS : !hasImage && kind !== 'tag' && CLEAR_OF_BADGE,
          kind === 'tag' && UPPER,
          colorStyle(ink),
        ]}
      />
      <DrugClassBadge value={product.obat.drugClass} small />
      <Box style={FIGURES}>
        <FittedPrice
          face={face}
          isLarge={isLarge}
          tone={kind === 'tag' || kind === 'bold' ? 'default' : 'accent'}
          color={ink}
          originalColor={ink}
        />
        {facts.grosir && <GrosirPill {...facts.grosir} stacked style={styles.grosir} />}
        <StockLine facts={facts} style={colorStyle(ink)} />
      </Box>
      {kind === 'bold' && (
        <Row style={styles.addStrip}>
          <Icon name="add" size={18} />
          <AppText variant="label" numberOfLines={1} style={INHERITED}>
            {t('cashier.add')}
          </AppText>
        </Row>
      )}
      <QuantityBadge facts={facts} style={isCrowded ? ON_THE_EDGE : kind === 'bold' && styles.boldBadge} />
    </TileBody>
  )
}

/** A card in the colour of the product's category. */
export function SwatchTile(face: TileFace) {
  const { product, facts, hueOrder } = face
  const styles = useStyles()
  // A product without a category goes by its own id, which is not among the category ids in
  // hueOrder.
  const hue = categoryHue(product.categoryId ?? product.id, hueOrder)
  const ink = readableOn(hue)
  return (
    <TileBody
      face={face}
      style={[
        styles.swatch,
        fillOf(hue),
        facts.inCart !== null && styles.swatchInCart,
        facts.isDimmed && DIMMED,
      ]}
    >
      <AppText variant="label" numberOfLines={3} style={[CLEAR_OF_BADGE, colorStyle(ink)]}>
        {product.name}
      </AppText>
      <Box style={FIGURES}>
        <FittedPrice face={face} color={ink} originalColor={ink} />
        {facts.grosir && <GrosirPill {...facts.grosir} icon color={ink} />}
        <StockLine facts={facts} style={colorStyle(ink)} />
      </Box>
      <QuantityBadge facts={facts} />
    </TileBody>
  )
}

/**
 * Lives as long as the module and is not emptied, so it holds one entry for each distinct hue.
 */
const fills = new Map<string, Style>()

/** The same hue is the same style. */
function fillOf(hue: string): Style {
  const fill = fills.get(hue) ?? { backgroundColor: hue, borderColor: hue }
  // On a hit this stores the same object again, which changes nothing.
  fills.set(hue, fill)
  return fill
}

/**
 * Kinds that are not listed keep the 64px of styles.image.
 */
const IMAGES: Partial<Record<CardKind, Style>> = { big: { height: 96 }, bold: { height: 48 } }
const CLEAR_OF_BADGE: Style = { paddingRight: 20 }
// With a column more, the name needs the whole width: the badge moves out of its way, and a word that is
// still too long ends in an ellipsis.
const WHOLE_WORDS: Style = { overflowWrap: 'normal', textOverflow: 'ellipsis' }
/**
 * Sticks out 8px above the card and 6px beside it. A card with hidden overflow, such as 'bold',
 * would cut it off.
 */
const ON_THE_EDGE: Style = { top: -8, right: -6, height: 22 }
// Prices stand at the foot, so that those of one row can be read across.
const FIGURES: Style = { marginTop: 'auto', gap: 2 }

/**
 * Borders have their width before a product is in the cart, transparent or in the colour of the
 * fill, so the mark recolours them and moves nothing. In 'tag' the hole starts 12px down and is
 * 10px high, and the padding of 34px starts the content below it. In 'bold' the strip cancels the
 * side padding with its negative margins, the card drops its bottom padding, and the hidden
 * overflow trims the strip to the round corners.
 */
const useStyles = makeStyles(({ c, card, r, bw, sp }) => ({
  card: {
    ...card,
    minHeight: 96,
    padding: sp.md,
    gap: sp.xs,
    borderRadius: r.md,
    borderWidth: Math.max(bw.strong, bw.hair),
    borderColor: bw.hair === 0 ? 'transparent' : c.cardBorder,
  },
  // Three to a row on a phone, where the full padding leaves no room for a word.
  slim: { padding: `${sp.md}px min(${sp.md}px, 6%)` },
  big: { minHeight: 140, padding: sp.lg, borderRadius: r.lg },
  wash: { borderWidth: 2, borderColor: 'transparent', borderRadius: r.lg, backgroundColor: c.accentSoft },
  washBetween: { backgroundColor: c.surfaceHigh },
  tag: { borderWidth: 1.5, borderStyle: 'dashed', borderColor: c.border, paddingTop: 34 },
  bold: { paddingBottom: 0, overflow: 'hidden', borderColor: c.border },
  inCart: { borderStyle: 'solid', borderColor: c.selectBorder },
  washInCart: { borderColor: c.accent, backgroundColor: c.backgroundElement },
  boldInCart: { borderColor: c.selectBorder, backgroundColor: c.select },
  boldBadge: { color: c.backgroundElement, backgroundColor: c.textStrong },
  hole: {
    position: 'absolute',
    top: 12,
    left: 12,
    width: 10,
    height: 10,
    borderRadius: 5,
    border: `1.5px solid ${c.border}`,
    backgroundColor: c.background,
  },
  image: { height: 64, marginBottom: sp.xs, borderRadius: r.sm },
  grosir: { borderRadius: r.sm },
  addStrip: {
    justifyContent: 'center',
    gap: sp.xs,
    minHeight: 40,
    margin: `${sp.xs}px -${sp.md}px 0`,
    color: c.strongText,
    backgroundColor: c.strongFill,
  },
  swatch: { minHeight: 104, padding: sp.sm, gap: sp.xs, borderRadius: r.md, borderWidth: 3 },
  swatchInCart: { borderColor: c.textStrong },
}))
