import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  reports: {
    lists: [
      {
        anyOf: ['orderType', 'tables', 'queue', 'orderTicket'],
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
