/*
 * Plugs the fnb seeder into the shared demo sets, passing the shop's tax settings on for its open
 * bills.
 */
import { taxConfigFrom } from '../../core/shop/settings-store'
import type { DemoSet } from '../demo-sets'
import { seedFnbDemoData } from './seed-fnb'

export const demoSet: DemoSet = {
  seed: async (db, userId, options, settings) => ({
    counts: await seedFnbDemoData(db, userId, { ...options, tax: taxConfigFrom(settings) }),
  }),
  confirmKey: 'fnb.demoConfirmBody',
  doneKey: 'fnb.demoDone',
}
