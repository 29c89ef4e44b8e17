import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  reports: {
    lists: [
      {
        anyOf: ['recurringBills'],
        load: async () => ({ name: 'kos', reports: (await import('./reports/kos-reports')).KOS_REPORTS }),
      },
    ],
  },
}
