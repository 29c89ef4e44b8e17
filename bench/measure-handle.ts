import { inTransaction, type SqlValue } from '../src/core/database'
import { newId } from '../src/core/ids'
import { type BenchDatabase, openBenchDatabase } from './bench-database'
import { type Comparison, compare } from './compare'

const READ = 'SELECT * FROM customers WHERE id = ?'
const INSERT = 'INSERT INTO customers (id, name, phone, created_at, updated_at) VALUES (?, ?, ?, ?, ?)'

/** What the way through the handle costs, against the same statements on the bare engine. */
export async function measureHandle(): Promise<Record<'read' | 'insert' | 'transaction', Comparison>> {
  const bench = await openBenchDatabase('handle.db')
  const { db, bare } = bench
  const ids = await fill(bench, 1000)
  const idAt = (step: number) => ids[(step * 7) % ids.length] ?? ''

  const read = await compare(
    60,
    () => repeat(100, (step) => db.getFirst(READ, [idAt(step)])),
    () => repeat(100, (step) => bare([{ sql: READ, params: [idAt(step)] }])),
  )
  const insert = await compare(
    60,
    () => repeat(10, () => db.run(INSERT, newRow())),
    () => repeat(10, () => bare([{ sql: INSERT, params: newRow() }])),
  )
  const transaction = await compare(
    60,
    () => repeat(10, () => inTransaction(db, (tx) => repeat(10, () => tx.run(INSERT, newRow())))),
    () =>
      repeat(10, () =>
        bare([
          { sql: 'BEGIN EXCLUSIVE', params: [] },
          ...Array.from({ length: 10 }, () => ({ sql: INSERT, params: newRow() })),
          { sql: 'COMMIT', params: [] },
        ]),
      ),
  )
  await bench.close()
  return { read, insert, transaction }
}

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

async function repeat(times: number, work: (step: number) => Promise<unknown>): Promise<void> {
  for (let step = 0; step < times; step++) await work(step)
}
