import { withCartLock } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { Cart } from '../../../cashier/cart/cart-types'
import { playSale } from '../../../sales/testing/play-sale'
import type { PlayedShop } from '../../../sales/testing/played-shop'
import { takeIntoCart } from '../services/use-service-checkout'

/** Takes a record to the cashier. Some are paid at once, the others wait in the cart of the counter. */
export async function checkOut(shop: PlayedShop, prepared: Cart): Promise<void> {
  if (shop.random.chance(0.5)) return playSale(shop, prepared)
  await withCartLock(async () => {
    const isTaken = await takeIntoCart(shop.db, prepared)
    if (isTaken && useCartStore.getState().cart.lines.length === 0)
      throw new Error('The page of the cart opened empty')
  })
}
