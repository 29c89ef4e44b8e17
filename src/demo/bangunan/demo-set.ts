/*
 * Offers the building yard as a demo set. Besides the counts it can return a settings change,
 * which turns credit limit warnings on where the mode was off.
 */
import type { DemoSet } from '../demo-sets'
import { seedBangunanDemoData } from './seed-bangunan'

export const demoSet: DemoSet = {
  seed: async (db, userId, options, { creditLimitMode }) => ({
    counts: await seedBangunanDemoData(db, userId, options),
    // The contractors' limits would show nowhere otherwise.
    ...(creditLimitMode === 'OFF' && { settings: { creditLimitMode: 'WARN' } }),
  }),
  confirmKey: 'bgn.demoConfirmBody',
  doneKey: 'bgn.demoDone',
}
