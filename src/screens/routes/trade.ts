import type { Routes } from '../frame/route'

export const routes: Routes = {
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
  },
  'stock/purchase': {
    title: 'farm.title',
    area: 'catalog',
    icon: 'download-outline',
  },
  'surat-jalan/[id]': {
    title: 'bgn.note.title',
    area: 'rental',
    icon: 'document-text-outline',
  },
  tempo: {
    title: 'bgn.tempo.title',
    area: 'people',
    icon: 'wallet-outline',
  },
}
