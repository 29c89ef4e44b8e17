/*
 * Runs each statement inside the page: a call travels as a method name with its values, and the
 * page applies it to its own database. A transaction instead keeps hold of one that the page has
 * open, sends its statements there, and ends it once the task is over.
 */
import type { JSHandle } from '@playwright/test'
import { inTransaction, type ShopDatabase, type Statements } from '../../src/core/database/database'

export type Bridge = JSHandle<typeof import('./bridge')>

/** The page's own database behind the usual handle, so that stores and fixtures work on it from a test. */
export function pageDatabase(bridge: () => Promise<Bridge>): ShopDatabase {
  return {
    ...statementsOver(async (call) =>
      (await bridge()).evaluate(async (page, { name, values }) => {
        const db = await page.database()
        return Reflect.apply(db[name], db, values)
      }, call),
    ),
    readFrozen(task) {
      return inTransaction(this, task)
    },
    async exclusiveTransaction(task) {
      // Kept as a handle, since its functions cannot be copied out of the page.
      const open = await (await bridge()).evaluateHandle((page) => page.begin())
      const within = statementsOver((call) =>
        open.evaluate(({ tx }, { name, values }) => Reflect.apply(tx[name], tx, values), call),
      )
      try {
        await task(within)
      } catch (error) {
        // A rollback that fails too is swallowed, so that the task's own error reaches the caller.
        await open.evaluate(({ end }) => end(false)).catch(() => undefined)
        throw error
      }
      // Outside the try, so a failing commit rejects here without a rollback being asked for.
      await open.evaluate(({ end }) => end(true))
    },
  }
}

type Send = <Result>(call: { name: keyof Statements; values: unknown[] }) => Promise<Result>

function statementsOver(send: Send): Statements {
  return {
    run: (...values) => send({ name: 'run', values }),
    exec: (...values) => send({ name: 'exec', values }),
    getFirst: (...values) => send({ name: 'getFirst', values }),
    getAll: (...values) => send({ name: 'getAll', values }),
  }
}
