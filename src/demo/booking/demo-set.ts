/*
 * Picks the demo shop by the booking mode in the shop's present settings and seeds it. The staff
 * settings are worked out from the same set, so its booking capacity fits the records written.
 */
import { resolveBookingMode } from '../../core/edition/booking-mode'
import type { DemoSet } from '../demo-sets'
import { seedServiceDemo, staffSettings } from '../services/seed-services'
import { BOOKING_DEMOS } from './booking-data'

export const demoSet: DemoSet = {
  async seed(db, userId, options, settings) {
    const set = BOOKING_DEMOS[resolveBookingMode(settings.bookingMode)]
    const counts = await seedServiceDemo(db, userId, set, options)
    return { counts, ...staffSettings(set, settings, { bookingCapacity: set.capacity }) }
  },
  confirmKey: 'booking.demoConfirmBody',
  doneKey: 'booking.demoDone',
}
