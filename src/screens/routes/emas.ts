import type { Routes } from '../frame/route'

export const routes: Routes = {
  'gold/buyback-new': {
    title: 'emas.buybackNew',
    area: 'sales',
    icon: 'swap-horizontal-outline',
  },
  'gold/buyback/[id]': {
    title: 'emas.slipTitle',
    area: 'sales',
    icon: 'receipt-outline',
  },
  'gold/buybacks': {
    title: 'emas.buybacksTitle',
    area: 'sales',
    icon: 'diamond-outline',
  },
  'gold/rates': {
    title: 'emas.ratesTitle',
    area: 'catalog',
    icon: 'trending-up',
  },
  'gold/settings': {
    title: 'emas.settingsTitle',
    area: 'settings',
    icon: 'diamond-outline',
  },
}
