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
}
