import { type AddProductOptions, addProduct, type CartProduct, setQty } from '../../../cashier/cart/cart'
import { whenCartIsFree } from '../../../cashier/cart/cart-lock'
import type { Cart, CartLine } from '../../../cashier/cart/cart-types'
import { gateGrosir } from '../../../cashier/pricing/pricing'
import type { ShopDatabase } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { hasFeature } from '../../../core/edition/features'
import { useAppStore } from '../../../core/shop/app-store'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { followInCart } from '../../booking/services/use-service-checkout'
import { UNPAID_STATUSES } from '../arena-types'
import { identities } from '../sessions/checkout-cart'
import { sessionCheckoutCart } from '../sessions/session-checkout'
import { requireSession } from '../sessions/session-store'
import { loadBill, saveBill } from './snack-bill-store'

export type SnackChange = (cart: Cart) => Cart

export interface SnackPick {
  qty: number
  options: AddProductOptions
}

export function addSnack(product: CartProduct, pick: SnackPick | null): SnackChange {
  const priced = gateGrosir(product, hasFeature('grosir'))
  return (cart) => addProduct(cart, priced, newId(), pick?.qty, pick?.options)
}

/** One more or one less of a line of the bill as it was shown. One more brings back a line that is gone. */
export function stepSnack(shown: Cart, line: CartLine, by: 1 | -1): SnackChange {
  const identity = identities(shown.lines)[shown.lines.indexOf(line)] ?? ''
  return (cart) => {
    const same = cart.lines[identities(cart.lines).indexOf(identity)]
    if (same) return setQty(cart, same.key, same.qty + by)
    return by > 0 ? { ...cart, lines: [...cart.lines, { ...line, key: newId(), qty: 1 }] } : cart
  }
}

/**
 * Changes the newest stored bill; call it for one change at a time. A checkout cart that already stands at
 * the cashier follows, since its sale drops the bill with whatever the cart does not have.
 */
export async function changeSnacks(db: ShopDatabase, sessionId: string, change: SnackChange): Promise<void> {
  await whenCartIsFree()
  const bill = await loadBill(db, await requireSession(db, sessionId, UNPAID_STATUSES))
  await saveBill(db, sessionId, change(bill), taxConfigFrom(useAppStore.getState().settings))
  await followInCart(db, async ({ kind, id }) =>
    kind === 'PLAY' && id === sessionId ? sessionCheckoutCart(db, id) : null,
  )
}
