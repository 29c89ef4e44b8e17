import type { Routes } from '../../frame/route'

export const routes: Routes = {
  products: {
    area: 'catalog',
    icon: 'cube-outline',
    isWide: true,
  },
  'addon/[id]': {
    title: 'addon.editTitle',
    area: 'catalog',
    icon: 'add-circle-outline',
  },
  addons: {
    title: 'addon.title',
    area: 'catalog',
    icon: 'add-circle-outline',
    isWide: true,
  },
  categories: {
    title: 'categories.title',
    area: 'catalog',
    icon: 'pricetags-outline',
    isWide: true,
  },
  expiry: {
    title: 'obat.expiryTitle',
    area: 'catalog',
    icon: 'hourglass-outline',
  },
  'import-products': {
    title: 'import.title',
    area: 'catalog',
    icon: 'swap-vertical-outline',
  },
  'labels/[id]': {
    title: 'labels.title',
    area: 'catalog',
    icon: 'barcode-outline',
    load: async () => (await import('../../labels/[id]')).LabelsScreen,
  },
  'products/[id]': {
    title: 'product.editTitle',
    area: 'catalog',
    icon: 'cube-outline',
  },
  'settings/catalog': {
    title: 'codes.title',
    area: 'catalog',
    icon: 'barcode-outline',
    load: async () => (await import('../../settings/catalog')).CatalogSettingsScreen,
  },
  'stock/[id]': {
    title: 'stock.title',
    area: 'catalog',
    icon: 'layers-outline',
  },
  'stock/opname': {
    title: 'opname.title',
    area: 'catalog',
    icon: 'clipboard-outline',
    isWide: true,
  },
}
