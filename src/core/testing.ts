import sqlite3InitModule from '@sqlite.org/sqlite-wasm'
import { connectDirectly } from '../platform/sqlite/connection'
import { createSqlEngine } from '../platform/sqlite/engine'
import { createShopDatabase, type ShopDatabase } from './database'

const sqlite = await sqlite3InitModule()

/** An empty database in memory, on the same engine and behind the same handle as a shop's own. */
export function openEmptyDatabase(options?: Parameters<typeof createShopDatabase>[1]): ShopDatabase {
  const database = new sqlite.oo1.DB(':memory:')
  return createShopDatabase(connectDirectly(createSqlEngine(database)), options)
}
