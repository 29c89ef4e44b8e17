/*
 * Reads what was sold and what went to the kitchen: dishes by hour, add-ons, items per day and
 * tickets. The queries run over the period slice by slice, so one dish, day or table can come back
 * in several partial rows. Each loader merges these by key, and only then rounds, filters or
 * sorts. Sales go by the time of payment and without refunded quantities; tickets go by the time
 * they were sent.
 */
import { sharedName } from '../../../catalog/products/line-name'
import { roundQty } from '../../../catalog/products/quantities'
import type { Statements } from '../../../core/database/database'
import { mergeRows } from '../../../reports/frame/row-sums'
import { eachSliceRows, readSlicedRows } from '../../../reports/frame/steady-reading'
import {
  localDay,
  localHour,
  NET_LINE_VALUE,
  PAID_IN_WINDOW,
  PAID_LINES,
} from '../../../reports/overview/sql-pieces'
import { byteOrder, mergeNamed } from './slice-rows'

export interface MenuHourRow {
  hour: number
  /** One for all variants and units of a product. */
  key: string
  name: string
  qty: number
  revenue: number
}

interface AddonSalesRow {
  name: string
  /** Of orders. */
  n: number
  qty: number
  /** Before the order's discount. */
  revenue: number
}

interface ItemsDayRow {
  day: number
  items: number
}

interface TicketDayRow extends ItemsDayRow {
  n: number
  followups: number
}

interface TicketTableRow {
  label: string
  n: number
}

/**
 * The query also groups by name, so a dish with two names gives two rows for an hour even within
 * one slice. Merging by hour and key adds them up and keeps the shared part of the names.
 */
export async function loadMenuHourRows(db: Statements, from: number, to: number, offsetMs: number) {
  const slices = eachSliceRows<MenuHourRow>(db, { from, to }, MENU_HOUR_SQL, [offsetMs])
  const rows = await mergeNamed(
    slices,
    ({ hour, key }) => `${hour}:${key}`,
    'name',
    ['qty', 'revenue'],
    sharedName,
  )
  return rows.filter(isSold)
}

/** The most ordered first. */
export async function loadAddonRows(db: Statements, from: number, to: number): Promise<AddonSalesRow[]> {
  const slices = eachSliceRows<AddonSalesRow & Keyed>(db, { from, to }, ADDON_SQL)
  // Orders are counted distinct within a slice, and the counts of the slices are then added.
  const rows = await mergeNamed(slices, ({ key }) => key, 'name', ['n', 'qty', 'revenue'])
  return rows
    .filter(isSold)
    .map((row) => ({ ...row, qty: roundQty(row.qty) }))
    .sort((a, b) => b.qty - a.qty || b.revenue - a.revenue || byteOrder(a.name, b.name))
}

export async function loadItemsPerDay(db: Statements, from: number, to: number, offsetMs: number) {
  const rows = await readSlicedRows<ItemsDayRow>(db, { from, to }, ITEMS_DAY_SQL, [offsetMs])
  return mergeRows(rows, ({ day }) => day, ['items'])
}

/** A ticket counts whatever became of its bill. */
export async function loadTicketDays(db: Statements, from: number, to: number, offsetMs: number) {
  // Tickets have a time of their own, so `TICKET_TIMES` is passed along for the slicing. A
  // follow-up is a ticket later than the first one of its order, and that first one is looked up
  // among all tickets, not just those of the period.
  const rows = await readSlicedRows<TicketDayRow>(db, { from, to }, TICKET_DAY_SQL, [offsetMs], TICKET_TIMES)
  const days = mergeRows(rows, ({ day }) => day, ['n', 'followups', 'items'])
  return days.map((day) => ({ ...day, items: roundQty(day.items) }))
}

/** The busiest first. */
export async function loadTicketTables(db: Statements, from: number, to: number): Promise<TicketTableRow[]> {
  const slices = eachSliceRows<TicketTableRow & Keyed>(db, { from, to }, TICKET_TABLE_SQL, [], TICKET_TIMES)
  const rows = await mergeNamed(slices, ({ key }) => key, 'label', ['n'])
  return rows.sort((a, b) => b.n - a.n || byteOrder(a.label, b.label))
}

type Keyed = { key: string }

/**
 * Rounding first keeps a tiny remainder of fractional quantities from passing as a sale.
 */
const isSold = ({ qty }: { qty: number }) => roundQty(qty) > 0

/**
 * The brackets matter where this is multiplied: 2 add-ons on 3 dishes with 1 refunded give 2 × (3
 * - 1) = 4, not 2 × 3 - 1 = 5.
 */
const KEPT_QTY = '(i.qty - i.refunded_qty)'

/**
 * A line without a product gets its name as key; the prefix keeps that apart from the product ids.
 */
const MENU_HOUR_SQL = `
  SELECT ${localHour('o.paid_at')} AS hour, COALESCE(i.product_id, 'custom:' || i.name_snapshot) AS key,
    i.name_snapshot AS name, TOTAL(${KEPT_QTY}) AS qty, TOTAL(${NET_LINE_VALUE}) AS revenue
  FROM ${PAID_LINES} GROUP BY 1, 2, 3`

/**
 * Add-ons are matched by name, regardless of spaces around it and of ASCII capitals; MAX picks one
 * spelling to show.
 */
const ADDON_SQL = `
  SELECT LOWER(TRIM(a.name_snapshot)) AS key, MAX(a.name_snapshot) AS name, COUNT(DISTINCT o.id) AS n,
    TOTAL(a.qty * ${KEPT_QTY}) AS qty, TOTAL(a.price_snapshot * a.qty * ${KEPT_QTY}) AS revenue
  FROM orders o CROSS JOIN order_items i ON i.order_id = o.id
    CROSS JOIN order_item_addons a ON a.order_item_id = i.id
  WHERE ${PAID_IN_WINDOW} GROUP BY 1`

const ITEMS_DAY_SQL = `
  SELECT ${localDay('o.paid_at')} AS day, TOTAL(${KEPT_QTY}) AS items FROM ${PAID_LINES} GROUP BY 1 ORDER BY 1`

const TICKET_TIMES = 'SELECT sent_at AS at FROM kitchen_tickets'
/**
 * The end is excluded, so a ticket on the border of two slices counts once.
 */
const SENT_IN_WINDOW = 'kitchen_tickets k WHERE k.sent_at >= ? AND k.sent_at < ?'

// A damaged ticket counts, with no items.
const TICKET_DAY_SQL = `
  SELECT ${localDay('k.sent_at')} AS day, COUNT(*) AS n,
    TOTAL(k.sent_at > (SELECT MIN(f.sent_at) FROM kitchen_tickets f WHERE f.order_id = k.order_id)) AS followups,
    TOTAL((SELECT TOTAL(e.value ->> '$.qty') FROM json_each(IIF(json_valid(k.items), k.items, '[]')) e
      WHERE e.type = 'object')) AS items
  FROM ${SENT_IN_WINDOW} GROUP BY 1 ORDER BY 1`

/**
 * Comparing a NULL label with '' gives NULL, so tickets without a table drop out along with those
 * whose label is blank.
 */
const TICKET_TABLE_SQL = `
  SELECT LOWER(TRIM(k.table_label)) AS key, MAX(TRIM(k.table_label)) AS label, COUNT(*) AS n
  FROM ${SENT_IN_WINDOW} AND TRIM(k.table_label) <> '' GROUP BY 1`
