import type { ShopDatabase } from '../../core/database/database'
import type { Section } from '../../ui/layout/sections'
import type { Product } from '../products/product-types'

/**
 * What editions add to the product form. Rental terms, containers, service lengths and schedules are columns
 * of the product, and the form draws them itself.
 */
export interface ProductFormSlots {
  /** Under the name: fields of a record that an edition keeps beside the product, such as a gold piece. */
  fields?: readonly Section<{ product: Product | null; hasVariants: boolean }>[]
  /** Run in order once the product is saved. */
  afterSave?: readonly ((db: ShopDatabase, productId: string, userId: string | null) => Promise<void>)[]
}
