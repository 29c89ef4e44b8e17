/*
 * Lists what this edition adds to the cashier, cart, finished sale, order detail, reports and
 * overview. Each entry pairs feature names with a `load` function whose dynamic import runs when
 * it is called, so that naming an entry here does not pull in its module. Keep these imports
 * dynamic: a static one would load that module together with this list.
 */
import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  cashier: {
    strips: [{ anyOf: ['tables'], load: async () => (await import('./cashier/open-tables')).OpenTables }],
  },
  cart: {
    options: [
      { anyOf: ['orderType'], load: async () => (await import('./cashier/cart-options')).OrderTypeChips },
      { anyOf: ['tables'], load: async () => (await import('./cashier/cart-options')).TableRow },
    ],
    actions: [
      {
        anyOf: ['orderTicket'],
        load: async () => (await import('./kitchen/kitchen-buttons')).CartKitchenButton,
      },
    ],
  },
  saleDone: {
    actions: [
      {
        anyOf: ['orderTicket'],
        load: async () => (await import('./kitchen/kitchen-buttons')).SaleKitchenButton,
      },
    ],
  },
  orderDetail: {
    actions: [
      {
        anyOf: ['orderTicket'],
        load: async () => (await import('./kitchen/kitchen-buttons')).OrderKitchenButton,
      },
    ],
  },
  reports: {
    lists: [
      {
        anyOf: ['orderType', 'tables', 'queue', 'orderTicket'],
        // This entry gives a named group of reports, where the others hand over a single export.
        load: async () => ({ name: 'fnb', reports: (await import('./reports/fnb-reports')).FNB_REPORTS }),
      },
    ],
  },
  overview: {
    summaries: [
      {
        anyOf: ['orderType', 'tables'],
        load: async () => (await import('./reports/dining-summary')).diningSummary,
      },
    ],
  },
}
