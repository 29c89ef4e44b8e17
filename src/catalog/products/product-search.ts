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

const texts = new WeakMap<Searched, string>()

function textOf(product: Searched): string {
  let text = texts.get(product)
  if (text === undefined) {
    // Nobody types the mark between them, so nothing matches across two of them.
    text = asShown([product.name, product.sku, product.barcode, product.obat?.ingredients].join('\0'))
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
