import { searchFromCategory } from '../../catalog/products/product-search'
import type { Product } from '../../catalog/products/product-types'
import { promoPrice } from '../../catalog/products/promo-price'
import { isSoldOut } from '../../catalog/stock/stock-rules'

export const PRODUCT_SORTS = ['default', 'nameAsc', 'nameDesc', 'priceAsc', 'priceDesc'] as const
export const PRODUCT_FILTERS = ['all', 'inStock', 'promo', 'inCart'] as const

export interface SortAndFilter {
  sort: (typeof PRODUCT_SORTS)[number]
  filter: (typeof PRODUCT_FILTERS)[number]
}

export const NO_SORT_OR_FILTER: SortAndFilter = { sort: 'default', filter: 'all' }

interface Narrowing {
  search: string
  /** Empty for all. */
  categoryId: string
  filter: SortAndFilter['filter']
  cartProductIds: readonly (string | null)[]
  /** Products that are one of a kind, and so are gone once they are sold. */
  pieceIds: ReadonlySet<string>
}

/** Comes before the narrowing, which keeps the order: so a keystroke sorts nothing. */
export function sortProducts(products: readonly Product[], sort: SortAndFilter['sort']): readonly Product[] {
  return sort === 'default' ? products : products.toSorted(ORDERS[sort])
}

/** What the cashier tab shows of the catalogue. */
export function visibleProducts(products: readonly Product[], narrowing: Narrowing): Product[] {
  const { search, categoryId, filter, cartProductIds, pieceIds } = narrowing
  const inCart = new Set(cartProductIds)
  const passes = {
    all: () => true,
    inStock: (product: Product) => !isSoldOut(product),
    promo: (product: Product) => promoPrice(product).original !== null,
    inCart: (product: Product) => inCart.has(product.id),
  }[filter]
  return searchFromCategory(products, search, categoryId).filter(
    (product) => (product.stock > 0 || !pieceIds.has(product.id)) && passes(product),
  )
}

/** How many choices are away from their default. */
export function countChoices({ sort, filter }: SortAndFilter): number {
  return Number(sort !== 'default') + Number(filter !== 'all')
}

const byText = new Intl.Collator().compare
const priceOf = (product: Product) => promoPrice(product).price

const ORDERS = {
  nameAsc: (a, b) => byText(a.name, b.name),
  nameDesc: (a, b) => byText(b.name, a.name),
  priceAsc: (a, b) => priceOf(a) - priceOf(b),
  priceDesc: (a, b) => priceOf(b) - priceOf(a),
} satisfies Record<string, (a: Product, b: Product) => number>
