/*
 * Offers the agen seeding as a DemoSet, with its counts wrapped in a result and the text keys for
 * confirming and finishing.
 */
import type { DemoSet } from '../demo-sets'
import { seedAgenDemoData } from './seed-agen'

export const demoSet: DemoSet = {
  seed: async (db, userId, options) => ({ counts: await seedAgenDemoData(db, userId, options) }),
  confirmKey: 'agen.demoConfirmBody',
  doneKey: 'agen.demoDone',
}
