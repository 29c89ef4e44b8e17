import type { Product } from '../../catalog/products/product-types'
import type { TileKind } from '../../catalog/products/product-views'
import { useT } from '../../i18n/use-t'
import { CardTile, SwatchTile } from './card-tiles'
import { PhotoTile } from './photo-tile'
import { ListTile, RowTile } from './row-tiles'
import { tileFacts } from './tile-facts'

export interface TileProps {
  product: Product
  /** Its place in the grid: some kinds alternate their fill. */
  index: number
  /** The ids of the categories in their order, which gives each its colour. */
  hueOrder: readonly string[]
  /** How much of it is in the cart. */
  qty: number
  lowDefault: number
  locale: string
  variant: TileKind
  onPress: () => void
  onMinus: () => void
}

/** One product on the cashier tab. It never touches the cart itself. */
export function Tile({ variant, qty, lowDefault, locale, ...given }: TileProps) {
  const t = useT()
  const face = { ...given, facts: tileFacts(given.product, { qty, lowDefault, locale }, t) }
  switch (variant) {
    case 'photo':
      return <PhotoTile {...face} />
    case 'swatch':
      return <SwatchTile {...face} />
    case 'row':
      return <RowTile {...face} />
    case 'list':
    case 'dense':
      return <ListTile {...face} isDense={variant === 'dense'} />
    default:
      return <CardTile {...face} kind={variant} />
  }
}
