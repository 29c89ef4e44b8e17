/*
 * Reads the stock movements of a period, joined with the names of product, variant and user. A
 * full read goes through slices of the period; the brief one slices everything but sales and
 * fetches the newest sales with a limit. Both end in the same sort, newest first.
 */
import type { Statements } from '../../../core/database/database'
import { readSlicedRows } from '../../frame/steady-reading'

export interface MovementRow {
  id: string
  name: string
  unit: string
  type: 'SALE' | 'IN' | 'ADJUST' | 'CANCEL' | 'REFUND'
  /** Signed. */
  qty: number
  unitCost: number | null
  supplier: string | null
  note: string | null
  at: number
  /** The user's name. */
  by: string | null
}

/** Every change of stock in the period, newest first. */
export async function loadMovements(db: Statements, from: number, to: number): Promise<MovementRow[]> {
  const rows = await readSlicedRows<MovementRow>(db, { from, to }, MOVEMENTS_SQL, [], TIMES)
  return rows.sort(newestFirst)
}

/** The same with only so many of the newest sales, of which a year has a hundred thousand. */
export async function loadMovementsInBrief(
  db: Statements,
  from: number,
  to: number,
  saleLimit: number,
): Promise<MovementRow[]> {
  const others = await readSlicedRows<MovementRow>(
    db,
    { from, to },
    `${MOVEMENTS_SQL} AND m.type <> 'SALE'`,
    [],
    `${TIMES} WHERE type <> 'SALE'`,
  )
  // Sorted in the database because the limit must cut off the oldest sales.
  const sales = await db.getAll<MovementRow>(
    `${MOVEMENTS_SQL} AND m.type = 'SALE' ORDER BY m.created_at DESC, m.id DESC LIMIT ?`,
    [from, to, saleLimit],
  )
  return [...others, ...sales].sort(newestFirst)
}

/**
 * Movements of the same moment are ordered by id, descending, as in the query for the sales.
 */
const newestFirst = (a: MovementRow, b: MovementRow) => b.at - a.at || (a.id < b.id ? 1 : -1)

const TIMES = 'SELECT created_at AS at FROM stock_movements'

/**
 * Ends in its conditions so that callers can append more with AND. The left joins keep movements
 * without a variant or user.
 */
const MOVEMENTS_SQL = `
  SELECT m.id, p.name || COALESCE(' · ' || v.name, '') AS name, p.unit, m.type, m.qty_delta AS qty,
    m.unit_cost AS unitCost, m.supplier, m.note, m.created_at AS at, u.name AS "by"
  FROM stock_movements m CROSS JOIN products p ON p.id = m.product_id
    LEFT JOIN product_variants v ON v.id = m.variant_id LEFT JOIN users u ON u.id = m.user_id
  WHERE m.created_at >= ? AND m.created_at < ?`
