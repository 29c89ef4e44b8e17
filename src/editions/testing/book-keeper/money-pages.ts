/*
 * Sets figures from the finance, shift, receivables and member reports beside SQL that reckons the
 * same amounts from the database. Each reader awaits its loaders for the period, then returns
 * pages of named pairs: the loader's amount first, the query second. The queries draw on sold,
 * goods, paid and debts as well as on plain tables, and share small text fragments that a caller
 * completes. Both halves of a pair must keep the same sign, the same rows and, for grouped
 * figures, the same keys, so a change to one half needs a matching change to the other.
 */
import { hasFeature } from '../../../core/edition/features'
import { loadDiscounts, loadExpenses, loadTaxRecap } from '../../../reports/general/finance/finance-store'
import { loadProfitLoss } from '../../../reports/general/finance/profit-loss-store'
import { loadReturns } from '../../../reports/general/finance/returns-store'
import {
  ALL_SHIFTS,
  loadDrawerEntries,
  loadShiftReports,
  loadUncountedCash,
} from '../../../reports/general/finance/shift-report-store'
import { type ProfitLossStep, profitLossSteps } from '../../../reports/maths/profit-loss'
import { loadKasbonReceivables } from '../../../reports/overview/receivables-store'
import { loadMemberData } from '../../../reports/retail/customers/member-figures-store'
import { getOpenShift, shiftFigures } from '../../../sales/shifts/shift-store'
import { amounts, inPeriod, type PageReader } from './figures'

export const readProfitLoss: PageReader = async (db, { from, to }) => {
  const { steps } = profitLossSteps(await loadProfitLoss(db, from, to))
  // A step that is not in the list counts as 0, so an absent step can agree only with a query that
  // also comes to nothing.
  const step = (name: ProfitLossStep['key']) => steps.find(({ key }) => key === name)?.amount ?? 0
  // TOTAL gives 0.0 where no row matches, while SUM gives null. These queries are added and
  // subtracted in the net profit, where a single null would turn the whole result null.
  const netSales = 'SELECT TOTAL(kept - tax * share) FROM sold'
  const cost = 'SELECT TOTAL(cost) FROM goods'
  const spent = `SELECT TOTAL(amount) FROM expenses WHERE deleted_at IS NULL AND ${inPeriod('spent_at')}`
  const counterWork = `SELECT TOTAL(profit) FROM konter_txns WHERE status = 'DONE' AND ${inPeriod('created_at')}`
  const forfeited = `SELECT TOTAL(deposit_forfeited) FROM container_loans WHERE deleted_at IS NULL AND ${inPeriod('lost_at')}`
  // Stock that leaves has a negative qty_delta, so the sum is negated to give a loss above zero.
  // Each movement is rounded before it is added: a unit_cost of 333 and a qty_delta of -0.5 make
  // -166.5, which rounds to -167 and adds 167 to the loss.
  const writtenOff = `SELECT -TOTAL(ROUND(unit_cost * qty_delta)) FROM stock_movements
    WHERE reason IN ('EXPIRED', 'DAMAGED') AND ${inPeriod('created_at')}`
  // Each step is rounded by itself. A half that was added up from fractions may fall short of one.
  const rounded = (sql: string) => `ROUND((${sql}) + 0.00001)`
  // Sales enter here with their tax still inside, and the tax goes off again in the list below, so
  // that both are rounded as amounts of their own. The terms of a feature join only when it is on;
  // otherwise the query does not touch their tables.
  const earned = [
    'SELECT TOTAL(kept) FROM sold',
    ...(hasFeature('konterLedger') ? [counterWork] : []),
    ...(hasFeature('containers') ? [forfeited] : []),
  ]
  // Each entry has to be a positive amount, because the net profit puts a minus before every one.
  // Kept sales of 111000 with tax of 11000, goods for 60000 and expenses of 15000 leave 25000.
  const lost = [
    'SELECT TOTAL(tax * share) FROM sold',
    cost,
    spent,
    ...(hasFeature('expiry') ? [writtenOff] : []),
  ]
  // The cost and expense steps are negated because their queries give positive amounts. Discounts
  // keep their sign: goods with a gross of 10000 and a value of 9000 come to -1000 in the query.
  return {
    'profit-loss': {
      'sales before discounts': [step('gross'), 'SELECT SUM(gross) FROM goods'],
      discounts: [step('discount'), 'SELECT SUM(value) - SUM(gross) FROM goods'],
      'net sales': [step('netSales'), netSales],
      'cost of the goods': [-step('cogs'), cost],
      expenses: [-step('expenses'), spent],
      'net profit': [
        step('netProfit'),
        `SELECT ${earned.map(rounded).join(' + ')} - ${lost.map(rounded).join(' - ')}`,
      ],
    },
  }
}

export const readRecaps: PageReader = async (db, { from, to, offsetMs }) => {
  // The taxable base is worked out per sale and then scaled by its share. A tax-inclusive subtotal
  // of 111000 with tax of 11000 and no service charge gives 100000. With tax on top, a subtotal of
  // 100000 and a taxable service charge of 5000 give 105000. Sales without tax add nothing to the
  // base.
  const { totals } = await loadTaxRecap(db, from, to, offsetMs)
  // The part of a discount that points paid for is taken out of its source and listed under
  // POINTS, so it is not counted twice: a discount of 5000 with a points_discount of 2000 gives
  // 3000 to the source and 2000 to POINTS.
  const { byKind, pointsEarned, pointsRedeemed } = await loadDiscounts(db, from, to)
  const { byCategory, days } = await loadExpenses(db, from, to, offsetMs)
  const { refunds, cancels } = await loadReturns(db, from, to, offsetMs)
  // Grouping by the first selected column lets one ending serve both the categories and the days.
  // For days, ?3 moves the time before the whole-number division: with ?3 at 25200000, a spent_at
  // of 61200000 becomes 86400000 and falls on day 1 instead of day 0.
  const spent = `FROM expenses WHERE deleted_at IS NULL AND ${inPeriod('spent_at')} GROUP BY 1`
  // A refund belongs to the period in which it was made, whenever the sale was. The join to PAID
  // orders keeps refunds of canceled sales out, since a canceled sale is counted under its own
  // figure with its whole grand_total.
  const refunded = `FROM refunds f JOIN orders o ON o.id = f.order_id AND o.status = 'PAID'
    WHERE ${inPeriod('f.created_at')}`
  // Sales worth nothing were given away; only their lines tell what came back.
  const kept = 'COALESCE(share, (SELECT SUM(gross) FROM goods WHERE order_id = paid.id) / subtotal)'
  // AND binds before OR, so the refund status matters only for sales with a total of 0. IS NOT
  // also lets a null status through, which <> would drop. Points are summed whole for a sale that
  // is partly refunded; they are not scaled by its share.
  const given = "FROM paid WHERE kept > 0 OR grand_total = 0 AND refund_status IS NOT 'FULL'"
  return {
    'tax-recap': {
      tax: [totals.tax, 'SELECT SUM(tax * share) FROM sold'],
      // Prices that hold their tax hold the service charge too.
      'taxable base': [
        totals.base,
        `SELECT SUM(share * (subtotal - discount - tax_inclusive * (tax + service_charge)
          + service_charge_taxable * service_charge)) FROM sold WHERE tax > 0`,
      ],
      'service charge': [totals.serviceCharge, 'SELECT SUM(service_charge * share) FROM sold'],
    },
    discounts: {
      'given as': [
        amounts(byKind, 'kind', 'amount'),
        `SELECT COALESCE(discount_source, 'MANUAL'), SUM((discount - points_discount) * ${kept}) FROM paid GROUP BY 1
          UNION ALL SELECT 'POINTS', SUM(points_discount * ${kept}) FROM paid`,
      ],
      'points earned': [pointsEarned, `SELECT SUM(points_earned) ${given}`],
      'points redeemed': [pointsRedeemed, `SELECT SUM(points_redeemed) ${given}`],
    },
    expenses: {
      'spent on': [amounts(byCategory, 'category', 'amount'), `SELECT category, SUM(amount) ${spent}`],
      'spent on day': [
        amounts(days, 'day', 'amount'),
        `SELECT (spent_at + ?3) / 86400000, SUM(amount) ${spent}`,
      ],
    },
    returns: {
      refunded: [refunds.amount, `SELECT SUM(f.amount) ${refunded}`],
      restocked: [refunds.restocked, `SELECT SUM(f.restock) ${refunded}`],
      canceled: [
        cancels.amount,
        `SELECT SUM(grand_total) FROM orders WHERE status = 'CANCELED' AND ${inPeriod('canceled_at')}`,
      ],
    },
  }
}

/** A sale that was canceled after the close stays in its shift: its cash went out of a later drawer. */
export const readDrawers: PageReader = async (db, { from, to }) => {
  const shifts = await loadShiftReports(db, from, to, ALL_SHIFTS)
  // Without an open shift the page gets an empty list, and the query for status OPEN finds no rows
  // either.
  const open = await getOpenShift(db)
  const entries = await loadDrawerEntries(db, from, to)
  // The query adds cash that has no shift, and takes off the cash of shift sales that were
  // canceled while no shift was open. IFNULL gives a shift that is still open an end equal to the
  // moment asked about, so it covers anything after its opening. A canceled sale outside of shifts
  // counts only if a sys:refund.SALE movement bears exactly its canceled_at.
  const { cashSales } = await loadUncountedCash(db, { from, to })
  // The comparison with CASH yields 1 or 0, so one text serves both kinds of payment. The left
  // join keeps payments that have no order. In an open shift closed_at is null, so the test
  // against it fails and a canceled sale drops out at once. Callers add further conditions and the
  // GROUP BY.
  const taken = (isCash: number) => `
    SELECT s.id, SUM(IIF(p.type = 'REFUND', -p.amount, p.amount))
    FROM shifts s JOIN payments p ON p.shift_id = s.id LEFT JOIN orders o ON o.id = p.order_id
    WHERE (p.method = 'CASH') = ${isCash} AND (o.canceled_at IS NULL OR o.canceled_at > s.closed_at)`
  // Only closed shifts are held against expected_cash. Opening with 100000, then 250000 of cash
  // sales, 20000 paid in, 30000 paid out, 15000 of expenses and 5000 of konterCash make 330000.
  // The cashSales here is each shift's own and hides the one loaded above.
  const sumOfRows = shifts
    .filter(({ status }) => status === 'CLOSED')
    .map(({ id, openingBalance, cashSales, payIn, payOut, cashExpenses, konterCash }) => ({
      id,
      sum: openingBalance + cashSales + payIn - payOut - cashExpenses + konterCash,
    }))
  // A shift belongs to the period in which it was opened, with all its payments, even those made
  // after the period's end.
  const opened = inPeriod('s.opened_at')
  return {
    'cash-flow': {
      'cash sales of shift': [amounts(shifts, 'id', 'cashSales'), `${taken(1)} AND ${opened} GROUP BY 1`],
      'other sales of shift': [amounts(shifts, 'id', 'nonCashSales'), `${taken(0)} AND ${opened} GROUP BY 1`],
      'expenses of shift': [
        amounts(shifts, 'id', 'cashExpenses'),
        `SELECT s.id, SUM(e.amount) FROM shifts s JOIN expenses e ON e.shift_id = s.id AND e.pay_source = 'CASH'
          WHERE e.deleted_at IS NULL AND ${opened} GROUP BY 1`,
      ],
      'named movements of shift': [
        amounts(
          entries.filter(({ type }) => type !== 'EXPENSE'),
          'shiftId',
          'amount',
        ),
        `SELECT s.id, SUM(m.amount) FROM shifts s JOIN shift_movements m ON m.shift_id = s.id WHERE ${opened} GROUP BY 1`,
      ],
      'sales outside of shifts': [
        cashSales,
        `SELECT SUM(amount) FROM (
          SELECT IIF(p.type = 'REFUND', -p.amount, p.amount) AS amount
          FROM payments p LEFT JOIN orders o ON o.id = p.order_id
          WHERE p.shift_id IS NULL AND p.method = 'CASH' AND (p.type = 'REFUND' OR p.note IS NULL)
            AND ${inPeriod('p.created_at')} AND (o.canceled_at IS NULL
              OR o.canceled_at IN (SELECT created_at FROM shift_movements WHERE reason = 'sys:refund.SALE'))
          UNION ALL SELECT -p.amount FROM payments p JOIN orders o ON o.id = p.order_id
          WHERE p.shift_id IS NOT NULL AND p.method = 'CASH' AND ${inPeriod('o.canceled_at')} AND NOT EXISTS (
            SELECT 1 FROM shifts WHERE o.canceled_at BETWEEN opened_at AND IFNULL(closed_at, o.canceled_at)))`,
      ],
      'rows together of shift': [
        amounts(sumOfRows, 'id', 'sum'),
        `SELECT s.id, s.expected_cash FROM shifts s WHERE s.status = 'CLOSED' AND ${opened}`,
      ],
    },
    'shift page': {
      'cash sales of shift': [
        amounts(open ? [{ ...(await shiftFigures(db, open.id)), id: open.id }] : [], 'id', 'cashSales'),
        `${taken(1)} AND s.status = 'OPEN' GROUP BY 1`,
      ],
    },
  }
}

export const readDebtsAndPoints: PageReader = async (db, { from, to, offsetMs }) => {
  // The total and the sum of the age buckets face the same query, so a debt that is missing from
  // the buckets or stands in two of them shows up even when the total is right.
  const { total, buckets } = await loadKasbonReceivables(db)
  const { points, balance } = await loadMemberData(db, from, to, offsetMs)
  // The text stops at the column name so that each figure can add the type it wants. REDEEM
  // entries are negated to give the points used as a positive number, while the balance adds up
  // the ledger as it stands, over all times.
  const entries = `FROM point_ledger WHERE ${inPeriod('created_at')} AND type`
  return {
    'kasbon-aging': {
      owed: [total, 'SELECT SUM(balance_due) FROM debts'],
      'owed at any age': [
        Object.values(buckets).reduce((sum, { amount }) => sum + amount, 0),
        'SELECT SUM(balance_due) FROM debts',
      ],
    },
    'members-points': {
      earned: [points.earned, `SELECT SUM(points) ${entries} = 'EARN'`],
      redeemed: [points.redeemed, `SELECT -SUM(points) ${entries} = 'REDEEM'`],
      balance: [balance, 'SELECT SUM(points) FROM point_ledger'],
    },
  }
}
