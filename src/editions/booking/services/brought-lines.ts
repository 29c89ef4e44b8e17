import { isSameItem } from '../../../cashier/cart/cart'
import type { CartLine } from '../../../cashier/cart/cart-types'
import { unitPriceFor } from '../../../cashier/pricing/pricing'
import { roundQty } from '../../../catalog/products/quantities'
import { followUntouched } from '../../../core/database/same-value'
import { sumOf } from '../../../reports/frame/row-sums'

type Lines = readonly CartLine[]

/** What stays in the cart without the lines that its record had brought: what the cashier added to them, and all else. */
export function withoutBrought(lines: Lines, brought: Lines): Lines {
  // Each piece comes from its own line first, then from whatever line holds the same at its price.
  return brought.reduce((left, piece) => {
    const own = take(left, piece.qty, ({ key }) => key === piece.key)
    return take(own.lines, own.missing, (line) => isSameItem(line, piece) && priceOf(line) === priceOf(piece))
      .lines
  }, lines)
}

/** The lines of a record that the cashier has taken out of the cart, each of them whole. */
export function takenOut(lines: Lines, brought: Lines): Lines {
  return withoutBrought(brought, lines).filter((line) => brought.includes(line))
}

/** The lines of a record that was read anew, under the keys that they had before. */
export function rekeyed(now: Lines, before: Lines): Lines {
  const free = [...before]
  return now.map((line) => {
    const place = free.findIndex((earlier) => isSameItem(earlier, line))
    const [same] = place < 0 ? [] : free.splice(place, 1)
    return same ? { ...line, key: same.key } : line
  })
}

/**
 * The cart's lines after its record went from selling `before` to selling `now`, whose lines are `rekeyed`. What the
 * cashier has taken out of the cart stays out, and so does what the record sells in its place; his changes of a line
 * stay too.
 */
export function followBrought(lines: Lines, before: Lines, now: Lines): Lines {
  const dropped = withoutBrought(before, now)
  const toTake = withoutBrought(dropped, withoutBrought(before, lines))
  const kept = withoutBrought(lines, toTake)
  const replaced = sumOf(dropped, 'qty') - sumOf(toTake, 'qty')
  const added = take(withoutBrought(now, before), roundQty(replaced), () => true).lines
  const followed = kept.map((line) => {
    const [was, is, more] = [before, now, added].map((list) => list.find(({ key }) => key === line.key))
    const qty = roundQty(line.qty + (more?.qty ?? 0))
    return was && is ? { ...followUntouched(line, was, is), qty } : line
  })
  const last = kept.findLastIndex(({ key }) => before.some((line) => line.key === key))
  const others = added.filter(({ key }) => !kept.some((line) => line.key === key))
  return followed.toSpliced(last + 1, 0, ...others)
}

function take(from: Lines, qty: number, isWanted: (line: CartLine) => boolean) {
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
