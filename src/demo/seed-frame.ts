import { inTransaction, type ShopDatabase, type Statements } from '../core/database/database'
import { addDays } from '../core/format/dates'
import { canSeedDemoData } from './empty-shop-store'
import { wipeShopData } from './wipe-store'

export interface DemoSeedOptions {
  /** Wipes the shop's records first, instead of asking for an empty shop. */
  replace?: boolean
  /** The moment from which the records are laid out. */
  now?: number
  /** Told a fraction from 0 to 1, and awaited. */
  onProgress?: (fraction: number) => Promise<void>
}

interface Frame extends DemoSeedOptions {
  /** The progress at the end of the wipe. */
  wipeShare?: number
  /** The progress after the commit. */
  committedShare?: number
}

/** What every seeder writes in: one transaction with the wipe, so that a failure brings the old shop back. */
export async function seedInFrame<Result>(
  db: ShopDatabase,
  { replace = false, now = Date.now(), onProgress, wipeShare = 0.6, committedShare = 0.9 }: Frame,
  write: (tx: Statements, now: number) => Promise<Result>,
): Promise<Result> {
  const result = await inTransaction(db, async (tx) => {
    if (replace) await wipeShopData(tx, onProgress, wipeShare)
    else if (!(await canSeedDemoData(tx))) throw new Error('Demo data needs an empty shop')
    return write(tx, now)
  })
  await onProgress?.(committedShare)
  return result
}

/** Makes a seeder's `need`, which reads what was kept under a key of its set: `needOf('Obat demo')`. */
export function needOf(seeder: string) {
  return <Value>(kept: ReadonlyMap<string, Value>, key: string): Value => {
    const value = kept.get(key)
    if (value === undefined) throw new Error(`${seeder}: unknown key ${key}`)
    return value
  }
}

/** A time on the local clock, so many days of the calendar before the day of `now`. */
export function timeDaysAgo(now: number, daysAgo: number, hour = 0, minute = 0, second = 0): number {
  return new Date(addDays(now, -daysAgo)).setHours(hour, minute, second, 0)
}
