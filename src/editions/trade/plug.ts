import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  reports: {
    lists: [
      {
        anyOf: ['containers', 'delivery'],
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
}
