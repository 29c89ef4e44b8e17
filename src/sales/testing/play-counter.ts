/*
 * Plays the cashier tab on the real cart store, whose one cart outlives each single move. Lines,
 * customer and discounts go straight into the store, while resuming, holding and paying run under
 * the cart lock and read the store only once they have it. A cart is released after its order is
 * stored, so a refused hold or payment leaves it open for later moves.
 */
import { attachCustomer } from '../../cashier/cart/attach-customer'
import { releaseCart, withCartLock } from '../../cashier/cart/cart-lock'
import { useCartStore } from '../../cashier/cart/cart-store'
import { toCartCoupon } from '../../customers/coupons/coupon-rules'
import { SaleError } from '../checkout/sale-error'
import { holdOrder } from '../held/held-order-store'
import { resumeHeldOrder } from '../held/resume-held-order'
import { playDiscount, playOptions, playQty } from './play-cart'
import { membershipNow, playSale, taxNow } from './play-sale'
import type { Moves, PlayedShop } from './played-shop'

/**
 * The one cart of the cashier tab. All other moves come in between, so it stays open over nights, and while
 * goods, customers and settings change.
 */
export const COUNTER_MOVES: Moves = [
  ['put into the cart', 12, putIn],
  ['name the customer', 4, nameCustomer],
  ['promise a discount', 4, promiseDiscount],
  ['take out of the cart', 6, takeOut],
  ['take a held order in hand', 3, takeInHand],
  ['hold the cart', 3, holdCart],
  ['pay the cart', 8, payCart],
]

async function putIn(shop: PlayedShop): Promise<void> {
  const played = shop.random.pick(shop.products)
  useCartStore.getState().addProduct(played.product, playOptions(shop, played), playQty(shop))
}

async function nameCustomer({ db, random, customers }: PlayedShop): Promise<void> {
  // null stands in the list as one more choice, so the cart is also given no customer at times.
  await attachCustomer(db, random.pick([null, ...customers]))
}

async function promiseDiscount(shop: PlayedShop): Promise<void> {
  const { random, coupons } = shop
  const { cart, setDiscount, setCoupon, setRedeemPoints } = useCartStore.getState()
  const { enabled, pointValue } = membershipNow()
  // Only the function that was picked runs. Points do nothing without a customer or while
  // membership is off.
  random.pick([
    () => setDiscount(playDiscount(shop, 40_000)),
    () => setCoupon(toCartCoupon(random.pick(coupons))),
    () => cart.customerId && enabled && setRedeemPoints(random.int(1, 60), pointValue),
  ])()
}

/** Whoever comes after a cart that was emptied must find nothing of whoever left. */
async function takeOut({ random }: PlayedShop): Promise<void> {
  // This cart is the state before the removal. The loop walks its lines while the store changes,
  // and the check below needs it to know that there was something to take out.
  const { cart, removeLineWithUndo, setQty, undoRemoval } = useCartStore.getState()
  for (const { key } of random.chance(0.5) ? cart.lines : cart.lines.slice(-1))
    random.pick([removeLineWithUndo, setQty])(key, 0)
  // Undoing returns early, because the check on an emptied cart no longer applies once goods are
  // brought back.
  if (random.chance(0.2)) return undoRemoval()
  // The state is read anew, as the earlier snapshot does not show the removals. Empty, null and 0
  // values count as nothing kept; a new cart field whose default is truthy would make this throw.
  const { cart: left, heldOrderId } = useCartStore.getState()
  const kept = Object.entries({ ...left, lines: null, heldOrderId }).filter(([, value]) => value)
  // A table keeps its bill while its dishes are swapped.
  if (cart.lines.length > 0 && left.lines.length === 0 && !left.tableLabel && kept.length > 0)
    throw new Error(`The emptied cart kept ${JSON.stringify(kept)}`)
}

function takeInHand({ db, random, userId, held }: PlayedShop): Promise<void> {
  return withCartLock(async () => {
    const { cart, heldOrderId, load } = useCartStore.getState()
    const terms = { tax: taxNow(), membership: membershipNow(), userId, acceptsLoss: true }
    // The list has one entry besides the held orders, so there is something to pick when none is
    // held.
    const result = await resumeHeldOrder(db, random.pick(['', ...held]), { cart, heldOrderId, ...terms })
    // With any other outcome the store keeps the cart it had.
    if (result.outcome === 'resumed') load(result.cart, result.heldOrderId)
  })
}

function holdCart({ db, userId, held }: PlayedShop): Promise<void> {
  return withCartLock(async () => {
    const { cart, heldOrderId } = useCartStore.getState()
    // A cart that came from a held order passes its id on, so that holding it again replaces that
    // order.
    held.push(await holdOrder(db, { cart, tax: taxNow(), userId, replaceId: heldOrderId }))
    releaseCart(cart)
  })
}

function payCart(shop: PlayedShop): Promise<void> {
  return withCartLock(async () => {
    // The rest of the store state goes along as the origin, of which payFor reads only the held
    // order and the split.
    const { cart, clear, ...origin } = useCartStore.getState()
    // Noted before paying, so that the products are listed even when the sale is refused.
    shop.touched.products.push(...cart.lines.flatMap((line) => line.productId ?? []))
    await playSale(shop, cart, origin).catch((error) => {
      // What it was to settle is closed: the page offers nothing but to clear it.
      if (error instanceof SaleError && CLOSED.includes(error.reason)) clear()
      // Thrown again even after clearing: the move still counts as refused, and releaseCart is not
      // reached.
      throw error
    })
    releaseCart(cart)
  })
}

const CLOSED: readonly string[] = ['service-closed', 'held-gone']
