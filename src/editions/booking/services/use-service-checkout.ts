import { create } from 'zustand'
import { attachCustomer } from '../../../cashier/cart/attach-customer'
import { withCartLock } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { Cart } from '../../../cashier/cart/cart-types'
import type { ShopDatabase } from '../../../core/database/database'
import { useDatabase } from '../../../core/database/database-context'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { checkoutDecision } from '../../../sales/checkout/service-checkout'
import { holdOrder, isHeld } from '../../../sales/held/held-order-store'
import type { ServiceLink } from '../sale/service-link'

/** Takes the cart of a service record to the cashier. Call it inside an action. */
export function useServiceCheckout(): (prepared: Cart) => Promise<void> {
  const db = useDatabase()
  const { push } = useNavigate()
  return (prepared) =>
    withCartLock(async () => {
      if (await takeIntoCart(db, prepared)) push('cart')
    })
}

/** The record in the cart that kept another one out, for as long as the dialog says so. */
export const useServiceBlockStore = create<{
  blocking: ServiceLink | null
  set(blocking: ServiceLink | null): void
}>()((set) => ({ blocking: null, set: (blocking) => set({ blocking }) }))

/** A plain sale in hand is parked first. False when the cart already settles another record. */
export async function takeIntoCart(db: ShopDatabase, prepared: Cart): Promise<boolean> {
  const { cart, heldOrderId, load } = useCartStore.getState()
  const decision = prepared.serviceLink ? checkoutDecision(cart.serviceLink, prepared.serviceLink) : 'load'
  if (decision === 'blocked') {
    useServiceBlockStore.getState().set(cart.serviceLink ?? null)
    return false
  }
  if (decision === 'open') {
    // The cashier's changes stay. The link follows the record: with an outdated deposit it could never be paid.
    load({ ...cart, serviceLink: prepared.serviceLink }, heldOrderId)
    return true
  }

  if (cart.lines.length > 0) {
    const { settings, currentUser } = useAppStore.getState()
    // The held order that the cart came from may have been deleted since.
    const replaceId = heldOrderId && (await isHeld(db, heldOrderId)) ? heldOrderId : null
    await holdOrder(db, { cart, tax: taxConfigFrom(settings), userId: currentUser?.id ?? null, replaceId })
  }
  load(prepared, null)
  const { customerId: id, customerName: name } = prepared
  if (id && name) await attachCustomer(db, { id, name })
  return true
}
