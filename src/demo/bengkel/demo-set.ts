/*
 * Seeds the workshop demo and asks for its mechanics' names as a setting only while the shop's own
 * staff names are blank; otherwise the result has no settings at all.
 */
import { staffNamesText } from '../../editions/booking/sale/staff-names'
import type { DemoSet } from '../demo-sets'
import { BENGKEL_DEMO_STAFF } from './bengkel-data'
import { seedBengkelDemoData } from './seed-bengkel'

export const demoSet: DemoSet = {
  seed: async (db, userId, options, { staffNames }) => ({
    counts: await seedBengkelDemoData(db, userId, options),
    // The shop's own mechanics stay.
    ...(!staffNames.trim() && { settings: { staffNames: staffNamesText(BENGKEL_DEMO_STAFF) } }),
  }),
  confirmKey: 'bengkel.demoConfirmBody',
  doneKey: 'bengkel.demoDone',
}
