/*
 * Registers the booking features with the app, grouped by the place where they show up or run.
 * Each entry pairs a list of names under anyOf with a load function, and the imports of stores and
 * components sit inside those functions, so reading the plug does not pull them in. The one static
 * import is a type.
 */
import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  app: {
    dialogs: [
      {
        anyOf: ['queueTickets', 'appointments', 'workOrders', 'sessions'],
        load: async () => (await import('./services/service-block-dialog')).ServiceBlockDialog,
      },
      {
        // Appointments and sessions outlive a change of the shop's mode.
        anyOf: ['services'],
        load: async () => (await import('./services/service-options-sheet')).ServiceOptionsSheet,
      },
    ],
  },
  cashier: {
    buttons: [
      {
        anyOf: ['queueTickets'],
        // The count is handed over as a function and not called here, so the number can be taken
        // anew whenever the button needs it.
        load: async () => ({
          icon: 'list-outline',
          title: 'queue.title',
          route: 'queue/index',
          count: (await import('./queue/queue-store')).countWaiting,
        }),
      },
      {
        anyOf: ['appointments'],
        load: async () => ({
          icon: 'calendar-outline',
          title: 'appt.title',
          route: 'appointments',
          count: (await import('./appointments/appointment-store')).countBookedToday,
        }),
      },
    ],
  },
  cart: {
    actions: [
      {
        // Appointments outlive a change of the shop's mode.
        anyOf: ['services', 'workOrders', 'timeBilling'],
        // The row renders nothing for a cart without a deposit, so the wide list adds nothing to
        // an ordinary sale.
        load: async () => (await import('./deposits/cart-down-payment')).CartDownPayment,
      },
    ],
  },
  productForm: {
    afterSaveWithin: [
      {
        anyOf: ['sessions'],
        load: async () => {
          const { generateScheduledSessionsWithin } = await import('./sessions/schedule-store')
          // Works on the transaction that it is given, and is awaited so that a failure reaches
          // the caller. The product id is not passed on, so the generator is not told which
          // product was saved.
          return async (tx, _productId, userId) => void (await generateScheduledSessionsWithin(tx, userId))
        },
      },
    ],
  },
  reminders: {
    sources: [
      {
        // Appointments and sessions outlive a change of the shop's mode.
        anyOf: ['services'],
        load: async () => (await import('./appointments/appointment-reminder-store')).APPOINTMENT_REMINDERS,
      },
      {
        anyOf: ['services'],
        load: async () => (await import('./sessions/session-reminder-store')).SESSION_REMINDERS,
      },
    ],
  },
  reports: {
    lists: [
      {
        anyOf: ['services', 'staffName', 'appointments', 'sessions', 'queueTickets', 'workOrders'],
        load: async () => ({
          name: 'booking',
          reports: (await import('./reports/booking-reports')).BOOKING_REPORTS,
        }),
      },
    ],
  },
  overview: {
    summaries: [
      {
        anyOf: ['appointments', 'queueTickets', 'workOrders', 'staffName'],
        load: async () => (await import('./reports/services-summary')).servicesSummary,
      },
    ],
  },
}
