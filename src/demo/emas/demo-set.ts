/*
 * Plugs the emas seeder into the shared demo sets, wrapping its result as counts.
 */
import type { DemoSet } from '../demo-sets'
import { seedEmasDemoData } from './seed-emas'

export const demoSet: DemoSet = {
  seed: async (db, userId, options) => ({ counts: await seedEmasDemoData(db, userId, options) }),
  confirmKey: 'emas.demoConfirmBody',
  doneKey: 'emas.demoDone',
}
