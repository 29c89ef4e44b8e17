/*
 * Lists the routes for products, add-ons, categories, stock and related catalog pages. Every entry
 * has the area `catalog`, whatever folder its screen is in. The loaders import on demand, and
 * their paths climb two folders because this table sits one level deeper than the arena or booking
 * one.
 */
import type { Routes } from '../../frame/route'

export const routes = {
  products: {
    area: 'catalog',
    icon: 'cube-outline',
    isWide: true,
    // The `(tabs)` folder is in the import path but not in the key, so the route is plain
    // `products`. This entry also has no title, unlike the others here.
    load: async () => (await import('../../(tabs)/products')).ProductsScreen,
  },
  'addon/[id]': {
    title: 'addon.editTitle',
    area: 'catalog',
    icon: 'add-circle-outline',
    load: async () => (await import('../../addon/[id]')).AddonFormScreen,
  },
  addons: {
    title: 'addon.title',
    area: 'catalog',
    icon: 'add-circle-outline',
    isWide: true,
    load: async () => (await import('../../addons')).AddonsScreen,
  },
  categories: {
    title: 'categories.title',
    area: 'catalog',
    icon: 'pricetags-outline',
    isWide: true,
    load: async () => (await import('../../categories')).CategoriesScreen,
  },
  expiry: {
    title: 'obat.expiryTitle',
    area: 'catalog',
    icon: 'hourglass-outline',
    load: async () => (await import('../../expiry')).ExpiryScreen,
  },
  'import-products': {
    title: 'import.title',
    area: 'catalog',
    icon: 'swap-vertical-outline',
    load: async () => (await import('../../import-products')).ImportProductsScreen,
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
    load: async () => (await import('../../products/[id]')).ProductFormScreen,
  },
  'settings/catalog': {
    title: 'codes.title',
    area: 'catalog',
    icon: 'barcode-outline',
    // The path starts with `settings/`, yet the area is `catalog`: the area is set by the entry
    // and does not follow from the path.
    load: async () => (await import('../../settings/catalog')).CatalogSettingsScreen,
  },
  'stock/[id]': {
    title: 'stock.title',
    area: 'catalog',
    icon: 'layers-outline',
    load: async () => (await import('../../stock/[id]')).StockScreen,
  },
  'stock/opname': {
    title: 'opname.title',
    area: 'catalog',
    icon: 'clipboard-outline',
    isWide: true,
    // The path `stock/opname` also has the shape of `stock/[id]`, with `opname` as the id, so the
    // fixed key must stay an entry of its own.
    load: async () => (await import('../../stock/opname')).StockOpnameScreen,
  },
} satisfies Routes
