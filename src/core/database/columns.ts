import type { SqlValue } from '../../platform/sqlite/statement'
import type { Statements } from './database'

/** Values by the name of their column. Tables and columns are names from the code, never outside input. */
export type Columns = Readonly<Record<string, SqlValue>>

export async function insertColumns(db: Statements, table: string, columns: Columns): Promise<void> {
  const names = Object.keys(columns)
  await db.run(
    `INSERT INTO ${table} (${names.join(', ')}) VALUES (${names.map(() => '?').join(', ')})`,
    Object.values(columns),
  )
}

/** "name = ?, price = ?", for an update whose parameters begin with the values. */
export function assignmentsOf(columns: Columns): string {
  return Object.keys(columns)
    .map((name) => `${name} = ?`)
    .join(', ')
}
