import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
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
