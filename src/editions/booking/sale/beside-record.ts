import { isSameItem } from '../../../cashier/cart/cart'
import type { Cart, CartLine } from '../../../cashier/cart/cart-types'
import { unitPriceFor } from '../../../cashier/pricing/pricing'
import { roundQty } from '../../../catalog/products/quantities'
import { sameLink } from '../../../sales/checkout/service-checkout'

type Lines = readonly CartLine[]

/** The newest cart that a record has brought, before the cashier changed anything. */
let brought: Cart | null = null

export function rememberBrought(cart: Cart): void {
  brought = cart
}

export const broughtInto = ({ serviceLink }: Cart) =>
  sameLink(brought?.serviceLink, serviceLink) ? brought : null

/** What was rung up beside the record that a cart settles, as a plain sale. Null where there is nothing else. */
export function besideRecord(cart: Cart): Cart | null {
  const before = broughtInto(cart)
  const lines = before ? withoutBrought(cart.lines, before.lines) : []
  return lines.length > 0 ? { ...cart, lines, serviceLink: undefined } : null
}

/** What stays in the cart without the lines that its record had brought: what the cashier added to them, and all else. */
export function withoutBrought(lines: Lines, brought: Lines): Lines {
  // Each piece comes from its own line first, then from whatever line holds the same at its price.
  return brought.reduce((left, piece) => {
    const own = takeQty(left, piece.qty, ({ key }) => key === piece.key)
    return takeQty(
      own.lines,
      own.missing,
      (line) => isSameItem(line, piece) && priceOf(line) === priceOf(piece),
    ).lines
  }, lines)
}

export function takeQty(from: Lines, qty: number, isWanted: (line: CartLine) => boolean) {
  /** What was not there to take. */
  let missing = qty
  const lines = from.flatMap((line) => {
    const part = isWanted(line) ? Math.min(line.qty, missing) : 0
    if (part === 0) return [line]
    missing = roundQty(missing - part)
    return part === line.qty ? [] : [{ ...line, qty: roundQty(line.qty - part) }]
  })
  return { lines, missing }
}

const priceOf = ({ pricing, qty }: CartLine) => unitPriceFor(pricing, qty)
