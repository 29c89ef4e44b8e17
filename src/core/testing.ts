import sqlite3InitModule from '@sqlite.org/sqlite-wasm'
import { connectDirectly } from '../platform/sqlite/connection'
import { createSqlEngine } from '../platform/sqlite/engine'
import { createShopDatabase, type ShopDatabase } from './database'
import { migrateDbIfNeeded } from './migrations'

const sqlite = await sqlite3InitModule()

/** An empty database in memory, on the same engine and behind the same handle as a shop's own. */
export function openEmptyDatabase(options?: Parameters<typeof createShopDatabase>[1]): ShopDatabase {
  const database = new sqlite.oo1.DB(':memory:')
  return createShopDatabase(connectDirectly(createSqlEngine(database)), options)
}

/** A new shop in memory: every table is there, all are empty. */
export async function openTestShop(): Promise<ShopDatabase> {
  const db = openEmptyDatabase()
  await migrateDbIfNeeded(db)
  return db
}
