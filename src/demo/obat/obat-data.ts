/*
 * Holds the fixed goods, batches, sales and write-off of the pharmacy demo. The parts refer to
 * each other by key: items name a category, sales and the write-off name an item, and
 * `obatDemoItem` resolves such a key. Times are counted in days from the moment of seeding, so the
 * mix of expired, soon expiring and fresh batches stays the same whenever it is used. `batch` and
 * `line` may stand at the end because function declarations are hoisted.
 */
import type { DrugClass } from '../../catalog/products/product-types'
import type { PaymentMethod } from '../../core/shop/payment-methods'
import type { DemoCategory } from '../demo-rows-store'

/**
 * The stock of an item is `oldStock` plus its batches: the masks have 4 + 10 = 14.
 */
export interface ObatDemoItem {
  key: string
  categoryKey: string
  name: string
  unit: string
  price: number
  /**
   * In the list below this equals the unit cost of the newest batch; older batches may have cost
   * less.
   */
  costPrice: number
  drugClass: DrugClass
  ingredients: string | null
  bpomNo: string | null
  trackExpiry: boolean
  /** Opening stock that belongs to no batch. */
  oldStock: number
  /** The oldest receipt first. */
  batches: readonly ReturnType<typeof batch>[]
}

/**
 * Names its goods by `itemKey` and holds no prices, which have to come from the item.
 */
export interface ObatDemoSale {
  daysAgo: number
  hour: number
  method: PaymentMethod
  lines: readonly { itemKey: string; qty: number }[]
}

/**
 * These constants must stay above the items: unlike the functions, they cannot be read before
 * their line has run.
 */
const WHOLESALER = 'PBF Sehat Lestari'
const DISTRIBUTOR = 'PT Distribusi Obat Sentosa'
const COSMETICS = 'CV Ayu Kosmetika'

export const OBAT_DEMO_CATEGORIES: readonly DemoCategory[] = [
  { key: 'obat', name: 'Obat' },
  { key: 'vitamin', name: 'Vitamin & Suplemen' },
  { key: 'perawatan', name: 'Perawatan Kulit' },
  { key: 'alkes', name: 'Alat Kesehatan' },
]

/**
 * Where an item has several batches, the older one also expires sooner. Two batches have already
 * expired, one of paracetamol and one of vitamin C, and others run out within weeks. Every batch
 * was received at least five days ago, before the first sale three days ago, so a sale finds all
 * the goods in place. Keep that gap, and enough unexpired stock for the sales, when changing
 * numbers: paracetamol has 12 + 30 unexpired strips and sells 4 + 2.
 */
export const OBAT_DEMO_ITEMS: readonly ObatDemoItem[] = [
  {
    key: 'paracetamol',
    categoryKey: 'obat',
    name: 'Parasetamol 500 mg (10 tablet)',
    unit: 'strip',
    price: 5000,
    costPrice: 3200,
    drugClass: 'BEBAS',
    ingredients: 'Parasetamol 500 mg',
    bpomNo: 'GBL0000000000A1',
    trackExpiry: true,
    oldStock: 0,
    batches: [
      batch('PCT2401', 300, -20, 3, 3000, WHOLESALER),
      batch('PCT2409', 120, 25, 12, 3100, WHOLESALER),
      batch('PCT2503', 10, 400, 30, 3200, DISTRIBUTOR),
    ],
  },
  {
    key: 'obh',
    categoryKey: 'obat',
    name: 'Obat Batuk Hitam 100 ml',
    unit: 'botol',
    price: 18000,
    costPrice: 13500,
    drugClass: 'BEBAS_TERBATAS',
    ingredients: 'Ekstrak akar manis, amonium klorida, efedrin HCl',
    bpomNo: 'DTL0000000000A1',
    trackExpiry: true,
    oldStock: 0,
    batches: [
      batch('OBH231', 200, 50, 6, 13000, DISTRIBUTOR),
      batch('OBH240', 20, 300, 10, 13500, DISTRIBUTOR),
    ],
  },
  {
    key: 'antasida',
    categoryKey: 'obat',
    name: 'Antasida (10 tablet)',
    unit: 'strip',
    price: 4000,
    costPrice: 2500,
    drugClass: 'BEBAS',
    ingredients: 'Aluminium hidroksida 200 mg, magnesium hidroksida 200 mg',
    bpomNo: 'GBL0000000000A2',
    trackExpiry: true,
    oldStock: 0,
    batches: [batch('ANT11', 150, 80, 15, 2400, WHOLESALER), batch('ANT12', 5, 500, 20, 2500, WHOLESALER)],
  },
  {
    key: 'vitc',
    categoryKey: 'vitamin',
    name: 'Vitamin C 500 mg (30 tablet)',
    unit: 'botol',
    price: 35000,
    costPrice: 26000,
    drugClass: 'SUPLEMEN',
    ingredients: 'Asam askorbat 500 mg',
    bpomNo: 'SD000000000001',
    trackExpiry: true,
    oldStock: 0,
    batches: [batch('VC09', 360, -5, 2, 25000, DISTRIBUTOR), batch('VC10', 30, 200, 8, 26000, DISTRIBUTOR)],
  },
  {
    key: 'kayuputih',
    categoryKey: 'obat',
    name: 'Minyak Kayu Putih 60 ml',
    unit: 'botol',
    price: 25000,
    costPrice: 19000,
    drugClass: 'JAMU',
    ingredients: 'Minyak kayu putih',
    bpomNo: 'TR000000001',
    trackExpiry: false,
    oldStock: 0,
    batches: [batch('MKP07', 60, 700, 12, 19000, WHOLESALER)],
  },
  {
    key: 'plester',
    categoryKey: 'alkes',
    name: 'Plester Luka (isi 10)',
    unit: 'pak',
    price: 6000,
    costPrice: 3800,
    drugClass: 'ALKES',
    ingredients: null,
    bpomNo: null,
    trackExpiry: false,
    oldStock: 0,
    batches: [batch('PL01', 45, 900, 25, 3800, WHOLESALER)],
  },
  {
    key: 'masker',
    categoryKey: 'alkes',
    name: 'Masker Medis 3 Lapis (isi 50)',
    unit: 'box',
    price: 30000,
    costPrice: 21000,
    drugClass: 'ALKES',
    ingredients: null,
    bpomNo: null,
    trackExpiry: false,
    oldStock: 4,
    batches: [batch('MS02', 15, 600, 10, 21000, DISTRIBUTOR)],
  },
  {
    key: 'sunscreen',
    categoryKey: 'perawatan',
    name: 'Tabir Surya SPF 50 50 ml',
    unit: 'tube',
    price: 65000,
    costPrice: 45000,
    drugClass: 'KOSMETIK',
    ingredients: 'Zinc oxide, niacinamide, centella asiatica',
    bpomNo: 'NA18000000001',
    trackExpiry: true,
    oldStock: 0,
    batches: [batch('SS03', 330, 40, 4, 44000, COSMETICS), batch('SS05', 12, 450, 6, 45000, COSMETICS)],
  },
  {
    key: 'serum',
    categoryKey: 'perawatan',
    name: 'Serum Niacinamide 10% 20 ml',
    unit: 'botol',
    price: 85000,
    costPrice: 58000,
    drugClass: 'KOSMETIK',
    ingredients: 'Niacinamide 10%, zinc PCA, asam hialuronat',
    bpomNo: 'NA18000000002',
    trackExpiry: true,
    oldStock: 0,
    batches: [batch('SR01', 340, 15, 3, 57000, COSMETICS), batch('SR02', 8, 380, 5, 58000, COSMETICS)],
  },
]

/** The oldest first. */
export const OBAT_DEMO_SALES: readonly ObatDemoSale[] = [
  { daysAgo: 3, hour: 10, method: 'CASH', lines: [line('paracetamol', 4), line('vitc', 1)] },
  { daysAgo: 2, hour: 16, method: 'QRIS_STATIC', lines: [line('sunscreen', 1), line('serum', 1)] },
  { daysAgo: 1, hour: 19, method: 'CASH', lines: [line('obh', 2), line('plester', 1), line('masker', 1)] },
  {
    daysAgo: 0,
    hour: 9,
    method: 'CASH',
    lines: [line('paracetamol', 2), line('antasida', 3), line('kayuputih', 1)],
  },
]

/**
 * `batchNo` must be one of the item's own batches. This one holds 3 strips and expired 20 days
 * ago, so it was already past its date when one strip was written off a day ago.
 */
export const OBAT_DEMO_WRITE_OFF = { itemKey: 'paracetamol', batchNo: 'PCT2401', qty: 1, daysAgo: 1 }

/**
 * Throws on an unknown key, so that a typing error in the demo data shows up at once instead of
 * leaving a line without its item.
 */
export function obatDemoItem(key: string): ObatDemoItem {
  const item = OBAT_DEMO_ITEMS.find((candidate) => candidate.key === key)
  if (!item) throw new Error(`Obat demo: unknown item ${key}`)
  return item
}

/**
 * The two day counts run in opposite directions: `receivedDaysAgo` back from now, `expiresInDays`
 * forward. A negative expiry lies in the past, so -20 means expired 20 days ago. The return type
 * also serves as the type of `batches` in `ObatDemoItem`, so a new field here becomes part of each
 * item's batches.
 */
function batch(
  no: string,
  receivedDaysAgo: number,
  expiresInDays: number,
  qty: number,
  unitCost: number,
  supplier: string,
) {
  return { no, receivedDaysAgo, expiresInDays, qty, unitCost, supplier }
}

/**
 * Does not check the key; a wrong one shows only when the item is looked up.
 */
function line(itemKey: string, qty: number) {
  return { itemKey, qty }
}
