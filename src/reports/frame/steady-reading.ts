import type { Statements } from '../../core/database/database'
import type { DateRange } from '../../core/format/dates'
import type { SqlValue } from '../../platform/sqlite/statement'

/**
 * How reports read: outside transactions and one statement after the other, so that a sale waits for one of
 * them at most. A loader runs in `readSteadily`; what grows with the period it reads through `readSlices`.
 */

/** So many records are summed in a moment, also on a slow phone. */
export const SLICE_SIZE = 1000

const IDS_AT_ONCE = 200

const MAX_READINGS = 3

const SALE_TIMES = "SELECT paid_at AS at FROM orders WHERE status = 'PAID'"

/** Reads again when something was written meanwhile. A shop that never rests gets the last reading. */
export async function readSteadily<T>(db: Statements, read: () => Promise<T>): Promise<T> {
  let before = await countChanges(db)
  for (let reading = 1; ; reading++) {
    const result = await read()
    const after = await countChanges(db)
    if (after === before || reading === MAX_READINGS) return result
    before = after
  }
}

/**
 * Reads a period in slices without gap or overlap, oldest first. Each is read steadily by itself: where the
 * whole period finds no quiet moment, a sale is still in all figures of its slice or in none.
 * `times` selects, as `at`, the indexed time of the records that are many.
 */
export async function readSlices<T>(
  db: Statements,
  range: DateRange,
  readSlice: (slice: DateRange) => Promise<T>,
  times = SALE_TIMES,
): Promise<T[]> {
  const results: T[] = []
  for await (const result of eachSlice(db, range, readSlice, times)) results.push(result)
  return results
}

/** The same, for slices too large to keep: each is handed over before the next is read. */
export async function* eachSlice<T>(
  db: Statements,
  range: DateRange,
  readSlice: (slice: DateRange) => Promise<T>,
  times = SALE_TIMES,
): AsyncGenerator<T> {
  for (let from = range.from; from < range.to; ) {
    const next = await db.getFirst<{ at: number }>(
      `SELECT at FROM (${times}) WHERE at > ? AND at < ? ORDER BY at LIMIT 1 OFFSET ${SLICE_SIZE}`,
      [from, range.to],
    )
    const slice = { from, to: next?.at ?? range.to }
    yield await readSteadily(db, () => readSlice(slice))
    from = slice.to
  }
}

/**
 * The rows of one statement from all slices. Its last two parameters are the slice's from and to; `params`
 * stand before them.
 */
export async function readSlicedRows<Row>(
  db: Statements,
  range: DateRange,
  sql: string,
  params: readonly SqlValue[] = [],
  times = SALE_TIMES,
): Promise<Row[]> {
  const slices: Row[][] = []
  for await (const rows of eachSliceRows<Row>(db, range, sql, params, times)) slices.push(rows)
  return slices.flat()
}

/** The same rows, handed over slice by slice. */
export function eachSliceRows<Row>(
  db: Statements,
  range: DateRange,
  sql: string,
  params: readonly SqlValue[] = [],
  times = SALE_TIMES,
): AsyncGenerator<Row[]> {
  return eachSlice(db, range, ({ from, to }) => db.getAll<Row>(sql, [...params, from, to]), times)
}

/**
 * Reads the history of many products or customers, a few of them at a time. The statement takes their ids as
 * its first parameter, through `json_each`.
 */
export async function readByIds<Row>(
  db: Statements,
  ids: readonly string[],
  sql: string,
  params: readonly SqlValue[] = [],
): Promise<Row[]> {
  const rows: Row[] = []
  for (let start = 0; start < ids.length; start += IDS_AT_ONCE) {
    const some = JSON.stringify(ids.slice(start, start + IDS_AT_ONCE))
    rows.push(...(await db.getAll<Row>(sql, [some, ...params])))
  }
  return rows
}

/** The engine's own count of changed rows: it takes its turn between the statements that it speaks of. */
async function countChanges(db: Statements): Promise<number | undefined> {
  return (await db.getFirst<{ changes: number }>('SELECT total_changes() AS changes'))?.changes
}
