import type { SqlValue } from '../../platform/sqlite/statement'
import type { Statements } from './database'

/** Values by the name of their column. Tables and columns are names from the code, never outside input. */
export type Columns = Readonly<Record<string, SqlValue>>

/**
 * The fields of a record by their columns. Where `names` has to know every field, one that is added later does
 * not compile until it has its column.
 */
export function columnsOf<Field extends string>(
  names: Readonly<Record<Field, string>>,
  record: Readonly<Record<Field, SqlValue | boolean>>,
): Columns {
  const columns: Record<string, SqlValue> = {}
  for (const field in names) {
    const value = record[field]
    columns[names[field]] = typeof value === 'boolean' ? Number(value) : value
  }
  return columns
}

export async function insertColumns(db: Statements, table: string, columns: Columns): Promise<void> {
  const names = Object.keys(columns)
  await db.run(
    `INSERT INTO ${table} (${names.join(', ')}) VALUES (${names.map(() => '?').join(', ')})`,
    Object.values(columns),
  )
}

/** Changes the row with that id; `changes` is 0 where there is none, or only a deleted one. */
export function updateColumns(db: Statements, table: string, id: string, columns: Columns) {
  return db.run(`UPDATE ${table} SET ${assignmentsOf(columns)} WHERE id = ? AND deleted_at IS NULL`, [
    ...Object.values(columns),
    id,
  ])
}

/** "name = ?, price = ?", for an update whose parameters begin with the values. */
export function assignmentsOf(columns: Columns): string {
  return Object.keys(columns)
    .map((name) => `${name} = ?`)
    .join(', ')
}
