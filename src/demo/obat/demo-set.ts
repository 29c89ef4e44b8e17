/*
 * Connects the obat seeding to its text keys and wraps its result as `counts`.
 */
import type { DemoSet } from '../demo-sets'
import { seedObatDemoData } from './seed-obat'

export const demoSet: DemoSet = {
  seed: async (db, userId, options) => ({ counts: await seedObatDemoData(db, userId, options) }),
  confirmKey: 'obat.demoConfirmBody',
  doneKey: 'obat.demoDone',
}
