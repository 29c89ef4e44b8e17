/*
 * The menu and open bills of the fnb demo as plain data, tied together by short keys. Products
 * name their add-on groups, and bill lines name a product, a variant and options; line prices and
 * ids are worked out when the demo is seeded. A variant's price replaces that of its product,
 * while option prices are added on top.
 */
import type { OrderType } from '../../editions/fnb/sale/order-types'
import type { DemoCategory } from '../demo-rows-store'

interface FnbDemoOption {
  /** Unique over all groups: a bill names its options by key alone. */
  key: string
  name: string
  price: number
}

/**
 * The two flags become limits when the group is stored: a required group needs at least 1 choice,
 * and one without multiple allows at most 1.
 */
interface FnbDemoGroup {
  key: string
  name: string
  isRequired: boolean
  multiple: boolean
  options: FnbDemoOption[]
}

interface Priced extends FnbDemoOption {
  costPrice: number
}

/**
 * The product's own price and cost count only when a bill line picks no variant. In this menu they
 * equal those of the first variant.
 */
interface FnbDemoProduct extends Priced {
  categoryKey: string
  unit: string
  variants: Priced[]
  addonGroupKeys: string[]
}

/**
 * Choose optionKeys from the product's own groups, with exactly one from 'pedas' where the product
 * has it: 'nasgor' takes 'pedas' as its level and 'telur' as a topping.
 */
export interface FnbDemoLine {
  productKey: string
  variantKey: string | null
  optionKeys: string[]
  qty: number
  note: string | null
  /**
   * True stores the whole qty as sent to the kitchen, false stores 0.
   */
  sent: boolean
}

export interface FnbDemoTable {
  label: string
  orderType: OrderType
  lines: FnbDemoLine[]
}

/**
 * This helper and the next are const arrows, so they must stay above the lists that call them
 * while the module loads.
 */
const option = (key: string, name: string, price = 0) => ({ key, name, price })
const priced = (key: string, name: string, price: number, costPrice: number) => ({
  key,
  name,
  price,
  costPrice,
})

export const FNB_DEMO_CATEGORIES: readonly DemoCategory[] = [
  { key: 'makanan', name: 'Makanan' },
  { key: 'minuman', name: 'Minuman' },
  { key: 'tambahan', name: 'Tambahan' },
]

/**
 * The key 'pedas' names both a group and an option, which works because the two are looked up
 * separately.
 */
export const FNB_DEMO_GROUPS: readonly FnbDemoGroup[] = [
  {
    key: 'pedas',
    name: 'Level pedas',
    isRequired: true,
    multiple: false,
    options: [
      option('tidak', 'Tidak pedas'),
      option('sedang', 'Sedang'),
      option('pedas', 'Pedas'),
      option('extra', 'Extra pedas', 2000),
    ],
  },
  {
    key: 'topping',
    name: 'Topping',
    isRequired: false,
    multiple: true,
    options: [
      option('telur', 'Telur ceplok', 5000),
      option('keju', 'Keju', 4000),
      option('kerupukx', 'Kerupuk', 2000),
    ],
  },
  {
    key: 'gula',
    name: 'Gula',
    isRequired: false,
    multiple: false,
    options: [option('normal', 'Normal'), option('kurang', 'Kurang manis'), option('tanpa', 'Tanpa gula')],
  },
]

/**
 * Spread first, so that a product can override the unit or the groups, as 'soto' does. The spreads
 * share these arrays instead of copying them, so treat them as read-only.
 */
const DISH = { categoryKey: 'makanan', unit: 'porsi', variants: [], addonGroupKeys: ['pedas', 'topping'] }
const DRINK = { categoryKey: 'minuman', unit: 'gelas', variants: [], addonGroupKeys: ['gula'] }

export const FNB_DEMO_PRODUCTS: readonly FnbDemoProduct[] = [
  {
    ...DISH,
    ...priced('nasgor', 'Nasi Goreng', 18_000, 9000),
    variants: [priced('biasa', 'Biasa', 18_000, 9000), priced('spesial', 'Spesial', 25_000, 13_000)],
  },
  { ...DISH, ...priced('miegoreng', 'Mie Goreng', 17_000, 8500) },
  { ...DISH, ...priced('geprek', 'Ayam Geprek', 20_000, 11_000), addonGroupKeys: ['pedas'] },
  { ...DISH, ...priced('soto', 'Soto Ayam', 16_000, 8000), unit: 'mangkuk', addonGroupKeys: [] },
  {
    ...DRINK,
    ...priced('esteh', 'Es Teh', 4000, 1200),
    variants: [priced('kecil', 'Kecil', 4000, 1200), priced('besar', 'Besar', 6000, 1800)],
  },
  {
    ...DRINK,
    ...priced('kopisusu', 'Kopi Susu', 12_000, 5000),
    variants: [priced('panas', 'Panas', 12_000, 5000), priced('es', 'Es', 14_000, 5500)],
  },
  { ...DRINK, ...priced('esjeruk', 'Es Jeruk', 7000, 2500) },
  {
    ...priced('kerupuk', 'Kerupuk', 2000, 1000),
    categoryKey: 'tambahan',
    unit: 'bks',
    variants: [],
    addonGroupKeys: [],
  },
]

/**
 * The first bill comes to 2 × (25,000 + 5000) + 2 × 6000 = 72,000 and the second to 22,000 +
 * 14,000 = 36,000, before service and tax.
 */
export const FNB_DEMO_TABLES: readonly FnbDemoTable[] = [
  {
    label: 'Meja 1',
    orderType: 'DINE_IN',
    lines: [
      {
        productKey: 'nasgor',
        variantKey: 'spesial',
        optionKeys: ['pedas', 'telur'],
        qty: 2,
        note: 'satu tanpa bawang',
        sent: true,
      },
      { productKey: 'esteh', variantKey: 'besar', optionKeys: ['kurang'], qty: 2, note: null, sent: true },
    ],
  },
  {
    label: 'Meja 4',
    orderType: 'DINE_IN',
    lines: [
      { productKey: 'geprek', variantKey: null, optionKeys: ['extra'], qty: 1, note: null, sent: false },
      { productKey: 'kopisusu', variantKey: 'es', optionKeys: [], qty: 1, note: 'es sedikit', sent: false },
    ],
  },
]
