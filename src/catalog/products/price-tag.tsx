/*
 * Draws the price of a product as text, with the regular price struck through beneath it when
 * there is one to compare. promoPrice decides both figures; the component formats and places them,
 * and callers adjust colour, alignment and text through the props.
 */
import { formatRupiah } from '../../core/format/money'
import type { Style, StyleInput } from '../../theme/style'
import { Box } from '../../ui/layout/box'
import { colorStyle } from '../../ui/layout/color-style'
import { AppText, type TextTone, type TextVariant } from '../../ui/text/app-text'
import { promoPrice } from './promo-price'

interface PriceTagProps {
  product: { price: number; discountPrice?: number | null }
  variant?: TextVariant
  tone?: TextTone
  color?: string
  /** The colour of the regular price that is struck through. */
  originalColor?: string
  /**
   * False shows product.price alone, whatever discountPrice holds.
   */
  showPromo?: boolean
  /** Puts the money text into a sentence, such as "from {price}". */
  format?: (price: string) => string
  align?: 'left' | 'center' | 'right'
  numberOfLines?: number
  style?: StyleInput
  textStyle?: StyleInput
  originalStyle?: StyleInput
}

/** What a product costs; under a promo price stands the regular one, struck through. */
export function PriceTag({
  product,
  variant = 'label',
  tone,
  color,
  originalColor,
  showPromo = true,
  format,
  align = 'left',
  numberOfLines = 1,
  style,
  textStyle,
  originalStyle,
}: PriceTagProps) {
  // original is null when there is nothing to strike through. With a price of 10.000 and a
  // discountPrice of 8.000 the two are 8.000 and 10.000; with showPromo off they are 10.000 and
  // null.
  const { price, original } = showPromo ? promoPrice(product) : { price: product.price, original: null }
  // This text is what format receives; the struck price is printed without it.
  const text = formatRupiah(price)
  return (
    <Box style={[ALIGNED[align], style]}>
      <AppText
        variant={variant}
        tone={tone}
        numberOfLines={numberOfLines}
        style={[colorStyle(color), textStyle]}
      >
        {format ? format(text) : text}
      </AppText>
      {original !== null && (
        <AppText
          as="s"
          variant="caption"
          tone="muted"
          numberOfLines={1}
          style={[STRUCK, colorStyle(originalColor), originalColor ? FADED : null, originalStyle]}
        >
          {formatRupiah(original)}
        </AppText>
      )}
    </Box>
  )
}

const ALIGNED: Record<'left' | 'center' | 'right', Style> = {
  left: { alignItems: 'flex-start' },
  center: { alignItems: 'center' },
  right: { alignItems: 'flex-end' },
}
const STRUCK: Style = { textDecoration: 'line-through', maxWidth: '100%' }
/**
 * Applied only along with originalColor; otherwise the old price has just its muted tone.
 */
const FADED: Style = { opacity: 0.75 }
