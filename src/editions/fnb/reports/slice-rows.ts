/** The order of texts in the database. */
export const byteOrder = (a: string, b: string) => Number(a > b) - Number(a < b)

/**
 * `mergeRows` for rows whose names may differ: `joinNames` says what stays, by itself the greatest, as `MAX` keeps it.
 * Each slice is added as it comes: a year of dishes by the hour, merged in one go, would hold up the screen.
 */
export async function mergeNamed<
  Row extends Record<Name, string> & Record<Field, number>,
  Name extends string,
  Field extends string,
>(
  slices: AsyncIterable<Row[]>,
  keyOf: (row: Row) => unknown,
  name: Name,
  fields: readonly Field[],
  joinNames = (a: string, b: string) => (a > b ? a : b),
): Promise<Row[]> {
  const merged = new Map<unknown, Row>()
  for await (const rows of slices) {
    for (const row of rows) {
      const key = keyOf(row)
      const kept = merged.get(key)
      if (!kept) {
        merged.set(key, row)
        continue
      }
      const sums: Record<Field, number> = kept
      const names: Record<Name, string> = kept
      for (const field of fields) sums[field] += row[field]
      names[name] = joinNames(names[name], row[name])
    }
  }
  return [...merged.values()]
}
