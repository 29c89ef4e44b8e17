import type { ScanNote } from '../../catalog/codes/scan-note'
import type { Product } from '../../catalog/products/product-types'
import type { ShopDatabase } from '../../core/database/database'
import type { RouteName, RouteParams } from '../../core/routes/route-table'
import type { TextKey } from '../../i18n/dictionaries'
import type { Translator } from '../../i18n/translate'
import type { Section } from '../../ui/layout/sections'
import type { IconName } from '../../ui/pictures/icon'

/** What editions add to the cashier tab. */
export interface CashierSlots {
  /** In the header, before the shift button. */
  buttons?: readonly CashierButton[]
  /** On the header's band, between its buttons and the search field. */
  strips?: readonly Section<StripProps>[]
  sellers?: readonly ProductSeller[]
  /** Over the tab. While any dialog is open, a hand scanner's field leaves the focus alone. */
  dialogs?: readonly Section<DialogProps>[]
}

export interface CashierButton {
  icon: IconName
  /** Translated with the edition's wording. */
  title: TextKey
  route: PlainRoute
  /** The pending work on its badge; read with every load of the tab. */
  count(db: ShopDatabase): Promise<number>
}

/** A strip loads what it shows, reads the cart from its store, and draws its own dialogs. */
export interface StripProps {
  /** Grows whenever the tab or its docked cart has changed stored orders: an argument for the strip's load. */
  revision: number
  /** After the strip's own write: loads the tab again and moves `revision` on. */
  onChanged(): void
}

export type DialogProps = Pick<StripProps, 'onChanged'>

/** Puts products into the cart that are not sold at their list price, such as gold pieces. */
export interface ProductSeller {
  /** Read with every load of the tab. Each is one of a kind: once it is sold, its tile is gone. */
  listProductIds(db: ShopDatabase): Promise<ReadonlySet<string>>
  /** For a tap on one of them, and for every scan. Null leaves the product to the usual add. */
  add(db: ShopDatabase, product: Product, t: Translator): Promise<ScanNote | null>
}

/** A page that opens without parameters. */
type PlainRoute = {
  [Name in RouteName]: Record<never, string> extends RouteParams[Name] ? Name : never
}[RouteName]
