import type { LinePricing } from '../../cashier/cart/cart-types'
import { fixedPrice } from '../../cashier/pricing/pricing'
import { ean13 } from '../../catalog/codes/barcodes'
import type { ShopDatabase } from '../../core/database/database'
import type { ExpenseCategory } from '../../sales/expenses/expense-store'
import type { DemoCategory, DemoCustomer } from '../demo-rows-store'

/** What a month of a shop is generated from. */
export interface DemoCatalog {
  categories: readonly DemoCategory[]
  products: readonly DemoProduct[]
  /** At least one of them uses kasbon. */
  customers: readonly (DemoCustomer & { usesKasbon: boolean })[]
  restockNote: string
  /** Multiplies the number of sales of a day. */
  volume: number
  purchases?: readonly DemoPurchase[]
  /** Those of a small shop when absent. */
  expenses?: readonly PlannedExpense[]
  /** Data URLs by the key of a product. */
  loadPhotos?(): Promise<Readonly<Record<string, string>>>
  /** Run after the month is committed. */
  extras?: readonly ((db: ShopDatabase) => Promise<void>)[]
}

interface DemoProduct extends LinePricing {
  key: string
  categoryKey: string
  name: string
  unit: string
  costPrice: number
  /** The opening stock. */
  stock: number
  reorderPoint: number
  /** What a restock fills up to; 0 for a product that is never restocked. */
  restockTo: number
  /** Its weight when a sale picks a product. */
  popularity: number
  /** What a line picks from; a repeated value is likelier. */
  qtyChoices: readonly number[]
  sku: string
  barcode: string
  targetMoisture?: number
}

export interface DemoPurchase {
  productKey: string
  supplier: string
  daysAgo: number
  grossKg: number
  deductionPct: number
  pricePerKg: number
  paid: number | 'ALL'
}

export interface DemoExpense {
  name: string
  category: ExpenseCategory
  amount: number
  notes: string | null
}

type PlannedExpense = readonly [daysAgo: number, hour: number, expense: DemoExpense]

/** A product as a row of a table. */
export type ProductRow = readonly [
  key: string,
  categoryKey: string,
  name: string,
  unit: string,
  price: number,
  costPrice: number,
  stock: number,
  reorderPoint: number,
  restockTo: number,
  popularity: number,
  qtyChoices: readonly number[],
  more?: Partial<DemoProduct>,
]

/** Gives each product a SKU and a barcode by its place in the list. */
export function demoProducts(
  categories: readonly (DemoCategory & { skuPrefix: string })[],
  firstArticle: number,
  rows: readonly ProductRow[],
): DemoProduct[] {
  return rows.map(([key, categoryKey, name, unit, price, costPrice, ...selling], index) => {
    const [stock, reorderPoint, restockTo, popularity, qtyChoices, more] = selling
    const prefix = categories.find((category) => category.key === categoryKey)?.skuPrefix
    return {
      key,
      categoryKey,
      name,
      unit,
      ...fixedPrice(price),
      costPrice,
      stock,
      reorderPoint,
      restockTo,
      popularity,
      qtyChoices,
      sku: `${prefix}-${String(index + 1).padStart(3, '0')}`,
      // 899 stands for Indonesia.
      barcode: ean13(`899${firstArticle + index * 7919}00`),
      ...more,
    }
  })
}

export function plannedExpense(
  daysAgo: number,
  hour: number,
  name: string,
  category: ExpenseCategory,
  amount: number,
  notes: string | null = null,
): PlannedExpense {
  return [daysAgo, hour, { name, category, amount, notes }]
}

export const DEFAULT_EXPENSES: readonly PlannedExpense[] = [
  plannedExpense(24, 9, 'Sewa kios bulan ini', 'RENT', 1_200_000),
  plannedExpense(21, 10, 'Token listrik', 'UTILITIES', 200_000, '20 kWh'),
  plannedExpense(8, 10, 'Token listrik', 'UTILITIES', 100_000),
  ...[26, 19, 12, 5].map((daysAgo) =>
    plannedExpense(daysAgo, 20, 'Upah penjaga toko (mingguan)', 'SALARIES', 250_000, 'Dimas'),
  ),
  plannedExpense(22, 15, 'Kantong plastik & kertas struk', 'SUPPLIES', 85_000),
  plannedExpense(9, 15, 'Kertas struk 58 mm (5 roll)', 'SUPPLIES', 60_000),
  plannedExpense(16, 14, 'Spanduk "Gratis ongkir sekitar RW 05"', 'MARKETING', 75_000),
  plannedExpense(14, 17, 'Iuran keamanan & kebersihan RT', 'OTHER', 50_000),
  plannedExpense(3, 17, 'Servis kulkas minuman', 'OTHER', 150_000, 'Ganti thermostat'),
]
