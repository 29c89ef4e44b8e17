/*
 * Hooks the konter seeding into a demo set and hands its row counts on under counts.
 */
import type { DemoSet } from '../demo-sets'
import { seedKonterDemoData } from './seed-konter'

export const demoSet: DemoSet = {
  seed: async (db, userId, options) => ({ counts: await seedKonterDemoData(db, userId, options) }),
  confirmKey: 'konter.demoConfirmBody',
  doneKey: 'konter.demoDone',
}
