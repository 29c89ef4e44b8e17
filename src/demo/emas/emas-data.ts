/*
 * Fixed rows for the emas demo: categories, pieces, customers, sales, buybacks and one trade-in.
 * Rows refer to each other by short keys, and the seeder swaps those for database ids as it
 * inserts. Weights are whole milligrams, and times are counted in days back from the moment of
 * seeding. Amounts that hang on the gold rate are left out, because they are worked out from the
 * rate of the row's day.
 */
import type { PaymentMethod } from '../../core/shop/payment-methods'
import type { GoldPriceItem } from '../../editions/emas/sale/gold-pricing'
import type { GoldTradeIn, MakingMode } from '../../editions/emas/sale/gold-types'
import type { DemoCategory, DemoCustomer } from '../demo-rows-store'

export interface EmasDemoPiece extends GoldPriceItem {
  /**
   * Sales and buybacks name a piece by this key, so it must be unique; the lookup stops at the
   * first match.
   */
  key: string
  categoryKey: string
  name: string
  /**
   * Must be a name in DEFAULT_KADARS, or the purity lookup throws.
   */
  kadar: string
  stoneNote: string | null
}

export interface EmasDemoSale {
  /**
   * Sets both the time of the sale and the rate it is priced at.
   */
  daysAgo: number
  customerKey: string | null
  /**
   * A piece has an opening stock of 1, so its key belongs in one sale only.
   */
  pieces: readonly string[]
  /** On the first piece. */
  makingDiscount: number
  method: PaymentMethod
}

/**
 * Gold that the shop takes in, for cash or against a sale. With ownPiece set, the kadar and weight
 * are still written out by hand and should match that piece, as with 'c1': 22K and 2150 mg in both
 * places. That piece must also be in EMAS_DEMO_SALES, since the buyback needs the order it was
 * sold on.
 */
export interface EmasDemoGold
  extends Pick<GoldTradeIn, 'description' | 'weightMg' | 'cutPercent' | 'disposition'> {
  kadar: string
  daysAgo: number
  customerKey: string | null
  /** The key of a piece that the shop sold itself. */
  ownPiece: string | null
}

export const EMAS_DEMO_CATEGORIES: readonly DemoCategory[] = [
  { key: 'cincin', name: 'Cincin' },
  { key: 'kalung', name: 'Kalung' },
  { key: 'gelang', name: 'Gelang' },
  { key: 'anting', name: 'Anting' },
  { key: 'liontin', name: 'Liontin' },
  { key: 'lm', name: 'Emas Batangan' },
]

/** In the order of their codes. */
export const EMAS_DEMO_PIECES: readonly EmasDemoPiece[] = [
  piece('c1', 'cincin', 'Cincin Belah Rotan', '22K', 2150, 'PER_GRAM', 60_000),
  piece('c2', 'cincin', 'Cincin Polos Pria', '22K', 3480, 'PER_GRAM', 60_000),
  {
    ...piece('c3', 'cincin', 'Cincin Mata Satu', '18K', 1920, 'FLAT', 150_000),
    stoneNote: 'Zirkon putih',
    stonePrice: 75_000,
  },
  piece('c4', 'cincin', 'Cincin Ukir Bunga', '17K', 2050, 'PER_GRAM', 70_000),
  piece('c5', 'cincin', 'Cincin Kawin (sepasang)', '18K', 5600, 'FLAT', 350_000),
  piece('c6', 'cincin', 'Cincin Anak', '16K', 950, 'FLAT', 50_000),
  piece('k1', 'kalung', 'Kalung Rantai Nori', '22K', 5120, 'PER_GRAM', 55_000),
  piece('k2', 'kalung', 'Kalung Italy', '18K', 4300, 'PER_GRAM', 65_000),
  piece('k3', 'kalung', 'Kalung Anak Bintang', '17K', 2380, 'PER_GRAM', 70_000),
  piece('k4', 'kalung', 'Kalung Rantai Tali', '23K', 7850, 'PER_GRAM', 45_000),
  piece('k5', 'kalung', 'Kalung Koin', '9K', 3200, 'FLAT', 100_000),
  piece('g1', 'gelang', 'Gelang Keroncong', '22K', 10_250, 'PER_GRAM', 50_000),
  piece('g2', 'gelang', 'Gelang Rantai Pipih', '18K', 6400, 'PER_GRAM', 60_000),
  piece('g3', 'gelang', 'Gelang Bayi', '16K', 1750, 'FLAT', 75_000),
  piece('g4', 'gelang', 'Gelang Bangle Ukir', '23K', 12_600, 'PER_GRAM', 45_000),
  piece('a1', 'anting', 'Anting Jepit Bulat', '18K', 1250, 'FLAT', 90_000),
  {
    ...piece('a2', 'anting', 'Anting Tusuk Mutiara', '17K', 1480, 'FLAT', 85_000),
    stoneNote: 'Mutiara air tawar',
    stonePrice: 120_000,
  },
  piece('a3', 'anting', 'Anting Anak Kupu', '16K', 820, 'FLAT', 60_000),
  piece('a4', 'anting', 'Anting Jurai', '22K', 2640, 'PER_GRAM', 70_000),
  piece('l1', 'liontin', 'Liontin Huruf', '18K', 1100, 'FLAT', 80_000),
  piece('l2', 'liontin', 'Liontin Hati', '22K', 1560, 'PER_GRAM', 70_000),
  piece('l3', 'liontin', 'Liontin Allah', '23K', 2210, 'PER_GRAM', 60_000),
  piece('b1', 'lm', 'Emas Batangan 1 gram', '24K', 1000, 'FLAT', 60_000),
  piece('b2', 'lm', 'Emas Batangan 5 gram', '24K', 5000, 'FLAT', 150_000),
  piece('b3', 'lm', 'Emas Batangan 10 gram', '24K', 10_000, 'FLAT', 250_000),
]

export const EMAS_DEMO_CUSTOMERS: readonly DemoCustomer[] = [
  { key: 'ratna', name: 'Bu Ratna', phone: '0812-0000-1101' },
  { key: 'hasan', name: 'Pak Hasan', phone: '0813-0000-1102' },
  { key: 'wulan', name: 'Mbak Wulan', phone: '0857-0000-1103' },
]

export const EMAS_DEMO_SALES: readonly EmasDemoSale[] = [
  { daysAgo: 5, customerKey: 'ratna', pieces: ['c1'], makingDiscount: 20_000, method: 'CASH' },
  { daysAgo: 3, customerKey: 'hasan', pieces: ['k2', 'a1'], makingDiscount: 0, method: 'TRANSFER' },
  { daysAgo: 2, customerKey: null, pieces: ['b1'], makingDiscount: 0, method: 'CASH' },
  { daysAgo: 1, customerKey: 'wulan', pieces: ['l2'], makingDiscount: 10_000, method: 'QRIS_STATIC' },
]

/** Both are paid in cash. */
export const EMAS_DEMO_BUYBACKS: readonly EmasDemoGold[] = [
  {
    daysAgo: 1,
    ownPiece: 'c1',
    customerKey: 'ratna',
    description: 'Cincin Belah Rotan',
    kadar: '22K',
    weightMg: 2150,
    cutPercent: 0,
    disposition: 'SECOND',
  },
  {
    daysAgo: 0,
    ownPiece: null,
    customerKey: null,
    description: 'Kalung rantai (nota toko lain)',
    kadar: '17K',
    weightMg: 3870,
    cutPercent: 5,
    disposition: 'MELT',
  },
]

/** Today a bar is bought with an old bracelet and cash. */
export const EMAS_DEMO_TRADE: { sale: EmasDemoSale; old: EmasDemoGold } = {
  sale: { daysAgo: 0, customerKey: 'hasan', pieces: ['b3'], makingDiscount: 0, method: 'CASH' },
  old: {
    daysAgo: 0,
    ownPiece: null,
    customerKey: 'hasan',
    description: 'Gelang lama',
    kadar: '22K',
    weightMg: 6300,
    cutPercent: 5,
    disposition: 'MELT',
  },
}

/**
 * Throws on an unknown key, so a slip in a sale stops the seeding instead of dropping a line. The
 * seeder passes this straight to map, which adds an index argument, so keep it to one parameter.
 */
export function emasDemoPiece(key: string): EmasDemoPiece {
  const found = EMAS_DEMO_PIECES.find((candidate) => candidate.key === key)
  if (!found) throw new Error(`Emas demo: unknown piece ${key}`)
  return found
}

/**
 * Has to stay a function declaration: EMAS_DEMO_PIECES calls it while the module loads, above this
 * point, and a const arrow would not be ready yet. A PER_GRAM fee is multiplied by the weight, so
 * 'l2' costs 1.56 g × 70,000 = 109,200 to make, while the FLAT 60,000 of 'b1' is charged once.
 */
function piece(
  key: string,
  categoryKey: string,
  name: string,
  kadar: string,
  weightMg: number,
  makingMode: MakingMode,
  makingFee: number,
): EmasDemoPiece {
  return { key, categoryKey, name, kadar, weightMg, makingMode, makingFee, stoneNote: null, stonePrice: 0 }
}
