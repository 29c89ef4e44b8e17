/*
 * Passes seeding on to seedRentalDemoData and wraps the counts it returns, beside two text keys.
 */
import type { DemoSet } from '../demo-sets'
import { seedRentalDemoData } from './seed-rental'

export const demoSet: DemoSet = {
  seed: async (db, userId, options) => ({ counts: await seedRentalDemoData(db, userId, options) }),
  confirmKey: 'rental.demoConfirmBody',
  doneKey: 'rental.demoDone',
}
