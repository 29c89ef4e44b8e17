import { searchText } from '../../core/format/words'
import { plainBarcode } from '../codes/barcodes'
import type { Product } from './product-types'

/**
 * Narrows a catalogue that is already read, by name, code and ingredients. A letter that most names hold would
 * otherwise read nearly all of it again.
 */
export function searchProducts(
  products: readonly Product[],
  search: string,
  categoryId: string | null,
): readonly Product[] {
  const wanted = searchText(search)
  if (!wanted && !categoryId) return products
  const code = plainBarcode(wanted)
  const isFound = (text: string) => text.includes(wanted) || (code !== wanted && text.includes(code))
  return products.filter(
    (product) => (!categoryId || product.categoryId === categoryId) && isFound(textOf(product)),
  )
}

const texts = new WeakMap<Product, string>()

function textOf(product: Product): string {
  let text = texts.get(product)
  if (text === undefined) {
    // Nobody types the mark between them, so nothing matches across two of them.
    text = searchText([product.name, product.sku, product.barcode, product.obat.ingredients].join('\0'))
    texts.set(product, text)
  }
  return text
}
