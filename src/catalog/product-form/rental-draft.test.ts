/*
 * Checks the rental section of the product form in both directions: typed drafts that must be
 * refused with exactly the listed errors, and stored terms that must survive becoming a draft and
 * being validated again. Each case starts from one valid draft and changes only what it is about.
 * The lock of the switch is tested apart from validation.
 */
import { expect, test } from 'vitest'
import { EMPTY_RENTAL_DRAFT, rentalDraftFrom, rentalToggleBlock, validateRentalFields } from './rental-draft'

const DRAFT = { ...EMPTY_RENTAL_DRAFT, enabled: true, stock: '2' }

// A stock of '0' parses, yet is refused here because 1 unit is owned; it passes only where it
// equals `unitsOwned`.
test.each([
  {
    draft: { ...DRAFT, enabled: false },
    context: { unitsOwned: 2, openRentals: 2 },
    errors: { enabled: 'open-rentals' },
  },
  { draft: DRAFT, context: { hasVariants: true }, errors: { variants: 'blocked' } },
  { draft: DRAFT, context: { unitsBooked: 3 }, errors: { stock: 'below-booked' } },
  { draft: { ...DRAFT, stock: ' ' }, errors: { stock: 'required' } },
  { draft: { ...DRAFT, stock: '0' }, context: { unitsOwned: 1 }, errors: { stock: 'invalid' } },
  { draft: { ...DRAFT, stock: '2.5' }, errors: { stock: 'invalid' } },
  { draft: { ...DRAFT, stock: '10000' }, errors: { stock: 'invalid' } },
  {
    draft: { ...DRAFT, deposit: '10.000.000.001', lateFee: 'x' },
    errors: { deposit: 'invalid', lateFee: 'invalid' },
  },
])('refuses $errors', ({ draft, context, errors }) => {
  expect(validateRentalFields(draft, context)).toEqual({ ok: false, errors })
})

test('terms pass through the form unchanged', () => {
  const terms = { unit: 'WEEK' as const, stock: 3, deposit: 500_000, lateFee: 0 }
  expect(rentalDraftFrom(terms)).toMatchObject({ stock: '3', lateFee: '' })
  // A late fee of 0 becomes '' and is read back as 0. With 3 units booked, a stock of 3 is just
  // enough.
  expect(validateRentalFields(rentalDraftFrom(terms), { unitsBooked: 3 })).toEqual({ ok: true, value: terms })
  // Without `unitsOwned` nothing is for rent yet, so open rentals do not block a disabled draft.
  expect(validateRentalFields(rentalDraftFrom(null), { openRentals: 2 })).toEqual({ ok: true, value: null })
  expect(validateRentalFields({ ...DRAFT, stock: '1.500', unit: 'YEAR' })).toMatchObject({
    value: { stock: 1500, unit: 'DAY' },
  })
})

test('the units that a loss has left may stay', () => {
  // Both stocks are below the 2 booked units, but an unchanged stock skips that check.
  for (const stock of [0, 1])
    expect(
      validateRentalFields({ ...DRAFT, stock: String(stock) }, { unitsOwned: stock, unitsBooked: 2 }),
    ).toMatchObject({ value: { stock } })
})

test('the switch is locked while variants or open rentals stand in the way', () => {
  const state = { enabled: false, hasVariants: true, openRentals: 1 }
  expect(rentalToggleBlock(state)).toBe('variants')
  expect(rentalToggleBlock({ ...state, enabled: true })).toBe('open-rentals')
  expect(rentalToggleBlock({ ...state, hasVariants: false })).toBeNull()
})
