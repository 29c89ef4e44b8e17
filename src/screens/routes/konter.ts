import type { Routes } from '../frame/route'

export const routes: Routes = {
  konter: {
    area: 'money',
    icon: 'swap-horizontal-outline',
  },
  'konter/[id]': {
    title: 'konter.slip',
    area: 'money',
    icon: 'receipt-outline',
  },
  'konter/account/[id]': {
    title: 'konter.accounts.title',
    area: 'money',
    icon: 'wallet-outline',
  },
  'konter/accounts': {
    title: 'konter.accounts.title',
    area: 'money',
    icon: 'wallet-outline',
  },
  'konter/fees': {
    title: 'konter.fees.title',
    area: 'money',
    icon: 'pricetags-outline',
  },
  'konter/history': {
    title: 'konter.history',
    area: 'money',
    icon: 'time-outline',
  },
  'konter/new': {
    title: 'konter.newTitle',
    area: 'money',
    icon: 'add-circle-outline',
  },
  'konter/prices': {
    title: 'konter.prices.title',
    area: 'money',
    icon: 'list-outline',
  },
}
