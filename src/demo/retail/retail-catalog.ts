/*
 * Gathers the fixed data of a small grocery into one DemoCatalog and writes nothing itself. The
 * products are kept as compact rows, which demoProducts turns into catalogue entries with the help
 * of the categories. Keys hold the parts together: the second column of a row names its category,
 * and its first column is the product's own key, under which a photo is looked up.
 */
import { seedDemoCoupons, seedDemoMembership } from '../demo-extras'
import { type DemoCatalog, demoProducts, type ProductRow } from '../month/demo-catalog'

/**
 * The product rows refer to these keys in their second column, so renaming a key here means
 * changing its rows too. The same list goes to demoProducts and into the catalogue, which keeps
 * the two in step.
 */
const DEMO_CATEGORIES = [
  { key: 'sembako', name: 'Sembako', skuPrefix: 'SMB' },
  { key: 'minuman', name: 'Minuman', skuPrefix: 'MNM' },
  { key: 'snack', name: 'Makanan Ringan', skuPrefix: 'SNK' },
  { key: 'mie', name: 'Mi & Makanan Instan', skuPrefix: 'MIE' },
  { key: 'rumah', name: 'Kebutuhan Rumah', skuPrefix: 'RMH' },
]

// key, category, name, unit, price, cost, stock, reorder point, restock to, popularity, quantities
// biome-ignore format: a table reads best with one row to a line
const DEMO_PRODUCTS: readonly ProductRow[] = [
  ['beras', 'sembako', 'Beras Premium 5 kg', 'sak', 72000, 66500, 16, 4, 20, 5, [1, 1, 1, 2]],
  ['minyak', 'sembako', 'Minyak Goreng 1 L', 'btl', 20000, 17800, 24, 6, 30, 8, [1, 1, 2]],
  ['gula', 'sembako', 'Gula Pasir 1 kg', 'pak', 18500, 16600, 30, 6, 36, 9, [1, 1, 2]],
  ['telur', 'sembako', 'Telur Ayam', 'kg', 30000, 27500, 18, 5, 25, 12, [0.5, 1, 1, 1.5, 2], { grosirPrice: 29000, grosirMinQty: 5 }],
  ['terigu', 'sembako', 'Tepung Terigu 1 kg', 'pak', 14000, 12300, 20, 5, 24, 3, [1, 1, 2]],
  ['air', 'minuman', 'Air Mineral 600 ml', 'btl', 4000, 3000, 72, 24, 96, 14, [1, 1, 2, 2, 3, 12], { grosirPrice: 3500, grosirMinQty: 12 }],
  ['teh', 'minuman', 'Teh Melati 450 ml', 'btl', 6000, 4700, 36, 12, 48, 9, [1, 1, 2]],
  ['kopi', 'minuman', 'Kopi Susu Instan', 'sachet', 2500, 1900, 120, 30, 150, 13, [1, 2, 2, 3, 5]],
  ['susu', 'minuman', 'Susu Cokelat 250 ml', 'kotak', 7500, 6200, 24, 8, 36, 6, [1, 1, 2, 3]],
  ['kola', 'minuman', 'Soda Kola 390 ml', 'btl', 6500, 5300, 18, 6, 24, 5, [1, 1, 2]],
  ['keripik', 'snack', 'Keripik Kentang 68 g', 'bks', 11500, 9800, 20, 6, 24, 6, [1, 1, 2], { discountPrice: 10500 }],
  ['biskuit', 'snack', 'Biskuit Isi Krim 133 g', 'bks', 10000, 8400, 14, 5, 18, 4, [1, 1, 2]],
  ['wafer', 'snack', 'Wafer Cokelat 130 g', 'bks', 9500, 8000, 12, 4, 16, 3, [1, 1, 2]],
  ['permen', 'snack', 'Permen Kopi', 'bks', 1000, 700, 80, 20, 100, 7, [1, 2, 3, 5]],
  ['migoreng', 'mie', 'Mi Goreng Instan', 'bks', 3500, 2950, 120, 40, 160, 16, [1, 2, 2, 3, 4, 5, 10], { grosirPrice: 3300, grosirMinQty: 10 }],
  ['mikuah', 'mie', 'Mi Kuah Rasa Soto', 'bks', 3300, 2800, 80, 30, 120, 8, [1, 2, 3, 4], { grosirPrice: 3100, grosirMinQty: 10 }],
  ['micup', 'mie', 'Mi Cup Rasa Ayam', 'cup', 7000, 5800, 10, 6, 0, 5, [1, 1, 2]],
  ['cucipiring', 'rumah', 'Sabun Cuci Piring 400 ml', 'pouch', 12500, 10700, 14, 4, 18, 3, [1, 1, 2]],
  ['deterjen', 'rumah', 'Deterjen Bubuk 770 g', 'pouch', 22000, 19300, 10, 3, 14, 2, [1, 1, 2]],
  ['sabun', 'rumah', 'Sabun Mandi 70 g', 'pcs', 4500, 3700, 3, 6, 0, 3, [1, 1, 2, 3]],
]

/**
 * Four customers have usesKasbon set and four do not, so the set holds both kinds. An address that
 * is not known is null rather than left out, which gives the rows one shape.
 */
const DEMO_CUSTOMERS = [
  { key: 'sari', name: 'Bu Sari', phone: '0812-0000-1001', address: 'Gg. Melati No. 3', usesKasbon: true },
  { key: 'joko', name: 'Pak Joko', phone: '0813-0000-1002', address: 'Jl. Kenanga No. 12', usesKasbon: true },
  { key: 'dewi', name: 'Mbak Dewi', phone: '0857-0000-1003', address: 'Kos Asri kamar 4', usesKasbon: true },
  { key: 'agus', name: 'Mas Agus', phone: '0821-0000-1004', address: 'Gg. Mawar No. 7', usesKasbon: true },
  {
    key: 'ratna',
    name: 'Bu Ratna',
    phone: '0852-0000-1005',
    address: 'Jl. Dahlia No. 21',
    usesKasbon: false,
  },
  { key: 'hendra', name: 'Pak Hendra', phone: '0811-0000-1006', address: null, usesKasbon: false },
  {
    key: 'lilis',
    name: 'Teh Lilis',
    phone: '0878-0000-1007',
    address: 'Gg. Anggrek No. 9',
    usesKasbon: false,
  },
  { key: 'rizal', name: 'Bang Rizal', phone: '0896-0000-1008', address: null, usesKasbon: false },
]

/**
 * Some rows are chosen to show a state. The soap starts with 3 pieces against a reorder point of
 * 6, so it is low before anything is sold. The water lists 12 among its quantities, which is also
 * its grosirMinQty, so a sale can reach the lower price of 3,500 instead of 4,000.
 */
export const RETAIL_CATALOG: DemoCatalog = {
  categories: DEMO_CATEGORIES,
  products: demoProducts(DEMO_CATEGORIES, 1_000_000, DEMO_PRODUCTS),
  customers: DEMO_CUSTOMERS,
  restockNote: 'Kulakan',
  volume: 1,
  // The import runs only when this function is called. A static import would load the inlined
  // pictures together with the catalogue, even where no photo is written. The keys are file names
  // without their folder and ending, so beras.jpg is found under beras.
  loadPhotos: async () => (await import('./demo-photos')).DEMO_PHOTOS,
  extras: [seedDemoCoupons, seedDemoMembership],
}
