import type { SplitPayment } from '../../cashier/cart/cart-store'
import type { Cart } from '../../cashier/cart/cart-types'
import { currentCart } from '../../cashier/cart/current-cart'
import { useAppStore } from '../../core/shop/app-store'
import { MONEY_METHODS, PAYMENT_METHODS } from '../../core/shop/payment-methods'
import { type ShopSettings, taxConfigFrom } from '../../core/shop/settings-store'
import { membershipFrom } from '../../customers/membership/membership-rules'
import { wholeUnits } from '../../editions/trade/sale/container-sales'
import { createSale } from '../checkout/create-sale'
import { EMPTY_DRAFT, type PaymentDraft } from '../payment/payment-draft'
import { isDelivered, paymentFigures, restOfSplit } from '../payment/payment-figures'
import { paymentSaleInput } from '../payment/payment-sale-input'
import { moveDebt, type PlayedSale, type PlayedShop } from './played-shop'
import type { Random } from './seeded-random'

const settingsNow = () => useAppStore.getState().settings
export const taxNow = () => taxConfigFrom(settingsNow())
export const membershipNow = () => membershipFrom(settingsNow())

/** The bill that the cart came from, whole or in part. */
interface CartOrigin {
  heldOrderId: string | null
  split: SplitPayment | null
}

export async function playSale(shop: PlayedShop, cart: Cart, origin?: Partial<CartOrigin>): Promise<void> {
  shop.sales.push(await payFor(shop, cart, origin))
}

/** Sells a cart as the payment page does, now and then for too little. The page and the sale say what to take. */
export async function payFor(
  shop: PlayedShop,
  filled: Cart,
  { heldOrderId = null, split = null }: Partial<CartOrigin> = {},
): Promise<PlayedSale> {
  const { db, random, userId, purse, shelf } = shop
  const settings = settingsNow()
  // As a rule the page has just come into sight. One that stood open too long is refused, or costs the same.
  const cart = random.chance(0.9) ? await currentCart(db, filled, membershipNow()) : filled
  const draft = typePayment(random, cart, settings)
  const figures = paymentFigures(cart, draft, settings)
  const delivery = isDelivered(draft) ? { address: 'Jl. Mawar 1' } : null
  const payment = { figures, settings, userId, heldOrderId, split, delivery, tempoDays: null }
  const { id, changeAmount } = await createSale(db, paymentSaleInput(payment))

  const { cashTyped, cashDue, fromDeposit, refund, saleMethod, dueNow } = figures
  const { customerId, serviceLink } = cart
  purse.take(cashTyped || cashDue)
  purse.give(changeAmount)
  // What old gold is worth beyond the sale is paid out in cash.
  purse.give(refund, serviceLink ? serviceLink.depositMethod : 'CASH')
  const debt = saleMethod === 'KASBON' ? dueNow : 0
  moveDebt(shop, customerId, debt)
  const cash = cashDue + (serviceLink?.depositMethod === 'CASH' ? fromDeposit : 0)
  const containers = cart.lines.map(({ productId, container, qty }) => {
    return { productId, mode: container?.mode, count: wholeUnits(qty) }
  })
  shelf.sell(customerId, containers)
  shop.touched.orders.push(id)
  return { id, customerId, cash, debt }
}

function typePayment(random: Random, cart: Cart, settings: ShopSettings): PaymentDraft {
  const cash = random.chance(0.3) ? String(random.int(0, 400_000)) : ''
  const draft = {
    ...EMPTY_DRAFT,
    method: random.pick(['CASH', 'CASH', ...PAYMENT_METHODS] as const),
    cash,
    splitCash: cash,
    isDelivered: random.chance(0.2),
    fee: random.pick(['', '7500']),
  }
  return random.chance(0.2) ? typeSplit(random, cart, draft, settings) : draft
}

/** Two or three parts, of which the page fills in the last, but for a slip of the finger. */
function typeSplit(random: Random, cart: Cart, draft: PaymentDraft, settings: ShopSettings): PaymentDraft {
  const left = random.chance(0.3) ? null : random.pick(MONEY_METHODS)
  const [last, ...methods] = MONEY_METHODS.filter((method) => method !== left)
  const split = { ...draft, isSplit: true, splitTexts: { ...draft.splitTexts } }
  const share = Math.round(paymentFigures(cart, split, settings).amountDue / (methods.length + 1))
  const isEqual = random.chance(0.3)
  for (const method of methods) split.splitTexts[method] = String(isEqual ? share : random.int(1, 30_000))
  if (last) {
    const rest = restOfSplit(cart, split, settings, last)
    split.splitTexts[last] = String(rest + (random.chance(0.05) ? 1 : 0))
  }
  return split
}
