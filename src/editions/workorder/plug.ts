import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  reports: {
    lists: [
      {
        anyOf: ['workOrders'],
        load: async () => ({
          name: 'workOrder',
          reports: (await import('./reports/work-order-reports')).WORK_ORDER_REPORTS,
        }),
      },
      {
        anyOf: ['vehicles'],
        load: async () => ({
          name: 'bengkel',
          reports: (await import('./reports/bengkel-reports')).BENGKEL_REPORTS,
        }),
      },
    ],
  },
}
