/*
 * Sets up a shop through the app's own stores and holds the one object that all moves of a play
 * share and change in place. Goods, categories and customers are lists from which a move picks at
 * random; whoever changes an entry in the database must also replace it here, or later moves work
 * with old data. Debts and cash are counted apart from the database, so that playShop can compare
 * the two after each move. openPlayedShop comes first and leaves `moves` empty for playShop to
 * fill.
 */
import { useCartStore } from '../../cashier/cart/cart-store'
import type { ProductUnit, ProductVariant, UnitDraft, VariantDraft } from '../../catalog/options/option-types'
import { listUnits } from '../../catalog/options/unit-store'
import { listVariants } from '../../catalog/options/variant-store'
import { CatalogError } from '../../catalog/products/catalog-error'
import { createCategory, deleteCategory } from '../../catalog/products/category-store'
import { archiveProduct, getProduct } from '../../catalog/products/product-store'
import type { Product } from '../../catalog/products/product-types'
import {
  productInput,
  saveProductWithOptions,
  unitDraft,
  variantDraft,
} from '../../catalog/testing/catalog-fixtures'
import { addCashier, createUser } from '../../core/access/user-store'
import type { ShopDatabase } from '../../core/database/database'
import { useAppStore } from '../../core/shop/app-store'
import type { Coupon } from '../../customers/coupons/coupon-rules'
import { deleteCustomer } from '../../customers/customer-store'
import { addCoupon, addCustomer, addPoints, addTier } from '../../customers/testing/customer-fixtures'
import { Purse } from './purse'
import type { Random } from './seeded-random'
import { FIRST_EMPTIES, Shelf } from './shelf'

/**
 * A copy as the database had it when readPlayedProduct ran; later writes do not reach it until it
 * is read again.
 */
export interface PlayedProduct {
  product: Product
  variants: ProductVariant[]
  units: ProductUnit[]
}

/** What the player remembers of a sale to foresee what its cancel does. */
export interface PlayedSale {
  id: string
  customerId: string | null
  /** All the cash that the customer gave for it, earlier deposits included. */
  cash: number
  debt: number
}

/**
 * A move that rejects is counted as refused. After a Refusal the play goes on, while an unexpected
 * error ends it with a BooksError, even if the books balance.
 */
export type Move = (shop: PlayedShop) => Promise<void>

/** Moves by name, each made as often as its number says. */
export type Moves = readonly (readonly [name: string, weight: number, move: Move])[]

/** A shop being played, with what its books must show by the player's own reckoning. */
export interface PlayedShop {
  db: ShopDatabase
  random: Random
  /** Who makes the current move: the owner or his cashier. */
  userId: string
  /**
   * The owner first, then the cashier. playShop draws `userId` from these two before each move.
   */
  staff: string[]
  /** The common ones and those of its edition. */
  moves: Moves
  products: PlayedProduct[]
  categories: string[]
  /** When the stock of a product was last switched to be tracked, or not to be. */
  trackedSince: Record<string, number>
  customers: { id: string; name: string }[]
  coupons: Coupon[]
  sales: PlayedSale[]
  held: string[]
  /** What each customer owes. */
  debts: Map<string, number>
  purse: Purse
  shelf: Shelf
  /** Two moves run at once: neither can tell what it alone has changed. */
  isHectic: boolean
  /** What the current move worked on. */
  touched: { orders: string[]; products: string[] }
}

/** Fills an empty shop with goods of every kind and a few customers. */
export async function openPlayedShop(db: ShopDatabase, random: Random): Promise<PlayedShop> {
  const owner = await createUser(db, { name: 'Sari', role: 'OWNER', pin: '1234' })
  const app = useAppStore.getState()
  await app.hydrate(db)
  await app.updateSettings(db, { membershipEnabled: 1 })
  app.unlock(owner)
  // The cart store lives as long as the process, so lines left by an earlier play would otherwise
  // still lie in the cart.
  useCartStore.getState().clear()
  const { id: userId } = owner
  const commission = { commissionRate: 1250, commissionBasis: 'SALES' } as const
  const cashier = await addCashier(db, { name: 'Andi', pin: '4321', ...commission })
  const customers = []
  for (const name of ['Tini', 'Budi', 'Wati']) customers.push(await addCustomer(db, { name }))
  for (const customer of customers) await addPoints(db, customer, 20)
  // Only the first customer, Tini, gets this limit; the other two keep what addCustomer gave them.
  await db.run('UPDATE customers SET credit_limit = 900000 WHERE id = ?', [customers[0]?.id ?? null])
  await addTier(db, { minSpend: 1_000_000, discountPercent: 2.5 })
  const coupons = [
    await addCoupon(db, { code: 'TETAP', value: 7500, minPurchase: 20_000 }),
    await addCoupon(db, { code: 'PERSEN', type: 'PERCENT', value: 12.5, maxDiscount: 9000, maxUses: 4 }),
  ]
  const categories = [await createCategory(db, 'Rak 1'), await createCategory(db, 'Rak 2')]
  const products = []
  for (const [index, fields] of GOODS.entries()) {
    // With two categories, every third product gets none: index 0 goes to Rak 1, index 1 to Rak 2,
    // and index 2 finds nothing and becomes null. The nine goods thus fall into three groups of
    // three.
    const categoryId = categories[index % 3] ?? null
    products.push(await addPlayedProduct(db, userId, { ...fields, categoryId }))
  }
  return {
    db,
    random,
    userId,
    staff: [userId, cashier.id],
    moves: [],
    products,
    categories,
    trackedSince: {},
    customers,
    coupons,
    sales: [],
    held: [],
    debts: new Map(),
    purse: new Purse(),
    shelf: new Shelf(),
    isHectic: false,
    touched: { orders: [], products: [] },
  }
}

/**
 * A positive amount adds to what the customer owes, a negative one pays it off. Without a customer
 * nothing is counted. A customer without an entry owes 0, which is also how checkReckoning reads
 * the map.
 */
export function moveDebt({ debts }: PlayedShop, customerId: string | null, amount: number): void {
  if (customerId) debts.set(customerId, (debts.get(customerId) ?? 0) + amount)
}

/**
 * The options stand beside the product's own fields because addPlayedProduct splits them: the
 * fields go through productInput, the variants and units through their draft functions.
 */
type Goods = Parameters<typeof productInput>[0] & {
  variants?: Partial<VariantDraft>[]
  units?: Partial<UnitDraft>[]
  container?: { deposit: number; emptyStock: number }
}

/**
 * reworkProduct draws from this list again, so the shop can hold two products of the same name.
 * Factors are in the product's own unit: 2 dus of Paku are 25 kg, 3 ons are 0.3 kg.
 */
const GOODS: readonly Goods[] = [
  { name: 'Gula', price: 13_333, costPrice: 11_000, stock: 50 },
  {
    name: 'Beras',
    unit: 'kg',
    price: 14_250,
    costPrice: 12_125,
    stock: 100.5,
    grosirPrice: 13_100,
    grosirMinQty: 5,
  },
  { name: 'Kopi', price: 9900, discountPrice: 8750, stock: 30 },
  { name: 'Jasa', price: 25_000 },
  { name: 'Bonus', price: 0, stock: 5 },
  {
    name: 'Kaos',
    costPrice: 30_000,
    trackStock: true,
    variants: [
      { name: 'Merah', price: 55_500, costPrice: 41_000, stock: 12 },
      { name: 'Biru', price: 61_000, stock: 3 },
    ],
  },
  {
    name: 'Paku',
    unit: 'kg',
    price: 21_000,
    stock: 80,
    units: [
      { name: 'dus', factor: 12.5, price: 249_999 },
      { name: 'ons', factor: 0.1, price: 2200, allowDecimal: true },
    ],
  },
  { name: 'Cincin', price: 1_500_000, costPrice: 1_100_000, stock: 9 },
  { name: 'Galon', price: 19_000, stock: 25, container: { deposit: 35_000, emptyStock: FIRST_EMPTIES } },
]

/** Takes a product out of the catalogue, or changes its variants, while carts still hold the old ones. */
export async function reworkProduct(shop: PlayedShop): Promise<void> {
  const { db, random, userId, products, categories, touched, trackedSince } = shop
  // Both ends of `int` are included, hence the - 1. The index therefore lies within the list, and
  // the second pick below only satisfies the type checker.
  const index = random.int(0, products.length - 1)
  const { product, variants } = products[index] ?? random.pick(products)
  // Noted before anything is written, so that the product is checked even if a later step rejects.
  touched.products.push(product.id)
  const categoryId = random.pick([null, ...categories])
  // In about one of seven cases the product is archived and a fresh one takes its index, which
  // keeps the number of products the same.
  if (random.chance(0.15)) {
    await archiveProduct(db, product.id)
    products[index] = await addPlayedProduct(db, userId, { ...random.pick(GOODS), categoryId })
    return
  }
  if (categoryId && random.chance(0.1)) {
    await deleteCategory(db, categoryId)
    // The new category takes the index of the deleted one, so later moves no longer pick the old
    // id.
    categories[categories.indexOf(categoryId)] = await createCategory(db, `Rak ${random.int(3, 1_000_000)}`)
  }
  const kept = variants
    .filter(() => random.chance(0.7))
    .map((variant) => ({ ...variant, sku: '', barcode: '' }))
  // A product with variants stays split, and `added` leaves it at least one even when none of the
  // old ones is kept. One without variants is split one time in five, unless it has a container.
  const isSplit = variants.length > 0 || (!product.container && random.chance(0.2))
  const added = variantDraft({ name: `Baru ${random.int(1, 1_000_000)}`, stock: random.int(0, 9) })
  const input = { ...product, categoryId, trackStock: random.chance(0.7), initialStock: 0 }
  // soldStockClaim only looks at sales paid after this moment, because an earlier one moved stock
  // under the old setting. After a switch at 5000, a sale paid at 5000 is left out and one paid at
  // 5001 is checked.
  if (product.trackStock !== input.trackStock) trackedSince[product.id] = Date.now()
  const drafts = isSplit ? [...kept, added] : []
  await saveProductWithOptions(db, product.id, input, { variants: drafts }, userId, 'Stok awal')
  // Read back instead of built from the input, so that the next move sees the variants as they
  // were stored.
  products[index] = await readPlayedProduct(db, product.id)
}

/** Somebody new takes the place of a customer who owes nothing; carts may still hold the old one. */
export async function sendCustomerAway({ db, random, customers }: PlayedShop): Promise<void> {
  const index = random.int(0, customers.length - 1)
  const result = await deleteCustomer(db, customers[index]?.id ?? '')
  // A deletion that is turned down comes back as a result and not as an error, so the customer
  // stays in the list and the move still counts as done.
  if (!result.ok) return
  const creditLimit = random.pick([null, 900_000])
  customers[index] = await addCustomer(db, { name: `Baru ${random.int(1, 1_000_000)}`, creditLimit })
}

async function addPlayedProduct(
  db: ShopDatabase,
  userId: string,
  { variants = [], units = [], container, ...fields }: Goods,
): Promise<PlayedProduct> {
  const options = {
    variants: variants.map((variant, index) => variantDraft(variant, index)),
    units: units.map((unit, index) => unitDraft(unit, index)),
    container,
  }
  // The null in place of an id asks for a new product; reworkProduct passes the id of the one it
  // changes.
  const id = await saveProductWithOptions(db, null, productInput(fields), options, userId, 'Stok awal')
  return readPlayedProduct(db, id)
}

async function readPlayedProduct(db: ShopDatabase, id: string): Promise<PlayedProduct> {
  const product = await getProduct(db, id)
  if (!product) throw new CatalogError('product-not-found')
  return { product, variants: await listVariants(db, id), units: await listUnits(db, id) }
}
