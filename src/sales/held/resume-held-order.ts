import type { Cart } from '../../cashier/cart/cart-types'
import type { ShopDatabase } from '../../core/database/database'
import { hasFeature } from '../../core/edition/features'
import { hasUnpricedGold } from '../../editions/emas/sale/gold-cart'
import type { MembershipTerms } from '../checkout/sale-input'
import { type HoldInput, holdOrder, isHeld } from './held-order-store'
import { loadHeldOrder } from './load-held-order'

/** The cart in hand, with the held order that it came from. */
interface CartInHand {
  cart: Cart
  heldOrderId: string | null
}

interface ResumeInput extends CartInHand, Pick<HoldInput, 'tax' | 'userId' | 'besideNote'> {
  membership?: MembershipTerms
  /** The user was told what parking the cart in hand loses, and agreed. */
  acceptsLoss?: boolean
}

/** Only "resumed" has changed anything. */
type Resumption =
  | ({ outcome: 'resumed' } & CartInHand)
  /** Paid or deleted meanwhile. */
  | { outcome: 'gone' }
  /** It holds a gold piece whose rate has not been entered today. */
  | { outcome: 'needs-rate' }
  | { outcome: 'ask-first'; loss: HoldingLoss }

/** What a cart carries and a held order cannot keep. */
type HoldingLoss = { kind: 'service-link'; label: string } | { kind: 'trade-in'; description: string }

/** Brings a held order into the cart. What is in the cart is parked first, never lost. */
export async function resumeHeldOrder(
  db: ShopDatabase,
  orderId: string,
  input: ResumeInput,
): Promise<Resumption> {
  const { cart, heldOrderId, tax, userId, besideNote } = input
  const hasLines = cart.lines.length > 0
  const resumed = await loadHeldOrder(db, orderId, input.membership)
  if (!resumed) return { outcome: 'gone' }
  if (hasLines && heldOrderId === orderId) return { outcome: 'resumed', cart, heldOrderId }
  if (hasFeature('goldPricing') && (await hasUnpricedGold(db, resumed))) return { outcome: 'needs-rate' }

  if (hasLines) {
    const loss = lossByHolding(cart)
    if (loss && !input.acceptsLoss) return { outcome: 'ask-first', loss }
    // The order that the cart came from may have been deleted from the same list a moment ago.
    const replaceId = heldOrderId && (await isHeld(db, heldOrderId)) ? heldOrderId : null
    await holdOrder(db, { cart, tax, userId, replaceId, besideNote })
  }
  return { outcome: 'resumed', cart: resumed, heldOrderId: orderId }
}

/** Whoever parks a cart asks the user first when this is not null. */
export function lossByHolding({ serviceLink, goldTrade }: Cart): HoldingLoss | null {
  if (serviceLink) return { kind: 'service-link', label: serviceLink.label }
  return goldTrade ? { kind: 'trade-in', description: goldTrade.description } : null
}
