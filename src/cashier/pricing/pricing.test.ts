/*
 * Pins the price arithmetic to worked amounts, from the price of one unit through line totals and
 * order discounts to tax and service charge. Tables hold the edge cases of each step, and the tax
 * cases mostly go through computeOrderTotal, so that they also cover how the steps are joined. A
 * last sweep over many rates checks rules that must hold for every combination instead of single
 * results.
 */
import { describe, expect, test } from 'vitest'
import {
  calculateTax,
  computeOrderTotal,
  gateGrosir,
  hasGrosir,
  lineTotal,
  NO_TAX,
  normalizeRate,
  orderDiscount,
  unitPriceFor,
} from './pricing'

const pricing = { price: 12_000, discountPrice: null, grosirPrice: 10_000, grosirMinQty: 6 }

// A promo of 15_000 wins even though it is above the normal price, while a promo of 0 counts as
// none. A grosir price of 10_000 is ignored once the normal price is 9000, and a minimum quantity
// of 0 switches it off.
test.each([
  { qty: 5.999, given: pricing, price: 12_000 },
  { qty: 6, given: pricing, price: 10_000 },
  { qty: 6, given: { ...pricing, discountPrice: 15_000 }, price: 15_000 },
  { qty: 6, given: { ...pricing, discountPrice: 0, grosirMinQty: 0 }, price: 12_000 },
  { qty: 6, given: { ...pricing, price: 9000 }, price: 9000 },
  { qty: 6, given: gateGrosir(pricing, false), price: 12_000 },
])('$qty of it cost $price each', ({ qty, given, price }) => {
  expect(unitPriceFor(given, qty)).toBe(price)
})

test('a grosir price needs both of its parts, a higher price and no promo beside it', () => {
  expect(hasGrosir(gateGrosir(pricing, true))).toBe(true)
  expect(hasGrosir(gateGrosir({ ...pricing, discountPrice: 11_000 }, true))).toBe(false)
  expect(
    [
      { ...pricing, grosirPrice: 0 },
      { ...pricing, grosirMinQty: null },
      { ...pricing, price: 10_000 },
    ].map(hasGrosir),
  ).toEqual([false, false, false])
})

test.each([
  { unitPrice: 5000, qty: 1, lineDiscount: 8000, total: 0 },
  { unitPrice: 5000, qty: 1, lineDiscount: -500, total: 5000 },
  { unitPrice: 5000, qty: 1.5, lineDiscount: 100.5, total: 7399 },
  { unitPrice: -5000, qty: 1, lineDiscount: 100, total: -5000 },
  { unitPrice: 333, qty: 0.5, lineDiscount: null, total: 167 },
])('$qty at $unitPrice less $lineDiscount is $total', ({ total, ...line }) => {
  expect(lineTotal(line)).toBe(total)
})

// 57 percent of 150 is exactly 85.5 and rounds up to 86. Working with 57 / 100 first could land
// just below the half and give 85.
test.each([
  { type: 'PERCENT', value: 150, base: 20_000, discount: 20_000 },
  { type: 'PERCENT', value: 57, base: 150, discount: 86 },
  { type: 'AMOUNT', value: 1234.5, base: 10_000, discount: 1235 },
  { type: 'AMOUNT', value: 50_000, base: 10_000, discount: 10_000 },
  { type: 'AMOUNT', value: -5, base: 10_000, discount: 0 },
  { type: 'PERCENT', value: 10, base: -10_000, discount: 0 },
] as const)('$type $value off $base is $discount', ({ base, discount, ...spec }) => {
  expect(orderDiscount(spec, base)).toBe(discount)
})

describe('tax', () => {
  const rates = { taxRate: 10, serviceChargeRate: 5 }

  // The inclusive rows run the exclusive ones backwards: 11_550 / (1.05 × 1.1) and 11_500 / (1 +
  // 0.05 + 0.1) both return to a net of 10_000, whose service charge is 500.
  test.each([
    {
      subtotal: 10_000,
      taxInclusive: false,
      serviceChargeTaxable: true,
      tax: 1050,
      base: 10_500,
      total: 11_550,
    },
    {
      subtotal: 10_000,
      taxInclusive: false,
      serviceChargeTaxable: false,
      tax: 1000,
      base: 10_000,
      total: 11_500,
    },
    {
      subtotal: 11_550,
      taxInclusive: true,
      serviceChargeTaxable: true,
      tax: 1050,
      base: 10_500,
      total: 11_550,
    },
    {
      subtotal: 11_500,
      taxInclusive: true,
      serviceChargeTaxable: false,
      tax: 1000,
      base: 10_000,
      total: 11_500,
    },
  ])('of $subtotal, inclusive: $taxInclusive, on service: $serviceChargeTaxable', (given) => {
    const { subtotal, tax, base, total, ...config } = given
    const totals = computeOrderTotal([{ unitPrice: subtotal, qty: 1 }], null, { ...rates, ...config })
    expect(totals.tax).toMatchObject({ serviceChargeAmount: 500, taxAmount: tax, taxableBase: base })
    expect(totals.grandTotal).toBe(total)
  })

  test('alone inside the price is divided out of it', () => {
    // 25_000 / 1.11 is 22_522.52, so the base rounds to 22_523 and the tax to 2477, which together
    // make 25_000 again. The rate goes in as text and must come out as a number.
    const config = { ...NO_TAX, taxRate: '11', taxInclusive: true }
    expect(calculateTax(25_000, 0, config)).toMatchObject({
      taxAmount: 2477,
      taxableBase: 22_523,
      taxRate: 11,
    })
  })

  test('is nothing on nothing', () => {
    // The discount exceeds the subtotal by 4000, and the base must stop at 0 instead of turning
    // the tax negative.
    expect(calculateTax(5000, 9000, { ...NO_TAX, ...rates })).toMatchObject({ taxAmount: 0, taxableBase: 0 })
  })

  test('takes no rate that is no percentage', () => {
    // Text that is no number and NaN fall back to 0, whereas 120 and -3 are numbers and move to
    // the nearest end of the range.
    expect(['5', 'abc', 120, -3, Number.NaN].map(normalizeRate)).toEqual([5, 0, 100, 0, 0])
  })

  test('always makes whole rupiah that add up to the total', () => {
    for (const subtotal of [1, 99, 12_345, 999_999]) {
      for (const taxRate of [0, 1.5, 11, 12]) {
        for (const serviceChargeRate of [0, 5, 7.5]) {
          // The four values stand for the four pairs of switches: odd ones include the tax in the
          // price, and those above 1 tax the service charge.
          for (const flags of [0, 1, 2, 3]) {
            const taxInclusive = flags % 2 === 1
            const config = { taxRate, serviceChargeRate, taxInclusive, serviceChargeTaxable: flags > 1 }
            // A broken percentage forces rounding: 3.3 percent of 12_345 is 407.385, a discount of
            // 407.
            const spec = { type: 'PERCENT', value: 3.3 } as const
            const { discount, tax, taxAdded, grandTotal } = computeOrderTotal(
              [{ unitPrice: subtotal, qty: 1 }],
              spec,
              config,
            )
            expect(
              [discount, tax.taxAmount, tax.serviceChargeAmount, grandTotal].every(Number.isInteger),
            ).toBe(true)
            // Holds to the rupiah because the total is summed from parts that are already rounded,
            // not rounded once more from exact figures.
            expect(grandTotal).toBe(subtotal - discount + taxAdded)
            expect(taxAdded).toBe(taxInclusive ? 0 : tax.taxAmount + tax.serviceChargeAmount)
          }
        }
      }
    }
  })
})
