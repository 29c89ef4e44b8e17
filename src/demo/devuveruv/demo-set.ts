/*
 * Seeds a month of trade from the produce catalogue, which is spread last and so replaces a
 * catalogue in the options.
 */
import type { DemoSet } from '../demo-sets'
import { seedDemoData } from '../month/seed-month'
import { DEVUVERUV_CATALOG } from './produce-catalog'

export const demoSet: DemoSet = {
  seed: async (db, userId, options) => ({
    counts: await seedDemoData(db, userId, { ...options, catalog: DEVUVERUV_CATALOG }),
  }),
  confirmKey: 'devuveruv.demoConfirmBody',
  doneKey: 'devuveruv.demoDone',
}
