/*
 * Runs the cart functions on fixture carts and compares the cart that comes back, or the figures
 * worked out from it, with expected values. The functions hand back a cart instead of altering the
 * one they get, so the sample addons, units, variant and gold piece can be shared by the tests.
 * Most tests build a line with productLine or cartLine, pass its cart through a change and read
 * the lines again. The later ones follow discounts, points and tax through to the grand total.
 */
import { describe, expect, test } from 'vitest'
import { lineName } from '../../catalog/products/line-name'
import type { GoldLine } from '../../editions/emas/sale/gold-types'
import { fixedPrice, NO_TAX } from '../pricing/pricing'
import { cartLine, cartProduct, cartWith, productLine } from '../testing/cart-fixtures'
import {
  type AddProductOptions,
  addCustomItem,
  addProduct,
  removeLine,
  setLineDiscount,
  setLineNote,
  setOrderType,
  setQty,
  setStaff,
  setTableLabel,
} from './cart'
import {
  cartDiscount,
  cartSubtotal,
  cartTotals,
  itemCount,
  lineBaseQty,
  lineDiscountOf,
  lineUnitPrice,
  staffNameOf,
} from './cart-figures'
import { EMPTY_CART } from './cart-types'

const addon = { id: 'keju', name: 'Keju', price: 2000, qty: 1 }
const boba = { id: 'boba', name: 'Boba', price: 3000, qty: 2 }
const box = { id: 'box', name: 'dus', factor: 12, price: 100_000, allowDecimal: false }
const kilo = { id: 'kg', name: 'kg', factor: 0.5, price: 9000, allowDecimal: true }
const large = { id: 'l', name: 'Besar', price: 15_000, costPrice: 9000, stock: 3 }
/**
 * The figures agree with each other: 5250 mg is 5.25 g, which gives 5,512,500 of metal at
 * 1,050,000 a gram and 262,500 of making at 50,000 a gram, 5,775,000 together.
 */
const gold: GoldLine = {
  code: 'EM00012',
  kadarId: '22k',
  kadarName: '22K',
  purity: 916,
  weightMg: 5250,
  rate: 1_050_000,
  makingMode: 'PER_GRAM',
  makingFee: 50_000,
  making: 262_500,
  metal: 5_512_500,
  stone: 0,
  rounding: 0,
  price: 5_775_000,
}

// With a service link, a piece joins the ordered line only if the joint quantity costs the same
// under both pricings. Two agreed at 9000 plus one cost 9000 each today, so they merge into 3. Two
// agreed at 7000 do not, so the new piece gets its own line.
test.each([
  { agreed: 9000, qty: 2, lines: [3] },
  { agreed: 7000, qty: 2, lines: [2, 1] },
  { agreed: 0, qty: 1, lines: [1, 1] },
  // The wholesale price, which six cost today as well.
  { agreed: 8000, qty: 5, lines: [6] },
])('one more than $qty that were ordered at $agreed gives lines of $lines', ({ agreed, qty, lines }) => {
  const cake = cartProduct({ price: 9000, grosirPrice: 8000, grosirMinQty: 5 })
  const ordered = { ...productLine(cake, qty), pricing: fixedPrice(agreed) }
  const serviceLink = { kind: 'WORK_ORDER', id: 'w', label: 'T-1', queueNo: null } as const
  const cart = addProduct(cartWith([ordered], { serviceLink }), cake, 'new')
  expect(cart.lines.map((line) => line.qty)).toEqual(lines)
})

describe('adding the same product again', () => {
  // The first and second options are added to the same product under different keys, and lines is
  // how many remain. A unit whose id is null is dropped while the line is built, which is why it
  // still matches the plain product.
  const cases: { name: string; first: AddProductOptions; second: AddProductOptions; lines: number }[] = [
    { name: 'the same thing', first: {}, second: {}, lines: 1 },
    {
      name: 'addons in another order',
      first: { addons: [addon, boba] },
      second: { addons: [boba, addon] },
      lines: 1,
    },
    {
      name: 'another number of an addon',
      first: { addons: [addon] },
      second: { addons: [{ ...addon, qty: 2 }] },
      lines: 2,
    },
    { name: 'an addon more', first: { addons: [addon] }, second: { addons: [addon, boba] }, lines: 2 },
    { name: 'a variant', first: {}, second: { variant: large }, lines: 2 },
    { name: 'another unit', first: {}, second: { unit: box }, lines: 2 },
    { name: 'the base unit by choice', first: {}, second: { unit: { ...box, id: null } }, lines: 1 },
    {
      name: 'another container mode',
      first: { container: { mode: 'SWAP', deposit: 5 } },
      second: { container: { mode: 'NEW', deposit: 5 } },
      lines: 2,
    },
    { name: 'a gold piece', first: { gold }, second: { gold }, lines: 1 },
  ]
  test.each(cases)('$name: $lines', ({ first, second, lines }) => {
    const product = cartProduct()
    const cart = addProduct(addProduct(EMPTY_CART, product, 'a', 1, first), product, 'b', 1, second)
    expect(cart.lines).toHaveLength(lines)
    // Merged or apart, two pieces are counted. Gold stays at one, because adding the same product
    // again returns the cart unchanged.
    expect(itemCount(cart)).toBe(first.gold ? 1 : 2)
  })

  test('keeps what the first line was sold for, its note and its discount', () => {
    const product = cartProduct()
    let cart = setLineNote(addProduct(EMPTY_CART, product, 'a'), 'a', 'pedas')
    cart = setLineDiscount(cart, 'a', { type: 'AMOUNT', value: 1500.6 })
    // The second add brings a new price and half a piece. Only the quantity of the matching line
    // changes, 1 + 0.5 = 1.5, so the old price stays. The discount was already rounded from 1500.6
    // to 1501 when it was set.
    const [line] = addProduct(cart, { ...product, price: 99_000 }, 'b', 0.5).lines
    expect(line).toMatchObject({ key: 'a', qty: 1.5, note: 'pedas', lineDiscount: { value: 1501 } })
    expect(line?.pricing.price).toBe(product.price)
  })
})

// The box costs 72,000, twelve times the 6000 that the gold row shows as the product's own cost.
// With a variant the unit is ignored, so the line keeps 'pcs' and takes its cost and stock from
// the variant.
test.each([
  {
    name: 'a unit',
    options: { unit: box },
    line: { unit: 'dus', unitId: 'box', unitFactor: 12, costPrice: 72_000, stock: 8.333, variantName: null },
  },
  {
    name: 'a variant before a unit',
    options: { unit: box, variant: large },
    line: { unit: 'pcs', costPrice: 9000, stock: 3 },
  },
  {
    name: 'a container',
    options: { container: { mode: 'SWAP', deposit: 5 } },
    line: { variantName: 'Tukar kosong' },
  },
  { name: 'gold', options: { gold }, line: { variantName: '22K · 5,250 g', qty: 1, costPrice: 6000 } },
] as const)('$name is priced and counted in its own way', ({ options, line }) => {
  const added = productLine({ grosirPrice: 1, grosirMinQty: 1 }, 1, options)
  expect(added).toMatchObject(line)
  // Follows the precedence of lineFor: gold, then variant, then unit. The container row has none
  // of these and keeps the product's own pricing, where the wholesale price of 1 applies from the
  // first piece.
  const price =
    'gold' in options ? gold.price : 'variant' in options ? large.price : 'unit' in options ? box.price : 1
  expect(lineUnitPrice(added)).toBe(price)
})

describe('quantities', () => {
  // Each pair is the quantity asked for and the quantity kept, with null for a line that is taken
  // away. Plain and decimal lines keep three decimals, so 0.0004 vanishes, while whole units and
  // containers turn a small positive quantity such as 0.2 into 1.
  test.each([
    {
      name: 'plain',
      options: {},
      sets: [
        [1.23456, 1.235],
        [0.0004, null],
        [-1, null],
      ],
    },
    {
      name: 'decimal unit',
      options: { unit: kilo },
      sets: [
        [1.23456, 1.235],
        [0.0004, null],
      ],
    },
    {
      name: 'whole unit',
      options: { unit: box },
      sets: [
        [2.5, 3],
        [0.2, 1],
        [0, null],
      ],
    },
    {
      name: 'container',
      options: { container: { mode: 'NEW', deposit: 1 } },
      sets: [
        [2.4, 2],
        [0.3, 1],
        [0, null],
      ],
    },
    {
      name: 'gold',
      options: { gold },
      sets: [
        [5, 1],
        [0.1, 1],
        [0, null],
      ],
    },
  ] as const)('of a $name line', ({ options, sets }) => {
    const line = productLine({}, 1, options)
    for (const [qty, kept] of sets) {
      const [left] = setQty({ ...EMPTY_CART, lines: [line] }, line.key, qty).lines
      // A removed line leaves undefined here, which becomes null to match the table.
      expect(left?.qty ?? null).toBe(kept)
    }
  })

  test('that round to nothing make no line', () => {
    const product = cartProduct()
    // 0.0004 rounds to 0 at three decimals, and append refuses such a line with or without addons.
    expect(addProduct(EMPTY_CART, product, 'a', 0.0004).lines).toEqual([])
    expect(addProduct(EMPTY_CART, product, 'a', 0.0004, { addons: [addon] }).lines).toEqual([])
    expect(addCustomItem(EMPTY_CART, { name: 'Jasa', price: 5000, qty: 0.0004 }, 'a').lines).toEqual([])
  })

  test('of a chosen unit or container start at one', () => {
    // Here a quantity of 0 becomes 1, unlike in setQty, where 0 removes the line.
    expect(productLine({}, 0, { unit: box }).qty).toBe(1)
    expect(productLine({}, 0, { unit: kilo }).qty).toBe(1)
    expect(productLine({}, 0, { container: { mode: 'SWAP', deposit: 0 } }).qty).toBe(1)
  })

  test('sent to the kitchen never exceed what is ordered', () => {
    const line = cartLine({ qty: 3, sentQty: 3 })
    const fewer = setQty({ ...EMPTY_CART, lines: [line] }, line.key, 2)
    expect(fewer.lines[0]).toMatchObject({ qty: 2, sentQty: 2 })
    // Raising the quantity again does not restore the lowered sentQty: it stays at 2, so three of
    // the five still count as unsent.
    expect(setQty(fewer, line.key, 5).lines[0]).toMatchObject({ qty: 5, sentQty: 2 })
  })

  test('add up without a trace of binary fractions', () => {
    // Plain addition would give 0.30000000000000004, which toBe would reject.
    expect(itemCount(cartWith([{ qty: 0.1 }, { qty: 0.2 }]))).toBe(0.3)
    expect(lineBaseQty(productLine({}, 0.3, { unit: kilo }))).toBe(0.15)
  })
})

test('a locked line takes a discount and nothing else', () => {
  const line = cartLine({ locked: true, qty: 2 })
  const cart = { ...EMPTY_CART, lines: [line] }
  // toBe compares identity: a refused change must return the very same cart, not an equal copy.
  expect(setQty(cart, line.key, 0)).toBe(cart)
  expect(setLineNote(cart, line.key, 'x')).toBe(cart)
  expect(removeLine(cart, line.key)).toBe(cart)
  // 150 percent is cut to 100, so the subtotal falls to 0 and not below it.
  expect(cartSubtotal(setLineDiscount(cart, line.key, { type: 'PERCENT', value: 150 }))).toBe(0)
})

test('a discount on gold takes no more than the making fee', () => {
  const line = productLine({}, 1, { gold })
  // Half of 5,775,000 would be 2,887,500, so the making fee of 262,500 is the limit. The 1000
  // below lies under it and passes whole.
  expect(lineDiscountOf({ ...line, lineDiscount: { type: 'PERCENT', value: 50 } })).toBe(262_500)
  expect(lineDiscountOf({ ...line, lineDiscount: { type: 'AMOUNT', value: 1000 } })).toBe(1000)
})

test('a cart is priced as a whole', () => {
  // Six pieces reach the wholesale price: 6 × (10,000 + 2000 for the addon) = 72,000, less 10
  // percent is 64,800, and the other line makes it 69,800.
  const grosir = productLine({ price: 13_000, grosirPrice: 10_000, grosirMinQty: 6 }, 6, { addons: [addon] })
  const cart = cartWith([{ ...grosir, lineDiscount: { type: 'PERCENT', value: 10 } }, { price: 5000 }], {
    memberPercent: 5,
    redeemPoints: 10,
    pointValue: 100,
  })
  // The member's 5 percent of 69,800 is 3490, and ten points at 100 add 1000. That leaves 65,310
  // to tax, 11 percent of which rounds to 7184.
  expect(cartDiscount(cart)).toMatchObject({ source: 'MEMBER', base: 3490, pointsDiscount: 1000 })
  expect(cartTotals(cart, { ...NO_TAX, taxRate: 11 })).toMatchObject({
    subtotal: 69_800,
    discount: 4490,
    tax: { taxableBase: 65_310, taxAmount: 7184 },
    grandTotal: 72_494,
  })
  // Five pieces miss the wholesale minimum, so the price goes back to 13,000 plus the addon,
  // 15,000 each.
  expect(cartSubtotal(setQty(cart, grosir.key, 5))).toBe(15_000 * 5 * 0.9 + 5000)
})

test('a table means eating in, and eating elsewhere frees the table', () => {
  const takeaway = setOrderType(EMPTY_CART, 'TAKEAWAY')
  const seated = setTableLabel(takeaway, '5')
  expect(seated).toMatchObject({ tableLabel: 'Meja 5', orderType: 'DINE_IN' })
  expect(setOrderType(seated, 'TAKEAWAY').tableLabel).toBeNull()
  // Clearing the table does not bring TAKEAWAY back: the order type stays as seating left it.
  expect(setTableLabel(seated, ' ')).toMatchObject({ tableLabel: null, orderType: 'DINE_IN' })
  // A cart without an order type gets none from a table.
  expect(setTableLabel(EMPTY_CART, '5').orderType).toBeNull()
})

test('names are shown trimmed, with what was chosen', () => {
  expect(staffNameOf(setStaff(EMPTY_CART, ' Ani '))).toBe('Ani')
  expect(staffNameOf(setStaff(EMPTY_CART, ' '))).toBeNull()
  expect(lineName(productLine({ name: 'Kopi' }, 1, { variant: large }))).toBe('Kopi · Besar')
})
