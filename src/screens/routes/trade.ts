/*
 * Lists the routes for containers, deliveries, the depot, purchases and payment on credit terms.
 * They span the areas rental, sales, money, catalog and people, so the area has to be read from
 * each entry. Every loader imports its screen when called.
 */
import type { Routes } from '../frame/route'

export const routes = {
  containers: {
    title: 'agen.containersTitle',
    area: 'rental',
    icon: 'cube-outline',
    isWide: true,
    load: async () => (await import('../containers')).ContainersScreen,
  },
  deliveries: {
    title: 'agen.deliveriesTitle',
    area: 'rental',
    icon: 'bicycle-outline',
    isWide: true,
    load: async () => (await import('../deliveries')).DeliveriesScreen,
  },
  'delivery-note/[id]': {
    title: 'dn.title',
    area: 'sales',
    icon: 'receipt-outline',
    load: async () => (await import('../delivery-note/[id]')).DeliveryNoteScreen,
  },
  depot: {
    title: 'agen.depotTitle',
    area: 'rental',
    icon: 'swap-horizontal-outline',
    isWide: true,
    load: async () => (await import('../depot')).DepotScreen,
  },
  'stock/farmers': {
    title: 'farm.debtsTitle',
    area: 'money',
    icon: 'wallet-outline',
    // The keys `stock/farmers` and `stock/purchase` share their prefix with the stock routes in
    // the common catalog table. If the tables are merged, a key used in both would let one entry
    // replace the other.
    load: async () => (await import('../stock/farmers')).FarmerDebtsScreen,
  },
  'stock/purchase': {
    title: 'farm.title',
    area: 'catalog',
    icon: 'download-outline',
    load: async () => (await import('../stock/purchase')).PurchaseScreen,
  },
  'surat-jalan/[id]': {
    title: 'bgn.note.title',
    area: 'rental',
    icon: 'document-text-outline',
    // This route and `delivery-note/[id]` open different screens and belong to different areas.
    load: async () => (await import('../surat-jalan/[id]')).SuratJalanScreen,
  },
  tempo: {
    title: 'bgn.tempo.title',
    area: 'people',
    icon: 'wallet-outline',
    load: async () => (await import('../tempo')).TempoScreen,
  },
} satisfies Routes
