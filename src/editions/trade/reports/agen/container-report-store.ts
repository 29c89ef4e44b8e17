/*
 * Loads the rows behind the container reports. Loan figures come from single queries that bind the
 * period as ?1 and ?2, while sold lines go through `readSlicedRows` and are then grouped again, so
 * that a product found in several slices ends up as one row. Turnover joins both kinds with the
 * present stock of empties. The SQL texts are put together from shared pieces at the bottom, where
 * the pieces must come before the texts that use them.
 */
import type { Statements } from '../../../../core/database/database'
import type { DateRange } from '../../../../core/format/dates'
import { greatest, groupRows, mergeRows, sumOf } from '../../../../reports/frame/row-sums'
import { readSlicedRows } from '../../../../reports/frame/steady-reading'
import { NET_LINE_VALUE, PAID_LINES } from '../../../../reports/overview/sql-pieces'
import { listHolders } from '../../containers/container-loan-store'
import type { ContainerHolder } from '../../containers/container-loans'
import { CONTAINER_LABEL } from '../../sale/container-types'
import {
  type EmptiesRow,
  type LoanMoves,
  mergeTurnover,
  type RefillRow,
  type SwapRow,
  type TurnoverRow,
} from './container-figures'

interface DepositFigures {
  taken: number
  refunded: number
  forfeited: number
  /** Now, whatever the period. */
  held: number
}

interface ForfeitRow {
  id: string
  customerName: string
  name: string
  lostQty: number
  forfeited: number
  lostAt: number
}

/** Whoever has held containers the longest first, then by name. */
export async function loadHolders(db: Statements): Promise<ContainerHolder[]> {
  // The sort is stable, so holders with the same `since` stay in the order in which `listHolders`
  // gave them.
  return (await listHolders(db)).sort((a, b) => a.since - b.since)
}

/** A loan that came back in steps counts whole on the day of its last return. */
export async function loadTurnover(db: Statements, range: DateRange): Promise<TurnoverRow[]> {
  const loans = await db.getAll<LoanMoves>(TURNOVER_SQL, [range.from, range.to])
  const swaps = groupRows(
    await readSlicedRows<SwapRow>(db, range, SWAP_ROWS_SQL),
    (row) => row.productId,
  ).map(([productId, rows]) => ({ productId, name: productName(rows), swapQty: sumOf(rows, 'swapQty') }))
  // The order of the arguments decides the name: that of the loans wins over that of the swaps,
  // and both win over the present product name.
  return mergeTurnover(loans, swaps, await db.getAll<EmptiesRow>(EMPTIES_SQL))
}

export async function loadDeposit(db: Statements, { from, to }: DateRange): Promise<DepositFigures> {
  // An aggregate without GROUP BY gives one row even for an empty table, so the zeros below are a
  // fallback for the type.
  const figures = await db.getFirst<DepositFigures>(DEPOSIT_SQL, [from, to])
  return figures ?? { taken: 0, refunded: 0, forfeited: 0, held: 0 }
}

export function loadForfeits(db: Statements, { from, to }: DateRange): Promise<ForfeitRow[]> {
  return db.getAll<ForfeitRow>(FORFEIT_ROWS_SQL, [from, to])
}

/** One row for each product and mode. */
export async function loadRefillRows(db: Statements, range: DateRange): Promise<RefillRow[]> {
  const rows = await readSlicedRows<RefillRow>(db, range, REFILL_ROWS_SQL)
  // The joined key just tells the groups apart. Within a group `mergeRows` gets the same key for
  // all slices, so they collapse into one row with qty and revenue added up, and the name is then
  // set afresh.
  return groupRows(rows, ({ productId, mode }) => `${productId} ${mode}`).flatMap(([key, slices]) =>
    mergeRows(slices, () => key, ['qty', 'revenue']).map((row) => ({ ...row, name: productName(slices) })),
  )
}

/** A sold line names its mode too, which would be untrue of a row that counts both. */
function productName(lines: readonly { name: string }[]): string {
  // Slices can carry different snapshots of the name. Taking the greatest follows the
  // MAX(name_snapshot) of the SQL, and the mode label is cut off afterwards.
  const name = greatest(lines.map((line) => line.name)) ?? ''
  return Object.values(CONTAINER_LABEL).reduce((text, label) => text.replace(` · ${label}`, ''), name)
}

/**
 * The start counts and the end does not, so a moment equal to `to` belongs to the next period. A
 * NULL time fails the comparison, which leaves out loans that were not yet returned or lost.
 */
const inPeriod = (time: string) => `${time} >= ?1 AND ${time} < ?2`
/**
 * Each column filters on its own time, so one pass over the loans can count a loan as out in one
 * month and as returned in the next. TOTAL gives 0 where SUM would give NULL.
 */
const sumInPeriod = (column: string, time: string) => `TOTAL(${column}) FILTER (WHERE ${inPeriod(time)})`

/**
 * What is still owed back: of 50000 with 20000 refunded and 10000 forfeited, 20000 is open.
 */
const OPEN_DEPOSIT = 'deposit_amount - deposit_refunded - deposit_forfeited'
/**
 * Already holds its WHERE, so a further condition has to be added with AND.
 */
const LOANS = 'container_loans WHERE deleted_at IS NULL'

/**
 * Products without moves in the period come back with zeros, and `mergeTurnover` drops them unless
 * they have empties.
 */
const TURNOVER_SQL = `
  SELECT product_id AS productId, MAX(name_snapshot) AS name, ${sumInPeriod('qty_out', 'created_at')} AS outQty,
    ${sumInPeriod('qty_returned', 'returned_at')} AS returnedQty, ${sumInPeriod('lost_qty', 'lost_at')} AS lostQty
  FROM ${LOANS} GROUP BY product_id`

const EMPTIES_SQL = `
  SELECT id AS productId, name, empty_stock AS emptyStock FROM products
  WHERE returnable = 1 AND deleted_at IS NULL ORDER BY name`

const DEPOSIT_SQL = `
  SELECT ${sumInPeriod('deposit_amount', 'created_at')} AS taken,
    ${sumInPeriod('deposit_refunded', 'returned_at')} AS refunded,
    ${sumInPeriod('deposit_forfeited', 'lost_at')} AS forfeited, TOTAL(${OPEN_DEPOSIT}) AS held
  FROM ${LOANS}`

/**
 * The inner join leaves out a loss whose customer row no longer exists.
 */
const FORFEIT_ROWS_SQL = `
  SELECT l.id, c.name AS customerName, name_snapshot AS name, lost_qty AS lostQty,
    deposit_forfeited AS forfeited, lost_at AS lostAt
  FROM container_loans l JOIN customers c ON c.id = l.customer_id
  WHERE l.deleted_at IS NULL AND lost_qty > 0 AND ${inPeriod('lost_at')}
  ORDER BY deposit_forfeited DESC, lost_at DESC`

// Containers are whole on each line, as they were when they were sold.
const UNITS = 'SUM(ROUND(i.qty - i.refunded_qty))'

/**
 * `PAID_LINES` ends inside a WHERE, hence the AND. The unary plus keeps SQLite from choosing an
 * index on product_id for this condition.
 */
const PRODUCT_LINES = `${PAID_LINES} AND +i.product_id IS NOT NULL`

const SWAP_ROWS_SQL = `
  SELECT i.product_id AS productId, MAX(i.name_snapshot) AS name, ${UNITS} AS swapQty
  FROM ${PRODUCT_LINES} AND i.container_mode = 'SWAP' GROUP BY i.product_id`

const REFILL_ROWS_SQL = `
  SELECT i.product_id AS productId, MAX(i.name_snapshot) AS name, i.container_mode AS mode, ${UNITS} AS qty,
    TOTAL(${NET_LINE_VALUE}) AS revenue
  FROM ${PRODUCT_LINES} AND i.container_mode IS NOT NULL GROUP BY i.product_id, i.container_mode`
