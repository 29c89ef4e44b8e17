/*
 * Offers the arena seeding as a demo set and passes its counts on.
 */
import type { DemoSet } from '../demo-sets'
import { seedArenaDemoData } from './seed-arena'

export const demoSet: DemoSet = {
  seed: async (db, userId, options) => ({ counts: await seedArenaDemoData(db, userId, options) }),
  confirmKey: 'arena.demoConfirmBody',
  doneKey: 'arena.demoDone',
}
