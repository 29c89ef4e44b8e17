import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  reports: {
    lists: [
      {
        anyOf: ['rentals'],
        load: async () => ({
          name: 'rental',
          reports: (await import('./reports/rental-reports')).RENTAL_REPORTS,
        }),
      },
    ],
  },
}
