/** Puts the rows of slices together. Round, sort and cut afterwards, never in a slice. */

export function sumOf<Field extends string>(rows: readonly Record<Field, number>[], field: Field): number {
  return rows.reduce((sum, row) => sum + row[field], 0)
}

/** The rows by their key, in the order in which the keys first appear. */
export function groupRows<Row, Key>(rows: readonly Row[], keyOf: (row: Row) => Key): [Key, Row[]][] {
  const groups = new Map<Key, Row[]>()
  for (const row of rows) {
    const key = keyOf(row)
    const group = groups.get(key)
    if (group) group.push(row)
    else groups.set(key, [row])
  }
  return [...groups]
}

/** One row for each key: the first that has it, with the named fields summed over all that have it. */
export function mergeRows<Row extends Record<Field, number>, Field extends string>(
  rows: readonly Row[],
  keyOf: (row: Row) => unknown,
  fields: readonly Field[],
): Row[] {
  const merged = new Map<unknown, Row>()
  for (const row of rows) {
    const key = keyOf(row)
    const sums: Record<Field, number> | undefined = merged.get(key)
    if (!sums) merged.set(key, { ...row })
    else for (const field of fields) sums[field] += row[field]
  }
  return [...merged.values()]
}

/** To whole rupiah. A half goes up in whatever order its fractions were added, so that reports agree. */
export const roundSum = (sum: number) => Math.round(sum + 1e-5)

/** The last in the order of their characters, as the engine's `MAX` takes it. */
export const greatest = (texts: string[]) => texts.sort().at(-1)
