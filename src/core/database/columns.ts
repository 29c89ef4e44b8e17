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

/** For many rows at once there is `insertRows`. */
export async function insertColumns(db: Statements, table: string, columns: Columns): Promise<void> {
  await db.run(
    `INSERT INTO ${table} (${namesOf(columns)}) VALUES (${marksFor(columns)})`,
    Object.values(columns),
  )
}

/** Inserts a row behind all others, in a table whose order is its column `sort`. */
export async function insertLast(db: Statements, table: string, columns: Columns): Promise<void> {
  await db.run(
    `INSERT INTO ${table} (${namesOf(columns)}, sort)
     SELECT ${marksFor(columns)}, COALESCE(MAX(sort), 0) + 1 FROM ${table}`,
    Object.values(columns),
  )
}

/** Changes the row that has this key, or inserts it; `madeOnce` is for a new row alone. */
export async function upsertColumns(
  db: Statements,
  table: string,
  key: Columns,
  columns: Columns,
  madeOnce: Columns,
): Promise<void> {
  const row = { ...key, ...columns, ...madeOnce }
  const changes = Object.keys(columns).map((name) => `${name} = excluded.${name}`)
  await db.run(
    `INSERT INTO ${table} (${namesOf(row)}) VALUES (${marksFor(row)})
     ON CONFLICT (${namesOf(key)}) DO UPDATE SET ${changes.join(', ')}`,
    Object.values(row),
  )
}

/**
 * Changes the row with that id, or the rows that have these values; `changes` is 0 where there is none, or only
 * a deleted one.
 */
export function updateColumns(
  db: Statements,
  table: string,
  row: string | Readonly<Record<string, string | number>>,
  columns: Columns,
) {
  const known = typeof row === 'string' ? { id: row } : row
  const values = Object.keys(columns).map((name) => `${name} = ?`)
  const conditions = [...Object.keys(known).map((name) => `${name} = ?`), 'deleted_at IS NULL']
  return db.run(`UPDATE ${table} SET ${values.join(', ')} WHERE ${conditions.join(' AND ')}`, [
    ...Object.values(columns),
    ...Object.values(known),
  ])
}

function namesOf(columns: Columns): string {
  return Object.keys(columns).join(', ')
}

function marksFor(columns: Columns): string {
  return Object.keys(columns)
    .map(() => '?')
    .join(', ')
}
