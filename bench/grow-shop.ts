/*
 * Fills a shop with invented trade, written straight into the tables instead of through the
 * checkout. Master rows go in first, then the days are built in memory and written in batches, and
 * at the end the stock, the drawer totals and the open shift are worked out from what was sold.
 * The growing shop object ties these steps together: it carries the random source, the maker of
 * ids and the goods with their running sold counts, so the books can be closed only after the last
 * day.
 */
import { createUser } from '../src/core/access/user-store'
import { insertRows, updateRows } from '../src/core/database/bulk-rows'
import type { Columns } from '../src/core/database/columns'
import { inTransaction, type ShopDatabase } from '../src/core/database/database'
import { encodeTime } from '../src/core/database/ids'
import { startOfDay } from '../src/core/format/day'
import { formatOrderNumber, sequenceName } from '../src/sales/checkout/document-numbers'
import { type Random, seededRandom } from '../src/sales/testing/seeded-random'
import { addCategories, addPhotos, addRefunds } from './shop-extras'

export interface ShopSize {
  products: number
  customers: number
  sales: number
  photos: number
}

const HOUR = 3_600_000
const SALES_A_DAY = 100
/**
 * A batch holds up to 20 × 100 = 2,000 sales, which bounds the rows held in memory and written in
 * one transaction.
 */
const DAYS_AT_ONCE = 20
const RUPIAH_A_POINT = 10_000
const OPENING_CASH = 200_000
const GOODS = ['Beras', 'Gula', 'Kopi', 'Teh', 'Minyak', 'Sabun', 'Susu', 'Mi', 'Kecap', 'Sampo', 'Rokok']
const BRANDS = ['Melati', 'Cap Gajah', 'Nusantara', 'Ibu Tani', 'Bintang', 'Sari Rasa', 'Kencana']

interface Goods {
  id: string
  name: string
  price: number
  /**
   * Pieces sold over all days so far: raised by every sale line, and read at the end to tell how
   * many must have been bought.
   */
  sold: number
}

interface GrowingShop {
  random: Random
  userId: string
  goods: Goods[]
  customerIds: string[]
  /** One for each day. */
  shifts: { id: string; opensAt: number }[]
  newId(at: number): string
}

/** Rows by the table they go to, in the order in which the tables refer to each other. */
type Trade = ReturnType<typeof emptyTrade>

/** Fills an empty shop with years of sales up to today. The same seed gives the same trade. */
export async function growShop(db: ShopDatabase, size: ShopSize, seed = 1): Promise<void> {
  const random = seededRandom(seed)
  let ids = 0
  // As long as any other id, and in order of time too.
  const newId = (at: number) => encodeTime(at) + String(++ids).padStart(16, '0')
  // Rounded up: 1050 sales take 11 days, and the last one, today, gets the remaining 50.
  const days = Math.ceil(size.sales / SALES_A_DAY)
  // Steps of 24 hours are counted back from noon, because from midnight they could land on the
  // wrong day where a clock change makes a day 23 or 25 hours long. startOfDay then brings each
  // one back to midnight.
  const noon = startOfDay(Date.now()) + 12 * HOUR
  const shifts = Array.from({ length: days }, (_, day) => {
    const opensAt = startOfDay(noon - (days - 1 - day) * 24 * HOUR)
    return { id: newId(opensAt), opensAt }
  })
  // Goods and customers are dated at the opening of the first shift, so that they are there before
  // the first sale.
  const opening = shifts[0]?.opensAt ?? noon
  const { id: userId } = await createUser(db, { name: 'Sari', role: 'OWNER', pin: '482913' })
  const goods = Array.from({ length: size.products }, (_, index) => newGoods(random, newId(opening), index))
  const customerIds = Array.from({ length: size.customers }, () => newId(opening))
  const shop = { random, userId, goods, customerIds, shifts, newId }

  // The spread of emptyTrade comes first to fix the order of the tables: keys that are replaced
  // afterwards keep their place. Shifts go in as closed with just their opening balance, and
  // closeBooks adds the totals.
  await insertAll(db, {
    ...emptyTrade(),
    products: goods.map(({ id, name, price }, index) => ({
      id,
      name,
      sku: `SKU-${index}`,
      barcode: `899${String(index).padStart(10, '0')}`,
      price,
      cost_price: price * 0.8,
      track_stock: 1,
      stock: 0,
      created_at: opening,
      updated_at: opening,
    })),
    customers: customerIds.map((id, index) => ({
      id,
      name: `Pelanggan ${index}`,
      phone: `0812${1_000_000 + index}`,
      created_at: opening,
      updated_at: opening,
    })),
    shifts: shifts.map(({ id, opensAt }) => ({
      id,
      status: 'CLOSED',
      opened_by: userId,
      opened_at: opensAt,
      opening_balance: OPENING_CASH,
    })),
  })
  // Indexes are made several times as fast from full tables.
  const indexes = await db.getAll<{ name: string; sql: string }>(
    "SELECT name, sql FROM sqlite_schema WHERE type = 'index' AND sql IS NOT NULL",
  )
  // The definitions are kept in memory to make the same indexes again later. Those without sql are
  // SQLite's own, for keys and unique columns, and cannot be dropped.
  await db.exec(indexes.map(({ name }) => `DROP INDEX ${name};`).join('\n'))
  for (let day = 0; day < days; day += DAYS_AT_ONCE) {
    const trade = emptyTrade()
    for (let next = day; next < Math.min(day + DAYS_AT_ONCE, days); next++) {
      // For 1050 sales, day 10 gets min(100, 1050 - 1000) = 50.
      addDay(shop, trade, next, Math.min(SALES_A_DAY, size.sales - next * SALES_A_DAY))
    }
    await insertAll(db, trade)
  }
  // Needs all sales to be written, as it reads the sold counts and sums the payments table.
  await closeBooks(db, shop)
  await db.exec(indexes.map(({ sql }) => sql).join(';\n'))
  await addCategories(db)
  await addPhotos(db, size.photos)
  await addRefunds(db, userId)
}

function newGoods({ pick, int }: Random, id: string, index: number): Goods {
  // The index keeps the names apart, as 11 goods and 7 brands give no more than 77 pairs.
  return { id, name: `${pick(GOODS)} ${pick(BRANDS)} ${index}`, price: int(2, 100) * 500, sold: 0 }
}

async function insertAll(db: ShopDatabase, trade: Trade): Promise<void> {
  await inTransaction(db, async (tx) => {
    for (const [table, rows] of Object.entries(trade)) await insertRows(tx, table, rows)
  })
}

/**
 * Sales of an earlier day are 450,000 ms apart, so the hundredth falls 12.5 hours after opening
 * and still on that day. Today's are 10 ms apart, so a hundred of them take one second.
 */
function addDay(shop: GrowingShop, trade: Trade, day: number, sales: number): void {
  const opensAt = shop.shifts[day]?.opensAt ?? 0
  // Today's sales were made in the first minutes after midnight, so that none is yet to come.
  const interval = day === shop.shifts.length - 1 ? 10 : HOUR / 8
  for (let count = 1; count <= sales; count++) addSale(shop, trade, day, count, opensAt + count * interval)
  // The day's counter is left at its last number, in step with the order numbers, which run from 1
  // to this count.
  trade.sequences.push({ name: sequenceName(new Date(opensAt)), value: sales })
}

/**
 * Appends all rows of one sale to the trade and raises the sold counts. The random draws are part
 * of the result: adding or moving one changes all later trade of the same seed.
 */
function addSale(shop: GrowingShop, trade: Trade, day: number, count: number, at: number): void {
  const { random, userId, goods, customerIds, shifts, newId } = shop
  const id = newId(at)
  const number = formatOrderNumber(new Date(at), count)
  const customerId = random.chance(0.3) ? random.pick(customerIds) : null
  let total = 0
  for (let line = random.int(1, 5); line > 0; line--) {
    const product = pickPopular(random, goods)
    const qty = random.int(1, 4)
    const { id: productId, name, price } = product
    product.sold += qty
    total += price * qty
    trade.order_items.push({
      id: newId(at),
      order_id: id,
      product_id: productId,
      name_snapshot: name,
      unit_snapshot: 'pcs',
      price_snapshot: price,
      cost_snapshot: price * 0.8,
      qty,
      total: price * qty,
    })
    // Just the movement is noted here. The products row keeps its stock of 0 until closeBooks sets
    // it.
    trade.stock_movements.push({
      id: newId(at),
      product_id: productId,
      type: 'SALE',
      qty_delta: -qty,
      ref_id: id,
      note: number,
      user_id: userId,
      created_at: at,
    })
  }

  // A debt needs a customer. Below, index -1 and a day after the last shift both give undefined,
  // which leaves the debt open: with 11 shifts, one of day 3 can be paid on day 10, but one of day
  // 4 cannot.
  const isDebt = customerId !== null && random.chance(0.1)
  // Most debts are paid after a week.
  const paidOn = isDebt ? shifts[random.chance(0.9) ? day + 7 : -1] : shifts[day]
  const method = isDebt ? 'KASBON' : random.pick(['CASH', 'CASH', 'CASH', 'QRIS_STATIC'])
  // One point for each full 10,000: a total of 37,500 earns 3.
  const points = customerId && !isDebt ? Math.floor(total / RUPIAH_A_POINT) : 0
  // A sale is paid in full or not at all, so its balance due is either 0 or the whole total.
  const paid = paidOn ? total : 0
  const made = { customer_id: customerId, user_id: userId, created_at: at }
  trade.orders.push({
    id,
    number,
    status: 'PAID',
    ...made,
    shift_id: shifts[day]?.id ?? null,
    subtotal: total,
    grand_total: total,
    payment_method: method,
    paid_amount: paid,
    balance_due: total - paid,
    cash_received: method === 'CASH' ? total : null,
    points_earned: points,
    paid_at: at,
    updated_at: at,
  })
  if (paidOn) {
    // A debt is paid just after the later shift opens and belongs to that shift's drawer. Its
    // created_at comes after the spread of made below, so that it replaces the time of the sale.
    const paidAt = isDebt ? paidOn.opensAt + 10 : at
    trade.payments.push({
      ...made,
      id: newId(paidAt),
      type: isDebt ? 'KASBON_PAYMENT' : 'SALE',
      method: isDebt ? 'CASH' : method,
      amount: total,
      order_id: id,
      shift_id: paidOn.id,
      created_at: paidAt,
    })
  }
  if (points > 0)
    trade.point_ledger.push({ ...made, id: newId(at), order_id: id, type: 'EARN', points, note: number })
}

/** Few goods make most of the sales. */
function pickPopular({ int }: Random, goods: readonly Goods[]): Goods {
  // Squaring a fraction below 1 moves it towards the start of the list: 0.5 becomes 0.25, so half
  // of the draws fall on the first quarter of the goods. The index stays below the length, so just
  // an empty list gives no product.
  const product = goods[Math.floor(goods.length * (int(0, 999_999) / 1_000_000) ** 2)]
  if (!product) throw new RangeError('A shop needs goods')
  return product
}

/** Buys the goods that were sold, counts the drawers and opens today's shift. */
async function closeBooks(
  db: ShopDatabase,
  { goods, shifts, userId, newId, random }: GrowingShop,
): Promise<void> {
  const opening = shifts[0]?.opensAt ?? 0
  // What is left on the shelf is drawn first and the purchase follows from it, so that the
  // movements add up to the stock: 130 sold and 40 left make 170 bought.
  const stocks = goods.map(({ id, sold }) => ({ id, sold, stock: random.int(0, 200) }))
  const bought = stocks.map(({ id, sold, stock }) => ({
    id: newId(opening),
    product_id: id,
    type: 'IN',
    qty_delta: sold + stock,
    note: 'Stok awal',
    user_id: userId,
    created_at: opening,
  }))
  await insertAll(db, { ...emptyTrade(), stock_movements: bought })
  const counted = stocks.map(({ id, stock }) => ({ id, stock }))
  await updateRows(db, 'products', counted)
  // Runs before today's shift is opened again, as it would otherwise give that shift a closing
  // time once more.
  await db.run(COUNT_DRAWERS_SQL, [userId])
  await db.run("UPDATE shifts SET status = 'OPEN', closed_at = NULL, closed_by = NULL WHERE id = ?", [
    shifts.at(-1)?.id ?? null,
  ])
}

/**
 * Payments are summed by the shift that took them, so a debt counts in the drawer of the day it
 * was paid. The count is set equal to what is expected: an opening 200,000 and 350,000 in cash
 * give 550,000 for both. A shift without payments finds no match and stays as it was.
 */
const COUNT_DRAWERS_SQL = `
  UPDATE shifts SET cash_sales = taken.cash, non_cash_sales = taken.other, variance = 0,
    expected_cash = opening_balance + taken.cash, counted_cash = opening_balance + taken.cash,
    closed_by = ?, closed_at = opened_at + 20 * 3600000
  FROM (SELECT shift_id, SUM(IIF(method = 'CASH', amount, 0)) AS cash, SUM(IIF(method = 'CASH', 0, amount)) AS other
    FROM payments GROUP BY shift_id) taken
  WHERE taken.shift_id = shifts.id`

/**
 * Makes new arrays on each call, so that a batch starts empty.
 */
function emptyTrade() {
  const none = (): Columns[] => []
  return {
    products: none(),
    customers: none(),
    shifts: none(),
    sequences: none(),
    orders: none(),
    order_items: none(),
    stock_movements: none(),
    payments: none(),
    point_ledger: none(),
  }
}
