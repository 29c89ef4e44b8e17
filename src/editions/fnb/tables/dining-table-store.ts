/*
 * Reads and writes the dining tables and guards those that an open bill still names. Bills point
 * to a table by its label and not by its id, so a rename or a delete would cut the tie. Both
 * therefore look through the open bills first, inside the transaction that writes, and throw a
 * TableBillError when one is found.
 */
import { insertLast, updateColumns } from '../../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../../core/database/database'
import { newId } from '../../../core/database/ids'
import { listOpenTables } from '../bills/table-bill-store'
import type { OpenTableBill } from '../bills/table-strip'
import { TableBillError } from '../sale/table-bill-error'
import { compareLabels, normalizeTableLabel, sameTable } from '../sale/table-labels'
import { type DiningTable, openBillOn } from './dining-tables'

/** In the order a person counts them. */
export async function listDiningTables(db: Statements, { activeOnly = false } = {}): Promise<DiningTable[]> {
  const rows = await db.getAll<TableRow>(`${LIVE_TABLES} ${activeOnly ? 'AND is_active = 1' : ''}`)
  // Sorted here because plain text order in SQL would put "Meja 10" before "Meja 2".
  return rows.map(tableOf).sort((a, b) => compareLabels(a.name, b.name))
}

export async function getDiningTable(db: Statements, id: string): Promise<DiningTable | null> {
  const row = await db.getFirst<TableRow>(`${LIVE_TABLES} AND id = ?`, [id])
  return row && tableOf(row)
}

/** What a picker is made of: the active tables, and the bills that sit on some of them. */
export async function loadPickable(
  db: Statements,
): Promise<{ tables: DiningTable[]; bills: OpenTableBill[] }> {
  const [tables, bills] = await Promise.all([listDiningTables(db, { activeOnly: true }), listOpenTables(db)])
  return { tables, bills }
}

/** Takes values that have passed the form. A table under an open bill keeps its name. */
export function saveDiningTable(
  db: ShopDatabase,
  id: string | null,
  values: Omit<DiningTable, 'id'>,
): Promise<string> {
  const name = normalizeTableLabel(values.name)
  const columns = { name, seats: values.seats, is_active: Number(values.active), updated_at: Date.now() }
  return inTransaction(db, async (tx) => {
    if (id === null) {
      const created = newId()
      await insertLast(tx, 'dining_tables', { id: created, ...columns, created_at: columns.updated_at })
      return created
    }
    const stored = await tx.getFirst<{ name: string }>('SELECT name FROM dining_tables WHERE id = ?', [id])
    // The old name is checked, as that is what bills carry. Case does not count: "Meja 3" may
    // become "MEJA 3" under an open bill, but not "Meja 30".
    if (stored && !sameTable(stored.name, name)) await checkUnused(tx, stored.name)
    await updateColumns(tx, 'dining_tables', id, columns)
    return id
  })
}

export function deleteDiningTable(db: ShopDatabase, id: string): Promise<void> {
  return inTransaction(db, async (tx) => {
    const table = await getDiningTable(tx, id)
    // A deleted table is not found either, so a second delete ends quietly and keeps the first
    // deletion time.
    if (!table) return
    await checkUnused(tx, table.name)
    // The row stays and is only marked; LIVE_TABLES leaves it out from then on.
    await tx.run('UPDATE dining_tables SET deleted_at = ?1, updated_at = ?1 WHERE id = ?2', [Date.now(), id])
  })
}

async function checkUnused(tx: Statements, name: string): Promise<void> {
  if (await openBillOnTable(tx, name)) throw new TableBillError('in-use', name)
}

async function openBillOnTable(db: Statements, name: string): Promise<OpenTableBill | null> {
  return openBillOn(name, await listOpenTables(db))
}

/**
 * The database holds the flag as 0 or 1; tableOf turns it into a boolean.
 */
type TableRow = Omit<DiningTable, 'active'> & { active: number }

const tableOf = (row: TableRow): DiningTable => ({ ...row, active: row.active === 1 })

/**
 * Ends inside its WHERE clause, so callers can add conditions with AND.
 */
const LIVE_TABLES = 'SELECT id, name, seats, is_active AS active FROM dining_tables WHERE deleted_at IS NULL'
