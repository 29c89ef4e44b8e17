/*
 * Lists what this edition adds to the cashier, payment, customer, reminder and report slots. Each
 * entry names the features it depends on and a loader, and the loaders import their modules only
 * when called, so reading this list pulls in no screen or store.
 */
import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  cashier: {
    buttons: [
      {
        anyOf: ['workOrders'],
        // `count` is handed over as a function and not called here, so the number can be asked for
        // afresh.
        load: async () => ({
          icon: 'file-tray-full-outline',
          title: 'wo.title',
          route: 'work-orders',
          count: (await import('./orders/work-order-store')).countReady,
        }),
      },
    ],
  },
  payment: {
    blocks: [{ anyOf: ['workOrders'], load: async () => (await import('./orders/left-behind')).LeftBehind }],
  },
  customer: {
    sections: [
      {
        anyOf: ['vehicles'],
        load: async () => (await import('./vehicles/customer-vehicles')).CustomerVehicles,
      },
    ],
  },
  reminders: {
    sources: [
      {
        anyOf: ['vehicles'],
        load: async () => (await import('./vehicles/service-reminders')).SERVICE_REMINDERS,
      },
    ],
  },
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
