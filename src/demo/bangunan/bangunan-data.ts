/*
 * Describes a demo building yard: goods with a base unit and further selling units, customers with
 * credit limits, and four sales. A sale names goods, units and customers by key and dates itself
 * in days ago, so its prices, totals and times have to be worked out from the tables. Between them
 * the sales cover credit with and without an instalment, a delivery still pending and a plain cash
 * sale.
 */
import type { PaymentMethod } from '../../core/shop/payment-methods'

/** Prices and quantities are those of the base unit. */
interface BangunanDemoItem {
  key: string
  categoryKey: string
  name: string
  unit: string
  price: number
  costPrice: number
  stock: number
  reorderPoint: number
  barcode?: string
  /**
   * Units beside the base unit. Each has a price of its own, not the factor times the base price:
   * a sak of 40 kg costs 54,000, while 40 loose kilos at 1500 come to 60,000.
   */
  units: readonly {
    name: string
    /**
     * How many base units go into one of these; below 1 for a smaller unit, such as 0.1 kg for an
     * ons.
     */
    factor: number
    price: number
    barcode?: string
    isDefault?: boolean
    /**
     * Set for meter, of which one sale takes 2.5.
     */
    allowDecimal?: boolean
  }[]
}

export interface BangunanDemoSale {
  key: string
  customerKey?: string
  /**
   * Has to stay below 60, since the goods and their opening stock are dated 60 days back.
   */
  daysAgo: number
  method: PaymentMethod
  project?: string
  /** Without the name of a unit, the base unit. */
  lines: readonly (readonly [itemKey: string, qty: number, unitName?: string])[]
  /**
   * Without it the sale has neither a fee line nor a delivery note.
   */
  delivery?: { fee: number; isDelivered: boolean; driver: string; plate: string; note?: string }
  /**
   * Days until a KASBON sale falls due. The sale rumah is 40 days old with a term of 30, so it is
   * ten days late.
   */
  tempoDays?: number
  /**
   * A later payment on a KASBON sale, so its daysAgo must be smaller than the sale's, as 3 is
   * against 10. For ruko it brings the balance from 6,350,000 down to 4,350,000.
   */
  instalment?: { amount: number; daysAgo: number }
}

export const BANGUNAN_DEMO_CATEGORIES = [
  { key: 'semen', name: 'Semen & Pasir' },
  { key: 'besi', name: 'Besi & Pipa' },
  { key: 'cat', name: 'Cat' },
  { key: 'paku', name: 'Paku & Baut' },
  { key: 'lantai', name: 'Keramik' },
]

// biome-ignore format: a table reads best with its rows alike
export const BANGUNAN_DEMO_ITEMS: readonly BangunanDemoItem[] = [
  { key: 'semen', categoryKey: 'semen', name: 'Semen Cap Tugu Karang 40 kg', unit: 'kg', price: 1500, costPrice: 1250, stock: 4000, reorderPoint: 400, barcode: '8991001000011',
    units: [{ name: 'sak', factor: 40, price: 54_000, barcode: '8991001000028', isDefault: true }] },
  { key: 'besi', categoryKey: 'besi', name: 'Besi Beton 10 mm (12 m)', unit: 'batang', price: 78_000, costPrice: 69_000, stock: 120, reorderPoint: 30,
    units: [{ name: 'ikat', factor: 10, price: 760_000 }] },
  { key: 'pasir', categoryKey: 'semen', name: 'Pasir Bangka', unit: 'm3', price: 300_000, costPrice: 230_000, stock: 30, reorderPoint: 6,
    units: [{ name: 'pickup', factor: 2, price: 580_000, isDefault: true }] },
  { key: 'cat', categoryKey: 'cat', name: 'Cat Tembok Putih 5 kg', unit: 'kaleng', price: 185_000, costPrice: 160_000, stock: 40, reorderPoint: 8,
    units: [{ name: 'pail', factor: 5, price: 880_000 }] },
  { key: 'paku', categoryKey: 'paku', name: 'Paku Kayu 5 cm', unit: 'kg', price: 22_000, costPrice: 18_000, stock: 80, reorderPoint: 10,
    units: [{ name: 'ons', factor: 0.1, price: 2500 }] },
  { key: 'keramik', categoryKey: 'lantai', name: 'Keramik Lantai 40x40 Putih', unit: 'm2', price: 75_000, costPrice: 62_000, stock: 200, reorderPoint: 40,
    units: [{ name: 'dus', factor: 0.96, price: 72_000, isDefault: true }] },
  { key: 'pipa', categoryKey: 'besi', name: 'Pipa PVC 3/4" (4 m)', unit: 'batang', price: 32_000, costPrice: 26_000, stock: 150, reorderPoint: 20,
    units: [{ name: 'meter', factor: 0.25, price: 9000, allowDecimal: true }] },
]

// biome-ignore format: a table reads best with one row to a line
export const BANGUNAN_DEMO_CUSTOMERS = [
  { key: 'kontraktor', name: 'CV Pilar Tujuh (Pak Bambang)', phone: '0812-0000-8001', address: 'Jl. Cendana Raya No. 45, Bekasi', creditLimit: 15_000_000 },
  { key: 'mandor', name: 'Mandor Slamet', phone: '0813-0000-8002', address: 'Jl. Swadaya II No. 8, Depok', creditLimit: 5_000_000 },
  { key: 'rina', name: 'Bu Rina', phone: '0857-0000-8003', address: 'Jl. Kemuning No. 17, Bekasi', creditLimit: null },
]

/**
 * Spread first into each delivery, so that a plate given after it wins, as in rumah.
 */
const TRUCK = { driver: 'Ujang', plate: 'B 9123 KD' }

// biome-ignore format: the lines of a sale read best on one line
export const BANGUNAN_DEMO_SALES: readonly BangunanDemoSale[] = [
  {
    key: 'ruko', customerKey: 'kontraktor', daysAgo: 10, method: 'KASBON', project: 'Ruko Jl. Pahlawan',
    lines: [['semen', 50, 'sak'], ['pasir', 2, 'pickup'], ['besi', 30]],
    delivery: { ...TRUCK, fee: 150_000, isDelivered: true, note: 'Turunkan di samping gudang proyek' },
    tempoDays: 30, instalment: { amount: 2_000_000, daysAgo: 3 },
  },
  {
    key: 'rumah', customerKey: 'mandor', daysAgo: 40, method: 'KASBON', project: 'Rumah Pak Yusuf, Griya Kenari',
    lines: [['semen', 20, 'sak'], ['pasir', 1, 'pickup'], ['cat', 4], ['pipa', 6]],
    delivery: { ...TRUCK, plate: 'B 9456 TQ', fee: 100_000, isDelivered: true },
    tempoDays: 30,
  },
  {
    key: 'renovasi', customerKey: 'rina', daysAgo: 0, method: 'TRANSFER',
    lines: [['keramik', 12, 'dus'], ['semen', 3, 'sak'], ['pipa', 2.5, 'meter']],
    delivery: { ...TRUCK, fee: 50_000, isDelivered: false, note: 'Telepon dulu sebelum sampai' },
  },
  { key: 'eceran', daysAgo: 1, method: 'CASH', lines: [['semen', 10], ['paku', 5, 'ons'], ['cat', 1]] },
]
