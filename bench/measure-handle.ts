/*
 * Runs the same customer statements through the app's handle and on the bare engine in one worker,
 * and compares them for a read, an insert and a transaction of ten inserts. All three use one
 * database, which is filled first and grows with each insert.
 */
import { inTransaction } from '../src/core/database/database'
import { newId } from '../src/core/database/ids'
import type { SqlValue } from '../src/platform/sqlite/statement'
import { type BenchDatabase, openBenchDatabase } from './bench-database'
import { type Comparison, compare } from './compare'

const READ = 'SELECT * FROM customers WHERE id = ?'
const INSERT = 'INSERT INTO customers (id, name, phone, created_at, updated_at) VALUES (?, ?, ?, ?, ?)'

/** What the way through the handle costs, against the same statements on the bare engine. */
export async function measureHandle(): Promise<Record<'read' | 'insert' | 'transaction', Comparison>> {
  const bench = await openBenchDatabase('handle')
  const { db, bare } = bench
  const ids = await fill(bench, 1000)
  let step = 0
  // Walks round the ids, starting at the second: with 1000 of them, step 1000 is back at index 0.
  // Both sides draw from the same walk.
  const nextId = () => ids[++step % ids.length] ?? ''

  const read = await compare(
    () => db.getFirst(READ, [nextId()]),
    () => bare([{ sql: READ, params: [nextId()] }]),
    { times: 100 },
  )
  const insert = await compare(
    () => db.run(INSERT, newRow()),
    () => bare([{ sql: INSERT, params: newRow() }]),
    { times: 10 },
  )
  // The handle's side waits for each insert before the next, while the bare side sends its twelve
  // statements in one message, so the round trips are part of the difference.
  const transaction = await compare(
    () =>
      inTransaction(db, async (tx) => {
        for (let row = 0; row < 10; row++) await tx.run(INSERT, newRow())
      }),
    () =>
      bare([
        { sql: 'BEGIN EXCLUSIVE', params: [] },
        ...Array.from({ length: 10 }, () => ({ sql: INSERT, params: newRow() })),
        { sql: 'COMMIT', params: [] },
      ]),
    { times: 10 },
  )
  await bench.close()
  return { read, insert, transaction }
}

/**
 * One transaction around all rows saves a commit for each.
 */
async function fill({ bare }: BenchDatabase, count: number): Promise<string[]> {
  const rows = Array.from({ length: count }, newRow)
  await bare([
    { sql: 'BEGIN', params: [] },
    ...rows.map((params) => ({ sql: INSERT, params })),
    { sql: 'COMMIT', params: [] },
  ])
  return rows.map(([id]) => String(id))
}

const newRow = (): SqlValue[] => [newId(), 'Ibu Sari', '628123456789', Date.now(), Date.now()]
