import type { Product } from '../../catalog/products/product-types'
import type { ShopDatabase } from '../../core/database/database'
import type { RouteName } from '../../core/routes/route-table'
import type { TextKey } from '../../i18n/dictionaries'
import type { Section } from '../../ui/layout/sections'
import type { IconName } from '../../ui/pictures/icon'

/** What editions add to the cashier tab. */
export interface CashierSlots {
  /** In the header, before the shift button. */
  buttons?: readonly CashierButton[]
  /** Between the header's buttons and the search field; `onChanged` loads the tab again. */
  strips?: readonly Section<{ onChanged(): void }>[]
  sellers?: readonly ProductSeller[]
  dialogs?: readonly Section[]
}

export interface CashierButton {
  icon: IconName
  /** Translated with the edition's wording. */
  title: TextKey
  route: RouteName
  /** The pending work on its badge; read with every load of the tab. */
  count(db: ShopDatabase): Promise<number>
}

/** Puts products into the cart that are not sold at their list price, such as gold pieces. */
export interface ProductSeller {
  listProductIds(db: ShopDatabase): Promise<ReadonlySet<string>>
  /** Null leaves the product to the plain add. */
  add(db: ShopDatabase, product: Product): Promise<ScanNote | null>
}

/** The answer to one scan or add. */
export interface ScanNote {
  text: string
  tone: 'success' | 'danger'
}
