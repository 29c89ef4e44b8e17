/*
 * Declares what the arena adds to the app: a dialog, a cashier button and a list of reports. Each
 * sits behind 'timeBilling' and imports its module when its load is called.
 */
import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  app: {
    dialogs: [
      {
        anyOf: ['timeBilling'],
        load: async () => (await import('../booking/services/service-block-dialog')).ServiceBlockDialog,
      },
    ],
  },
  cashier: {
    buttons: [
      { anyOf: ['timeBilling'], load: async () => (await import('./board/arena-button')).arenaButton },
    ],
  },
  reports: {
    lists: [
      {
        anyOf: ['timeBilling'],
        load: async () => ({
          name: 'arena',
          reports: (await import('./reports/arena-reports')).ARENA_REPORTS,
        }),
      },
    ],
  },
}
