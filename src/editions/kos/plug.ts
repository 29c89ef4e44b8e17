/*
 * Adds the rental parts to the cashier, the reminders and the reports, each under 'recurringBills'
 * and each behind a dynamic import, so that a module is loaded only when its load function is
 * called.
 */
import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  cashier: {
    buttons: [
      { anyOf: ['recurringBills'], load: async () => (await import('./rooms/board-strip')).KOS_BUTTON },
    ],
    strips: [
      { anyOf: ['recurringBills'], load: async () => (await import('./rooms/board-strip')).KosBoardStrip },
    ],
  },
  reminders: {
    sources: [
      {
        anyOf: ['recurringBills'],
        load: async () => (await import('./bills/bill-reminder-store')).BILL_REMINDERS,
      },
    ],
  },
  reports: {
    lists: [
      {
        anyOf: ['recurringBills'],
        load: async () => ({ name: 'kos', reports: (await import('./reports/kos-reports')).KOS_REPORTS }),
      },
    ],
  },
}
