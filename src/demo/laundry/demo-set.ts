/*
 * Runs the shared service seeding with the laundry data and adds the result of staffSettings to
 * the counts it returns.
 */
import type { DemoSet } from '../demo-sets'
import { seedServiceDemo, staffSettings } from '../services/seed-services'
import { LAUNDRY_DEMO } from './laundry-data'

export const demoSet: DemoSet = {
  seed: async (db, userId, options, settings) => ({
    counts: await seedServiceDemo(db, userId, LAUNDRY_DEMO, options),
    ...staffSettings(LAUNDRY_DEMO, settings),
  }),
  confirmKey: 'booking.demoConfirmBody',
  doneKey: 'booking.demoDone',
}
