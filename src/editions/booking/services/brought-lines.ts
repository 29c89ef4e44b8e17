import { isSameItem } from '../../../cashier/cart/cart'
import type { CartLine } from '../../../cashier/cart/cart-types'
import { roundQty } from '../../../catalog/products/quantities'

type Lines = readonly CartLine[]

/** What stays in the cart without the lines that its record had brought: what the cashier added to them, and all else. */
export function withoutBrought(lines: Lines, brought: Lines): Lines {
  return takeOut(lines, brought).lines
}

/**
 * The cart's lines after its record went from selling `before` to selling `now`. What the cashier has taken out of the
 * cart stays out, and so does what the record sells in its place.
 */
export function followBrought(lines: Lines, before: Lines, now: Lines): Lines {
  const kept = takeOut(lines, withoutBrought(before, now))
  const added = take(withoutBrought(now, before), kept.missing, () => true)
  return [...added.lines, ...kept.lines]
}

interface Taken {
  lines: Lines
  /** What was not there to take. */
  missing: number
}

/** Each piece comes from its own line first, then from whatever line holds the same. */
function takeOut(from: Lines, gone: Lines): Taken {
  return gone.reduce<Taken>(
    (taken, piece) => {
      const own = take(taken.lines, piece.qty, ({ key }) => key === piece.key)
      const { lines, missing } = take(own.lines, own.missing, (line) => isSameItem(line, piece))
      return { lines, missing: roundQty(taken.missing + missing) }
    },
    { lines: from, missing: 0 },
  )
}

function take(from: Lines, qty: number, isWanted: (line: CartLine) => boolean): Taken {
  let missing = qty
  const lines = from.flatMap((line) => {
    const part = isWanted(line) ? Math.min(line.qty, missing) : 0
    if (part === 0) return [line]
    missing = roundQty(missing - part)
    return part === line.qty ? [] : [{ ...line, qty: roundQty(line.qty - part) }]
  })
  return { lines, missing }
}
