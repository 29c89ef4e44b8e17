/*
 * Sets the figures that the trades' report stores load beside plain SQL that reaches the same
 * figures from the books. Each reader names a feature to `having` and returns, per report, pairs
 * of a loaded value and a query. `sumOf` makes one total of the loaded rows, while `amounts` keeps
 * one amount per key, to go with a query that selects key and amount. In the queries ?1 is the
 * start of the period, ?2 its end and ?3 the offset of local time. Figures about the present, such
 * as debts or held deposits, leave the period out.
 */
import { sumOf } from '../../../reports/frame/row-sums'
import { rentVsSnacks, stationRevenue } from '../../arena/reports/arena-figures'
import { loadPaidPlay, loadProductSales } from '../../arena/reports/arena-report-store'
import {
  loadGoldBuybacks,
  loadGoldMaking,
  loadGoldSold,
  loadGoldStock,
} from '../../emas/reports/gold-report-store'
import { loadAddonRows, loadItemsPerDay, loadMenuHourRows } from '../../fnb/reports/kitchen-rows-store'
import { loadOrderTypeRows, loadQueueDays, loadTableRows } from '../../fnb/reports/order-rows-store'
import {
  loadAccountFlows,
  loadFeeByType,
  loadKonterDaily,
  loadPpobMargin,
} from '../../konter/reports/konter-report-store'
import { listUnpaidBills } from '../../kos/bills/bill-store'
import { arrearsByTenant } from '../../kos/reports/kos-figures'
import { loadHeldDeposits, loadKosIncome } from '../../kos/reports/kos-report-store'
import { listBoard } from '../../kos/rooms/board-store'
import { PAYING_SALE } from '../../kos/testing/kos-books'
import {
  loadDeposit,
  loadHolders,
  loadRefillRows,
  loadTurnover,
} from '../../trade/reports/agen/container-report-store'
import { loadCustomerSales, loadDeliveryRows, loadWalkIn } from '../../trade/reports/agen/sales-report-store'
import { loadNoteRows, loadUnitSales } from '../../trade/reports/building-report-store'
import { loadPurchaseReport } from '../../trade/reports/purchase-report-store'
import { loadTempoRows } from '../../trade/tempo/tempo-store'
import { amounts, having, inPeriod } from './figures'

/**
 * Figures of whole sales sum `kept` from `sold`, those of dishes sum `value` or `remains` from
 * `goods`. A sale without an order type goes under 'NONE', and one with a NULL or blank table
 * label is left out of the tables. Addons are multiplied by the dishes that remain: one addon of
 * 3,000 on a dish with 2 remaining gives 6,000.
 */
export const readRestaurant = having('tables', async (db, { from, to, offsetMs }) => ({
  'fnb-order-type': {
    'revenue of': [
      amounts(await loadOrderTypeRows(db, from, to, offsetMs), 'type', 'revenue'),
      "SELECT COALESCE(order_type, 'NONE'), SUM(kept) FROM sold GROUP BY 1",
    ],
  },
  'fnb-tables': {
    revenue: [
      sumOf(await loadTableRows(db, from, to), 'revenue'),
      "SELECT SUM(kept) FROM sold WHERE TRIM(table_label) <> ''",
    ],
  },
  'fnb-menu': {
    'addons sold': [
      amounts(await loadAddonRows(db, from, to), 'name', 'revenue'),
      `SELECT a.name_snapshot, SUM(a.price_snapshot * a.qty * remains)
        FROM goods g JOIN order_item_addons a ON a.order_item_id = g.id GROUP BY 1`,
    ],
  },
  'fnb-hours': {
    'dishes at': [
      amounts(await loadMenuHourRows(db, from, to, offsetMs), 'hour', 'revenue'),
      'SELECT hour, SUM(value) FROM goods GROUP BY hour',
    ],
  },
  'fnb-queue': {
    'revenue of day': [
      amounts(await loadQueueDays(db, from, to, offsetMs), 'day', 'revenue'),
      'SELECT day, SUM(kept) FROM sold WHERE queue_no IS NOT NULL GROUP BY day',
    ],
  },
  'fnb-avg-order': {
    'dishes of day': [
      amounts(await loadItemsPerDay(db, from, to, offsetMs), 'day', 'items'),
      'SELECT day, SUM(remains) FROM goods GROUP BY day',
    ],
  },
}))

/**
 * What is owed on an open bill is the balance of its order, or the whole total of the bill where
 * there is no such balance. Rent received is compared only when the period starts at 0. For other
 * periods the loaded side is 0 and `?1 = 0` leaves the query without rows, so both conditions must
 * change together.
 */
export const readBoardingHouse = having('recurringBills', async (db, range) => {
  // A refund lowers the months in which the rent was paid, so only the sum of all times is as simple.
  const income = range.from === 0 ? sumOf(await loadKosIncome(db, range), 'amount') : 0
  // One load of the board serves both occupancy figures. A room counts as let when it has a
  // contract id, and the query counts distinct rooms, so that two active contracts on one room
  // count once.
  const rooms = await listBoard(db)
  return {
    'kos-occupancy': {
      'let rooms': [
        rooms.filter(({ contractId }) => contractId).length,
        "SELECT COUNT(DISTINCT room_id) FROM contracts WHERE status = 'ACTIVE'",
      ],
      'owed for': [
        amounts(rooms, 'id', 'owed'),
        `SELECT room_id, SUM(COALESCE(o.balance_due, b.total)) FROM contracts k JOIN bills b ON b.contract_id = k.id
          ${PAYING_SALE} WHERE k.status = 'ACTIVE' AND b.status = 'OPEN' GROUP BY 1`,
      ],
    },
    'kos-income': {
      'rent received': [
        income,
        `SELECT SUM(IIF(p.type = 'REFUND', -p.amount, p.amount)) FROM payments p
          JOIN orders o ON o.id = p.order_id AND o.status = 'PAID' JOIN bills b ON b.order_id = o.id WHERE ?1 = 0`,
      ],
    },
    'kos-arrears': {
      owed: [
        sumOf(arrearsByTenant(await listUnpaidBills(db), Date.now()), 'remaining'),
        `SELECT SUM(COALESCE(o.balance_due, b.total)) FROM bills b ${PAYING_SALE} WHERE b.status = 'OPEN'`,
      ],
    },
    'kos-deposits': {
      held: [
        sumOf(await loadHeldDeposits(db), 'held'),
        "SELECT SUM(deposit_amount - deposit_used - deposit_refunded) FROM contracts WHERE status = 'ACTIVE'",
      ],
    },
  }
})

/** These reports say that they show prices before discounts. */
export const readArena = having('timeBilling', async (db, { from, to }) => {
  // Segments and sessions come from one load and feed both reports, so rent by station and the mix
  // with snacks rest on the same play.
  const { segments, sessions } = await loadPaidPlay(db, from, to)
  const stations = stationRevenue(segments, sessions)
  const mix = rentVsSnacks(sessions, await loadProductSales(db, from, to))
  // A line is play time when it has no product, its sale has a session, and its name ends in a
  // space and the name of a station played in that session: "Sewa PS 1" fits station "PS 1". Each
  // part gives true or false and not NULL, so `NOT` gives exactly the other lines, and time and
  // snacks together cover all that `sold` selects.
  const isTime = `(product_id IS NULL AND s.id IS NOT NULL
    AND EXISTS (SELECT 1 FROM play_segments WHERE session_id = s.id AND name_snapshot LIKE '% ' || station_name))`
  // The others kept the deposit of who never came.
  const sold = `FROM goods LEFT JOIN play_sessions s USING (order_id) WHERE COALESCE(s.status, 'PAID') = 'PAID'`
  // `sold` already holds a WHERE, so further conditions start with AND. Its LEFT JOIN keeps sales
  // without a session, whose missing status is read as 'PAID'.
  const time = `SELECT SUM(gross) ${sold} AND ${isTime}`
  // Snacks by station need a session, which is why that query asks for `s.id`. The snacks of the
  // mix also take in sales without one, so the two need not be equal.
  return {
    'arena-revenue': {
      rent: [sumOf(segments, 'charge'), time],
      'snacks at': [
        amounts(stations, 'id', 'snacks'),
        `SELECT s.station_id, SUM(gross) ${sold} AND s.id IS NOT NULL AND NOT ${isTime} GROUP BY 1`,
      ],
    },
    'arena-mix': {
      rent: [mix.rent, time],
      snacks: [mix.snacks, `SELECT SUM(gross) ${sold} AND NOT ${isTime}`],
    },
  }
})

export const readGold = having('goldPricing', async (db, range) => {
  const bought = await loadGoldBuybacks(db, range)
  const making = await loadGoldMaking(db, range)
  // Buybacks have their own time of creation and are bounded by it. The lines sold below have no
  // such condition and rely on what `goods` contains.
  const buybacks = `FROM gold_buybacks WHERE ${inPeriod('created_at')}`
  // Lines with nothing left after refunds drop out whole.
  const lines = 'FROM goods g JOIN gold_sale_lines s ON s.order_item_id = g.id WHERE remains > 0'
  // The discount on a line is that on the making fee plus what the line lost between gross and
  // value: 10,000 with a gross of 500,000 and a value of 480,000 gives 30,000. Stock is counted as
  // it is now, without a period.
  return {
    'gold-sold': {
      revenue: [sumOf(await loadGoldSold(db, range), 'revenue'), `SELECT SUM(value) ${lines}`],
    },
    'gold-making': {
      fees: [sumOf(making, 'making'), `SELECT SUM(making_fee) ${lines}`],
      discounts: [sumOf(making, 'discount'), `SELECT SUM(making_discount + gross - value) ${lines}`],
    },
    'gold-buyback': {
      paid: [sumOf(bought, 'amount'), `SELECT SUM(total) ${buybacks}`],
      'paid in cash': [sumOf(bought, 'cash'), `SELECT SUM(cash_paid) ${buybacks}`],
    },
    'gold-stock': {
      pieces: [
        sumOf((await loadGoldStock(db)).stock, 'pieces'),
        'SELECT SUM(stock) FROM gold_items JOIN shelf USING (product_id) WHERE stock > 0',
      ],
    },
  }
})

export const readCounter = having('konterLedger', async (db, { from, to, offsetMs }) => {
  // Shared by three of the four reports, so fees, days and margin look at the same finished
  // transactions.
  const done = `FROM konter_txns WHERE status = 'DONE' AND ${inPeriod('created_at')}`
  // A day is the local time in milliseconds divided by 86,400,000 and rounded down: with an offset
  // of 25,200,000, a transaction at 61,200,000 falls on day 1. The closing balance starts from the
  // opening balance and adds movements from before the end of the period, however old. The time
  // limit stands in the join, since in WHERE it would drop accounts without movements. TOTAL gives
  // those 0, where SUM would make their balance NULL.
  return {
    'konter-fees': {
      'profit of': [
        amounts(await loadFeeByType(db, from, to), 'type', 'profit'),
        `SELECT type, SUM(profit) ${done} GROUP BY type`,
      ],
    },
    'konter-daily': {
      'profit of day': [
        amounts(await loadKonterDaily(db, from, to, offsetMs), 'day', 'profit'),
        `SELECT (created_at + ?3) / 86400000, SUM(profit) ${done} GROUP BY 1`,
      ],
    },
    'konter-margin': {
      'sold of': [
        amounts(await loadPpobMargin(db, from, to), 'type', 'sales'),
        `SELECT type, SUM(price) ${done} GROUP BY type`,
      ],
    },
    'konter-accounts': {
      'balance of': [
        amounts(await loadAccountFlows(db, from, to), 'id', 'closing'),
        `SELECT a.id, a.opening_balance + TOTAL(m.amount) FROM konter_accounts a
          LEFT JOIN konter_movements m ON m.account_id = a.id AND m.created_at < ?2
          WHERE a.deleted_at IS NULL GROUP BY a.id`,
      ],
    },
  }
})

export const readContainers = having('containers', async (db, range) => {
  // One load gives the held, taken and forfeited amounts below.
  const deposit = await loadDeposit(db, range)
  const loans = 'FROM container_loans WHERE deleted_at IS NULL'
  // Has no bound in time. Three containers at 45,000 with two returned and one lost add 135,000 -
  // 90,000 - 45,000 = 0.
  const held = `SELECT SUM(deposit_amount - deposit_refunded - deposit_forfeited) ${loans}`
  // The same held amount is expected from the list of holders and from the deposit report.
  // Deposits taken go by the time of lending, forfeited ones by the time of loss, so one loan can
  // count in two different periods. Sales with a customer and those without split `sold` in two,
  // with no sale in both.
  return {
    'containers-out': { 'deposits held': [sumOf(await loadHolders(db), 'deposit'), held] },
    'container-deposits': {
      held: [deposit.held, held],
      taken: [deposit.taken, `SELECT SUM(deposit_amount) ${loans} AND ${inPeriod('created_at')}`],
      forfeited: [deposit.forfeited, `SELECT SUM(deposit_forfeited) ${loans} AND ${inPeriod('lost_at')}`],
    },
    'container-turnover': {
      'lent of': [
        amounts(await loadTurnover(db, range), 'productId', 'outQty'),
        `SELECT product_id, SUM(qty_out) ${loans} AND ${inPeriod('created_at')} GROUP BY 1`,
      ],
    },
    'refill-vs-new': {
      'revenue of': [
        amounts(await loadRefillRows(db, range), 'mode', 'revenue'),
        'SELECT container_mode, SUM(value) FROM goods WHERE container_mode IS NOT NULL GROUP BY 1',
      ],
    },
    'sales-customers': {
      'revenue of': [
        amounts(await loadCustomerSales(db, range), 'customerId', 'revenue'),
        'SELECT customer_id, SUM(kept) FROM sold WHERE customer_id IS NOT NULL GROUP BY 1',
      ],
      'revenue without a name': [
        (await loadWalkIn(db, range)).revenue,
        'SELECT SUM(kept) FROM sold WHERE customer_id IS NULL',
      ],
    },
  }
})

/**
 * A fee is known by having no product and by the start of its name, and its sale must have a
 * delivery status. It is summed before discounts. The container summary, the courier report and
 * the delivery notes all use this query, so a change to the name of the fee line must be followed
 * here.
 */
export const DELIVERY_FEES = `SELECT SUM(gross) FROM goods WHERE product_id IS NULL AND name_snapshot LIKE 'Ongkos antar%'
  AND order_id IN (SELECT id FROM sold WHERE delivery_status IS NOT NULL)`

export const readDeliveries = having('delivery', async (db, range) => {
  const fees = sumOf(await loadDeliveryRows(db, range), 'fee')
  return { 'delivery-couriers': { fees: [fees, DELIVERY_FEES] } }
})

/**
 * Lines with a NULL or empty unit are put under 'pcs' with those that say so: 5,000 without a unit
 * and 3,000 in 'pcs' make 8,000. Lines without a product, such as delivery fees, stay out. Debts
 * are those of now, so neither side of that pair gets the period.
 */
export const readBuildingTrade = having('suratJalan', async (db, { from, to }) => ({
  'sales-units': {
    'revenue by': [
      amounts(await loadUnitSales(db, from, to), 'unit', 'revenue'),
      `SELECT COALESCE(NULLIF(unit_snapshot, ''), 'pcs'), SUM(value) FROM goods
        WHERE product_id IS NOT NULL AND order_id IN (SELECT id FROM sold) GROUP BY 1`,
    ],
  },
  'delivery-notes': { fees: [sumOf(await loadNoteRows(db, from, to), 'fee'), DELIVERY_FEES] },
  'tempo-customers': {
    'owed by': [
      amounts(await loadTempoRows(db, 30), 'customerId', 'balance'),
      'SELECT customer_id, SUM(balance_due) FROM debts GROUP BY 1',
    ],
  },
}))

export const readPurchases = having('purchase', async (db, { from, to }) => {
  // `owedNow` goes against all purchases, whatever the period, while `summary` and `byFarmer`
  // cover the period only.
  const { summary, byFarmer, owedNow } = await loadPurchaseReport(db, from, to)
  // Used twice: the total of the summary and the sum over the farmers must both come to it, so a
  // purchase missing from the grouping shows up.
  const bought = `SELECT SUM(total) FROM purchases WHERE ${inPeriod('created_at')}`
  return {
    'purchases-farmers': {
      bought: [summary.total, bought],
      'bought from all farmers': [sumOf(byFarmer, 'total'), bought],
      'owed now': [owedNow, 'SELECT SUM(total - paid_amount) FROM purchases'],
    },
  }
})
