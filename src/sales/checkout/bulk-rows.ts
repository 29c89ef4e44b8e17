/**
 * One constant statement for any number of rows. It takes them as a JSON array of arrays, in the order of
 * the columns: a long cart costs one round trip, and the engine prepares the text once.
 */
export function insertRowsSql(table: string, columns: readonly string[]): string {
  const values = columns.map((_, index) => `value ->> ${index}`)
  return `INSERT INTO ${table} (${columns.join(', ')}) SELECT ${values.join(', ')} FROM json_each(?)`
}
