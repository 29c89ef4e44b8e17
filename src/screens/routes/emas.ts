/*
 * Lists the gold routes, whose screens are imported when their loaders run. They share the `gold/`
 * prefix but not an area: buybacks count as sales, rates as catalog and the settings page as
 * settings.
 */
import type { Routes } from '../frame/route'

export const routes = {
  'gold/buyback-new': {
    title: 'emas.buybackNew',
    area: 'sales',
    icon: 'swap-horizontal-outline',
    load: async () => (await import('../gold/buyback-new')).BuybackNewScreen,
  },
  'gold/buyback/[id]': {
    title: 'emas.slipTitle',
    area: 'sales',
    icon: 'receipt-outline',
    // The single slip is nested under `gold/buyback/`, while the list is `gold/buybacks` and the
    // entry form `gold/buyback-new`.
    load: async () => (await import('../gold/buyback/[id]')).BuybackDetailScreen,
  },
  'gold/buybacks': {
    title: 'emas.buybacksTitle',
    area: 'sales',
    icon: 'diamond-outline',
    load: async () => (await import('../gold/buybacks')).BuybacksScreen,
  },
  'gold/rates': {
    title: 'emas.ratesTitle',
    area: 'catalog',
    icon: 'trending-up',
    load: async () => (await import('../gold/rates')).GoldRatesScreen,
  },
  'gold/settings': {
    title: 'emas.settingsTitle',
    area: 'settings',
    icon: 'diamond-outline',
    load: async () => (await import('../gold/settings')).GoldSettingsScreen,
  },
} satisfies Routes
