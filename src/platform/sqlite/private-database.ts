import sqlite3InitModule, { type Database, type Sqlite3Static } from '@sqlite.org/sqlite-wasm'
import { openPool } from './private-pool'

interface OpenDatabase {
  sqlite: Sqlite3Static
  database: Database
}

// The other file systems of the package need headers that a plain host does not send.
Object.assign(self, {
  sqlite3ApiConfig: { disable: { vfs: { opfs: true, 'opfs-vfs': true, 'opfs-wl': true, kvvfs: true } } },
})
// The engine loads as soon as its worker starts; whoever opens a file hears of a failure.
const loading = sqlite3InitModule()
loading.catch(() => undefined)

/** Opens a file on the origin's private file system, in the worker that calls this; a folder has one such worker. */
export async function openPrivateDatabase(name: string, directory = '.tokova-pocko'): Promise<OpenDatabase> {
  const pool = await openPool(loading, directory, name)
  const sqlite = await loading
  const database = new pool.OpfsSAHPoolDb(`/${name}`)
  // Before anything else touches the file: without it this file system has no write-ahead log.
  database.exec('PRAGMA locking_mode = EXCLUSIVE')
  const mode = database.selectValue('PRAGMA journal_mode = WAL')
  if (mode !== 'wal') throw new Error(`The shop file refuses its write-ahead log (${mode})`)
  // Committed means on disk, also when the phone loses its power.
  database.exec('PRAGMA synchronous = FULL; PRAGMA temp_store = MEMORY')
  // In KiB: reports read the same months of sales over and over, and every page from the disk takes its time.
  database.exec('PRAGMA cache_size = -16000')
  return { sqlite, database }
}
