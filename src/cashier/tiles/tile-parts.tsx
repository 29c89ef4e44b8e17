import type { ComponentProps } from 'react'
import { PriceTag } from '../../catalog/products/price-tag'
import { promoPrice } from '../../catalog/products/promo-price'
import { formatRupiah } from '../../core/format/money'
import { useT } from '../../i18n/use-t'
import { TAPPED_AGAIN } from '../../platform/double-tap'
import { textSize } from '../../theme/fonts'
import type { Style, StyleInput } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { DescribedPressable } from '../../ui/controls/described-pressable'
import { type PressableProps, PressableScale } from '../../ui/controls/pressable-scale'
import { Box, Row } from '../../ui/layout/box'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import type { TileFace, TileFacts } from './tile-facts'
import { longerOfTwoLines } from './two-lines'

/** The part of a tile that adds its product. */
export function TileBody({ face, ...rest }: PressableProps & { face: TileFace }) {
  const { product, facts, onPress } = face
  return (
    <DescribedPressable
      label={product.name}
      disabled={facts.isOut}
      onPress={onPress}
      {...TAPPED_AGAIN}
      {...rest}
    />
  )
}

type FittedPriceProps = Omit<ComponentProps<typeof PriceTag>, 'product' | 'variant'> & {
  face: TileFace
  isLarge?: boolean
  /** In a line that wraps: the width that it asks for beside its own. */
  spare?: number
}

/** A price that shrinks to its tile and is never cut. Nothing is measured: hundreds pass in one scroll. */
export function FittedPrice({ face: { product, facts }, isLarge, spare, ...rest }: FittedPriceProps) {
  const styles = useStyles()
  const letters = formatRupiah(facts.showPromo ? promoPrice(product).price : product.price).length
  const fit: Style = { '--letters': letters, '--spare': `${spare ?? 0}px` }
  return (
    <Box style={[styles.fittedBox, spare !== undefined && SHARING_A_LINE]} frame={fit}>
      <PriceTag
        {...rest}
        product={product}
        showPromo={facts.showPromo}
        variant={isLarge ? 'heading' : 'label'}
        textStyle={isLarge ? styles.largePrice : styles.price}
        originalStyle={styles.caption}
      />
    </Box>
  )
}

interface TileNameProps {
  name: string
  size?: 'small' | 'label' | 'heading'
  style?: StyleInput
}

/** A long name is set smaller, and takes a third line in the same height: it may end in its size or its colour. */
export function TileName({ name, size = 'label', style }: TileNameProps) {
  const styles = useStyles()
  return (
    <Box style={styles.fittedBox} frame={{ '--letters': longerOfTwoLines(name) } as Style}>
      <AppText
        variant={size === 'heading' ? 'heading' : 'label'}
        numberOfLines={3}
        style={[styles[`${size}Name`], style]}
      >
        {name}
      </AppText>
    </Box>
  )
}

export function StockLine({ facts: { status, stock }, style }: { facts: TileFacts; style?: StyleInput }) {
  const t = useT()
  const styles = useStyles()
  if (status === 'untracked') return null
  const text = status === 'out' ? t('cashier.out') : t('products.stockLine', stock)
  const fit: Style = { '--letters': text.length }
  return (
    <Box style={styles.fittedBox} frame={fit}>
      <AppText variant="caption" style={[styles.stock, styles[status], style]}>
        {text}
      </AppText>
    </Box>
  )
}

/** How much of the product is in the cart, in the tile's corner. */
export function QuantityBadge({ facts, style }: { facts: TileFacts; style?: StyleInput }) {
  const styles = useStyles()
  if (facts.inCart === null) return null
  return (
    <Box style={[styles.badge, style]}>
      <AppText variant="label" style={INHERITED}>
        {facts.inCart}
      </AppText>
    </Box>
  )
}

/** A plus, which grows into a stepper once the product is in the cart. The plus stays under the finger. */
export function AddControl({ face, style }: { face: TileFace; style?: StyleInput }) {
  const { product, facts, onPress, onMinus } = face
  const styles = useStyles()
  const step = facts.inCart === null ? DOT : STEP
  return (
    <Row style={[styles.pill, style]}>
      {facts.inCart !== null && (
        <>
          <PressableScale
            aria-label="-"
            aria-description={product.name}
            hitSlop={6}
            onPress={onMinus}
            style={step}
          >
            <Icon name="remove" size={18} />
          </PressableScale>
          <AppText variant="label" style={[INHERITED, COUNT]}>
            {facts.inCart}
          </AppText>
        </>
      )}
      <PressableScale
        aria-label="+"
        aria-description={product.name}
        hitSlop={6}
        disabled={facts.isOut}
        onPress={onPress}
        {...TAPPED_AGAIN}
        style={[step, facts.isOut && DIMMED]}
      >
        <Icon name="add" size={18} />
      </PressableScale>
    </Row>
  )
}

/** By how much the stepper is wider than the plus alone. */
export const STEPPER_GROWTH = 46

export const DIMMED: Style = { opacity: 0.5 }
export const INHERITED: Style = { color: 'inherit' }
export const UPPER: Style = { textTransform: 'uppercase' }
export const CENTERED: Style = { alignItems: 'center', justifyContent: 'center' }

const DOT: Style = { ...CENTERED, width: 34, height: 34, borderRadius: 17, flexShrink: 0 }
const STEP: Style = { ...DOT, width: 30 }
const COUNT: Style = { minWidth: 20, textAlign: 'center', whiteSpace: 'nowrap' }
const SHARING_A_LINE: Style = { flex: '1 1 calc(var(--ems) * 0.72rem + var(--spare))' }

const useStyles = makeStyles(({ c, fs, r, look }) => {
  // As large as lets two lines hold it. Three lines of the smallest size are as high as two of the largest.
  const named = (size: number): Style => ({
    fontSize: `clamp(${textSize(12)}, 100cqw / var(--ems), ${textSize(size)})`,
    lineHeight: `calc(1.3em - (${textSize(size)} - 1em) * ${2.6 / (size - 12)})`,
  })
  const fitting = (size: number) => ({ fontSize: `min(${textSize(size)}, 100cqw / var(--ems))` })
  return {
    fittedBox: {
      containerType: 'inline-size',
      // The width of the text in its own type size.
      '--ems': `calc(var(--letters) * ${look.font.family === 'mono' ? 0.62 : 0.57})`,
    },
    smallName: named(fs.label - 1),
    labelName: named(fs.label),
    headingName: named(fs.heading),
    price: fitting(fs.label),
    largePrice: fitting(fs.heading),
    caption: fitting(fs.caption),
    // Small type must still be read at arm's length: what is longer takes a second line.
    stock: { fontSize: `max(${textSize(11)}, ${fitting(fs.caption).fontSize})` },
    ok: { color: c.textMuted },
    low: { color: c.warning },
    out: { color: c.danger },
    badge: {
      ...CENTERED,
      position: 'absolute',
      top: 6,
      right: 6,
      minWidth: 26,
      height: 26,
      paddingInline: 7,
      borderRadius: r.pill,
      color: c.onAccent,
      backgroundColor: c.accent,
      pointerEvents: 'none',
    },
    pill: {
      position: 'relative',
      zIndex: 2,
      flexShrink: 0,
      borderRadius: 17,
      color: c.strongText,
      backgroundColor: c.strongFill,
      // A line in the cart may have the same fill.
      ...(c.select === c.strongFill && {
        boxShadow: `0 0 0 1px color-mix(in srgb, ${c.strongText} 60%, transparent)`,
      }),
    },
  }
})
