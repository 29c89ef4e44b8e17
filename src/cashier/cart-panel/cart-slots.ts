import type { Action } from '../../ui/controls/use-action'
import type { Section } from '../../ui/layout/sections'
import type { Cart, CartLine } from '../cart/cart-types'

/** What editions add to the cart panel. */
export interface CartSlots {
  /** In a line's name block, under its unit price. */
  lineCaptions?: readonly Section<{ line: CartLine }>[]
  /** Between the lines and the options card. */
  cards?: readonly Section<{ cart: Cart; grandTotal: number }>[]
  /** The first rows of the options card, as a rule `OptionRow`s. Each ends with its own `Divider`. */
  options?: readonly Section<PanelControls>[]
  /** In the footer, above the buttons that hold and pay. */
  actions?: readonly Section<PanelControls & { grandTotal: number }>[]
}

/** What a section can see of the panel, and do with it. */
export interface PanelControls {
  cart: Cart
  heldOrderId: string | null
  /** Beside the products, and not a page of its own. */
  embedded: boolean
  /** The one option row that is open. A section opens its own under a name of its choice. */
  openSection: string | null
  setOpenSection(name: string | null): void
  hold: CartHold
  /** Open bills have changed: whoever shows them reads them again. */
  onTablesChanged(): void
}

/** Parks the cart. The panel shows its `error`, unless a section takes the `refusal` over and clears it. */
export interface CartHold extends Omit<Action, 'run'> {
  /**
   * Asks first where something would be lost or a table's stock may not last, then holds, empties the cart
   * and tells `onTablesChanged`. `goOn` takes the place of the way back to the cashier tab.
   */
  start(goOn?: (orderId: string) => void): void
}
