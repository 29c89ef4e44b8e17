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
  overview: {
    summaries: [
      { anyOf: ['rentals'], load: async () => (await import('./reports/rental-summary')).rentalSummary },
    ],
    cards: [
      { anyOf: ['rentals'], load: async () => (await import('./reports/rental-summary')).rentalFeesCard },
    ],
  },
}
