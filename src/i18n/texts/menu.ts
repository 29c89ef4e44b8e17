/**
 * Headings that group menu entries, plus the shop edit label, as Indonesian and English pairs in
 * that order.
 */
export const menu = {
  'more.group.work': ['Operasional', 'Operations'],
  'more.group.daily': ['Harian', 'Daily'],
  'more.group.setup': ['Katalog & promo', 'Catalogue & promos'],
  'more.group.shop': ['Pengaturan toko', 'Shop settings'],
  'more.editShop': ['Edit toko', 'Edit shop'],
} satisfies Readonly<Record<string, readonly [id: string, en: string]>>
