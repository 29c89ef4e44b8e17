/*
 * Simulates a shop day by day and returns the outcome as a list of events with the stock they
 * leave behind. `buildDemoDataset` sets up one `Month`, which the helpers change as they go: a day
 * fills the shelves, sells, then lets customers repay, so a sale takes only what earlier steps
 * left in stock. Cancels and refunds are drawn after the last day and sorted into place by time.
 * The helpers share one random source, so adding, dropping or moving a draw changes what is drawn
 * after it.
 */
import { computeOrderTotal, NO_TAX, unitPriceFor } from '../../cashier/pricing/pricing'
import { roundQty } from '../../catalog/products/quantities'
import { DAY, MINUTE } from '../../core/format/day'
import { between, createRandom, pick, pickWeighted, type Random } from '../../core/support/random'
import { allocatePayment } from '../../customers/kasbon/credit-rules'
import { quoteRefund } from '../../sales/orders/refund-rules'
import { timeDaysAgo } from '../seed-frame'
import { DEFAULT_EXPENSES, type DemoCatalog, type DemoExpense } from './demo-catalog'
import type { DemoEvent, DemoLine, DemoSale } from './demo-events'

/**
 * Trading runs from day 29 to day 0; day 30 holds just the opening stock.
 */
const DEMO_DAYS = 30
/**
 * Fixed, so that a second build with the same `now` and catalogue gives the same month. The test
 * relies on this to work out what to expect.
 */
export const DEMO_SEED = 20261004

export interface DemoDataset extends Pick<DemoCatalog, 'categories' | 'products' | 'customers'> {
  /** In the order of time, as are the events. */
  expenses: (DemoExpense & { at: number })[]
  events: DemoEvent[]
  /**
   * By product key, with cancels and refunds already counted in.
   */
  finalStock: Record<string, number>
  /** The time of the opening stock. */
  startAt: number
}

/**
 * Lays out the last month of a shop. The order of the draws is the result: some are made although their
 * value is then thrown away, so that the days before do not depend on the hour of `now`.
 */
export function buildDemoDataset(now: number, seed: number, catalog: DemoCatalog): DemoDataset {
  const month: Month = {
    now,
    catalog,
    random: createRandom(seed),
    stock: new Map(),
    events: [],
    sales: [],
    debts: [],
  }
  const startAt = timeDaysAgo(now, DEMO_DAYS, 5, 30)
  // Gives every product its entry in `stock`, even at 0. A map keeps the order of insertion, so
  // `finalStock` comes out in catalogue order.
  for (const { key, stock } of catalog.products) restock(month, startAt, key, stock, 'Stok awal')
  for (let daysAgo = DEMO_DAYS - 1; daysAgo >= 0; daysAgo--) runDay(month, daysAgo)

  // Without kasbon sales, a cancel or refund touches no open debt. The three hours leave room for
  // the latest follow-up, a refund up to 90 minutes after its sale. `filter` copies, so taking
  // from the pool leaves `month.sales` whole.
  const pool = month.sales.filter(({ method, at }) => method !== 'KASBON' && at < now - 180 * MINUTE)
  // Removes what it draws, so no sale is both canceled and refunded, or refunded twice. `splice`
  // gives an array of one, which the loops unpack.
  const takeSale = () => pool.splice(between(month.random, 0, pool.length - 1), 1)
  for (let count = 0; count < 4 && pool.length > 0; count++)
    for (const sale of takeSale()) cancel(month, sale)
  for (let count = 0; count < 3 && pool.length > 0; count++)
    for (const sale of takeSale()) refund(month, sale)

  return {
    categories: [...catalog.categories],
    products: [...catalog.products],
    customers: [...catalog.customers],
    events: month.events.toSorted(byTime),
    expenses: drawExpenses(month),
    finalStock: Object.fromEntries(month.stock),
    startAt,
  }
}

/** The exact amount, or the next round one that a purse would hold. */
export function cashHandedOver(random: Random, total: number): number {
  // A total of 37,000 gives 37,000, 40,000, 50,000 and 100,000; the set drops the repeats. The
  // exact amount passes the filter, so there is always one to pick.
  const amounts = new Set([1, 1000, 5000, 10_000, 50_000, 100_000].map((step) => roundUp(total, step)))
  return pick(
    random,
    [...amounts].filter((amount) => amount <= Math.max(3 * total, 100_000)),
  )
}

const [SUNDAY, MONDAY, THURSDAY, SATURDAY] = [0, 1, 4, 6]

type Weights<Value> = readonly (readonly [Value, number])[]

/**
 * Pairs each weight with its hour, from 6 for the first to 21 for the last.
 */
const HOURS: Weights<number> = [8, 11, 7, 4, 4, 5, 7, 6, 4, 5, 9, 11, 10, 7, 4, 2].map((weight, index) => [
  6 + index,
  weight,
])
const LINE_COUNTS: Weights<number> = [35, 30, 20, 10, 5].map((weight, index) => [1 + index, weight])
const SALE_METHODS = [
  ['CASH', 74],
  ['QRIS_STATIC', 20],
  ['TRANSFER', 6],
] as const
const REPAYMENT_METHODS = [
  ['CASH', 70],
  ['QRIS_STATIC', 20],
  ['TRANSFER', 10],
] as const
const SALE_NOTES = ['Diantar ke rumah', 'Ambil sore', 'Titip dulu']
const CANCEL_REASONS = ['Salah input', 'Pelanggan batal beli', 'Barang tidak jadi diambil']
const REFUND_REASONS = ['Kemasan rusak', 'Salah ambil barang', 'Sudah kedaluwarsa']

/**
 * The state that the helpers share and change while the month is laid out.
 */
interface Month {
  now: number
  catalog: DemoCatalog
  random: Random
  stock: Map<string, number>
  events: DemoEvent[]
  /**
   * Only grows, as its length numbers the next sale key.
   */
  sales: DemoSale[]
  /** By the key of their sale, the oldest first. */
  debts: { id: string; customerKey: string | null; at: number; balanceDue: number }[]
}

function runDay(month: Month, daysAgo: number) {
  const { now, catalog, random } = month
  const weekday = new Date(timeDaysAgo(now, daysAgo)).getDay()
  // Trade rises by a fifth over the month: the factor is about 1.007 on day 29 and 1.2 on day 0.
  const growth = 1 + ((DEMO_DAYS - daysAgo) / DEMO_DAYS) * 0.2
  const usual = weekday === SATURDAY || weekday === SUNDAY ? 19 : 14
  // With a volume of 0 the spread alone remains. A count below zero then makes an empty list, as
  // `Array.from` treats a negative length as 0.
  const count = Math.round(usual * growth * catalog.volume + between(random, -3, 5))

  if (weekday === MONDAY || weekday === THURSDAY)
    fillShelves(month, timeDaysAgo(now, daysAgo, 5, between(random, 10, 50)))
  // All times are drawn before the first sale, including those still to come today, which the loop
  // below skips.
  const times = Array.from({ length: count }, () =>
    timeDaysAgo(now, daysAgo, weighted(random, HOURS), between(random, 0, 59), between(random, 0, 59)),
  )
  // Sorted, because each sale lowers the stock for the next and `debts` must stay in order of
  // time.
  for (const at of times.sort((a, b) => a - b)) if (at <= now) sell(month, at)
  for (const { key, usesKasbon } of catalog.customers) if (usesKasbon) repay(month, daysAgo, key)
}

/**
 * Runs before the first selling hour. With a reorder point of 10 and a target of 40, a stock of 15
 * is filled up by 25, while 16 is left alone.
 */
function fillShelves(month: Month, at: number) {
  if (at > month.now) return
  for (const { key, restockTo, reorderPoint } of month.catalog.products) {
    const stock = stockOf(month, key)
    const qty = roundQty(restockTo - stock)
    if (stock <= 1.5 * reorderPoint && qty > 0) restock(month, at, key, qty, month.catalog.restockNote)
  }
}

function restock(month: Month, at: number, productKey: string, qty: number, note: string) {
  changeStock(month, productKey, qty)
  month.events.push({ type: 'restock', at, productKey, qty, note })
}

function sell(month: Month, at: number) {
  const { random } = month
  const isKasbon = random() < 0.07
  // A kasbon sale draws from the customers who use kasbon, another sale from all of them.
  const customers = month.catalog.customers.filter(({ usesKasbon }) => usesKasbon || !isKasbon)
  const customerKey = isKasbon || random() < 0.1 ? pick(random, customers).key : null
  // Takes the goods out of stock at once. An empty result has changed no stock, so the return
  // below leaves nothing to undo.
  const lines = drawLines(month, weighted(random, LINE_COUNTS) + (isKasbon ? 1 : 0))
  if (lines.length === 0) return

  // A first total without discount, as the discount depends on the subtotal. The second call below
  // gives the amounts that are kept.
  const { subtotal } = computeOrderTotal(lines, null, NO_TAX)
  const hasDiscount = !isKasbon && subtotal >= 25_000 && random() < 0.04
  const discount: DemoSale['discount'] = hasDiscount
    ? { type: 'AMOUNT', value: pick(random, [1000, 2000, 5000]) }
    : null
  const { discount: discountAmount, grandTotal } = computeOrderTotal(lines, discount, NO_TAX)
  const method = isKasbon ? 'KASBON' : weighted(random, SALE_METHODS)
  const cashReceived = method === 'CASH' ? cashHandedOver(random, grandTotal) : null
  const note = random() < 0.03 ? pick(random, SALE_NOTES) : null

  const key = `sale-${month.sales.length + 1}`
  const sale: DemoSale = {
    key,
    at,
    customerKey,
    method,
    cashReceived,
    lines,
    discount,
    discountAmount,
    subtotal,
    grandTotal,
    note,
  }
  month.sales.push(sale)
  month.events.push({ type: 'sale', at, sale })
  // The debt carries the key of its sale as `id`, which `repay` later hands on as `saleKey`.
  if (isKasbon) month.debts.push({ id: key, customerKey, at, balanceDue: grandTotal })
}

function drawLines(month: Month, attempts: number): DemoLine[] {
  const chosen = new Set<string>()
  const lines: DemoLine[] = []
  // `attempts` is an upper limit: a product drawn twice or sold out gives no line. A product thus
  // has at most one line in a sale, which `refund` needs to select a line by product key.
  for (let attempt = 0; attempt < attempts; attempt++) {
    const product = pickWeighted(month.random, month.catalog.products, ({ popularity }) => popularity)
    const { key, name, unit, costPrice } = product
    if (chosen.has(key)) continue
    chosen.add(key)
    const wanted = pick(month.random, product.qtyChoices)
    const stock = stockOf(month, key)
    const step = unit === 'kg' ? 0.5 : 1
    // Sells what is left in whole steps: with 1.2 kg in stock and 1.5 wanted, 1 kg goes out. The
    // unit price is then taken for this lower quantity.
    const qty = wanted <= stock ? wanted : Math.floor(stock / step) * step
    if (qty <= 0) continue
    changeStock(month, key, -qty)
    lines.push({ productKey: key, name, unit, unitPrice: unitPriceFor(product, qty), costPrice, qty })
  }
  return lines
}

/**
 * Runs after the day's sales although its hour may fall before them, so a payment can be allocated
 * to a sale made later that day; `Replay` skips that part.
 */
function repay({ now, random, debts, events }: Month, daysAgo: number, customerKey: string) {
  const open = debts.filter((debt) => debt.customerKey === customerKey && debt.balanceDue > 0)
  const [oldest] = open
  // Age is measured at noon and must reach six days. The chance is drawn only for customers whose
  // oldest open debt is old enough.
  if (!oldest || timeDaysAgo(now, daysAgo, 12) - oldest.at < 6 * DAY || random() > 0.35) return
  const at = timeDaysAgo(now, daysAgo, between(random, 9, 19), between(random, 0, 59))
  if (at > now) return

  const owed = open.reduce((sum, debt) => sum + debt.balanceDue, 0)
  // Pays all, or 40 to 80 percent rounded up to 5000. Of 42,000 owed, a share of 0.6 gives 25,200
  // and so 30,000. The cap matters for small debts: 4000 owed would round up to 5000.
  const paid =
    random() < 0.55 ? owed : Math.min(owed, roundUp(Math.round(owed * (0.4 + random() * 0.4)), 5000))
  const { allocations } = allocatePayment(open, paid)
  // Changes the shared debts, so that the next payment starts from what is left.
  for (const debt of open) debt.balanceDue -= allocations.find(({ id }) => id === debt.id)?.amount ?? 0
  events.push({
    type: 'kasbon',
    at,
    customerKey,
    method: weighted(random, REPAYMENT_METHODS),
    allocations: allocations.map(({ id, amount }) => ({ saleKey: id, amount })),
  })
}

function cancel(month: Month, sale: DemoSale) {
  const { now, random } = month
  const at = Math.min(sale.at + between(random, 2, 40) * MINUTE, now)
  month.events.push({ type: 'cancel', at, saleKey: sale.key, reason: pick(random, CANCEL_REASONS) })
  for (const line of sale.lines) changeStock(month, line.productKey, line.qty)
}

function refund(month: Month, sale: DemoSale) {
  const { now, random } = month
  const line = pick(random, sale.lines)
  const qty = line.unit === 'kg' ? Math.min(0.5, line.qty) : 1
  // Nothing has been refunded before, since the pool gives each sale once.
  const { valid, amount } = quoteRefund({
    ...sale,
    alreadyRefunded: 0,
    lines: sale.lines.map((sold) => ({ ...sold, id: sold.productKey, refundedQty: 0, allowDecimal: true })),
    selection: { [line.productKey]: qty },
  })
  // The sale still counts as one of the three tries, so a month may hold fewer refunds.
  if (!valid || amount <= 0) return
  const at = Math.min(sale.at + between(random, 5, 90) * MINUTE, now)
  const reason = pick(random, REFUND_REASONS)
  month.events.push({
    type: 'refund',
    at,
    saleKey: sale.key,
    lineIndex: sale.lines.indexOf(line),
    qty,
    amount,
    reason,
  })
  changeStock(month, line.productKey, qty)
}

function drawExpenses({ now, random, catalog }: Month): DemoDataset['expenses'] {
  return (catalog.expenses ?? DEFAULT_EXPENSES)
    .flatMap(([daysAgo, hour, expense]) => {
      // Drawn before the filter, so that an expense left out uses up its draw all the same.
      const at = timeDaysAgo(now, daysAgo, hour, between(random, 0, 50))
      return daysAgo < DEMO_DAYS && at <= now ? [{ ...expense, at }] : []
    })
    .sort(byTime)
}

const stockOf = (month: Month, productKey: string) => month.stock.get(productKey) ?? 0

/**
 * Rounds at each step, so that fractions of a kilo do not build up floating-point error.
 */
function changeStock(month: Month, productKey: string, change: number) {
  month.stock.set(productKey, roundQty(stockOf(month, productKey) + change))
}

function weighted<Value>(random: Random, weights: Weights<Value>): Value {
  return pickWeighted(random, weights, ([, weight]) => weight)[0]
}

const roundUp = (amount: number, step: number) => Math.ceil(amount / step) * step
const byTime = (a: { at: number }, b: { at: number }) => a.at - b.at
