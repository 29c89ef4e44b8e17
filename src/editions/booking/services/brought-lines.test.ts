/*
 * Checks that a cart keeps up with its record when that is read again, without undoing what the
 * cashier changed meanwhile. The cases build the record as brought, a cart from it and a new
 * reading, which goes through rekeyed before followBrought because its keys are new. The last
 * cases compare takenOut with withoutBrought on one pair of lines.
 */
import { expect, test } from 'vitest'
import { setLineDiscount } from '../../../cashier/cart/cart'
import { cartLine, cartWith } from '../../../cashier/testing/cart-fixtures'
import { withoutBrought } from '../sale/beside-record'
import { followBrought, rekeyed, takenOut } from './brought-lines'

/** Lines as a record is read each time: with new keys. */
let reading = 0
const linesOf = (goods: Record<string, number>, price = 5000) =>
  Object.entries(goods).map(([name, qty]) => cartLine({ key: `${name} ${reading++}`, name, qty, price }))

test.each([
  { what: 'a tea less, which was taken off in the cart', before: 2, inCart: 1, now: 1, left: 1 },
  { what: 'two less, of which one was taken off', before: 3, inCart: 2, now: 1, left: 1 },
  { what: 'one less, beside one that the cashier added', before: 2, inCart: 3, now: 1, left: 2 },
  { what: 'one more, after one was taken off', before: 2, inCart: 1, now: 3, left: 2 },
])('the cart follows its record: $what', ({ before, inCart, now, left }) => {
  const brought = linesOf({ Teh: before, Mie: 1 })
  // The changed line keeps its key, by which followBrought pairs it with the record.
  const lines = brought.map((line) => (line.name === 'Teh' ? { ...line, qty: inCart } : line))
  const followed = followBrought(lines, brought, rekeyed(linesOf({ Teh: now, Mie: 1 }), brought))
  // With 3 before, 2 in the cart and 1 now, the record dropped two; the cashier had already taken
  // off one of them, so only one more goes and 1 is left.
  expect(followed.map(({ name, qty }) => [name, qty])).toEqual([
    ['Teh', left],
    ['Mie', 1],
  ])
})

test('prices follow the record, and what the cashier gave away stays given', () => {
  const brought = linesOf({ Teh: 1 }, 50_000)
  const { lines } = setLineDiscount(cartWith([], { lines: brought }), brought[0]?.key ?? '', {
    type: 'AMOUNT',
    value: 1000,
  })
  expect(followBrought(lines, brought, rekeyed(linesOf({ Teh: 1 }, 5000), brought))).toMatchObject([
    { pricing: { price: 5000 }, lineDiscount: { value: 1000 } },
  ])
})

test.each([
  { what: 'at the price of the order replaces it', price: 5000, left: 0 },
  { what: 'at another price is his own', price: 9000, left: 1 },
])('what the cashier rings up in place of an ordered piece $what', ({ price, left }) => {
  // Two readings, so the lines differ in key even where goods and price agree.
  const [ordered, own] = [linesOf({ Lapis: 1 }, 5000), linesOf({ Lapis: 1 }, price)]
  expect(takenOut(own, ordered)).toHaveLength(left)
  expect(withoutBrought(own, ordered)).toHaveLength(left)
})
