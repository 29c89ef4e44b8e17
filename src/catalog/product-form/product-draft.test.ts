/*
 * Checks which errors validateProductDraft reports, what it reads from the text, when it warns and
 * how it treats hidden fields. Cases put a few fields over DRAFT, which is valid by itself, so the
 * outcome comes from what they change. errorsOf and inputOf each keep one side of the result and
 * give null for the other, so a wrong verdict fails the comparison.
 */
import { expect, test } from 'vitest'
import { EMPTY_DRAFT, type ProductDraft, validateProductDraft } from './product-draft'

const DRAFT = { ...EMPTY_DRAFT, name: 'Kopi', price: '10000' }

function errorsOf(fields: Partial<ProductDraft>) {
  const result = validateProductDraft({ ...DRAFT, ...fields })
  return result.ok ? null : result.errors
}

function inputOf(fields: Partial<ProductDraft>, options?: Parameters<typeof validateProductDraft>[1]) {
  const result = validateProductDraft({ ...DRAFT, ...fields }, options)
  return result.ok ? result.value : null
}

test.each([
  { fields: EMPTY_DRAFT, errors: { name: 'required', price: 'required' } },
  {
    fields: { name: ` ${'x'.repeat(121)}`, sku: 'x'.repeat(41) },
    errors: { name: 'tooLong', sku: 'tooLong' },
  },
  { fields: { price: 'gratis' }, errors: { price: 'invalid' } },
  { fields: { price: '1.000.000.000', costPrice: 'x' }, errors: { price: 'invalid', costPrice: 'invalid' } },
  { fields: { discountPrice: '10.000' }, errors: { discountPrice: 'promoTooHigh' } },
  { fields: { discountPrice: '1.000.000.000' }, errors: { discountPrice: 'promoTooHigh' } },
  { fields: { grosirPrice: '9000' }, errors: { grosirMinQty: 'grosirNeedsQty' } },
  { fields: { grosirPrice: '9000', grosirMinQty: '0' }, errors: { grosirMinQty: 'grosirNeedsQty' } },
  { fields: { grosirPrice: '9000', grosirMinQty: 'abc' }, errors: { grosirMinQty: 'invalid' } },
  {
    fields: { trackStock: true, stock: '-1', reorderPoint: 'x' },
    errors: { stock: 'invalid', reorderPoint: 'invalid' },
  },
])('refuses $errors', ({ fields, errors }) => {
  expect(errorsOf(fields)).toEqual(errors)
})

// The name has 122 characters as typed and exactly the permitted 120 once trimmed; the price is
// also right at its limit.
test('reads what was typed, and null for what was left out', () => {
  expect(inputOf({ name: ` ${'x'.repeat(120)} `, price: 'Rp 999.999.999', sku: '  ' })).toMatchObject({
    name: 'x'.repeat(120),
    price: 999_999_999,
    costPrice: null,
    sku: null,
    trackStock: false,
  })
  // A comma marks the decimals, and a promo of 0 means no promo.
  expect(inputOf({ trackStock: true, stock: '2,5', discountPrice: '0' })).toMatchObject({
    initialStock: 2.5,
    discountPrice: null,
  })
  // DRAFT does not track stock, so neither quantity is parsed and unreadable text cannot stop the
  // save.
  expect(inputOf({ stock: 'abc', reorderPoint: 'abc' })).toMatchObject({
    initialStock: 0,
    reorderPoint: null,
  })
  expect(inputOf({ grosirMinQty: '12' })).toMatchObject({ grosirPrice: null, grosirMinQty: null })
  expect(inputOf({ grosirPrice: '9000', grosirMinQty: '12' })).toMatchObject({
    grosirPrice: 9000,
    grosirMinQty: 12,
  })
})

test('asks about a free product and a sale at a loss', () => {
  expect(validateProductDraft({ ...DRAFT, price: '0', costPrice: '1' })).toMatchObject({
    warnings: { price: 'priceZero', costPrice: 'costAbovePrice' },
  })
  expect(validateProductDraft({ ...DRAFT, price: '0' }, { priceOptional: true })).toMatchObject({
    warnings: {},
  })
})

// With the price hidden, 0 means that it is still to come and says nothing about a loss. A price
// of 900 is known, and the cost of 1000 exceeds it.
test.each([
  { price: '0', warning: undefined },
  { price: '900', warning: 'costAbovePrice' },
])('a price worked out as $price under a cost of 1000 warns: $warning', ({ price, warning }) => {
  const checked = validateProductDraft({ ...DRAFT, price, costPrice: '1000' }, { hidden: ['price'] })
  expect(checked.ok && checked.warnings.costPrice).toBe(warning)
})

// The promo of 12000 is above the price of 10000. The wholesale price of 9000 would be sound, but
// goes because its quantity cannot be read.
test('a hidden field never stops a save: it keeps what is sound and drops the rest', () => {
  const faults = {
    discountPrice: '12000',
    grosirPrice: '9000',
    grosirMinQty: 'x',
    trackStock: true,
    reorderPoint: 'x',
  }
  const hidden = ['discountPrice', 'grosirPrice', 'grosirMinQty', 'reorderPoint'] as const
  expect(inputOf(faults, { hidden })).toMatchObject({
    discountPrice: null,
    grosirPrice: null,
    reorderPoint: null,
  })
  expect(inputOf({ discountPrice: '8000' }, { hidden })).toMatchObject({ discountPrice: 8000 })
  // A kilogram of gold costs more than any typed price may.
  expect(inputOf({ price: '1850000000' }, { hidden: ['price'] })).toMatchObject({ price: 1_850_000_000 })
})

// The same amounts draw both warnings when the two fields are shown.
test('a hidden field draws no warning', () => {
  const result = validateProductDraft(
    { ...DRAFT, price: '0', costPrice: '1' },
    { hidden: ['price', 'costPrice'] },
  )
  expect(result.ok && result.warnings).toEqual({})
})

// The amounts are one above the limit. The empty price reads as null, which switches off its
// comparison with the promo, so here it is the limit alone that drops the promo. The quantity of 5
// goes with its wholesale price.
test('a hidden amount beyond the limit is dropped', () => {
  const tooMuch = '1.000.000.000'
  const fields = {
    price: '',
    costPrice: tooMuch,
    discountPrice: tooMuch,
    grosirPrice: tooMuch,
    grosirMinQty: '5',
  }
  expect(inputOf(fields, { hidden: ['price', 'costPrice', 'discountPrice', 'grosirPrice'] })).toMatchObject({
    costPrice: null,
    discountPrice: null,
    grosirPrice: null,
    grosirMinQty: null,
  })
})
