import sqlite3InitModule, { type Database } from '@sqlite.org/sqlite-wasm'
import { connectDirectly } from '../../platform/sqlite/connection'
import { createSqlEngine } from '../../platform/sqlite/engine'
import type { Freeze } from '../../platform/sqlite/frozen-file'
import { createShopDatabase, type ShopDatabase } from '../database/database'
import { EXTRA_INDEXES } from '../database/extra-indexes'
import { migrateDbIfNeeded } from '../database/migrations'

const sqlite = await sqlite3InitModule()
const { oo1, capi, wasm, config } = sqlite

// A refused statement reaches the test as an error; the engine need not print it as well.
config.warn = () => undefined

type Options = Parameters<typeof createShopDatabase>[1]

/** An empty database in memory, on the same engine and behind the same handle as a shop's own. */
export function openEmptyDatabase(options?: Options): ShopDatabase {
  return connect(new oo1.DB(':memory:'), options)
}

/** A new shop in memory: every table and index is there, all are empty. */
export async function openTestShop(options?: Options): Promise<ShopDatabase> {
  newShop ??= exportNewShop()
  const db = connect(openCopy(await newShop), options)
  await migrateDbIfNeeded(db)
  return db
}

/** For whoever opens hundreds: the engine's memory has an end, and it never lets go of a database by itself. */
export function closeTestShops(): void {
  for (const database of opened.splice(0)) database.close()
}

const opened: Database[] = []

// Migrating takes ten times as long as copying what came out of it.
let newShop: Promise<Uint8Array> | undefined

async function exportNewShop(): Promise<Uint8Array> {
  const database = new oo1.DB(':memory:')
  await migrateDbIfNeeded(connect(database))
  database.exec(EXTRA_INDEXES.join(';'))
  return capi.sqlite3_js_db_export(database)
}

function openCopy(file: Uint8Array): Database {
  const database = new oo1.DB(':memory:')
  const flags = capi.SQLITE_DESERIALIZE_FREEONCLOSE | capi.SQLITE_DESERIALIZE_RESIZEABLE
  const copy = wasm.allocFromTypedArray(file)
  database.checkRc(capi.sqlite3_deserialize(database, 'main', copy, file.length, file.length, flags))
  return database
}

/** A database in memory has no file that could be opened a second time. */
const freezeByCopy: Freeze = (_, database) => ({
  database: openCopy(capi.sqlite3_js_db_export(database)),
  release: () => undefined,
})

function connect(database: Database, options: Options = { stallAfter: 5000 }): ShopDatabase {
  opened.push(database)
  return createShopDatabase(connectDirectly(createSqlEngine(sqlite, database, freezeByCopy)), options)
}
