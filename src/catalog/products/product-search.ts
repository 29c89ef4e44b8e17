import type { Product } from './product-types'

/**
 * Narrows a catalogue that is already read, by the texts that `listProducts` searches. A letter that most
 * names hold would otherwise read nearly all of it again.
 */
export function searchProducts(
  products: readonly Product[],
  search: string,
  categoryId: string | null,
): readonly Product[] {
  const wanted = search.trim().replace(/[%_]/g, '').toLowerCase()
  if (!wanted && !categoryId) return products
  return products.filter(
    (product) => (!categoryId || product.categoryId === categoryId) && textOf(product).includes(wanted),
  )
}

const texts = new WeakMap<Product, string>()

function textOf(product: Product): string {
  let text = texts.get(product)
  if (text === undefined) {
    // No search box holds a line break, so nothing matches across two of them.
    text = [product.name, product.sku, product.barcode, product.obat.ingredients].join('\n').toLowerCase()
    texts.set(product, text)
  }
  return text
}
