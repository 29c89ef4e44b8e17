/*
 * Lists the konter routes, all in the money area and each with a loader that imports its screen on
 * demand. The first entry comes from the `(tabs)` folder and has no title; the others live under
 * `konter/` and have one.
 */
import type { Routes } from '../frame/route'

export const routes = {
  konter: {
    area: 'money',
    icon: 'swap-horizontal-outline',
    load: async () => (await import('../(tabs)/konter')).KonterScreen,
  },
  'konter/[id]': {
    title: 'konter.slip',
    area: 'money',
    icon: 'receipt-outline',
    load: async () => (await import('../konter/[id]')).KonterTxnScreen,
  },
  'konter/account/[id]': {
    title: 'konter.accounts.title',
    area: 'money',
    icon: 'wallet-outline',
    // One account and the list of accounts share the title key `konter.accounts.title`, so a new
    // wording shows on both.
    load: async () => (await import('../konter/account/[id]')).KonterAccountScreen,
  },
  'konter/accounts': {
    title: 'konter.accounts.title',
    area: 'money',
    icon: 'wallet-outline',
    load: async () => (await import('../konter/accounts')).KonterAccountsScreen,
  },
  'konter/fees': {
    title: 'konter.fees.title',
    area: 'money',
    icon: 'pricetags-outline',
    load: async () => (await import('../konter/fees')).KonterFeesScreen,
  },
  'konter/history': {
    title: 'konter.history',
    area: 'money',
    icon: 'time-outline',
    load: async () => (await import('../konter/history')).KonterHistoryScreen,
  },
  'konter/new': {
    title: 'konter.newTitle',
    area: 'money',
    icon: 'add-circle-outline',
    // `konter/new` has the same shape as `konter/[id]`, as do the other fixed pages one level
    // below `konter/`, so those words cannot serve as ids.
    load: async () => (await import('../konter/new')).KonterNewScreen,
  },
  'konter/prices': {
    title: 'konter.prices.title',
    area: 'money',
    icon: 'list-outline',
    load: async () => (await import('../konter/prices')).KonterPricesScreen,
  },
} satisfies Routes
