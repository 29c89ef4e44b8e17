import { create } from 'zustand'
import { attachCustomer } from '../../../cashier/cart/attach-customer'
import { withCartLock } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { Cart } from '../../../cashier/cart/cart-types'
import type { ShopDatabase } from '../../../core/database/database'
import { useDatabase } from '../../../core/database/database-context'
import { followUntouched } from '../../../core/database/same-value'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { checkoutDecision, sameLink } from '../../../sales/checkout/service-checkout'
import { holdOrder, isHeld } from '../../../sales/held/held-order-store'
import type { ServiceKind, ServiceLink } from '../sale/service-link'
import { followBrought, withoutBrought } from './brought-lines'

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

/** After a record was changed on its own page: a cart that settles it follows at once. */
export async function followInCart(
  db: ShopDatabase,
  cartOf: (link: ServiceLink) => Promise<Cart | null>,
): Promise<void> {
  forgetRemovedRecord()
  const { serviceLink } = useCartStore.getState().cart
  const prepared = serviceLink ? await cartOf(serviceLink) : null
  if (prepared) await withCartLock(async () => void (await takeIntoCart(db, prepared)))
}

/** A record that changes step by step while it is in the cart, as the snacks of a play session. */
export function changeInCart(kind: ServiceKind, id: string, change: (cart: Cart) => Cart): void {
  forgetRemovedRecord()
  const { cart } = useCartStore.getState()
  if (!sameLink(cart.serviceLink, { kind, id })) return
  const before = broughtInto(cart)
  if (before) brought = change(before)
  useCartStore.setState({ cart: change(cart) })
}

/**
 * After a record ended without its sale: its cart could never be paid, and would keep every other record out. Goods
 * that were rung up with it stay.
 */
export function dropFromCart(kind: ServiceKind, id: string): void {
  forgetRemovedRecord()
  const { cart, load, clear } = useCartStore.getState()
  if (!sameLink(cart.serviceLink, { kind, id })) return
  const before = broughtInto(cart)
  const lines = before ? withoutBrought(cart.lines, before.lines) : []
  if (lines.length > 0) load({ ...cart, lines, serviceLink: undefined }, null)
  else clear()
}

/** Undoing its removal would bring a record back as it was before it changed. */
function forgetRemovedRecord() {
  const { removed, forgetRemoval } = useCartStore.getState()
  if (removed?.inHand.cart.serviceLink) forgetRemoval()
}

/** A plain sale in hand is parked first. False when the cart already settles another record. */
export async function takeIntoCart(db: ShopDatabase, prepared: Cart): Promise<boolean> {
  const { cart, heldOrderId, hasParked, load } = useCartStore.getState()
  const decision = prepared.serviceLink ? checkoutDecision(cart.serviceLink, prepared.serviceLink) : 'load'
  if (decision === 'blocked') {
    useServiceBlockStore.getState().set(cart.serviceLink ?? null)
    return false
  }
  if (decision === 'open') {
    const { customer, ...followed } = followRecord(cart, prepared)
    load({ ...cart, ...followed }, heldOrderId, hasParked)
    if (customer.id !== cart.customerId) await attachCustomer(db, nameable(customer))
    return true
  }

  if (cart.lines.length > 0) {
    const { settings, currentUser } = useAppStore.getState()
    // The held order that the cart came from may have been deleted since.
    const replaceId = heldOrderId && (await isHeld(db, heldOrderId)) ? heldOrderId : null
    await holdOrder(db, { cart, tax: taxConfigFrom(settings), userId: currentUser?.id ?? null, replaceId })
  }
  load(prepared, null, cart.lines.length > 0)
  brought = prepared
  const customer = nameable(factsOf(prepared).customer)
  if (customer) await attachCustomer(db, customer)
  return true
}

/** The newest cart that a record has brought, before the cashier changed anything. */
let brought: Cart | null = null

/** The cart that such a record has brought, while it is the one to be settled. */
export function broughtBy(kind: ServiceKind, id: string): Cart | null {
  const { cart } = useCartStore.getState()
  return sameLink(cart.serviceLink, { kind, id }) ? broughtInto(cart) : null
}

const broughtInto = ({ serviceLink }: Cart) => (sameLink(brought?.serviceLink, serviceLink) ? brought : null)

/**
 * The cashier's changes stay, and so do goods that were rung up. What was left alone follows the record: it may sell
 * another service by now, or to another customer, and with an outdated deposit it could never be paid.
 */
function followRecord(cart: Cart, now: Cart) {
  const before = broughtInto(now)
  const { serviceLink } = now
  if (!before) return { ...factsOf(cart), lines: cart.lines, serviceLink }
  brought = now
  return {
    ...followUntouched(factsOf(cart), factsOf(before), factsOf(now)),
    lines: followBrought(cart.lines, before.lines, now.lines),
    serviceLink,
  }
}

const factsOf = ({ customerId: id, customerName: name, staffName, note }: Cart) => ({
  customer: { id, name },
  staffName,
  note,
})

const nameable = ({ id, name }: { id: string | null; name: string | null }) =>
  id && name ? { id, name } : null
