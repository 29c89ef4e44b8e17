/*
 * Lists what the trade edition adds to the app, grouped by the place where it appears: cashier,
 * cart, payment, finished sale, customer, order detail, reports and overview. Each entry names
 * features in `anyOf` and brings its part through `load`. The parts are imported inside those
 * functions, so a module is fetched when its entry is loaded and not together with this list.
 */
import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  cashier: {
    buttons: [
      {
        anyOf: ['delivery'],
        // This load gives a description of a button, not a component. The count is handed over as
        // a function and is not called here.
        load: async () => ({
          icon: 'bicycle-outline',
          title: 'agen.deliveriesTitle',
          route: 'deliveries',
          count: (await import('./deliveries/delivery-store')).countPendingDeliveries,
        }),
      },
    ],
  },
  cart: {
    actions: [
      {
        anyOf: ['containers'],
        // Resolves to the component itself, not to an element: the place that shows it supplies
        // the props.
        load: async () => (await import('./containers/cart-deposit')).CartDeposit,
      },
    ],
  },
  payment: {
    blocks: [
      {
        anyOf: ['containers'],
        load: async () => (await import('./payment/container-problem')).ContainerProblem,
      },
      { anyOf: ['delivery'], load: async () => (await import('./payment/delivery-block')).DeliveryBlock },
    ],
    kasbonTerms: [
      { anyOf: ['suratJalan'], load: async () => (await import('./payment/tempo-days')).TempoDays },
    ],
  },
  saleDone: {
    papers: [
      {
        anyOf: ['suratJalan'],
        // The button for a sale just made; order detail has another one for the same feature, from
        // its own module.
        load: async () => (await import('./payment/surat-jalan-button')).SuratJalanButton,
      },
    ],
  },
  customer: {
    sections: [
      {
        anyOf: ['containers'],
        load: async () => (await import('./containers/customer-containers')).CustomerContainers,
      },
    ],
  },
  orderDetail: {
    actions: [
      {
        anyOf: ['deliveryNote'],
        load: async () => (await import('./delivery-note/delivery-note-button')).DeliveryNoteButton,
      },
      {
        anyOf: ['suratJalan'],
        load: async () => (await import('./surat-jalan/order-surat-jalan-button')).OrderSuratJalanButton,
      },
    ],
  },
  reports: {
    lists: [
      {
        anyOf: ['containers', 'delivery'],
        // The import is awaited inside the object, so the list arrives complete, with its reports
        // already there.
        load: async () => ({ name: 'agen', reports: (await import('./reports/agen-reports')).AGEN_REPORTS }),
      },
      {
        anyOf: ['purchase'],
        load: async () => ({
          name: 'devuveruv',
          reports: (await import('./reports/devuveruv-reports')).DEVUVERUV_REPORTS,
        }),
      },
      {
        anyOf: ['multiUnit', 'suratJalan'],
        load: async () => ({
          name: 'bangunan',
          reports: (await import('./reports/bangunan-reports')).BANGUNAN_REPORTS,
        }),
      },
    ],
  },
  overview: {
    summaries: [
      {
        anyOf: ['containers'],
        // Shares its module with the summary below. A module is evaluated once, so the second
        // import reuses the first.
        load: async () => (await import('./reports/trade-summaries')).containersSummary,
      },
      {
        anyOf: ['delivery'],
        load: async () => (await import('./reports/trade-summaries')).deliveriesSummary,
      },
    ],
  },
}
