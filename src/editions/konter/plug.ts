/*
 * Offers the ledger's reports under konterLedger; their module is imported only when load runs.
 */
import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  reports: {
    lists: [
      {
        anyOf: ['konterLedger'],
        load: async () => ({
          name: 'konter',
          reports: (await import('./reports/konter-reports')).KONTER_REPORTS,
        }),
      },
    ],
  },
}
