/*
 * Runs held orders against a test shop's database: a cart is parked with hold, read back with
 * loadHeldOrder, and compared with what went in. Further tests cover replacing and deleting an
 * order, the rule of one open bill for a table, and rewriting a bill in place. Where an operation
 * has to be refused, the whole content of the file is compared before and after, to show that
 * nothing was written.
 */
import { beforeEach, expect, test } from 'vitest'
import { cartTotals } from '../../cashier/cart/cart-figures'
import { NO_TAX } from '../../cashier/pricing/pricing'
import { cartLine, cartWith } from '../../cashier/testing/cart-fixtures'
import { archiveProduct } from '../../catalog/products/product-store'
import { addProduct, variantsOf } from '../../catalog/testing/catalog-fixtures'
import { inTransaction } from '../../core/database/database'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { setCouponActive } from '../../customers/coupons/coupon-store'
import { addCoupon, addCustomer, addTier } from '../../customers/testing/customer-fixtures'
import { TableBillError } from '../../editions/fnb/sale/table-bill-error'
import { SaleError } from '../checkout/sale-error'
import { fileContent, hold, lineOf, sell } from '../testing/sale-fixtures'
import { countHeldOrders, deleteHeldOrder, listHeldOrders, rewriteHeldWithin } from './held-order-store'
import { loadHeldOrder } from './load-held-order'

// Sets the edition back before each test, so that one chosen with runWith in a test does not reach
// the next.
beforeEach(() => runWith())

/**
 * The point value matches the cart's pointValue of 100 below; another value would break the exact
 * comparison.
 */
const MEMBERSHIP = { enabled: true, earnPer: 10_000, pointValue: 100 }

test('a held cart comes back as it was', async () => {
  runWith('grosir')
  const db = await openTestShop()
  const customer = await addCustomer(db)
  // The held order's row has no column for the tier, so it has to be found again on loading. The
  // sale lifts the customer's spending to the minimum of 1 that the tier asks for.
  const tier = await addTier(db, { minSpend: 1 })
  await sell(db, { customerId: customer.id })
  const coupon = await addCoupon(db)
  const shirt = await addProduct(db, {
    name: 'Kaos',
    trackStock: true,
    variants: [{ name: 'Merah', price: 55_000 }],
  })
  const sugar = await addProduct(db, {
    name: 'Gula',
    stock: 60,
    costPrice: 500,
    units: [{ name: 'lusin', factor: 12 }],
  })
  const rice = await addProduct(db, { name: 'Beras', grosirPrice: 9000, grosirMinQty: 10 })
  const gallon = await addProduct(db, { name: 'Galon', container: { deposit: 35_000, emptyStock: 0 } })
  const [variant] = await variantsOf(db, shirt)
  const unit = await db.getFirst<{ id: string; price: number }>('SELECT id, price FROM product_units')
  const dozen = {
    name: 'lusin',
    factor: 12,
    allowDecimal: false,
    id: unit?.id ?? '',
    price: unit?.price ?? 0,
  }
  const addons = [{ id: 'gift', name: 'Bungkus kado', price: 5000, qty: 2 }]
  // Each line tries another feature: a variant with add-ons, a unit of twelve, wholesale with a
  // line discount, a container deposit, and a line without a product.
  const cart = cartWith([], {
    lines: [
      { ...lineOf(shirt, 2, { variant, addons }), note: 'besar', sentQty: 1 },
      lineOf(sugar, 3, { unit: dozen }),
      lineOf(rice, 12, { lineDiscount: { type: 'PERCENT', value: 10 } }),
      lineOf(gallon, 2, { container: { mode: 'NEW', deposit: 35_000 } }),
      cartLine({ name: 'Ongkir', price: 7000 }),
    ],
    coupon: {
      id: coupon.id,
      code: coupon.code,
      name: coupon.name,
      type: 'AMOUNT',
      value: 5000,
      maxDiscount: null,
      minPurchase: 0,
    },
    customerId: customer.id,
    customerName: customer.name,
    memberTier: tier.name,
    memberPercent: tier.discountPercent,
    redeemPoints: 3,
    pointValue: 100,
    note: 'titip',
    staffName: 'Budi',
  })

  const id = await hold(db, cart)
  const loaded = await loadHeldOrder(db, id, MEMBERSHIP)
  // Makes lines comparable: keys are left out, a missing sentQty counts as 0, and a line discount
  // is compared only by whether there is one. The cart totals compared further down cover what it
  // is worth.
  const keyless = (lines = cart.lines) =>
    lines.map(({ key: _key, lineDiscount, sentQty = 0, ...line }) => ({
      ...line,
      sentQty,
      discounted: !!lineDiscount,
    }))
  expect(keyless(loaded?.lines)).toEqual(keyless())
  expect({ ...loaded, lines: cart.lines }).toEqual(cart)
  expect(loaded && cartTotals(loaded, NO_TAX)).toEqual(cartTotals(cart, NO_TAX))
  // With membership and wholesale off, and the coupon withdrawn, only the plain order is left.
  runWith()
  await setCouponActive(db, coupon.id, false)
  const plain = await loadHeldOrder(db, id)
  expect(plain).toMatchObject({ coupon: null, redeemPoints: 0, memberPercent: 0, memberTier: null })
  // The third line is the rice, which was held with a wholesale price.
  expect(plain?.lines[2]?.pricing.grosirPrice).toBeNull()
})

test('a discount that the cashier gave comes back as it was given', async () => {
  const db = await openTestShop()
  const discount = { type: 'PERCENT', value: 12.5 } as const
  expect(await loadHeldOrder(db, await hold(db, { discount }))).toMatchObject({ discount })
  // A member's own discount is worked out anew, not turned into a given one.
  expect(await loadHeldOrder(db, await hold(db, { memberPercent: 5 }))).toMatchObject({ discount: null })
})

test('what is no longer sold stays at the price it was held at', async () => {
  const db = await openTestShop()
  const product = await addProduct(db, { name: 'Kopi', stock: 5 })
  const addons = [{ id: 'x', name: 'Susu', price: 2000 }]
  const id = await hold(db, { lines: [lineOf(product, 2, { addons })] })
  await archiveProduct(db, product.id)
  const cart = await loadHeldOrder(db, id)
  // The add-on's 2000 is now part of the price of 12,000, and its list is empty. Without a product
  // id and stock tracking, selling the line takes nothing out of stock.
  expect(cart?.lines).toMatchObject([
    { productId: null, name: 'Kopi', qty: 2, pricing: { price: 12_000 }, trackStock: false, addons: [] },
  ])
})

test('holding again replaces the order, and only saved orders without a table are listed', async () => {
  runWith('tables')
  const db = await openTestShop()
  const first = await hold(db, { note: 'satu' })
  // Written directly, to see the ticket follow the order when another one replaces it.
  await db.run("INSERT INTO kitchen_tickets (id, order_id, items, sent_at) VALUES ('t', ?, '[]', 1)", [first])
  // The last argument is the order to replace: it is deleted in the same transaction, and the new
  // one gets its own id. 2.5 pieces at 10,000 give the 25,000 below.
  const second = await hold(db, { lines: [cartLine({ qty: 2.5 })], note: 'dua' }, first)
  // With a table it is an open bill, so it is missing from both the list and the count.
  await hold(db, { tableLabel: '3' })
  expect(await listHeldOrders(db)).toMatchObject([
    { id: second, note: 'dua', itemCount: 2.5, grandTotal: 25_000 },
  ])
  expect(await countHeldOrders(db)).toBe(1)
  expect(await db.getFirst('SELECT order_id FROM kitchen_tickets')).toEqual({ order_id: second })

  await deleteHeldOrder(db, second)
  expect(await db.getAll('SELECT * FROM kitchen_tickets')).toEqual([])
  expect(await loadHeldOrder(db, second)).toBeNull()
})

test('a table has one open bill', async () => {
  runWith('tables')
  const db = await openTestShop()
  // One bill can cover joined tables, so a label is compared with each table in it: 'meja 2' below
  // collides with this one, whatever the case of its letters.
  const joined = await hold(db, { tableLabel: 'Meja 1 + Meja 2' })
  const own = await hold(db, { tableLabel: '3' })
  const before = await fileContent(db)
  // In turn: a table taken by another bill, no lines, a quantity of zero, and a replaced order
  // that does not exist.
  const refused = [
    hold(db, { tableLabel: 'meja 2' }, own),
    hold(db, { lines: [] }, own),
    hold(db, { lines: [cartLine({ qty: 0 })] }, own),
    hold(db, {}, 'sold meanwhile'),
  ]
  // Promise.allSettled waits for all four, where Promise.all would stop at the first rejection. A
  // hold that went through, or failed in another way, shows as null.
  const reasons = (await Promise.allSettled(refused)).map((result) =>
    result.status === 'rejected' && result.reason instanceof SaleError ? result.reason.reason : null,
  )
  expect(reasons).toEqual(['table-taken', 'empty', 'invalid-amount', 'held-gone'])
  expect(await fileContent(db)).toBe(before)
  // A bill does not stand in its own way: the replaced order is left out when the tables are
  // checked, so table 1 can be kept.
  await hold(db, { tableLabel: '1' }, joined)
})

test('a bill is rewritten in place, but not once it is paid', async () => {
  const db = await openTestShop()
  const id = await hold(db, {
    staffName: 'Budi',
    lines: [cartLine({ addons: [{ id: 'a', name: 'Es', price: 1 }] })],
  })
  const rest = cartWith([{ price: 4000 }])
  const rewrite = () => inTransaction(db, (tx) => rewriteHeldWithin(tx, id, rest, NO_TAX))
  await rewrite()
  // The rewrite does not touch staff_name, so Budi stays although the new cart names nobody.
  expect(await db.getFirst('SELECT id, staff_name, grand_total FROM orders')).toEqual({
    id,
    staff_name: 'Budi',
    grand_total: 4000,
  })
  // The old line's add-on went with it; the new line has none.
  expect((await loadHeldOrder(db, id))?.lines).toMatchObject([{ pricing: { price: 4000 }, addons: [] }])

  await sell(db, { heldOrderId: id })
  const before = await fileContent(db)
  // Once paid, the order is no longer HELD, so the update matches no row and throws before any
  // line is deleted.
  await expect(rewrite()).rejects.toThrow(TableBillError)
  expect(await fileContent(db)).toBe(before)
})
