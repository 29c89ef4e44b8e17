/*
 * Turns the stored booking settings into a draft that a form can edit, and the draft back into
 * settings. bookingDraftOf makes text of the numbers, shownFields decides from the edition, the
 * mode and the policy what is in sight, wrongNumbers lists what blocks a save, and
 * bookingSettingsOf builds the part to store. The last two both rest on shownFields and the
 * NUMBERS table, so a change to either affects checking and writing together.
 */
import { type BookingMode, resolveBookingMode } from '../../../core/edition/booking-mode'
import { hasFeature } from '../../../core/edition/features'
import type { ShopSettings } from '../../../core/shop/settings-store'
import { type ClashMode, resolveClashMode } from '../../../editions/booking/appointments/appointment-rules'
import { capacityOf, parseCapacity } from '../../../editions/booking/booking-limits'
import {
  type NoShowPolicy,
  parseCutoffHours,
  parseKeptPercent,
  resolvePolicy,
} from '../../../editions/booking/deposits/deposit-rules'
import { parseStaffNames, staffNamesText } from '../../../editions/booking/sale/staff-names'
import { parseGraceMinutes } from '../../../editions/rental/rentals/rental-fields'
import { courierNamesText, parseCourierNames } from '../../../editions/trade/sale/delivery-rules'
import {
  parseServiceKm,
  parseServiceMonths,
  parseUnclaimedDays,
} from '../../../editions/workorder/typed-numbers'

/** The settings that are typed as numbers: how each is read, and what it says when it cannot be. */
const NUMBERS = [
  ['bookingCapacity', parseCapacity, 'booking.capacityInvalid'],
  ['unclaimedDays', parseUnclaimedDays, 'wo.unclaimedDaysInvalid'],
  ['serviceIntervalMonths', parseServiceMonths, 'servis.intervalMonthsInvalid'],
  ['serviceIntervalKm', parseServiceKm, 'servis.intervalKmInvalid'],
  ['rentalGraceMinutes', parseGraceMinutes, 'rental.graceInvalid'],
  ['noShowPercent', parseKeptPercent, 'fee.percentInvalid'],
  ['cancelCutoffHours', parseCutoffHours, 'fee.cutoffInvalid'],
] as const

/**
 * Derived from the table, so a row added to NUMBERS also becomes a required text field of
 * BookingDraft.
 */
export type NumberName = (typeof NUMBERS)[number][0]

/**
 * Numbers stay text while they are edited, so that an empty or half-typed entry can be held as it
 * is.
 */
export interface BookingDraft extends Record<NumberName, string> {
  bookingMode: BookingMode
  clashMode: ClashMode
  noShowPolicy: NoShowPolicy
  staffNames: string
  deliveryCouriers: string
}

/**
 * The modes, the policy and the capacity pass through their resolvers first, so the draft starts
 * from values the form can offer. The other numbers are turned into text unchanged.
 */
export function bookingDraftOf(settings: ShopSettings): BookingDraft {
  return {
    bookingMode: resolveBookingMode(settings.bookingMode),
    bookingCapacity: String(capacityOf(settings.bookingCapacity)),
    staffNames: settings.staffNames,
    clashMode: resolveClashMode(settings.clashMode),
    unclaimedDays: String(settings.unclaimedDays),
    serviceIntervalMonths: String(settings.serviceIntervalMonths),
    serviceIntervalKm: String(settings.serviceIntervalKm),
    deliveryCouriers: settings.deliveryCouriers,
    rentalGraceMinutes: String(settings.rentalGraceMinutes),
    noShowPolicy: resolvePolicy(settings.noShowPolicy),
    noShowPercent: String(settings.noShowPercent),
    cancelCutoffHours: String(settings.cancelCutoffHours),
  }
}

/** The fields that this edition shows, under the mode and the policy that are picked. */
export function shownFields({
  bookingMode,
  noShowPolicy,
}: BookingDraft): Record<keyof BookingDraft, boolean> {
  const [hasModes, hasStaff] = [hasFeature('services'), hasFeature('staffName')]
  const hasDeposits = hasStaff || hasFeature('rentals')
  // A work order has no time from which the hours could count.
  const hasTimes = hasFeature('rentals') || (hasModes && bookingMode !== 'WORK_ORDER')
  // Take an edition with rentals: under REFUND neither percentage nor hours show, under
  // KEEP_PERCENT both do, and under KEEP_DP just the hours. With services but no rentals, the
  // WORK_ORDER mode hides the hours under every policy.
  return {
    bookingMode: hasModes,
    bookingCapacity: hasModes,
    staffNames: hasStaff,
    clashMode: hasStaff && hasModes && bookingMode === 'APPOINTMENT',
    unclaimedDays: hasStaff && (!hasModes || bookingMode === 'WORK_ORDER'),
    serviceIntervalMonths: hasFeature('vehicles'),
    serviceIntervalKm: hasFeature('vehicles'),
    deliveryCouriers: hasFeature('delivery'),
    rentalGraceMinutes: hasFeature('rentals'),
    noShowPolicy: hasDeposits,
    noShowPercent: hasDeposits && noShowPolicy === 'KEEP_PERCENT',
    cancelCutoffHours: hasTimes && noShowPolicy !== 'REFUND',
  }
}

/** The numbers that stop a save, each with its text. One that is hidden never does. */
export function wrongNumbers(draft: BookingDraft) {
  const shown = shownFields(draft)
  // Null is how a parser says that it cannot read the text, so a valid 0 is not caught here. The
  // result follows the order of the table.
  return NUMBERS.filter(([name, parse]) => shown[name] && parse(draft[name]) === null).map(
    ([name, , text]) => ({
      name,
      text,
    }),
  )
}

/**
 * Leaves out what the edition does not use and numbers that cannot be read, so a partial result is
 * normal. It does not report wrong numbers itself; wrongNumbers does that.
 */
export function bookingSettingsOf(draft: BookingDraft): Partial<ShopSettings> {
  const shown = shownFields(draft)
  // The numbers of the deposit rule are kept also while the policy hides them.
  const written = { ...shown, noShowPercent: shown.noShowPolicy, cancelCutoffHours: shown.noShowPolicy }
  const numbers: Partial<Record<NumberName, number>> = {}
  for (const [name, parse] of NUMBERS) {
    const value = parse(draft[name])
    // The test is against null and not for truthiness, because 0 is a real value: an empty grace
    // time reads as 0 and is written. A percentage of "0" parses to null and is left out, even
    // where the policy hides it.
    if (written[name] && value !== null) numbers[name] = value
  }
  // Spreading false adds no key, so a hidden field is absent from the result and not present as
  // undefined. Both name lists are parsed and joined again, which stores them in one tidy form.
  return {
    ...numbers,
    ...(shown.bookingMode && { bookingMode: draft.bookingMode }),
    ...(shown.staffNames && { staffNames: staffNamesText(parseStaffNames(draft.staffNames)) }),
    ...(shown.clashMode && { clashMode: draft.clashMode }),
    ...(shown.noShowPolicy && { noShowPolicy: draft.noShowPolicy }),
    ...(shown.deliveryCouriers && {
      deliveryCouriers: courierNamesText(parseCourierNames(draft.deliveryCouriers)),
    }),
  }
}
