import type { Statements } from '../core/database/database'
import { newId } from '../core/database/ids'
import type { SqlValue } from '../platform/sqlite/statement'

export type Row = Readonly<Record<string, SqlValue>>

export interface DemoCategory {
  key: string
  name: string
}

export interface DemoCustomer {
  key: string
  name: string
  phone: string | null
  address?: string | null
}

/**
 * Writes a row under a new id, unless it brings one, and gives the id. Seeders write rows themselves, as the
 * stores would date them today. The table and the columns are names from the code, never outside input.
 */
export async function insertRow(tx: Statements, table: string, row: Row): Promise<string> {
  const whole = { id: newId(), ...row }
  const columns = Object.keys(whole)
  await tx.run(
    `INSERT INTO ${table} (${columns.join(', ')}) VALUES (${columns.map(() => '?').join(', ')})`,
    Object.values(whole),
  )
  return whole.id
}

/** The columns of a row that was made at that time and never changed. */
export const madeAt = (at: number) => ({ created_at: at, updated_at: at })

/** Writes one row for each record, in order, and gives their ids by the records' keys. */
export async function insertKeyed<Entry extends { key: string }>(
  tx: Statements,
  table: string,
  entries: readonly Entry[],
  rowOf: (entry: Entry, index: number) => Row,
): Promise<Map<string, string>> {
  const ids = new Map<string, string>()
  for (const [index, entry] of entries.entries())
    ids.set(entry.key, await insertRow(tx, table, rowOf(entry, index)))
  return ids
}

export function insertCategories(tx: Statements, categories: readonly DemoCategory[], at: number) {
  return insertKeyed(tx, 'categories', categories, ({ name }, index) => ({
    name,
    sort: index + 1,
    ...madeAt(at),
  }))
}

export function insertCustomers(tx: Statements, customers: readonly DemoCustomer[], at: number) {
  return insertKeyed(tx, 'customers', customers, ({ name, phone, address = null }) => ({
    name,
    phone,
    address,
    ...madeAt(at),
  }))
}
