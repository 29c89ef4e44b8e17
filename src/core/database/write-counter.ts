import type { ShopDatabase } from './database'

let writes = 0
let underWay = 0

/** How many writes the shop's file has seen in this run: a screen whose number still holds is up to date. */
export function dbVersion(): number {
  return writes
}

/** Whether a write has been asked for and has not ended yet, so that the number is about to change. */
export function isWriting(): boolean {
  return underWay > 0
}

/** Makes every write through the handle count once, when it has ended, also when it failed. */
export function trackWrites(db: ShopDatabase): void {
  if ('__tracked' in db) return
  Object.assign(db, {
    __tracked: true,
    run: counted(db.run),
    exec: counted(db.exec),
    exclusiveTransaction: counted(db.exclusiveTransaction),
  })
}

function counted<Arguments extends unknown[], Result>(operation: (...args: Arguments) => Promise<Result>) {
  return async (...args: Arguments): Promise<Result> => {
    underWay += 1
    try {
      return await operation(...args)
    } finally {
      underWay -= 1
      writes += 1
    }
  }
}
