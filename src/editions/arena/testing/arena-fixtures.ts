/*
 * Gives arena tests ready-made rates, fixed times and short ways to add a station, start play or
 * reserve. The helpers go through the real store functions, so their checks and errors apply in
 * tests as well. Each fills in defaults that `fields` can override.
 */
import type { ShopDatabase } from '../../../core/database/database'
import type { StationInput } from '../arena-types'
import { DEFAULT_BILLING } from '../billing/billing-rule'
import type { RateRule } from '../billing/rate-windows'
import { type StartInput, startSession } from '../sessions/play-store'
import { createReservation, type ReservationInput } from '../sessions/reservation-store'
import { saveStation } from '../stations/station-store'

/**
 * 12,000 an hour at any time, with no alternative rate.
 */
export const FLAT_RATE: RateRule = { rate: 12_000, altRate: null, altKind: null, altFrom: null, altTo: null }

/** 6,000 an hour, and 9,000 from six in the evening. */
export const EVENING_RATE: RateRule = { rate: 6000, altRate: 9000, altKind: 'HOURS', altFrom: 1080, altTo: 0 }

/** A local time on Tuesday, 10 March 2026, or so many days later. */
export const timeAt = (clock: string, days = 0) => new Date(`2026-03-${10 + days}T${clock}`).getTime()

export function addStation(
  db: ShopDatabase,
  name: string,
  fields: Partial<StationInput> = {},
): Promise<string> {
  // The null id makes this an insert each time, so repeating a name is refused.
  return saveStation(db, { name, group: '', ...FLAT_RATE, ...fields }, null)
}

export function startPlay(
  db: ShopDatabase,
  stationId: string,
  fields: Partial<StartInput> = {},
): Promise<string> {
  const nobody = { customerId: null, customerName: null, userId: null }
  // Plays without a package, a reservation or a known player unless `fields` says otherwise.
  return startSession(db, {
    stationId,
    pkg: null,
    reservationId: null,
    rule: DEFAULT_BILLING,
    ...nobody,
    ...fields,
  })
}

export function reserve(
  db: ShopDatabase,
  stationId: string,
  fields: Partial<ReservationInput> = {},
): Promise<string> {
  // Two calls with these defaults for one station clash, since both ask for 19:00 to 20:00 on the
  // same day. The creation time is the real clock unless `now` is passed.
  return createReservation(db, {
    stationId,
    customerId: null,
    customerName: 'Yoga',
    at: timeAt('19:00'),
    minutes: 60,
    deposit: 0,
    depositMethod: 'CASH',
    note: null,
    userId: null,
    ...fields,
  })
}
