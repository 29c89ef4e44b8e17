/*
 * Describes where rentals join the app: a button for the cashier, a source of reminders, a list of
 * reports, and a summary and a card for the overview. Rental code is imported only inside the load
 * functions, so reading this description does not load it.
 */
import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  cashier: {
    buttons: [
      {
        anyOf: ['rentals'],
        // The counting function is handed over uncalled; loading the button runs no query.
        load: async () => ({
          icon: 'calendar-outline',
          title: 'rental.title',
          route: 'rentals',
          count: (await import('./rentals/rental-store')).countDueRentals,
        }),
      },
    ],
  },
  reminders: {
    sources: [
      {
        anyOf: ['rentals'],
        load: async () => (await import('./reminders/rental-reminder-store')).RENTAL_REMINDERS,
      },
    ],
  },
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
