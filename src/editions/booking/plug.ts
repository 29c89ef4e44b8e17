import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  app: {
    dialogs: [
      {
        anyOf: ['queueTickets', 'appointments', 'workOrders', 'sessions'],
        load: async () => (await import('./services/service-block-dialog')).ServiceBlockDialog,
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
