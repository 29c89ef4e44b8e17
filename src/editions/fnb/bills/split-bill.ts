import { cartDiscount, cartSubtotal } from '../../../cashier/cart/cart-figures'
import type { Cart, CartLine, DiscountSpec } from '../../../cashier/cart/cart-types'
import { roundQty } from '../../../catalog/products/quantities'
import { clamp } from '../../../core/format/numbers'
import { TableBillError } from '../sale/table-bill-error'
import { toldQty } from '../sale/ticket-portions'

export interface BillSplit {
  /** What is paid now. */
  part: Cart
  /** What stays open on the table. */
  rest: Cart
}

/** Splits a table's cart. An amount taken off it is divided between the two, never given twice. */
export function splitCart(cart: Cart, take: (line: CartLine) => number, newKey: () => string): BillSplit {
  return split(cart, (line) => splitLine(line, take(line), toldQty(line), newKey))
}

/**
 * One of several equal shares of every line. What the rounding leaves stays on the open rest, and so does
 * telling the kitchen: a share is no portion, and whoever pays it has nothing cooked for him.
 */
export function splitShare(cart: Cart, count: number, newKey: () => string): BillSplit {
  const shares = Math.max(Math.floor(count), 1)
  const { part, rest } = split(cart, (line) => {
    const dishes = line.qty + (line.sharedQty ?? 0)
    const ofDishes = (piece?: CartLine) => piece && { ...piece, sharedQty: roundQty(dishes - piece.qty) }
    const pieces = splitLine(line, line.qty / shares, line.qty, newKey)
    return { part: ofDishes(pieces.part), rest: ofDishes(pieces.rest) }
  })
  return { part, rest: { ...rest, sharesLeft: { count: shares - 1, subtotal: cartSubtotal(rest) } } }
}

/** Takes the quantities that were picked by line key. */
export function takeFromPicks(picks: Readonly<Record<string, number>>): (line: CartLine) => number {
  return (line) => picks[line.key] ?? 0
}

function split(cart: Cart, splitOne: (line: CartLine) => { part?: CartLine; rest?: CartLine }): BillSplit {
  const { source, pointsUsed } = cartDiscount(cart)
  if (source === 'COUPON' || pointsUsed > 0) throw new TableBillError('split-discount')

  const pieces = cart.lines.map(splitOne)
  const part = { ...cart, lines: pieces.flatMap((piece) => piece.part ?? []) }
  const rest = { ...cart, lines: pieces.flatMap((piece) => piece.rest ?? []) }
  if (part.lines.length === 0 || rest.lines.length === 0) throw new TableBillError('split-invalid')

  const partValue = cartSubtotal(part)
  const wholeValue = partValue + cartSubtotal(rest)
  if (cart.discount?.type !== 'AMOUNT' || wholeValue <= 0) return { part, rest }
  const [now, later] = share(cart.discount, partValue, wholeValue)
  return { part: { ...part, discount: now }, rest: { ...rest, discount: later } }
}

/** The part takes what was told of it; what is still to be told, or on a ticket at the printer, stays with the rest. */
function splitLine(
  line: CartLine,
  asked: number,
  told: number,
  newKey: () => string,
): { part?: CartLine; rest?: CartLine } {
  const now = clamp(roundQty(asked), 0, line.qty)
  const later = roundQty(line.qty - now)
  if (now === 0) return { rest: line }
  if (later === 0) return { part: { ...line, key: newKey() } }
  const sentNow = clamp(told, 0, now)
  const sentLater = roundQty((line.sentQty ?? 0) - sentNow)
  const [discountNow, discountLater] = share(line.lineDiscount ?? null, now, line.qty)
  return {
    part: {
      ...line,
      key: newKey(),
      qty: now,
      sentQty: sentNow,
      onTicket: undefined,
      sharedQty: 0,
      lineDiscount: discountNow,
    },
    rest: { ...line, key: newKey(), qty: later, sentQty: sentLater, lineDiscount: discountLater },
  }
}

/** An amount is divided and nothing of it is lost; a percentage holds for both sides. */
function share(
  spec: DiscountSpec | null,
  part: number,
  whole: number,
): [DiscountSpec | null, DiscountSpec | null] {
  if (spec?.type !== 'AMOUNT') return [spec, spec]
  // Multiplied before it is divided: the order decides on which side of a half the result falls.
  const now = Math.round((spec.value * part) / whole)
  return [amountOf(now), amountOf(spec.value - now)]
}

const amountOf = (value: number): DiscountSpec | null => (value > 0 ? { type: 'AMOUNT', value } : null)
