import { useLayoutEffect, useRef } from 'react'
import { categoryHue, initialsOf, mixHex } from '../../theme/colors/color-math'
import type { Style, StyleInput } from '../../theme/style'
import { useResolvedScheme } from '../../theme/tokens'
import { Box } from '../../ui/layout/box'
import { classNameOf } from '../../ui/layout/class-name'
import { colorStyle } from '../../ui/layout/color-style'
import { AppText, type TextVariant } from '../../ui/text/app-text'
import type { Product } from './product-types'
import { useProductPhoto } from './use-product-photo'

interface ProductPictureProps {
  product: Product
  /** The ids of the categories in their order, which gives each its colour. */
  hueOrder: readonly string[]
  isOut?: boolean
  /** The size of the initials. */
  variant?: TextVariant
  /** Gives it its size and its corners. */
  style?: StyleInput
}

/** The photo of a product, or its initials on the colour of its category. */
export function ProductPicture({
  product,
  hueOrder,
  isOut = false,
  variant = 'label',
  style,
}: ProductPictureProps) {
  const photo = useProductPhoto(product)
  const isDark = useResolvedScheme() === 'dark'
  const hue = categoryHue(product.categoryId ?? product.id, hueOrder)
  const ink = isDark ? mixHex(hue, '#ffffff', 0.35) : mixHex(hue, '#000000', 0.55)
  return (
    <Box aria-hidden style={[FRAME, style]} frame={{ backgroundColor: `${hue}26` }}>
      {photo && <Photo data={photo} isGray={isOut} />}
      {product.imageAt === null && (
        <AppText variant={variant} style={[INITIALS, colorStyle(ink)]}>
          {initialsOf(product.name)}
        </AppText>
      )}
    </Box>
  )
}

function Photo({ data, isGray }: { data: string; isGray: boolean }) {
  const image = useRef<HTMLImageElement>(null)
  // React would set `src` twice, and each time the browser reads through the whole data URL.
  useLayoutEffect(() => {
    if (image.current && image.current.getAttribute('src') !== data) image.current.src = data
  }, [data])
  return <img ref={image} alt="" draggable={false} className={classNameOf(PHOTO, isGray && GRAY)} />
}

const FRAME: Style = {
  position: 'relative',
  flexShrink: 0,
  alignItems: 'center',
  justifyContent: 'center',
  overflow: 'hidden',
}
// A long press belongs to the tile, not to the browser's menu for pictures.
const PHOTO: Style = {
  position: 'absolute',
  inset: 0,
  width: '100%',
  height: '100%',
  objectFit: 'cover',
  pointerEvents: 'none',
}
const GRAY: Style = { filter: 'grayscale(1)' }
const INITIALS: Style = { fontWeight: '800', letterSpacing: 1 }
