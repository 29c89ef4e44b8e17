import { oneAtATime } from '../../platform/one-at-a-time'
import type { SqlConnection } from '../../platform/sqlite/connection'
import type { SqlResult, StatementRequest } from '../../platform/sqlite/engine'
import type { SqlValue } from '../../platform/sqlite/statement'

export const DATABASE_NAME = 'tokova-pocko.db'

/** What both the shared handle and the handle of a transaction can do. */
export interface Statements {
  run(sql: string, params?: readonly SqlValue[]): Promise<{ changes: number }>
  exec(sql: string): Promise<void>
  getFirst<Row>(sql: string, params?: readonly SqlValue[]): Promise<Row | null>
  getAll<Row>(sql: string, params?: readonly SqlValue[]): Promise<Row[]>
}

export type Reader = Pick<Statements, 'getFirst' | 'getAll'>

export interface ShopDatabase extends Statements {
  exclusiveTransaction(task: (tx: Statements) => Promise<void>): Promise<void>
  /** The task reads the shop as it was when the task began, however long it takes, while selling goes on. */
  readFrozen<T>(task: (frozen: Reader) => Promise<T>): Promise<T>
}

/** Runs the task as a whole: all of its changes are kept, or none. Gives the task's result. */
export async function inTransaction<T>(db: ShopDatabase, task: (tx: Statements) => Promise<T>): Promise<T> {
  let outcome: { value: T } | undefined
  await db.exclusiveTransaction(async (tx) => {
    outcome = { value: await task(tx) }
  })
  if (!outcome) throw new Error('A transaction ended without running its task')
  return outcome.value
}

/** A task that used the shared handle inside its own transaction, and so waited for itself. */
export class SelfWaitError extends Error {
  override name = 'SelfWaitError'
  constructor() {
    super('A statement waited for a transaction that waited for it; use the handle that the task was given')
  }
}

interface Options {
  /**
   * For development and tests: when a transaction has done nothing for so many milliseconds, those who
   * wait for it fail with `SelfWaitError`. A shop has no such limit: a phone may sleep in mid-transaction.
   */
  stallAfter?: number
}

/**
 * The shared handle over one connection. While an exclusive transaction is open, every statement
 * that does not belong to it waits its turn: it neither sees nor joins unsaved work.
 */
export function createShopDatabase(connection: SqlConnection, { stallAfter }: Options = {}): ShopDatabase {
  const gate = createGate(stallAfter)
  const send: SqlConnection['send'] = (request) => gate.pass(() => connection.send(request))
  const inTurn = oneAtATime()

  return {
    ...statementsOver(send),
    readFrozen: (task) =>
      inTurn(async () => {
        await send({ kind: 'freeze' })
        try {
          // These wait at the gate too: a sale then waits for one of them, not for one before each statement.
          return await task(statementsOver((request) => send({ ...request, isFrozen: true })))
        } finally {
          await send({ kind: 'thaw' })
        }
      }),
    exclusiveTransaction: (task) =>
      gate.hold(async (touch) => {
        let open = true
        const tx = statementsOver(async (request) => {
          if (!open) throw new Error('The transaction of this handle has ended')
          touch(1)
          try {
            return await connection.send({ ...request, isWithin: true })
          } finally {
            touch(-1)
          }
        })
        // The task need not wait for the beginning: without one, the engine refuses its statements.
        const begun = connection.send({ kind: 'run', sql: 'BEGIN EXCLUSIVE', params: [] })
        begun.catch(() => undefined)
        await endAfter(connection, async () => {
          try {
            await task(tx)
          } finally {
            open = false
            await begun
          }
        })
      }),
  }
}

async function endAfter(connection: SqlConnection, task: () => Promise<void>): Promise<void> {
  try {
    await task()
    await connection.send({ kind: 'run', sql: 'COMMIT', params: [] })
  } catch (error) {
    // After some failures (a full disk) the engine has rolled back by itself and says so here.
    await connection.send({ kind: 'run', sql: 'ROLLBACK', params: [] }).catch(() => undefined)
    throw error
  }
}

type Send = (request: StatementRequest) => Promise<SqlResult>

function statementsOver(send: Send): Statements {
  return {
    async run(sql, params = []) {
      const { changes } = await send({ kind: 'run', sql, params })
      return { changes }
    },
    async exec(sql) {
      await send({ kind: 'script', sql })
    },
    async getFirst<Row>(sql: string, params: readonly SqlValue[] = []) {
      return toRecords<Row>(await send({ kind: 'first', sql, params }))[0] ?? null
    },
    async getAll<Row>(sql: string, params: readonly SqlValue[] = []) {
      return toRecords<Row>(await send({ kind: 'all', sql, params }))
    },
  }
}

function toRecords<Row>({ columns, rows }: SqlResult): Row[] {
  return rows.map((row) => {
    const record: Record<string, SqlValue> = {}
    for (let index = 0; index < columns.length; index++) record[columns[index] ?? ''] = row[index] ?? null
    // The one place where a row takes its type: the statement's own select list is the proof.
    return record as Row
  })
}

interface Waiting {
  start(): void
  refuse(error: Error): void
}

/** Decides who may send: statements in a stream, transactions one at a time, all in order of arrival. */
function createGate(stallAfter: number | undefined) {
  const queue: Waiting[] = []
  let isHeld = false

  function advance() {
    while (!isHeld && queue.length > 0) queue.shift()?.start()
  }

  function pass<T>(action: () => Promise<T>): Promise<T> {
    return new Promise<T>((resolve, reject) => {
      queue.push({ refuse: reject, start: () => void action().then(resolve, reject) })
      advance()
    })
  }

  function refuseAll() {
    for (const waiting of queue.splice(0)) waiting.refuse(new SelfWaitError())
  }

  function hold(action: (touch: (running: 1 | -1) => void) => Promise<void>): Promise<void> {
    return pass(async () => {
      isHeld = true
      const watch = stallAfter === undefined ? null : watchForStall(stallAfter, refuseAll)
      try {
        await action((running) => watch?.touch(running))
      } finally {
        watch?.stop()
        isHeld = false
        advance()
      }
    })
  }

  return { pass, hold }
}

/** Calls back whenever nothing has run for the given time. */
function watchForStall(stallAfter: number, onStall: () => void) {
  let running = 0
  let timer = setInterval(onStall, stallAfter)
  return {
    touch(change: 1 | -1) {
      running += change
      clearInterval(timer)
      if (running === 0) timer = setInterval(onStall, stallAfter)
    },
    stop: () => clearInterval(timer),
  }
}
