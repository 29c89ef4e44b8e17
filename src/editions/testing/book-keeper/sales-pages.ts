/*
 * Holds the figures of the sales, product, customer and commission reports, and of the exported
 * sales file, against SQL over the same sales. Each reader loads its report for the period and
 * returns, page by page, pairs of a loaded amount and a query. Grouped figures pass through
 * amounts with a key and a value column, so the first column of their query must spell the key
 * just as the loader does. The exported file takes a longer way: it is written as CSV and parsed
 * again before its columns are compared.
 */
import { startOfDay } from '../../../core/format/day'
import { parseCsv } from '../../../platform/files/csv'
import {
  loadCashierSales,
  loadDailySales,
  loadHourCells,
  loadMethodSales,
  loadSalesTotals,
} from '../../../reports/general/sales/sales-store'
import { loadCategorySales, loadProductSales } from '../../../reports/general/sales/sold-goods-store'
import { loadCommission } from '../../../reports/overview/commission-store'
import { listOrdersForExport } from '../../../reports/overview/export-order-store'
import { loadReport } from '../../../reports/overview/load-report'
import { ordersToCsv } from '../../../reports/overview/orders-csv'
import { loadCustomerSales, loadCustomerShare } from '../../../reports/retail/customers/customer-sales-store'
import { todaySummary } from '../../../sales/orders/order-store'
import { amounts, inPeriod, type PageReader } from './figures'

export const readReportsTab: PageReader = async (db, { from, to, offsetMs }) => {
  // Goods without a product or with a deleted category share one group with a null name. That
  // works because the deleted_at test stands in the join; in a WHERE it would drop their revenue.
  // For the cash received, IS NOT keeps payments that have no order, whose status is null, and the
  // payment's own time decides the period.
  const tab = await loadReport(db, from, to, offsetMs)
  return {
    'reports tab': {
      revenue: [tab.revenue, 'SELECT SUM(kept) FROM sold'],
      sales: [tab.orders, 'SELECT COUNT(*) FROM sold'],
      tax: [tab.tax, 'SELECT SUM(tax * share) FROM sold'],
      'items sold': [tab.itemsSold, 'SELECT SUM(remains) FROM goods'],
      'cost of the goods': [tab.cogs, 'SELECT SUM(cost) FROM goods'],
      'revenue of day': [
        amounts(tab.trend, 'day', 'revenue'),
        'SELECT day, SUM(kept) FROM sold GROUP BY day',
      ],
      'paid by': [
        amounts(tab.methods, 'method', 'revenue'),
        'SELECT method, SUM(amount) FROM parts GROUP BY method',
      ],
      'revenue of category': [
        amounts(tab.categories, 'name', 'revenue'),
        `SELECT c.name, SUM(value) FROM goods g LEFT JOIN products p ON p.id = g.product_id
          LEFT JOIN categories c ON c.id = p.category_id AND c.deleted_at IS NULL GROUP BY c.id`,
      ],
      'revenue of staff': [
        amounts(tab.staff, 'name', 'revenue'),
        'SELECT staff_name, SUM(kept) FROM sold WHERE staff_name IS NOT NULL GROUP BY staff_name',
      ],
      'cash received': [
        tab.cashIn,
        `SELECT SUM(IIF(p.type = 'REFUND', -p.amount, p.amount)) FROM payments p LEFT JOIN orders o ON o.id = p.order_id
          WHERE p.method = 'CASH' AND o.status IS NOT 'CANCELED' AND ${inPeriod('p.created_at')}`,
      ],
      'open debts': [tab.kasbon.total, 'SELECT SUM(balance_due) FROM debts'],
      'customers with debts': [tab.kasbon.customers, 'SELECT COUNT(DISTINCT customer_id) FROM debts'],
    },
  }
}

/** What the cashiers' pay is worked out from. */
export const readCommission: PageReader = async (db, { from, to }) => {
  // Both figures leave out the tax and count only users whose role is CASHIER when the query runs.
  // A product is a service here if its duration_min is above 0, so one with 0 or null earns
  // nothing under services.
  const cashiers = await loadCommission(db, from, to)
  return {
    commission: {
      'net sales of': [
        amounts(cashiers, 'userId', 'netSales'),
        `SELECT user_id, SUM(kept - tax * share) FROM sold
          WHERE user_id IN (SELECT id FROM users WHERE role = 'CASHIER') GROUP BY 1`,
      ],
      'services of': [
        amounts(cashiers, 'userId', 'serviceSales'),
        `SELECT user_id, SUM(value - tax_inside) FROM goods JOIN paid o ON o.id = order_id JOIN products p ON p.id = product_id
          WHERE duration_min > 0 AND user_id IN (SELECT id FROM users WHERE role = 'CASHIER') GROUP BY 1`,
      ],
    },
  }
}

export const readSales: PageReader = async (db, { from, to, offsetMs }) => {
  const totals = await loadSalesTotals(db, from, to)
  // The same cells are read twice, once by hour and once by weekday. Several cells share an hour
  // or a weekday, so the comparison relies on amounts adding up the rows of one key.
  const hours = await loadHourCells(db, from, to, offsetMs)
  // Weekdays count from Sunday as 0. Day 0 gives 4, a Thursday, and day 3 gives 7 % 7 = 0, the
  // first Sunday.
  return {
    'sales-trend': {
      revenue: [totals.revenue, 'SELECT SUM(kept) FROM sold'],
      sales: [totals.orders, 'SELECT COUNT(*) FROM sold'],
      items: [totals.items, 'SELECT SUM(remains) FROM goods'],
      'revenue of day': [
        amounts(await loadDailySales(db, from, to, offsetMs), 'day', 'revenue'),
        'SELECT day, SUM(kept) FROM sold GROUP BY day',
      ],
    },
    'sales-hours': {
      'revenue at': [amounts(hours, 'hour', 'revenue'), 'SELECT hour, SUM(kept) FROM sold GROUP BY hour'],
      // The first of January 1970 was a Thursday.
      'sales on': [amounts(hours, 'dow', 'orders'), 'SELECT (day + 4) % 7, COUNT(*) FROM sold GROUP BY 1'],
    },
    'payment-methods': {
      'paid by': [
        amounts(await loadMethodSales(db, from, to), 'method', 'revenue'),
        'SELECT method, SUM(amount) FROM parts GROUP BY method',
      ],
    },
    'sales-cashier': {
      'revenue of': [
        amounts(await loadCashierSales(db, from, to), 'userId', 'revenue'),
        'SELECT user_id, SUM(kept) FROM sold GROUP BY user_id',
      ],
    },
    'sales-category': {
      'revenue of': [
        amounts(await loadCategorySales(db, from, to), 'id', 'revenue'),
        `SELECT c.id, SUM(value) FROM goods g LEFT JOIN products p ON p.id = g.product_id
          LEFT JOIN categories c ON c.id = p.category_id AND c.deleted_at IS NULL GROUP BY c.id`,
      ],
    },
  }
}

export const readTopProducts: PageReader = async (db, { from, to }) => {
  const products = await loadProductSales(db, from, to)
  // Products with an unknown cost are left out, and the query does the same: COUNT(cost_snapshot)
  // skips nulls, so three lines with one null give 3 against 2 and fail the HAVING. Products of
  // which nothing remains are dropped too, with the quantity rounded to three places so that a
  // tiny rest from adding fractions does not count as stock sold.
  const costed = products.flatMap(({ cost, ...row }) => (cost === null ? [] : { ...row, cost }))
  // The key has to match the loader's. Product p1 sold in unit u2 becomes p1@u2, and without a
  // unit it is p1, because joining text to null gives null and COALESCE turns that into nothing
  // added. A line without a product goes by its name after custom:. The text ends in GROUP BY so
  // that a HAVING can follow.
  const byProduct = (amount: string) => `
    SELECT COALESCE(product_id || COALESCE('@' || unit_id, ''), 'custom:' || name_snapshot), SUM(${amount})
    FROM goods GROUP BY 1`
  return {
    'top-products': {
      'revenue of': [amounts(products, 'key', 'revenue'), byProduct('value')],
      'tax in the sales of': [amounts(products, 'key', 'tax'), byProduct('tax_inside')],
      'sold of': [amounts(products, 'key', 'qty'), byProduct('remains')],
      'cost of': [
        amounts(costed, 'key', 'cost'),
        `${byProduct('cost')} HAVING COUNT(*) = COUNT(cost_snapshot) AND ROUND(SUM(remains), 3) > 0`,
      ],
    },
  }
}

/**
 * The two figures treat deleted customers differently. The join leaves them out of the spending,
 * but their sales still count as sales with a name, since COUNT skips only a null customer_id.
 */
export const readCustomers: PageReader = async (db, { from, to }) => ({
  'top-customers': {
    'spent by': [
      amounts(await loadCustomerSales(db, from, to), 'id', 'spend'),
      `SELECT customer_id, SUM(kept) FROM sold JOIN customers c ON c.id = customer_id AND c.deleted_at IS NULL
        GROUP BY customer_id`,
    ],
    'sales with a name': [
      (await loadCustomerShare(db, from, to)).withCustomer,
      'SELECT COUNT(customer_id) FROM sold',
    ],
  },
})

export const readTransactions: PageReader = async (db, { from, to }) => {
  const today = await todaySummary(db)
  // Today's figures ignore the period that was asked for. A sale that was refunded in full, or
  // that had a total of 0, is neither counted nor summed; a partly refunded one counts as one sale
  // with what is left of it.
  const soldToday = `FROM orders WHERE status = 'PAID' AND paid_at >= ${startOfDay(Date.now())} AND grand_total > refunded_amount`
  const orders = await listOrdersForExport(db, from, to)
  // A split sale counts once under each of its methods, so cash and a card give 1 to both. The
  // query counts distinct orders for the same reason: two cash payments on one sale are still one.
  // It takes payment_method from the order itself for KASBON and for sales with nothing paid, and
  // DISTINCT absorbs a sale that both halves of the union bring.
  const methods = orders
    .filter(({ status }) => status === 'PAID')
    .flatMap(({ splitMethods, paymentMethod }) => splitMethods ?? [paymentMethod])
    .map((method) => ({ method, sales: 1 }))
  // Parsing the written text again tests the file as a reader of it would see it, with its quoting
  // and number format. The first row holds the headings and is dropped.
  const [, ...lines] = parseCsv(ordersToCsv(orders))
  // Columns are taken by position, so a change to their order in ordersToCsv has to be followed
  // here. Column 8 less column 9 is what was kept: 50000 and 20000 give 30000. Canceled rows go
  // out because the queries read only paid.
  const listed = lines
    .filter((line) => line[11] !== 'Dibatalkan')
    .map((line) => ({
      number: line[0] ?? '',
      kept: Number(line[8]) - Number(line[9]),
      debt: Number(line[10]),
    }))
  return {
    'transactions tab': {
      'revenue today': [today.revenue, `SELECT SUM(grand_total - refunded_amount) ${soldToday}`],
      'sales today': [today.orders, `SELECT COUNT(*) ${soldToday}`],
    },
    'file of sales': {
      'kept of': [amounts(listed, 'number', 'kept'), 'SELECT number, kept FROM paid'],
      'debt of': [amounts(listed, 'number', 'debt'), 'SELECT number, balance_due FROM paid'],
      'sales paid by': [
        amounts(methods, 'method', 'sales'),
        `SELECT method, COUNT(DISTINCT order_id) FROM (
            SELECT order_id, method FROM payments WHERE type = 'SALE'
            UNION ALL SELECT id, payment_method FROM orders WHERE payment_method = 'KASBON' OR paid_amount = 0)
          WHERE order_id IN (SELECT id FROM paid) GROUP BY method`,
      ],
    },
  }
}
