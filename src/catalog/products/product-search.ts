import { plainBarcode } from '../codes/barcodes'
import type { Product } from './product-types'

type Searched = Pick<Product, 'name' | 'sku' | 'barcode'> & Partial<Pick<Product, 'categoryId' | 'obat'>>

/**
 * Narrows a catalogue that is already read, by name, code and ingredients. A letter that most names hold would
 * otherwise read nearly all of it again.
 */
export function searchProducts<Item extends Searched>(
  products: readonly Item[],
  search: string,
  categoryId: string | null = null,
): readonly Item[] {
  const wanted = asShown(search)
  if (!wanted && !categoryId) return products
  const code = plainBarcode(wanted)
  const isFound = (text: string) => text.includes(wanted) || (code !== wanted && text.includes(code))
  return products.filter(
    (product) => (!categoryId || product.categoryId === categoryId) && isFound(textOf(product)),
  )
}

/**
 * The same for a page with a choice of categories: what the chosen one does not hold is looked for in all of them. It
 * may have been chosen for the last customer.
 */
export function searchFromCategory<Item extends Searched>(
  products: readonly Item[],
  search: string,
  categoryId: string,
): readonly Item[] {
  const found = searchProducts(products, search, categoryId)
  return found.length === 0 && search.trim() ? searchProducts(products, search) : found
}

/** What a typed text finds by name alone; names that begin with it come first, for the list may be cut. */
export function findByName<Item extends { name: string }>(
  items: readonly Item[],
  typed: string,
): readonly Item[] {
  const wanted = asShown(typed)
  if (!wanted) return items
  const found = items.map((item) => ({ item, at: asShown(item.name).indexOf(wanted) }))
  return [...found.filter(({ at }) => at === 0), ...found.filter(({ at }) => at > 0)].map(({ item }) => item)
}

const texts = new WeakMap<Searched, string>()

function textOf(product: Searched): string {
  let text = texts.get(product)
  if (text === undefined) {
    const barcode = plainBarcode(product.barcode ?? '')
    // Nobody types the mark between them, so nothing matches across two of them.
    text = asShown([product.name, product.sku, barcode, product.obat?.ingredients].join('\0'))
    texts.set(product, text)
  }
  return text
}

/** A page shows any blanks as one. "%" and "_" count as blanks too: alone they search for nothing. */
const asShown = (text: string) =>
  text
    .replace(/[%_\s]+/g, ' ')
    .trim()
    .toLowerCase()
