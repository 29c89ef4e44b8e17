/*
 * Checks the arithmetic of splitting and merging carts, and the stock that other open bills leave,
 * on plain values without a database. The split tests compare what both sides pay and the amounts
 * taken off them with the cart they came from. Amounts in rupiah must add up exactly, while the
 * sums to pay may differ by the rounding of each share. Taxes are left out through NO_TAX, so the
 * figures can be worked out by hand.
 */
import { describe, expect, test } from 'vitest'
import { cartSubtotal, cartTotals } from '../../../cashier/cart/cart-figures'
import type { Cart, DiscountSpec } from '../../../cashier/cart/cart-types'
import { NO_TAX } from '../../../cashier/pricing/pricing'
import { cartLine, cartWith } from '../../../cashier/testing/cart-fixtures'
import { stockKeys, stockShortfalls } from '../sale/stock-shortfalls'
import { TableBillError } from '../sale/table-bill-error'
import { mergeCarts } from './merge-bills'
import { splitCart, splitShare, takeFromPicks } from './split-bill'

let keys = 0
/**
 * The counter makes each key unlike the others, which the test that counts distinct keys relies
 * on.
 */
const newKey = () => `new-${++keys}`
const toPay = (cart: Cart) => cartTotals(cart, NO_TAX).grandTotal
/** All that is taken off in rupiah. */
const amountsOff = (cart: Cart) =>
  [cart.discount, ...cart.lines.map((line) => line.lineDiscount)]
    .filter((spec) => spec?.type === 'AMOUNT')
    .reduce((sum, spec) => sum + (spec?.value ?? 0), 0)
const amount = (value: number): DiscountSpec => ({ type: 'AMOUNT', value })
const percent = (value: number): DiscountSpec => ({ type: 'PERCENT', value })

describe('a split bill', () => {
  test('gives each discount once, however often it is split', () => {
    const discounts = [null, amount(10_000), amount(33_333), percent(10), percent(33.3)]
    for (const lineDiscount of discounts) {
      for (const discount of discounts) {
        for (const shares of [2, 3, 7]) {
          const lines = [
            { price: 20_000, qty: 2, lineDiscount },
            { price: 33_333, qty: 3 },
          ]
          const whole = cartWith(lines, { discount })
          let open = whole
          let collected = 0
          // Each round takes one of the shares that are left: three shares are split by 3 and then
          // by 2. The last share is never split off; it is what stays open.
          for (let left = shares; left > 1; left--) {
            const { part, rest } = splitShare(open, left, newKey)
            expect(amountsOff(part) + amountsOff(rest)).toBe(amountsOff(open))
            collected += toPay(part)
            open = rest
          }
          // Each share may round its own rupiah, per line and for the discount.
          expect(Math.abs(collected + toPay(open) - toPay(whole))).toBeLessThanOrEqual(shares * 2)
        }
      }
    }
  })

  test('shares an order discount over what the lines really cost', () => {
    const lines = [cartLine({ price: 100_000, lineDiscount: amount(90_000) }), cartLine({ price: 10_000 })]
    const cart = cartWith(lines, { discount: amount(4000) })
    // The lines cost 100,000 - 90,000 = 10,000 and 10,000, so each side gets 2000 of the 4000 and
    // pays 8000. Weighed by the prices before the line discount, the first side would get about
    // 3636.
    const { part, rest } = splitCart(cart, takeFromPicks({ [lines[0]?.key ?? '']: 1 }), newKey)
    expect([toPay(part), toPay(rest)]).toEqual([8000, 8000])
  })

  test('divides what was sent to the kitchen, and keeps untouched lines as they are', () => {
    const lines = [cartLine({ qty: 3, sentQty: 2 }), cartLine()]
    const { part, rest } = splitCart(cartWith(lines), (line) => (line.key === lines[0]?.key ? 1 : 0), newKey)
    // Two of the three dishes were sent. The one that is taken counts as sent, which leaves two
    // with one of them sent.
    expect(part.lines).toMatchObject([{ qty: 1, sentQty: 1 }])
    expect(rest.lines).toMatchObject([{ qty: 2, sentQty: 1 }, { key: lines[1]?.key }])
    // Both halves of the divided line get new keys and the untouched line keeps its own: two old
    // keys and two new ones.
    expect(new Set([...part.lines, ...rest.lines, ...lines].map((line) => line.key)).size).toBe(4)
  })

  test('rounds half a rupiah of a discount up', () => {
    const cart = cartWith([{ qty: 10, lineDiscount: amount(45) }])
    // 45 × 7 / 10 is exactly 31.5 and rounds to 32, which leaves 13. With the division first, 45 ×
    // 0.7 falls just below the half in floating point and would give 31.
    const { part, rest } = splitCart(cart, () => 7, newKey)
    expect([amountsOff(part), amountsOff(rest)]).toEqual([32, 13])
  })

  test('leaves the rounding of a share on the table', () => {
    const { part, rest } = splitShare(cartWith([{ price: 30_000 }]), 3, newKey)
    // A third is rounded to 0.333, which costs 9990; the other 0.667 stays open at 20,010.
    expect([cartSubtotal(part), cartSubtotal(rest)]).toEqual([9990, 20_010])
    // Half of 0.667 is 0.3335: the second share takes 0.334 and 0.333 remains.
    expect(splitShare(rest, 2, newKey).rest.lines[0]?.qty).toBe(0.333)
  })

  // Taking 0 leaves the part without lines. Taking 9 is limited to the 2 on the line and leaves
  // the rest without any. Points are refused before the lines are divided.
  test.each([
    { name: 'nothing is taken', cart: cartWith([{ qty: 2 }]), take: 0, reason: 'split-invalid' },
    { name: 'everything is taken', cart: cartWith([{ qty: 2 }]), take: 9, reason: 'split-invalid' },
    {
      name: 'points pay a part',
      cart: cartWith([{ qty: 2 }], { redeemPoints: 1, pointValue: 100 }),
      take: 1,
      reason: 'split-discount',
    },
  ])('is refused when $name', ({ cart, take, reason }) => {
    expect(() => splitCart(cart, () => take, newKey)).toThrow(new TableBillError(reason as 'split-invalid'))
  })
})

test('bills merge into one table list, or not at all', () => {
  const target = cartWith([{}], { tableLabel: 'Meja 1', note: 'Pedas ' })
  const source = cartWith([{}], {
    tableLabel: 'Meja 2',
    note: 'Tanpa es',
    customerId: 'sari',
    memberPercent: 5,
    discount: percent(10),
  })
  // The target has neither a customer nor a discount, so both come from the source. Its note loses
  // the trailing space before the two are joined.
  expect(mergeCarts(target, source, newKey)).toMatchObject({
    tableLabel: 'Meja 1 + Meja 2',
    note: 'Pedas · Tanpa es',
    customerId: 'sari',
    memberPercent: 5,
    discount: percent(10),
    lines: [{}, {}],
  })
  const merged = (a: string, b: string) =>
    mergeCarts({ ...target, tableLabel: a }, { ...source, tableLabel: b }, newKey)
  // Seven tables are too many for one bill.
  expect(merged('1+2+3+4', '5+6+7')).toBeNull()
  // Table 2 would be listed twice.
  expect(merged('1+2', '2')).toBeNull()
})

test('the stock left by other bills must reach for a variant and for its product', () => {
  const tea = { productId: 'tea', variantId: 'large', name: 'Teh', variantName: 'Besar', trackStock: true }
  const lines = [
    { ...tea, qty: 2 },
    { ...tea, qty: 3 },
    { ...tea, variantId: null, variantName: null, productId: 'gone', qty: 9 },
    { ...tea, trackStock: false, productId: 'free', qty: 9 },
  ]
  // Each key is listed once. A variant asks for its product's stock as well, and the untracked
  // line asks for none.
  expect(stockKeys(lines)).toEqual(['p:tea', 'v:large', 'p:gone'])
  const stock = new Map([
    ['v:large', 4],
    ['p:tea', 50],
  ])
  // The two lines need 2 + 3 = 5 together. Of the 4 large ones another bill holds 1, which leaves
  // 3, while the 50 of the product suffice.
  expect(stockShortfalls(lines, stock, new Map([['v:large', 1]]))).toEqual([
    { name: 'Teh · Besar', need: 5, available: 3 },
  ])
  // Other bills hold more than there is: 1 - 2 is reported as 0 and not as -1. Keys without a
  // stock figure, here the variant and 'gone', are not reported.
  expect(stockShortfalls(lines, new Map([['p:tea', 1]]), new Map([['p:tea', 2]]))).toEqual([
    { name: 'Teh', need: 5, available: 0 },
  ])
})
