import type { ShopDatabase } from './database'

let writes = 0

/** How many writes the shop's file has seen in this run: a screen whose number still holds is up to date. */
export function dbVersion(): number {
  return writes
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
    try {
      return await operation(...args)
    } finally {
      writes += 1
    }
  }
}
