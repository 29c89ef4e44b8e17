import { cartSubtotal, cartTotals } from '../../../cashier/cart/cart-figures'
import { withCartLock } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { Cart } from '../../../cashier/cart/cart-types'
import { currentCart } from '../../../cashier/cart/current-cart'
import { isSameValue } from '../../../core/database/same-value'
import { membershipNow, playSale, taxNow } from '../../../sales/testing/play-sale'
import type { PlayedShop } from '../../../sales/testing/played-shop'
import type { ServiceKind } from '../sale/service-link'
import { broughtBy, dropFromCart, followInCart, takeIntoCart } from '../services/use-service-checkout'

/**
 * Takes a record to the cashier. Some are paid at once, the others wait in the cart of the counter. `told` is the total
 * that its page names.
 */
export async function checkOut(shop: PlayedShop, prepared: Cart, told?: number): Promise<void> {
  const { grandTotal } = cartTotals(await currentCart(shop.db, prepared, membershipNow()), taxNow())
  if (told !== undefined && told !== grandTotal) throw new Error(`${grandTotal} is due, and ${told} was told`)
  if (shop.random.chance(0.5)) return playSale(shop, prepared)
  await asNamed(prepared, () =>
    withCartLock(async () => {
      const isTaken = await takeIntoCart(shop.db, prepared)
      if (isTaken && useCartStore.getState().cart.lines.length === 0)
        throw new Error('The page of the cart opened empty')
    }),
  )
}

/** What the page of a record does after its change: a cart that settles it follows, or lets go of it. */
export async function tellCart({ db }: PlayedShop, kind: ServiceKind, id: string, changed: Cart | null) {
  if (!changed) return dropFromCart(kind, id)
  await asNamed(changed, () =>
    followInCart(db, async (link) => (link.kind === kind && link.id === id ? changed : null)),
  )
}

/** Unless the cashier has changed something by hand, the till asks for what the page of the record names. */
async function asNamed(named: Cart, take: () => Promise<void>) {
  const { serviceLink: link } = named
  const before = link && broughtBy(link.kind, link.id)
  const isUntouched = before && isSameValue(before.lines, useCartStore.getState().cart.lines)
  await take()
  const { cart } = useCartStore.getState()
  if (isUntouched && cartSubtotal(cart) !== cartSubtotal(named))
    throw new Error(`The till asks for ${cartSubtotal(cart)}, the page names ${cartSubtotal(named)}`)
}

/** Carts and records hold what was sold under the old price. */
export async function changePrice({ db, random }: PlayedShop, productId: string | null): Promise<void> {
  await db.run('UPDATE products SET price = ? WHERE id = ?', [random.int(1, 90_000), productId])
}
