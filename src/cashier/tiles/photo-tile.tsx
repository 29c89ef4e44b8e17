/*
 * Draws a product as a large photo with its name, price and stock beneath. The part that takes the
 * press covers the whole card through an invisible layer, while the controls for the quantity are
 * its siblings and lie outside it. The look decides where those controls go: into the foot beside
 * the price, or, without an add button, onto the photo once the product is in the cart. Changes
 * leave through the callbacks of the face; nothing is stored here.
 */
import { DrugClassBadge } from '../../catalog/products/drug-class-badge'
import { GrosirPill } from '../../catalog/products/grosir-pill'
import { ProductPicture } from '../../catalog/products/product-picture'
import { useT } from '../../i18n/use-t'
import { textSize } from '../../theme/fonts'
import type { Style } from '../../theme/style'
import { makeStyles, usePosTheme } from '../../theme/tokens'
import { PressableScale } from '../../ui/controls/pressable-scale'
import { Box, Row } from '../../ui/layout/box'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import type { TileFace } from './tile-facts'
import {
  AddControl,
  CENTERED,
  DIMMED,
  FittedPrice,
  QuantityBadge,
  STEPPER_GROWTH,
  StockLine,
  TileBody,
  TileName,
  UPPER,
} from './tile-parts'

/** A card under a large photo. It is as high in the cart as outside, so a tap moves no other tile. */
export function PhotoTile(face: TileFace) {
  const { product, facts, hueOrder, onMinus } = face
  const t = useT()
  const styles = useStyles()
  const { photo } = usePosTheme()
  const isInCart = facts.inCart !== null
  // A look without an add button shows the count and the minus on the photo.
  const isBare = photo.add === 'none'

  // The spare width given to FittedPrice stands for the growth of the add control into a stepper.
  // It is 0 once the product is in the cart, where the stepper is already there, and in a bare
  // look, which has no control in the foot. A sold-out product shows its state on the photo, so
  // the foot leaves the stock line out.
  return (
    <Box style={[styles.card, isInCart && styles.inCart, facts.isDimmed && DIMMED]}>
      <TileBody face={face} style={BODY}>
        <Box style={PHOTO}>
          <ProductPicture
            product={product}
            hueOrder={hueOrder}
            isOut={facts.isOut}
            variant={isBare ? 'title' : 'display'}
            style={styles.picture}
          />
          <Box style={FLAGS}>
            {facts.grosir && (
              <GrosirPill {...facts.grosir} icon style={!(isBare && isInCart) && AT_THE_TOP} />
            )}
            {facts.isOut && (
              <AppText variant="caption" style={styles.out}>
                {t('cashier.out')}
              </AppText>
            )}
          </Box>
        </Box>
        <Box style={styles.texts}>
          <TileName name={product.name} size={isBare ? 'small' : 'label'} style={styles.name} />
          <DrugClassBadge value={product.obat.drugClass} small style={styles.drug} />
        </Box>
        <Box style={WHOLE_CARD} />
      </TileBody>
      <Box style={styles.foot}>
        <Row style={PRICE_LINE}>
          <FittedPrice
            face={face}
            tone="accent"
            align={photo.align}
            spare={isBare || isInCart ? 0 : STEPPER_GROWTH}
          />
          {!isBare && <AddControl face={face} />}
        </Row>
        {!facts.isOut && <StockLine facts={facts} />}
      </Box>
      {isBare && isInCart && (
        <>
          <PressableScale
            aria-label="-"
            aria-description={product.name}
            hitSlop={7}
            onPress={onMinus}
            style={styles.minus}
          >
            <Icon name="remove" size={18} />
          </PressableScale>
          <QuantityBadge facts={facts} style={styles.bubble} />
        </>
      )}
    </Box>
  )
}

/**
 * Must stay static: WHOLE_CARD then measures its inset from the card, not from this body, and so
 * reaches over the foot. On keyboard focus the body drops its own outline and sets --ring, which
 * WHOLE_CARD inherits and draws around the full card.
 */
const BODY: Style = {
  flex: 1,
  position: 'static',
  zIndex: 1,
  borderRadius: 'inherit',
  ':focus-visible': { '--ring': 'solid', outline: 'none' },
}
// A hasty finger that lands on the price has meant the tile too, and so does the ring of the keyboard.
const WHOLE_CARD: Style = {
  position: 'absolute',
  inset: 0,
  borderRadius: 'inherit',
  outline: '2px var(--ring, none) var(--focus, Highlight)',
  outlineOffset: 2,
}
/**
 * Being relative, it holds FLAGS within the photo. The radius is handed down from the card through
 * BODY and this box to the picture; a link without 'inherit' would leave the picture's top corners
 * square.
 */
const PHOTO: Style = { position: 'relative', borderRadius: 'inherit' }
const FLAGS: Style = {
  position: 'absolute',
  inset: 8,
  gap: 4,
  justifyContent: 'flex-end',
  alignItems: 'flex-start',
}
/**
 * Takes up the free height, so the pill rises to the top while the sold-out label stays at the
 * foot. It is left off when the minus button occupies that corner.
 */
const AT_THE_TOP: Style = { marginBottom: 'auto' }
/**
 * A price and a control that do not fit side by side wrap onto two lines, both kept to the right.
 */
const PRICE_LINE: Style = { flexWrap: 'wrap', justifyContent: 'flex-end', gap: 2 }

const useStyles = makeStyles(({ c, card, r, fs, look: { photo, font } }) => {
  const isBare = photo.add === 'none'
  // The texts get a padding of 6px 8px 2px in a bare look, otherwise 8px 10px 2px.
  const side = isBare ? 8 : 10
  // A radius of 14 or more is raised to at least 20: 14 gives 20, 24 stays 24, and 12 stays 12.
  // The mark for the cart is an outline, which takes no room in the layout. The minimum height of
  // the name keeps short names from pulling the foot up: with fs.label at 14, textSize gets 33.8
  // in a bare look and 40 otherwise. The controls on the photo need zIndex 2 to lie above the body
  // with its 1, and 'isolate' keeps both numbers within the card.
  return {
    card: {
      ...card,
      position: 'relative',
      isolation: 'isolate',
      borderWidth: 0,
      borderRadius: r.lg >= 14 ? Math.max(r.lg, 20) : r.lg,
    },
    inCart: { outline: `2px solid ${c.accent}` },
    picture: {
      aspectRatio: photo.aspect,
      borderStartStartRadius: 'inherit',
      borderStartEndRadius: 'inherit',
    },
    out: {
      padding: '1px 8px',
      borderRadius: r.pill,
      fontWeight: '700',
      color: c.dangerText,
      backgroundColor: c.dangerSoft,
    },
    texts: { padding: `${side - 2}px ${side}px 2px`, gap: 2 },
    name: {
      ...(font.upper && UPPER),
      minHeight: textSize(isBare ? 2.6 * (fs.label - 1) : Math.max(2.6 * fs.label, 40)),
      textAlign: photo.align,
    },
    drug: { alignSelf: photo.align === 'center' ? 'center' : 'flex-start' },
    foot: { padding: `0 ${side}px ${side}px`, textAlign: photo.align },
    minus: {
      ...CENTERED,
      position: 'absolute',
      zIndex: 2,
      top: 6,
      left: 6,
      width: 30,
      height: 30,
      borderRadius: 15,
      color: c.text,
      backgroundColor: c.backgroundElement,
    },
    bubble: {
      zIndex: 2,
      minWidth: 30,
      height: 30,
      borderRadius: 15,
      color: c.onHighlight,
      backgroundColor: c.highlight,
    },
  }
})
