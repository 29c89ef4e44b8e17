import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  reports: {
    lists: [
      {
        anyOf: ['goldPricing'],
        load: async () => ({ name: 'emas', reports: (await import('./reports/emas-reports')).EMAS_REPORTS }),
      },
    ],
  },
}
