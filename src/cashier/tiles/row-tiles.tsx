/*
 * Draws a product as a full-width line, in two forms. One is pressed as a whole and shows the
 * count in a box at its end; the other puts a separate add control next to the pressable part and
 * comes with a thumbnail or dense. Both build a caption from whatever details the product has, and
 * share the price block and the text colour for lines in the cart. That colour and the fill depend
 * on the same fact, facts.inCart, and have to change together.
 */
import { DrugClassBadge } from '../../catalog/products/drug-class-badge'
import { GrosirPill } from '../../catalog/products/grosir-pill'
import { PriceTag } from '../../catalog/products/price-tag'
import { ProductPicture } from '../../catalog/products/product-picture'
import { joinPresent } from '../../core/format/words'
import { useT } from '../../i18n/use-t'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles, useTheme } from '../../theme/tokens'
import { Box, Row } from '../../ui/layout/box'
import { colorStyle } from '../../ui/layout/color-style'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import type { TileFace } from './tile-facts'
import { AddControl, CENTERED, DIMMED, INHERITED, TileBody, UPPER } from './tile-parts'

/** A striped line with the product's code, pressed as a whole. */
export function RowTile(face: TileFace) {
  const { product, facts, index } = face
  const t = useT()
  const styles = useStyles()
  const ink = useInk(face)
  // False for a product whose stock is not tracked; the filter below then drops it.
  const stock = product.trackStock && t('cashier.stockShort', { qty: `${facts.stock.qty} ${product.unit}` })
  // An empty sku falls through to the barcode because of `||`. With neither a code nor tracked
  // stock, the unit stands in, so the line keeps its caption.
  const caption = [product.sku || product.barcode, stock].filter(Boolean).join('  ·  ') || product.unit
  // The cart comes before the stripes: index 3 is odd, but gets the inCart fill as soon as some of
  // it is in the cart.
  const fill = facts.inCart !== null ? styles.inCart : index % 2 === 1 ? styles.odd : styles.even

  // The box at the end is a sign and no button of its own: it shows a plus, then the quantity, and
  // a press on it is a press on the line. The sold-out text takes no ink, so it keeps its danger
  // tone in the cart too.
  return (
    <TileBody face={face} style={[styles.line, ROW, fill, facts.isDimmed && DIMMED]}>
      <Row style={WRAPPING}>
        <Box style={NAME_AND_CODE}>
          <AppText variant="label" numberOfLines={1} style={colorStyle(ink)}>
            {product.name}
          </AppText>
          <AppText variant="caption" tone="muted" numberOfLines={2} style={[AS_WRITTEN, colorStyle(ink)]}>
            {caption}
          </AppText>
        </Box>
        <DrugClassBadge value={product.obat.drugClass} style={MIDDLE} />
        {facts.grosir && <GrosirPill {...facts.grosir} style={MIDDLE} />}
        {facts.isOut && (
          <AppText variant="caption" tone="danger">
            {t('cashier.out')}
          </AppText>
        )}
      </Row>
      <Price face={face} />
      <Box style={[styles.addBox, facts.inCart !== null && styles.filledBox]}>
        {facts.inCart === null ? (
          <Icon name="add" size={22} />
        ) : (
          <AppText variant="label" style={INHERITED}>
            {facts.inCart}
          </AppText>
        )}
      </Box>
    </TileBody>
  )
}

/** A line with a stepper: with a thumbnail, or as low as a finger allows. */
export function ListTile({ isDense, ...face }: TileFace & { isDense: boolean }) {
  const { product, facts, hueOrder } = face
  const t = useT()
  const styles = useStyles()
  const ink = useInk(face)
  const stock = facts.isOut
    ? t('cashier.out')
    : t('view.stockInline', { qty: `${facts.stock.qty} ${product.unit}` })
  // The stock text, even the one for sold out, is left out when stock is not tracked. The dense
  // form also drops the category, so the caption may have nothing to show, and its text is then
  // not drawn.
  const caption = joinPresent([!isDense && product.categoryName, product.trackStock && stock])
  // Built once and placed in one of two spots below: beside the name when dense, otherwise in a
  // row of their own that may wrap.
  const badges = (
    <>
      {facts.grosir && <GrosirPill {...facts.grosir} icon={isDense} style={MIDDLE} />}
      <DrugClassBadge value={product.obat.drugClass} small={isDense} style={MIDDLE} />
    </>
  )

  // AddControl is a sibling of TileBody, so a press on it does not pass through the tile. In the
  // taller form it is laid over the line's lower right corner, and ABOVE_CONTROL lifts the price
  // out of its way. A sold-out caption skips the ink to stay in its danger tone.
  return (
    <Row style={[styles.line, LIST, facts.inCart !== null && styles.inCart, facts.isDimmed && DIMMED]}>
      <TileBody face={face} style={[BODY, isDense && LOW]}>
        {!isDense && (
          <Box style={styles.thumbnail}>
            <ProductPicture product={product} hueOrder={hueOrder} isOut={facts.isOut} style={FILLING} />
          </Box>
        )}
        <Box style={FILLING}>
          <Row style={BADGES}>
            <AppText variant="label" numberOfLines={isDense ? 1 : 2} style={[styles.name, colorStyle(ink)]}>
              {product.name}
            </AppText>
            {isDense && badges}
          </Row>
          {caption && (
            <AppText
              variant="caption"
              tone={facts.isOut ? 'danger' : 'muted'}
              numberOfLines={2}
              style={!facts.isOut && colorStyle(ink)}
            >
              {caption}
            </AppText>
          )}
          {!isDense && <Row style={[BADGES, WRAP]}>{badges}</Row>}
        </Box>
        <Price face={face} style={!isDense && ABOVE_CONTROL} />
      </TileBody>
      <AddControl face={face} style={isDense ? BESIDE_PRICE : UNDER_PRICE} />
    </Row>
  )
}

function Price({ face, style }: { face: TileFace; style?: StyleInput }) {
  const ink = useInk(face)
  // The caller's style comes after PRICE, so that it can add to it or override it. Both the price
  // and the original one take the ink, as both stand on the same fill.
  return (
    <PriceTag
      product={face.product}
      showPromo={face.facts.showPromo}
      align="right"
      color={ink}
      originalColor={ink}
      style={[PRICE, style]}
    />
  )
}

/** The colour of the texts on the fill of a line that is in the cart. */
function useInk({ facts }: TileFace): string | undefined {
  const { selectText } = useTheme()
  // Undefined outside the cart, where each text keeps its own tone.
  return facts.inCart === null ? undefined : selectText
}

const ROW: Style = { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 60, padding: '6px 16px' }
const LIST: Style = { position: 'relative', isolation: 'isolate' }
/**
 * Stretched to the full height of the line, so that no strip above or below it misses the press.
 */
const BODY: Style = {
  flex: 1,
  alignSelf: 'stretch',
  flexDirection: 'row',
  alignItems: 'center',
  gap: 12,
  minHeight: 68,
  padding: '6px 16px',
}
/**
 * Follows BODY and lowers its 68px to 48px. The right padding shrinks as well, since the control
 * comes next and brings its own margin to the edge.
 */
const LOW: Style = { minHeight: 48, gap: 8, padding: '4px 8px 4px 16px' }
const BESIDE_PRICE: Style = { marginRight: 16 }
// Beside the price, the stepper would squeeze the name into more lines and push the next row from under the finger.
const UNDER_PRICE: Style = { position: 'absolute', right: 16, bottom: 6 }
/**
 * Goes with UNDER_PRICE: the margin keeps the space at the foot free for the control, so a change
 * to the control's height or offset needs a change here.
 */
const ABOVE_CONTROL: Style = { alignSelf: 'flex-end', marginBottom: 36 }
// What finds no room beside the name goes under it, and leaves the name legible.
const WRAPPING: Style = { flex: 1, flexWrap: 'wrap', gap: '2px 8px' }
/**
 * The name asks for 140px and grows into what is left. In a row 200px wide, a badge of 60px needs
 * 140 + 8 + 60 = 208px and so wraps below the name.
 */
const NAME_AND_CODE: Style = { flex: '1 1 140px' }
const FILLING: Style = { flex: 1 }
const BADGES: Style = { columnGap: 6 }
const WRAP: Style = { flexWrap: 'wrap' }
/**
 * Badges keep their full width; it is the name that gives way.
 */
const MIDDLE: Style = { alignSelf: 'center', flexShrink: 0 }
/**
 * Keeps the double spaces around the dot in the caption, which would otherwise collapse into one.
 */
const AS_WRITTEN: Style = { whiteSpace: 'pre-wrap' }
/**
 * The minimum width lines short prices up in a column, and without shrinking a long one is not
 * squeezed by the name.
 */
const PRICE: Style = { minWidth: 84, flexShrink: 0, marginLeft: 'auto' }

/**
 * The dividing line is at least 1px, even in a theme whose bw.hair is 0. The focus outline is
 * drawn 2px inwards, within the line's own area, since lines follow each other without a gap of
 * their own. The box for the count is at least 44px wide and widens for longer quantities;
 * filledBox changes just its colours.
 */
const useStyles = makeStyles(({ c, r, bw, look }) => ({
  line: {
    borderBottom: `${Math.max(bw.hair, 1)}px solid ${c.cardBorder}`,
    ':focus-visible': { outlineOffset: -2 },
  },
  odd: { backgroundColor: c.surface },
  even: { backgroundColor: c.backgroundElement },
  inCart: { backgroundColor: c.select },
  name: { ...(look.font.upper && UPPER) },
  thumbnail: {
    width: 52,
    height: 52,
    flexShrink: 0,
    overflow: 'hidden',
    borderRadius: r.sm,
    backgroundColor: c.backgroundElement,
  },
  addBox: {
    ...CENTERED,
    minWidth: 44,
    height: 44,
    paddingInline: 4,
    flexShrink: 0,
    borderRadius: r.sm,
    color: c.accent,
    backgroundColor: c.accentSoft,
  },
  filledBox: { color: c.onAccent, backgroundColor: c.accent },
}))
