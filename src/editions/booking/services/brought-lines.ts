import { isSameItem } from '../../../cashier/cart/cart'
import type { CartLine } from '../../../cashier/cart/cart-types'
import { roundQty } from '../../../catalog/products/quantities'
import { followUntouched } from '../../../core/database/same-value'
import { sumOf } from '../../../reports/frame/row-sums'
import { takeQty, withoutBrought } from '../sale/beside-record'

type Lines = readonly CartLine[]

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
  const added = takeQty(withoutBrought(now, before), roundQty(replaced), () => true).lines
  const followed = kept.map((line) => {
    const [was, is, more] = [before, now, added].map((list) => list.find(({ key }) => key === line.key))
    const qty = roundQty(line.qty + (more?.qty ?? 0))
    return was && is ? { ...followUntouched(line, was, is), qty } : line
  })
  const last = kept.findLastIndex(({ key }) => before.some((line) => line.key === key))
  const others = added.filter(({ key }) => !kept.some((line) => line.key === key))
  return followed.toSpliced(last + 1, 0, ...others)
}
