import { createShopDatabase, type ShopDatabase } from '../src/core/database/database'
import { finishDatabase, initDatabase } from '../src/core/shop/start-up'
import { startEngine } from '../src/platform/sqlite/shop-file'
import type { SqlValue } from '../src/platform/sqlite/statement'

export interface BareStatement {
  sql: string
  params: readonly SqlValue[]
}

/** Statements for the bare engine, all in one message. */
export interface BareCall {
  kind: 'bare'
  id: number
  statements: readonly BareStatement[]
}

export interface BenchDatabase {
  db: ShopDatabase
  /** Runs the statements on the bare engine in the same worker and waits for their rows. */
  bare(statements: readonly BareStatement[]): Promise<unknown>
  /** Runs the task and gives every statement that it sent. */
  record(task: () => Promise<unknown>): Promise<BareStatement[]>
  close(): Promise<void>
}

/** A shop's file, behind the app's own handle and open to bare statements too. */
export async function openBenchDatabase(name: string): Promise<BenchDatabase> {
  const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' })
  const connection = startEngine(worker).open(name)
  let record: BareStatement[] | undefined
  const db = createShopDatabase({
    ...connection,
    send(request) {
      if ('sql' in request)
        record?.push({ sql: request.sql, params: 'params' in request ? request.params : [] })
      return connection.send(request)
    },
  })
  await initDatabase(db)
  await finishDatabase(db)

  const waiting = new Map<number, { resolve(rows: unknown): void; reject(error: unknown): void }>()
  // Counted downwards, as the app's own calls are counted up from 1.
  let lastId = 0
  worker.addEventListener('message', ({ data }) => {
    waiting.get(data.id)?.resolve(data.rows)
    waiting.delete(data.id)
  })
  worker.addEventListener('error', ({ message }) => {
    for (const caller of waiting.values()) caller.reject(new Error(message))
  })
  return {
    db,
    bare(statements) {
      const call: BareCall = { kind: 'bare', id: --lastId, statements }
      return new Promise((resolve, reject) => {
        waiting.set(call.id, { resolve, reject })
        worker.postMessage(call)
      })
    },
    async record(task) {
      const statements: BareStatement[] = []
      record = statements
      await task()
      record = undefined
      return statements
    },
    close: () => connection.close(),
  }
}
