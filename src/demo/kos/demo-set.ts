/*
 * Offers the kos seeding as a demo set, with its totals under counts.
 */
import type { DemoSet } from '../demo-sets'
import { seedKosDemoData } from './seed-kos'

export const demoSet: DemoSet = {
  seed: async (db, userId, options) => ({ counts: await seedKosDemoData(db, userId, options) }),
  confirmKey: 'kos.demoConfirmBody',
  doneKey: 'kos.demoDone',
}
