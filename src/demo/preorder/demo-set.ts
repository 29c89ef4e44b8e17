/*
 * Runs the bakery set through the shared service seeder and reports its number of services under
 * the name products.
 */
import type { DemoSet } from '../demo-sets'
import { seedServiceDemo } from '../services/seed-services'
import { PREORDER_DEMO } from './preorder-data'

export const demoSet: DemoSet = {
  async seed(db, userId, options) {
    const { services, records } = await seedServiceDemo(db, userId, PREORDER_DEMO, options)
    return { counts: { products: services, records } }
  },
  confirmKey: 'preorder.demoConfirmBody',
  doneKey: 'preorder.demoDone',
}
