import type { Database, Sqlite3Static } from '@sqlite.org/sqlite-wasm'

export interface FrozenFile {
  /** Read-only, and closed by the caller before `release`. */
  database: Database
  release(): void
}

export type Freeze = (sqlite: Sqlite3Static, database: Database) => FrozenFile

/**
 * Keeps this moment of a database without copying it. The log is moved into the file and the file is
 * opened a second time, deaf to its log; until the release, whatever is written stays in the log.
 * Outside a transaction only.
 */
export const freezeFile: Freeze = ({ oo1 }, database) => {
  const [busy, pagesInLog] = database.selectArray('PRAGMA wal_checkpoint(TRUNCATE)') ?? []
  if (busy !== 0 || pagesInLog !== 0) throw new Error('The log of the file could not be emptied')
  const checkpointAfter = Number(database.selectValue('PRAGMA wal_autocheckpoint'))
  const frozen = new oo1.DB({
    filename: `file:${database.dbFilename()}?immutable=1`,
    flags: 'r',
    vfs: database.dbVfsName(),
  })
  database.exec('PRAGMA wal_autocheckpoint = 0')
  return {
    database: frozen,
    release: () => void database.exec(`PRAGMA wal_autocheckpoint = ${checkpointAfter}`),
  }
}
