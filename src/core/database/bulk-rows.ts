import type { SqlValue } from '../../platform/sqlite/statement'
import type { Columns } from './columns'
import type { Statements } from './database'

/** Inserts any number of rows; those with the same columns share a statement. */
export async function insertRows(tx: Statements, table: string, rows: readonly Columns[]): Promise<void> {
  await sendRows(tx, rows, (columns) => {
    const values = columns.map((_, index) => `value ->> ${index}`)
    return `INSERT INTO ${table} (${columns.join(', ')}) SELECT ${values.join(', ')} FROM json_each(?)`
  })
}

/** Changes any number of rows, each found by its `id` and named once. Columns left out stay as they are. */
export async function updateRows(
  tx: Statements,
  table: string,
  rows: readonly (Columns & { id: string })[],
): Promise<void> {
  await sendRows(tx, rows, (columns) => {
    const values = columns.map((column, index) => `${column} = given.value ->> ${index}`)
    return `UPDATE ${table} SET ${values.filter((_, index) => columns[index] !== 'id').join(', ')}
      FROM json_each(?) AS given WHERE ${table}.id = given.value ->> ${columns.indexOf('id')}`
  })
}

/**
 * The rows go as a JSON array of arrays: a long cart costs one round trip, and the engine prepares the same text
 * for any number of them.
 */
async function sendRows(
  tx: Statements,
  rows: readonly Columns[],
  sqlOf: (columns: readonly string[]) => string,
): Promise<void> {
  const byColumns = new Map<string, SqlValue[][]>()
  for (const row of rows) {
    const columns = Object.keys(row).join()
    const alike = byColumns.get(columns) ?? []
    byColumns.set(columns, alike)
    alike.push(Object.values(row))
  }
  for (const [columns, alike] of byColumns) await tx.run(sqlOf(columns.split(',')), [JSON.stringify(alike)])
}
