/*
 * Hands the retail catalogue to the shared seeder; being spread last, it wins over a catalogue in
 * the options.
 */
import type { DemoSet } from '../demo-sets'
import { seedDemoData } from '../month/seed-month'
import { RETAIL_CATALOG } from './retail-catalog'

export const demoSet: DemoSet = {
  seed: async (db, userId, options) => ({
    counts: await seedDemoData(db, userId, { ...options, catalog: RETAIL_CATALOG }),
  }),
  confirmKey: 'demo.confirmBody',
  doneKey: 'demo.done',
}
