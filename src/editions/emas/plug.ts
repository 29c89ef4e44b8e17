import type { EditionPlug } from '../edition-plug'

const anyOf = ['goldPricing'] as const

export const plug: EditionPlug = {
  cashier: {
    sellers: [{ anyOf, load: async () => (await import('./cashier/gold-seller')).GOLD_SELLER }],
    dialogs: [{ anyOf, load: async () => (await import('./cashier/rate-gate')).RateGate }],
  },
  cart: {
    lineCaptions: [{ anyOf, load: async () => (await import('./cashier/line-caption')).GoldLineCaption }],
    cards: [{ anyOf, load: async () => (await import('./cashier/trade-card')).GoldTradeCard }],
  },
  productForm: {
    sections: [{ anyOf, load: async () => (await import('./items/gold-section')).GOLD_SECTION }],
  },
  reports: {
    lists: [
      {
        anyOf,
        load: async () => ({ name: 'emas', reports: (await import('./reports/emas-reports')).EMAS_REPORTS }),
      },
    ],
  },
}
