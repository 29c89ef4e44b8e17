import { create } from 'zustand'
import { attachCustomer } from '../../../cashier/cart/attach-customer'
import { whenCartIsFree, withCartLock } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import { type Cart, EMPTY_CART } from '../../../cashier/cart/cart-types'
import type { ShopDatabase } from '../../../core/database/database'
import { useDatabase } from '../../../core/database/database-context'
import { followUntouched } from '../../../core/database/same-value'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { checkoutDecision, sameLink } from '../../../sales/checkout/service-checkout'
import { holdOrder, isHeld } from '../../../sales/held/held-order-store'
import { besideRecord, broughtInto, rememberBrought } from '../sale/beside-record'
import type { ServiceKind, ServiceLink } from '../sale/service-link'
import { followBrought, rekeyed, takenOut } from './brought-lines'
import { askOptions, openOptions, withSaidOptions } from './service-choice'

/**
 * Takes the cart of a service record to the cashier, with the options that the counter would ask for. Call it inside
 * an action. `isChosen`: somebody has just said which variant it is.
 */
export function useServiceCheckout(): (prepared: Cart, isChosen?: boolean) => Promise<void> {
  const db = useDatabase()
  const { push } = useNavigate()
  return async (prepared, isChosen = false) => {
    const asked = isBlocked(prepared) ? null : await openOptions(db, prepared)
    const chosen = asked ? await askOptions(asked) : prepared
    if (!chosen) return
    await withCartLock(async () => {
      if (await takeIntoCart(db, chosen, isChosen || asked !== null)) push('cart')
    })
  }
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
  const changed = serviceLink ? await cartOf(serviceLink) : null
  if (!serviceLink || !changed) return
  const prepared = withSaidOptions(changed, broughtInto(changed))
  // It sells another service by now, whose options nobody has chosen yet.
  if (await openOptions(db, prepared)) {
    dropFromCart(serviceLink.kind, serviceLink.id)
    return
  }
  await whenCartIsFree()
  await withCartLock(async () => {
    // It may have been paid meanwhile.
    const { cart } = useCartStore.getState()
    if (sameLink(cart.serviceLink, serviceLink)) await takeIntoCart(db, prepared)
  })
}

/**
 * After a record ended without its sale: its cart could never be paid, and would keep every other record out. Goods
 * that were rung up with it stay.
 */
export function dropFromCart(kind: ServiceKind, id: string): void {
  forgetRemovedRecord()
  const { cart, load, clear, setCustomer } = useCartStore.getState()
  if (!sameLink(cart.serviceLink, { kind, id })) return
  const [before, rest] = [broughtInto(cart), besideRecord(cart)]
  if (!before || !rest) {
    clear()
    return
  }
  const { customer, ...facts } = followUntouched(factsOf(cart), factsOf(before), factsOf(EMPTY_CART))
  load({ ...rest, ...facts }, null)
  if (customer.id !== cart.customerId || customer.name !== cart.customerName) setCustomer(null)
}

/** A record that is paid later, on its own terms, leaves the cart; its customer still owes what was rung up with it. */
export function putOffRecord(link: ServiceLink): void {
  const { cart, load, clear } = useCartStore.getState()
  if (!sameLink(cart.serviceLink, link)) return
  const rest = besideRecord(cart)
  if (rest) load(rest, null)
  else clear()
}

/** Undoing its removal would bring a record back as it was before it changed. */
function forgetRemovedRecord() {
  const { removed, forgetRemoval } = useCartStore.getState()
  if (removed?.inHand.cart.serviceLink) forgetRemoval()
}

/** A plain sale in hand is parked first. False when the cart already settles another record. */
export async function takeIntoCart(db: ShopDatabase, prepared: Cart, isChosen = false): Promise<boolean> {
  const { cart, heldOrderId, hasParked, load } = useCartStore.getState()
  if (isBlocked(prepared)) {
    useServiceBlockStore.getState().set(cart.serviceLink ?? null)
    return false
  }
  if (sameLink(cart.serviceLink, prepared.serviceLink)) {
    const { customer, ...followed } = followRecord(cart, prepared, isChosen)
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
  rememberBrought(prepared)
  const customer = nameable(factsOf(prepared).customer)
  if (customer) await attachCustomer(db, customer)
  return true
}

const isBlocked = ({ serviceLink }: Cart) =>
  serviceLink !== undefined &&
  checkoutDecision(useCartStore.getState().cart.serviceLink, serviceLink) === 'blocked'

/** The cart that such a record has brought, while it is the one to be settled. */
export function broughtBy(kind: ServiceKind, id: string): Cart | null {
  const { cart } = useCartStore.getState()
  return sameLink(cart.serviceLink, { kind, id }) ? broughtInto(cart) : null
}

/**
 * The cashier's changes stay, and so do goods that were rung up. What was left alone follows the record: it may sell
 * another service by now, or to another customer, and with an outdated deposit it could never be paid.
 */
function followRecord(cart: Cart, now: Cart, isChosen: boolean) {
  const before = broughtInto(now)
  const { serviceLink } = now
  if (!before) return { ...factsOf(cart), lines: cart.lines, serviceLink }
  // What is chosen anew comes back, also where its line had been taken out.
  const gone = isChosen ? takenOut(cart.lines, before.lines) : []
  const earlier = before.lines.filter((line) => !gone.includes(line))
  const lines = rekeyed(now.lines, earlier)
  rememberBrought({ ...now, lines })
  return {
    ...followUntouched(factsOf(cart), factsOf(before), factsOf(now)),
    lines: followBrought(cart.lines, earlier, lines),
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
