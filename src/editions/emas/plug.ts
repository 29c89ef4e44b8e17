/*
 * Lists what this edition adds to the cashier, the cart, the product form and the reports. Every
 * entry names goldPricing and imports its module inside load, so reading the list pulls in none of
 * those modules.
 */
import type { EditionPlug } from '../edition-plug'

export const plug: EditionPlug = {
  cashier: {
    sellers: [
      { anyOf: ['goldPricing'], load: async () => (await import('./cashier/gold-seller')).GOLD_SELLER },
    ],
    dialogs: [{ anyOf: ['goldPricing'], load: async () => (await import('./cashier/rate-gate')).RateGate }],
  },
  cart: {
    lineCaptions: [
      { anyOf: ['goldPricing'], load: async () => (await import('./cashier/line-caption')).GoldLineCaption },
    ],
    cards: [
      { anyOf: ['goldPricing'], load: async () => (await import('./cashier/missing-rate')).MissingRate },
      { anyOf: ['goldPricing'], load: async () => (await import('./cashier/trade-card')).GoldTradeCard },
    ],
    actions: [
      {
        anyOf: ['goldPricing'],
        load: async () => (await import('./cashier/cart-settlement')).CartSettlement,
      },
    ],
  },
  productForm: {
    sections: [
      { anyOf: ['goldPricing'], load: async () => (await import('./items/gold-section')).GOLD_SECTION },
    ],
  },
  reports: {
    lists: [
      {
        anyOf: ['goldPricing'],
        // The other entries hand over an export as it is; this one wraps the reports together with
        // a name.
        load: async () => ({ name: 'emas', reports: (await import('./reports/emas-reports')).EMAS_REPORTS }),
      },
    ],
  },
}
