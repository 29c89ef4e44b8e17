/*
 * Checks how the booking draft becomes settings: which keys an edition writes, how typed text is
 * cleaned, and which wrong numbers hold up a save. Each case first picks an edition with runAs,
 * since the visible fields depend on its features, and then builds a draft from the default
 * settings with a few fields replaced.
 */
import { expect, test } from 'vitest'
import { DEFAULT_SETTINGS } from '../../../core/shop/settings-store'
import { runAs } from '../../../core/testing/test-edition'
import { type BookingDraft, bookingDraftOf, bookingSettingsOf, wrongNumbers } from './booking-draft'

const draft = (fields: Partial<BookingDraft> = {}) => ({ ...bookingDraftOf(DEFAULT_SETTINGS), ...fields })
/**
 * Gives the names alone, in the order of the NUMBERS table.
 */
const wrong = (fields: Partial<BookingDraft>) => wrongNumbers(draft(fields)).map(({ name }) => name)
const RULE = ['noShowPolicy', 'noShowPercent', 'cancelCutoffHours']
const MODE = ['bookingMode', 'bookingCapacity', 'staffNames', ...RULE]

// The keys are compared as sets, so their order here is free, but a key too many fails as surely
// as one too few.
test.each([
  { edition: 'booking', bookingMode: 'WALK_IN', keys: MODE },
  { edition: 'booking', bookingMode: 'APPOINTMENT', keys: [...MODE, 'clashMode'] },
  { edition: 'booking', bookingMode: 'WORK_ORDER', keys: [...MODE, 'unclaimedDays'] },
  { edition: 'laundry', bookingMode: 'APPOINTMENT', keys: ['staffNames', 'unclaimedDays', ...RULE] },
  { edition: 'rental', bookingMode: 'WALK_IN', keys: ['rentalGraceMinutes', ...RULE] },
  { edition: 'agen', bookingMode: 'WALK_IN', keys: ['deliveryCouriers'] },
] as const)('$edition in $bookingMode writes its own settings only', ({ edition, bookingMode, keys }) => {
  runAs(edition)
  expect(new Set(Object.keys(bookingSettingsOf(draft({ bookingMode }))))).toEqual(new Set(keys))
})

test('what is typed is stored clean', () => {
  runAs('bengkel')
  // Names split at commas and line breaks, and "ani" falls away as a repeat of "Ani". The dot in
  // "2.500" groups thousands, so it reads as 2500.
  const typed = { staffNames: 'Ani, ani\n Budi', unclaimedDays: '007', serviceIntervalKm: '2.500' }
  expect(bookingSettingsOf(draft(typed))).toMatchObject({
    staffNames: 'Ani\nBudi',
    unclaimedDays: 7,
    serviceIntervalKm: 2500,
  })
  const tooMuch = { unclaimedDays: '366', serviceIntervalMonths: '1.5', serviceIntervalKm: '100001' }
  // This compares arrays, so the keys of tooMuch must stand in the order of NUMBERS.
  expect(wrong(tooMuch)).toEqual(Object.keys(tooMuch))
})

test('a wrong number stops the save only while it is in sight, and is never written', () => {
  runAs('rental')
  const typed = { noShowPercent: '0', cancelCutoffHours: '', rentalGraceMinutes: '' }
  // The empty grace time is not reported, because it reads as 0, while empty hours cannot be read.
  expect(wrong({ ...typed, noShowPolicy: 'KEEP_PERCENT' })).toEqual(['noShowPercent', 'cancelCutoffHours'])
  // The default policy is REFUND, which hides both the percentage and the hours.
  expect(wrong(typed)).toEqual([])
  expect(bookingSettingsOf(draft(typed))).toEqual({ noShowPolicy: 'REFUND', rentalGraceMinutes: 0 })
  // Where only work orders hold deposits, no hours are asked for.
  runAs('bengkel')
  expect(wrong({ ...typed, noShowPolicy: 'KEEP_DP' })).toEqual([])
})
