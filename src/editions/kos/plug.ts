import type { EditionPlug } from '../edition-plug'

const anyOf = ['recurringBills'] as const

export const plug: EditionPlug = {
  cashier: {
    buttons: [{ anyOf, load: async () => (await import('./rooms/board-strip')).KOS_BUTTON }],
    strips: [{ anyOf, load: async () => (await import('./rooms/board-strip')).KosBoardStrip }],
  },
  reminders: {
    sources: [{ anyOf, load: async () => (await import('./bills/bill-reminder-store')).BILL_REMINDERS }],
  },
  reports: {
    lists: [
      {
        anyOf,
        load: async () => ({ name: 'kos', reports: (await import('./reports/kos-reports')).KOS_REPORTS }),
      },
    ],
  },
}
