/*
 * Compares the reports on services, staff, appointments, work orders, the workshop and rentals
 * with SQL over their tables. Each reader is wrapped in having with the name of a feature, and
 * returns pages of pairs, a report's amount and a query for it. Many amounts pass through two
 * stages: a store loads rows, then a report function or sumOf brings them down to one number, so
 * both stages are covered. Deposits come in two kinds that must not be mixed: those still held,
 * read from open bookings, and those kept, read from the payments of a sale.
 */
import { sumOf } from '../../../reports/frame/row-sums'
import { apptDp } from '../../booking/reports/booking-figures'
import { loadApptDp, loadHeldAppointments } from '../../booking/reports/booking-report-store'
import { heldFromAppointments, heldFromWorkOrders } from '../../booking/reports/held-deposits'
import { loadServiceSales, loadStaffPerformance } from '../../booking/reports/service-sales-store'
import { loadOpenWorkOrders } from '../../booking/reports/work-order-flow-store'
import { loadRentalFees } from '../../rental/reports/rental-fees-store'
import { debtors, depositOutcome, lossTotals, topRenters } from '../../rental/reports/rental-figures'
import {
  loadClosedDeposits,
  loadEarnedRentals,
  loadFeeRows,
  loadLossRows,
  loadOpenRentals,
} from '../../rental/reports/rental-report-store'
import { listOpenWorkOrders } from '../../workorder/orders/work-order-store'
import { unclaimedList } from '../../workorder/reports/orders/open-figures'
import { loadWorkPayments } from '../../workorder/reports/orders/work-report-store'
import { loadJasaRows, loadPartRows, loadServiceRows } from '../../workorder/reports/sold-lines-store'
import { loadMechanicRows } from '../../workorder/reports/workshop/mechanics-store'
import { amounts, having, inPeriod } from './figures'

/** What the shop has of the deposits that it kept, by the sale and the first line which they paid. */
const KEPT_DEPOSITS = `(
  SELECT o.id AS order_id, p.amount * o.share AS amount,
    (SELECT name_snapshot FROM order_items WHERE order_id = o.id ORDER BY rowid LIMIT 1) AS fee
  FROM paid o JOIN payments p ON p.order_id = o.id AND p.note IN ('Deposit', 'DP ditahan'))`

/**
 * Any product with a duration_min counts as a service, even one with 0; only null keeps it out.
 * The inner join drops lines that have no product.
 */
export const readServices = having('services', async (db, { from, to }) => ({
  'top-services': {
    'revenue of': [
      amounts(await loadServiceSales(db, from, to), 'key', 'revenue'),
      `SELECT product_id, SUM(value) FROM goods JOIN products p ON p.id = product_id
        WHERE p.duration_min IS NOT NULL GROUP BY 1`,
    ],
  },
}))

/**
 * Sales without a staff name stay in, gathered under an empty name, so the rows together still
 * cover all that was sold.
 */
export const readStaff = having('staffName', async (db, { from, to }) => ({
  'staff-performance': {
    'revenue of': [
      amounts(await loadStaffPerformance(db, from, to), 'name', 'revenue'),
      "SELECT COALESCE(staff_name, ''), SUM(kept) FROM sold GROUP BY 1",
    ],
  },
}))

/**
 * Deposits are grouped by the appointment's start, while those held are of all times and only of
 * BOOKED appointments. In the kept fee, the factor 1.0 forces a division with fractions: a refund
 * of 20000 on 50000 leaves 0.6 of the payment, where whole numbers would give 0 for the quotient
 * and leave all of it.
 */
export const readAppointments = having('appointments', async (db, { from, to }) => ({
  appointments: {
    'deposits of the': [
      amounts(await loadApptDp(db, from, to), 'status', 'deposit'),
      `SELECT status, SUM(deposit) FROM appointments WHERE ${inPeriod('start_at')} GROUP BY status`,
    ],
    // A fee is of the day on which it was kept, not of the appointment's: only of all times are they the same.
    'deposits ever kept': [
      apptDp(await loadApptDp(db, 0, Number.MAX_SAFE_INTEGER)).kept,
      `SELECT SUM(p.amount * (1 - o.refunded_amount * 1.0 / o.grand_total))
        FROM orders o JOIN payments p ON p.order_id = o.id AND p.note = 'DP ditahan'
        JOIN order_items i ON i.order_id = o.id AND i.name_snapshot IN ('Biaya tidak datang', 'Biaya pembatalan')`,
    ],
  },
  'dp-appointments': {
    held: [
      sumOf(heldFromAppointments(await loadHeldAppointments(db)), 'held'),
      "SELECT SUM(deposit - deposit_refunded) FROM appointments WHERE status = 'BOOKED'",
    ],
  },
}))

export const readWorkOrders = having('workOrders', async (db, range) => {
  const payments = await loadWorkPayments(db, range)
  const open = await loadOpenWorkOrders(db)
  // The query for this worth sets no limit of age, so the list has to hold every READY order for
  // the two to agree.
  const ready = unclaimedList(await listOpenWorkOrders(db), Date.now(), 7)
  // Open is defined by what it is not, so a status added later counts as open in both the worth
  // and the deposits held until it is named here.
  const isOpen = "status NOT IN ('PICKED_UP', 'CANCELED')"
  const held = `SELECT SUM(deposit - deposit_refunded) FROM work_orders WHERE ${isOpen}`
  // Each line is rounded before the sum. Two lines of 3333 at a quantity of 0.5 make 1667 each and
  // 3334 together, where rounding only the sum would give 3333.
  const worth = (which: string) => `SELECT SUM(ROUND(price * qty)) FROM work_order_items
    WHERE work_order_id IN (SELECT id FROM work_orders WHERE ${which})`
  // This begins with IN so that it can follow either id or order_id. It does not bear being turned
  // into NOT IN: one work order with a null order_id would then make the test match nothing.
  const settled = 'IN (SELECT order_id FROM work_orders)'
  return {
    'work-orders': { 'worth of the open': [sumOf(open, 'total'), worth(isOpen)] },
    'wo-unclaimed': { worth: [sumOf(ready, 'value'), worth("status = 'READY'")] },
    'dp-work-orders': { held: [sumOf(heldFromWorkOrders(open), 'held'), held] },
    'wo-payments': {
      'picked up': [sumOf(payments.rows, 'value'), `SELECT SUM(kept) FROM sold WHERE id ${settled}`],
      owed: [payments.owed, `SELECT SUM(balance_due) FROM debts WHERE id ${settled}`],
      'deposits held': [payments.held, held],
    },
    'wo-services': {
      'revenue of': [
        amounts(await loadServiceRows(db, range), 'key', 'revenue'),
        `SELECT COALESCE(product_id, 'custom:' || name_snapshot), SUM(value) FROM goods
          WHERE order_id ${settled} GROUP BY 1`,
      ],
    },
  }
})

export const readWorkshop = having('vehicles', async (db, range) => {
  // For a line without a product this test can give null instead of false. Where labour is wanted,
  // COALESCE turns the negated null into TRUE, so lines typed in by hand count as labour and not
  // as neither.
  const isPart = 'product_id IN (SELECT id FROM products WHERE track_stock = 1)'
  // Tax comes off labour but stays in parts: a value of 111000 with 11000 of tax inside adds
  // 100000 as labour and 111000 as a part. On a vehicle's work order all lines count, even without
  // a staff name. On other sales only labour with a named person does, as AND binds before OR.
  const mechanics = await loadMechanicRows(db, range)
  return {
    'bengkel-jasa': {
      'revenue of': [
        amounts(await loadJasaRows(db, range), 'key', 'revenue'),
        `SELECT COALESCE(product_id, 'custom:' || name_snapshot), SUM(value) FROM goods
          WHERE COALESCE(NOT ${isPart}, TRUE) GROUP BY 1`,
      ],
    },
    'bengkel-parts': {
      'revenue of': [
        amounts(await loadPartRows(db, range), 'key', 'revenue'),
        `SELECT product_id || ':' || COALESCE(variant_id, ''), SUM(value) FROM goods WHERE ${isPart} GROUP BY 1`,
      ],
    },
    'bengkel-mechanics': {
      'labour and parts of': [
        amounts(
          mechanics.map(({ name, jasa, parts }) => ({ name, revenue: jasa + parts })),
          'name',
          'revenue',
        ),
        `SELECT COALESCE(o.staff_name, ''), SUM(value - IIF(${isPart}, 0, tax_inside))
          FROM goods JOIN paid o ON o.id = order_id
          WHERE order_id IN (SELECT order_id FROM work_orders WHERE vehicle_id IS NOT NULL)
            OR o.staff_name <> '' AND COALESCE(NOT ${isPart}, TRUE) GROUP BY 1`,
      ],
    },
  }
})

export const readRentals = having('rentals', async (db, { from, to }) => {
  const fees = await loadRentalFees(db, from, to)
  // These rows serve two figures. The total takes in all rent, while the list of renters leaves
  // out rentals that have no customer.
  const earned = await loadEarnedRentals(db, from, to)
  const lost = await loadLossRows(db, from, to)
  // Joining on the product as well as the order picks out the lines for the rented thing itself,
  // so fees and other goods on the same sale do not count as rent.
  const rent = 'FROM goods g JOIN rentals r ON r.order_id = g.order_id AND r.product_id = g.product_id'
  // Here the product is left out of the join, because fees stand on lines of their own. They are
  // then told apart by how their name begins, so a change to those names in the shop's sales would
  // empty these figures.
  const returned = "goods g JOIN rentals r ON r.order_id = g.order_id AND r.status = 'RETURNED'"
  // A customer with several unpaid rentals counts once, and a sale without a customer not at all.
  // The count is set against both the loader's own number and the length of the list, so the two
  // must agree with each other too.
  const owing = `SELECT COUNT(DISTINCT o.customer_id) FROM paid o
    JOIN rentals r ON r.order_id = o.id AND r.status = 'RETURNED' WHERE o.balance_due > 0`
  // Kept deposits are scaled by the share of the sale that remains. The lost page takes a part of
  // them: sales whose first line is the fee for a rental that was not fetched, or whose rental is
  // LOST.
  return {
    'rental-income': { rent: [sumOf(earned, 'rent'), `SELECT SUM(ROUND(g.gross)) ${rent}`] },
    'rental-customers': {
      'rent of': [
        amounts(topRenters(earned).renters, 'key', 'rent'),
        `SELECT r.customer_id, SUM(ROUND(g.gross)) ${rent} WHERE r.customer_id IS NOT NULL GROUP BY 1`,
      ],
    },
    'rental-fees': {
      'late fees': [
        fees.lateFees,
        `SELECT SUM(gross) FROM ${returned} WHERE g.name_snapshot LIKE 'Denda telat%'`,
      ],
      damage: [fees.damage, `SELECT SUM(gross) FROM ${returned} WHERE g.name_snapshot LIKE 'Ganti rugi%'`],
      'customers who owe': [fees.debtCount, owing],
      'list of who owes': [debtors(await loadFeeRows(db, from, to)).length, owing],
    },
    'rental-deposits': {
      held: [
        sumOf(await loadOpenRentals(db), 'deposit'),
        "SELECT SUM(deposit_amount - deposit_refunded) FROM rentals WHERE status IN ('RESERVED', 'PICKED_UP', 'LATE')",
      ],
      kept: [
        depositOutcome(await loadClosedDeposits(db, from, to)).kept,
        `SELECT SUM(amount) FROM ${KEPT_DEPOSITS}`,
      ],
    },
    'rental-lost': {
      'deposits kept': [
        lossTotals(lost).kept,
        `SELECT SUM(amount) FROM ${KEPT_DEPOSITS} WHERE fee = 'Biaya sewa tidak diambil'
          OR order_id IN (SELECT order_id FROM rentals WHERE status = 'LOST')`,
      ],
    },
  }
})
