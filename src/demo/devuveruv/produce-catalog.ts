/*
 * Describes a produce trader as data for the month seeder. The product table is turned into
 * products by `demoProducts`, which also gets the categories; customers, purchases and expenses go
 * into the catalogue beside them. Purchases name their product by key and cover the three ways to
 * pay a farmer: nothing yet, a part, or `ALL`. Expenses are planned in days before the run, so
 * they move along with it; the weekly wages fall 26, 19, 12 and 5 days ago, seven days apart, and
 * come to 4 x 600_000 = 2_400_000.
 */
import {
  type DemoCatalog,
  type DemoPurchase,
  demoProducts,
  type ProductRow,
  plannedExpense,
} from '../month/demo-catalog'

/**
 * The keys here are the second column of the product table, so both must change together. The
 * figures of that table also hang together, and an edit should keep this: cost < wholesale price <
 * price, as 6300 < 6700 < 6800 for `gkp`; reorder point < opening stock < restock level, as 1000 <
 * 4000 < 6000; and no single quantity above the opening stock, which `gkg` just meets with 3000 of
 * 3000. The purchases further down pay the same price per kg as the cost of their product, such as
 * 4900 for `jagung-kering`.
 */
const DEVUVERUV_DEMO_CATEGORIES = [
  { key: 'padi', name: 'Padi & Beras', skuPrefix: 'PDI' },
  { key: 'jagung', name: 'Jagung', skuPrefix: 'JGG' },
  { key: 'umbi', name: 'Singkong', skuPrefix: 'SKG' },
]

// key, category, name, unit, price, cost, stock, reorder point, restock to, popularity, quantities
// biome-ignore format: a table reads best with one row to a line
const DEVUVERUV_DEMO_PRODUCTS: readonly ProductRow[] = [
  ['gkp', 'padi', 'Gabah Kering Panen (GKP)', 'kg', 6800, 6300, 4000, 1000, 6000, 8, [500, 1000, 1000, 1500, 2000, 3000], { grosirPrice: 6700, grosirMinQty: 2000, targetMoisture: 25 }],
  ['gkg', 'padi', 'Gabah Kering Giling (GKG)', 'kg', 7900, 7400, 3000, 800, 5000, 6, [500, 1000, 1500, 2000, 3000], { grosirPrice: 7800, grosirMinQty: 2000, targetMoisture: 14 }],
  ['beras-medium', 'padi', 'Beras Medium', 'kg', 13200, 12300, 2000, 500, 3000, 7, [50, 100, 250, 500, 1000], { grosirPrice: 13000, grosirMinQty: 500, targetMoisture: 14 }],
  ['beras-premium', 'padi', 'Beras Premium', 'kg', 14800, 13800, 1000, 300, 1500, 4, [25, 50, 100, 250, 500], { grosirPrice: 14600, grosirMinQty: 500, targetMoisture: 14 }],
  ['jagung-kering', 'jagung', 'Jagung Pipil Kering (KA 15%)', 'kg', 5400, 4900, 5000, 1500, 8000, 9, [1000, 1500, 2000, 3000, 5000], { grosirPrice: 5300, grosirMinQty: 3000, targetMoisture: 15 }],
  ['jagung-basah', 'jagung', 'Jagung Pipil Basah (KA 25%)', 'kg', 3600, 3200, 1500, 500, 3000, 3, [500, 1000, 1500], { targetMoisture: 25 }],
  ['singkong', 'umbi', 'Singkong Segar', 'kg', 1500, 1200, 6000, 2000, 9000, 7, [1000, 2000, 3000, 5000, 6000], { grosirPrice: 1450, grosirMinQty: 5000 }],
  ['gaplek', 'umbi', 'Gaplek (Singkong Kering)', 'kg', 3900, 3400, 2500, 800, 4000, 4, [500, 1000, 2000, 2500], { grosirPrice: 3800, grosirMinQty: 2000, targetMoisture: 14 }],
]

// biome-ignore format: a table reads best with one row to a line
const DEVUVERUV_DEMO_CUSTOMERS = [
  { key: 'giling', name: 'Penggilingan Padi Tirta Wening', phone: '0812-0000-7001', address: 'Jl. Raya Sawah Lor No. 18', usesKasbon: true },
  { key: 'pakan', name: 'CV Pakan Ternak Sekar Kandang', phone: '0813-0000-7002', address: 'Kawasan Gudang Blok C-4', usesKasbon: true },
  { key: 'tapioka', name: 'Pabrik Tapioka Lereng Asri', phone: '0821-0000-7003', address: 'Jl. Lintas Timur Km 12', usesKasbon: true },
  { key: 'induk', name: 'UD Hasil Bumi Tiga Lumbung', phone: '0852-0000-7004', address: 'Pasar Induk Los B-7', usesKasbon: true },
  { key: 'toko', name: 'Toko Beras Bu Wiwik', phone: '0857-0000-7005', address: 'Pasar Pagi Kios 23', usesKasbon: false },
  { key: 'warung', name: 'Warung Makan Mak Ijah', phone: '0878-0000-7006', address: 'Jl. Terminal No. 5', usesKasbon: false },
  { key: 'pengepul', name: 'Pak Tarno (pengepul desa)', phone: '0896-0000-7007', address: null, usesKasbon: false },
]

// biome-ignore format: a table reads best with one row to a line
const DEVUVERUV_DEMO_PURCHASES: readonly DemoPurchase[] = [
  { productKey: 'gkp', supplier: 'Pak Sukirman', daysAgo: 12, grossKg: 1200, deductionPct: 4, pricePerKg: 6300, paid: 5_000_000 },
  { productKey: 'gkg', supplier: 'Pak Sukirman', daysAgo: 4, grossKg: 800, deductionPct: 3, pricePerKg: 7400, paid: 2_000_000 },
  { productKey: 'jagung-kering', supplier: 'Bu Painem', daysAgo: 6, grossKg: 2000, deductionPct: 6, pricePerKg: 4900, paid: 0 },
  { productKey: 'singkong', supplier: 'Pak Darto', daysAgo: 9, grossKg: 5000, deductionPct: 3, pricePerKg: 1200, paid: 'ALL' },
]

/** A trader in rice, corn and cassava, who buys from farmers and sells by the truckload. */
export const DEVUVERUV_CATALOG: DemoCatalog = {
  categories: DEVUVERUV_DEMO_CATEGORIES,
  products: demoProducts(DEVUVERUV_DEMO_CATEGORIES, 2_000_000, DEVUVERUV_DEMO_PRODUCTS),
  customers: DEVUVERUV_DEMO_CUSTOMERS,
  restockNote: 'Beli dari petani',
  volume: 0.5,
  purchases: DEVUVERUV_DEMO_PURCHASES,
  expenses: [
    plannedExpense(24, 9, 'Sewa gudang bulan ini', 'RENT', 2_500_000),
    plannedExpense(20, 10, 'Listrik mesin pengering', 'UTILITIES', 450_000),
    ...[26, 19, 12, 5].map((daysAgo) =>
      plannedExpense(daysAgo, 17, 'Upah buruh angkut & jemur (mingguan)', 'SALARIES', 600_000, '3 orang'),
    ),
    plannedExpense(22, 14, 'Karung & benang jahit', 'SUPPLIES', 320_000),
    plannedExpense(15, 14, 'Solar truk pengiriman', 'OTHER', 700_000),
    plannedExpense(8, 15, 'Solar truk pengiriman', 'OTHER', 650_000),
    plannedExpense(10, 11, 'Tera ulang timbangan', 'OTHER', 150_000),
  ],
}
